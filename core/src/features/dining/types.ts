import type { Cents, Points } from '@core/services/format/money';
import { HOUR_MS } from '@core/services/time/durations';

export enum VisitStatus {
  PreArrival = 'UPCOMING',
  InProgress = 'ONGOING',
  Completed = 'COMPLETED',
}

/** Whoever is late or still there looks for the booking. */
export const LONGEST_STAY_MS = 6 * HOUR_MS;

/** Tables are canceled on the partners' pages, and by the restaurants. */
export const isTableCanceled = (status: string): boolean => /cancel|no.?show/i.test(status);

export const VisitStatusToCopy: Readonly<Record<VisitStatus, string>> = {
  [VisitStatus.PreArrival]: 'Your upcoming reservation',
  [VisitStatus.InProgress]: 'Open',
  [VisitStatus.Completed]: 'Closed',
};

export enum CheckStatus {
  OPEN = 'open',
  COMPLETED = 'completed',
}

export enum CardNetwork {
  AMEX = 'amex',
  VISA = 'visa',
  MASTERCARD = 'mastercard',
  DISCOVER = 'discover',
  JCB = 'jcb',
  DINERS = 'diners',
  UNKNOWN = 'unknown',
}

/** The state of a charge, as a payment's answer states it. */
export enum DiningPaymentStatus {
  COMPLETED = 'Completed',
  CHARGED = 'Charged',
  REFUNDED = 'Refunded',
  PARTIALLY_REFUNDED = 'Partially Refunded',
  CHARGE_FAILED = 'Charge Failed',
}

export enum PaymentStatus {
  SUCCESS = 'success',
}

/** What a guest's payment covers. */
export enum PublicPaymentIntentTypeEnum {
  FIXED_AMOUNT = 'FIXED_AMOUNT',
  WHOLE_CHECK = 'WHOLE_CHECK',
}

/** Changes to a check before it is paid. */
export enum PrepareForPaymentActionTypeEnum {
  FRIENDS_AND_FAMILY_DISCOUNT = 'FRIENDS_AND_FAMILY_DISCOUNT',
  PAY_FOR_GUEST_PAYMENT = 'PAY_FOR_GUEST_PAYMENT',
}

export enum PrepareForPaymentUnit {
  DOLLAR = 'DOLLAR',
  PERCENT = 'PERCENT',
}

/** A change that the restaurant offers to make to a check before it is paid. */
export interface PrepareForPaymentAction {
  type: PrepareForPaymentActionTypeEnum;
  /** Whole dollars or percent. */
  amount: number;
  unit: PrepareForPaymentUnit;
}

export enum SplitType {
  NONE = 'NONE',
  EVEN_SPLIT = 'EVEN_SPLIT',
  CUSTOM_AMOUNTS = 'CUSTOM_AMOUNTS',
  BY_ITEM = 'BY_ITEM',
  REMAINING_BALANCE = 'REMAINING_BALANCE',
}

/** The first payment under a split locks it: nobody can choose another kind of split afterward. */
export enum SplitLockState {
  LOCKED = 'LOCKED',
  UNLOCKED = 'UNLOCKED',
}

/** Why the service refuses a split payment or a change of split. */
export enum SplitPayErrorCode {
  INVALID_EVEN_SPLIT_PAYMENT_AMOUNT = 'INVALID_EVEN_SPLIT_PAYMENT_AMOUNT',
  SPLIT_PAYMENT_MODE_LOCKED = 'SPLIT_PAYMENT_MODE_LOCKED',
  SPLIT_PAYMENT_CALCULATION_ERROR = 'SPLIT_PAYMENT_CALCULATION_ERROR',
  STALE_ITEM_SELECTION = 'STALE_ITEM_SELECTION',
  NO_UNPAID_ITEMS = 'NO_UNPAID_ITEMS',
  SPLIT_BY_ITEM_INVALIDATED = 'SPLIT_BY_ITEM_INVALIDATED',
  INVALID_PAYMENT_AMOUNT = 'INVALID_PAYMENT_AMOUNT',
  SPLIT_PAYMENT_CONFIG_MISMATCH = 'SPLIT_PAYMENT_CONFIG_MISMATCH',
}

export enum PaymentErrorCode {
  ORDER_CLOSED = 'ORDER_CLOSED',
}

/** What a diner was about to do when something else had to happen first. */
export enum PendingAction {
  SPLIT = 'SPLIT',
  FULL = 'FULL',
}

