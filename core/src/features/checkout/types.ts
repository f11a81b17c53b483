/** "OPEN" is the only status in which the member acts; the others are ends. */
export type CheckoutStatus = 'OPEN' | 'COMPLETED' | 'CAPTURED' | 'EXPIRED' | 'CANCELLED';

/** The data of a session belongs to the service: parts find what they need through their `bondTo` paths only. */
export type SessionData = Readonly<Record<string, unknown>>;

export type BondTo = Readonly<Record<string, string>>;

export interface ComponentConfig {
  /** The names that a part reads, each with its dot path into the session's data. */
  bondTo?: BondTo;
  isDisabled?: boolean;
  disabledReason?: string;
  /** "PAYMENT_METHOD": bank accounts may be added as well. */
  allowAch?: boolean;
  /** "TERMS_AND_CONDITIONS" */
  links?: readonly { url: string; label: string }[];
  /** "ZELK_POINT" */
  variant?: string;
  mode?: string;
}

export interface ComponentState {
  status?: string;
  reason?: string;
}

/** A part of the screen that the service asks for. */
export interface UiComponent {
  type: string;
  config: ComponentConfig;
  state?: ComponentState;
}

export interface CheckoutSession {
  id: string;
  status: CheckoutStatus;
  /** Of what is applied to the session. A change names the version it was made against. */
  version: number;
  data: SessionData;
  uiComponents: readonly UiComponent[];
}

export interface SessionKey {
  sessionId: string;
}

interface Versioned extends SessionKey {
  version: number;
}

export interface LinePoints {
  lineItemSkuId: string;
  pointsApplied: number;
}

export interface PointsAllocation {
  pointsAmount: number;
  lineItemPointsAllocations: LinePoints[];
}

export type PointsPatch = Versioned & PointsAllocation;
export type PaymentMethodPatch = Versioned & { selectedPaymentMethodId: string };
/** Without an id no credit is applied. */
export type CreditPatch = Versioned & { creditId?: string };
export type ZelkCashPatch = Versioned & { amountCents: number };
export type DeliveryPatch = Versioned & { address: DeliveryAddress };

export type CheckoutPatch = PointsPatch | PaymentMethodPatch | CreditPatch | ZelkCashPatch | DeliveryPatch;

export interface DeliveryAddress {
  lineOne: string;
  lineTwo?: string;
  city: string;
  state: string;
  zip: string;
}

/** What is bought, as a list of goods shows it. */
export interface CheckoutItem {
  name?: string;
  details?: string;
  quantity?: number;
  imageUrl?: string;
  /** The price in points; 0 when points can't pay it. */
  pointsValue?: number;
  amountCents?: number;
}

export interface CheckoutLineItem {
  skuId: string;
  pointsValue?: number;
}

export interface Discount {
  /** "POINTS", "CREDIT" … */
  type: string;
  amountCents?: number;
  creditId?: string;
  creditCategory?: string;
}

export interface CreditAllocation {
  creditId: string;
  amountCents?: number;
}

export interface EligibleCredit {
  id: string;
  displayName?: string;
  amountCents?: number;
}

export interface CheckoutPaymentMethod {
  id: string;
  type?: string;
  card?: {
    network?: string;
    alias?: string;
    last4?: string;
    imageUrl?: string;
  };
}

/** The values that the parts of a session know by name. A path that leads nowhere gives nothing. */
export interface BoundValues {
  items?: CheckoutItem[];
  lineItems?: CheckoutLineItem[];
  allocations?: { discounts?: Discount[] }[];
  totals?: { subtotalCents?: number; shippingFeeCents?: number; totalCents?: number };
  pointsAllocation?: number;
  creditAllocations?: CreditAllocation[];
  zelkCashAllocation?: number;
  creditEligibility?: EligibleCredit[];
  paymentMethods?: CheckoutPaymentMethod[];
  selectedPaymentMethodId?: string;
  deliveryAddress?: DeliveryAddress;
  merchant?: { name?: string; details?: string; imageUrl?: string };
}

export interface TotalSummary {
  subtotalCents: number;
  shippingFeeCents: number;
  taxesCents: number;
  pointsAmount: number;
  pointsDiscountCents: number;
  creditsTotalCents: number;
  creditAllocations: CreditAllocation[];
  zelkCashDiscountCents: number;
  totalCents: number;
  isFullyPaidByRewards: boolean;
}
