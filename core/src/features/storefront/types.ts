export const OrderStatusEnum = {
  PLACED: 'PLACED',
  PACKING: 'PACKING',
  PACKED: 'PACKED',
  IN_DELIVERY: 'IN_DELIVERY',
  DELIVERED: 'DELIVERED',
  CANCELED: 'CANCELED',
} as const;
export type OrderStatusEnum = (typeof OrderStatusEnum)[keyof typeof OrderStatusEnum];

export const StorefrontSortKeys = {
  POPULARITY: 'POPULARITY',
  PRICE_ASC: 'PRICE_ASC',
  PRICE_DESC: 'PRICE_DESC',
} as const;
export type StorefrontSortKeys = (typeof StorefrontSortKeys)[keyof typeof StorefrontSortKeys];

export interface DeliveryAddress {
  addressLine1: string;
  /** Apartment or unit. */
  addressLine2?: string;
  city: string;
  /** The state's code. */
  state: string;
  postalCode: string;
}

export interface Coordinates {
  latitude: number;
  longitude: number;
}

/** A delivery address that the member chose, and the store that serves it. */
export interface DeliveryLocationDetails {
  id: string;
  deliveryAddress: DeliveryAddress;
  fulfillmentLocation: number;
  deliveryTitle: string;
  coordinates: Coordinates;
  /** Neighborhood or city. */
  locality?: string;
  isHome?: boolean;
}

/** Product prices are in dollars. */
export interface PartnerProduct {
  zelkProductId: string;
  name: string;
  imageUrl: string;
  additionalImageUrls?: string[];
  /** May contain HTML. */
  description?: string;
  price: number;
  priceInPoint: number;
  available?: boolean;
  /** How many the store can still sell. */
  amount?: number;
  kind?: 'alcohol' | (string & {});
  /** Package size: "16 oz". */
  unitSize?: string;
  /** The program's category that the product belongs to. */
  zelkCategory?: string;
}

export interface StorefrontBundle {
  id: string;
  title: string;
  description: string;
  imageUrl: string;
  bundleItems: { product: PartnerProduct; quantity: number }[];
}

export interface PartnerSubcategory {
  id: string;
  displayName: string;
  level: number;
  zelkCategory: string;
  hideFromUi: boolean;
}

export interface PartnerCategory {
  id: string;
  subcategories?: PartnerSubcategory[];
}

export interface StorefrontCartItem {
  zelkProductId: string;
  quantity: number;
  title: string;
  imageUrl?: string;
  unitSize?: string;
  /** Dollars for one. */
  price: number;
  priceInPoint: number;
  kind?: string;
  isAgeRestricted?: boolean;
  available: boolean;
  /** How many the store can still sell. */
  amount: number;
}

export interface PartnerCart {
  id: string;
  /** The store that packs it. */
  fulfillmentLocation?: number;
  items: StorefrontCartItem[];
}

/** Dollars. */
export interface CartCostInfo {
  subtotal: number;
  deliveryFee: number;
  smallOrderFee: number;
  fees: number;
  tax: number;
  total: number;
}

export interface CartCheckoutPreview {
  costInfo: Partial<CartCostInfo> & Pick<CartCostInfo, 'total'>;
  items?: StorefrontCartItem[];
  warnings: string[];
  /** Where the order is packed. */
  store?: Coordinates;
}

export const DropOffOptions = { HAND_TO_ME: 'HAND_TO_ME', LEAVE_AT_DOOR: 'LEAVE_AT_DOOR' } as const;
export type DropOffOption = (typeof DropOffOptions)[keyof typeof DropOffOptions];

/** Whom the driver asks for. */
export interface DeliveryContact {
  name: string;
  phoneNumber: string;
}

/** Dollars, unless the name says otherwise. */
export interface StorefrontPaymentInfo {
  chargedToCard?: number;
  /** "Zelk Card ••••0087" */
  cardName?: string;
  creditSpent?: number;
  pointsSpent?: number;
  dollarValueOfPointsSpent?: number;
  zelkCashCentsUsed?: number;
}

export interface StorefrontOrderRecord {
  id: string;
  status: OrderStatusEnum;
  /** Absent until the partner has an estimate. */
  deliveryEtaStart?: string;
  /** Dollars. `total` is what the member paid, tip included. */
  costInfo: Partial<CartCostInfo> & { tip?: number };
  paymentInfo?: StorefrontPaymentInfo;
  placedAt?: string;
  items?: Pick<StorefrontCartItem, 'title' | 'imageUrl' | 'quantity'>[];
  deliveryAddress?: DeliveryAddress;
  contact?: DeliveryContact;
  dropOffOption?: DropOffOption;
  home?: Coordinates;
  store?: Coordinates;
  /** While the order is on the way. */
  driver?: Coordinates & { arrivesInSeconds?: number };
  /** Of the request that placed it. */
  idempotencyKey?: string;
}

/** What places an order. Dollars, unless the name says otherwise. */
export interface StorefrontOrderRequest {
  cartId: string;
  /** The order is refused if the cart or its total isn't what the member has seen. */
  items: Pick<StorefrontCartItem, 'zelkProductId' | 'quantity'>[];
  total: number;
  tip: number;
  address: DeliveryAddress;
  contact: DeliveryContact;
  dropOffOption: DropOffOption;
  payment: {
    /** Pays what the others leave. */
    cardId?: number;
    /** The card's security code, which the vault fills in. */
    cvc?: string;
    points: number;
    dollarValueOfPointsSpent: number;
    zelkCashCentsUsed: number;
    creditId?: string;
  };
}

/** Money off one delivery. */
export interface DeliveryCredit {
  id: string;
  /** Dollars. */
  amount: number;
  /** May hold "{{date}}", the day of `endTime`. */
  description?: string;
  endTime?: string;
  /** How the date is written; "MMMM D" if absent. */
  dateFormat?: string;
}

export interface FulfillmentCenterRecord {
  deliveryHours?: { openFrom: string; openTo: string };
  deliveryEnabled: boolean;
  /** IANA name. */
  timezone?: string;
}