export const MIN_SPLITTERS = 2;
export const MAX_SPLITTERS = 16;

/** One visit of the member to a restaurant, as the service sends it. Its checks travel beside it. */
export interface DiningVisitRecord {
  id: string;
  /** Walk-ins have none. */
  reservationId?: string;
  merchantId: string;
  /** The order at the restaurant's point of sale. Absent until the visit is matched: see `isVisitMatched`. */
  orderId?: string | null;
  status: VisitStatus;
  startsAt?: string;
  partySize?: number;
  /** The member's own payments toward the check, without tips. */
  paidAmountCents?: Cents;
}

export interface DiningVisit extends DiningVisitRecord {
  merchantName: string;
}

export interface DiningCheckItem {
  id: string;
  name: string;
  /** Of all `quantity` pieces. */
  priceCents: Cents;
  quantity: number;
}

export interface DiningCheck {
  id: string;
  checkState: CheckStatus;
  checkAmounts: {
    /** After `discountAmountCents`. */
    subtotalAmountCents: Cents;
    /** Subtotal and tax, whoever pays them. Tips aren't part of a check. */
    requiredTotalAmountCents: Cents;
  };
  /** What nobody has paid yet. */
  dueAmountCents: Cents;
  taxAmountCents: Cents;
  /** Restaurant rewards that were redeemed on the check, and other discounts. */
  discountAmountCents?: Cents;
  /** Offered and not yet accepted. */
  prepareForPaymentActions?: PrepareForPaymentAction[];
  items: DiningCheckItem[];
}

export interface DiningVisitWithChecks<Visit = DiningVisit> {
  visit: Visit;
  /** The member pays the first one. */
  checks: DiningCheck[];
}

/** One row of the public list of open checks. */
export interface DiningCheckSummary {
  id: string;
  merchantId: string;
  merchantName: string;
  orderId: string;
  /** As the point of sale prints it. */
  displayNumber: string;
  totalAmount: Cents;
}

/** Whose visit a check belongs to. */
export interface DiningCheckMember {
  zelkMemberId: string | null;
  firstName: string | null;
  visitId: string | null;
}

export interface SplitPaymentMade {
  /** For an even split. */
  shares?: number;
  /** For a split by item. */
  itemIds?: string[];
}

/** How a check is split, the same for everyone who pays it. `countShares` tells the people of an even split. */
export interface SplitPayment {
  splitType: SplitType;
  numberOfSharesRemaining?: number;
  splitPaymentsMade: SplitPaymentMade[];
}

/** The part of a credit that a payment uses. Credits have no ids: two of one type and value are the same. */
export interface CreditRedemption {
  type: string;
  valueCents: Cents;
  amountCents: Cents;
}

/** The split that the member believes is in force; the service refuses the payment if another one is. */
export interface ExpectedSplitPayment {
  splitType: SplitType;
  numberOfShares?: number;
  /** How many shares this payment settles. */
  sharesSelected?: number;
}

export interface DiningPaymentRequest {
  requestId: string;
  paymentRequest: {
    amountDetails: {
      /** The part of the check that this payment settles. */
      requiredAmountCents: Cents;
      electiveTipAmountCents: Cents;
    };
    /** The check as the member saw it. */
    checkDetails: { requiredTotalAmountCents: Cents; dueAmountCents: Cents };
    methodDetails: {
      cardCharge: { amountCents: Cents; paymentIntentId?: string; cardId?: number; isZelkCard?: boolean };
      pointsRedemption: { pointAmount: Points };
      zelkCashRedemption?: { amountCents: Cents };
      creditRedemptions: CreditRedemption[];
    };
    itemDetails?: { itemId: string }[];
  };
  addOns?: unknown[];
  expectedSplitPaymentConfig?: ExpectedSplitPayment;
}

export interface DiningPaymentResult {
  status: PaymentStatus;
  checkId: string;
  amountDetails?: DiningPaymentRequest['paymentRequest']['amountDetails'];
  /** After this payment. */
  checkDetails?: { dueAmountCents: Cents };
  methodDetails?: {
    cardCharge?: { amountCents: Cents; status?: DiningPaymentStatus };
    pointsRedemption?: { pointAmount: Points };
    zelkCashRedemption?: { amountCents: Cents };
    creditRedemptions?: CreditRedemption[];
    cardPaymentDetails?: { network: CardNetwork; lastFour: string };
  };
  estimatedPointsEarned?: Points;
}
