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
  available: boolean;
  /** How many the store can still sell. */
  amount: number;
}

export interface PartnerCart {
  id: string;
  /** The store that packs it. */
  fulfillmentLocation: number;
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
  costInfo: CartCostInfo;
  items: StorefrontCartItem[];
  warnings: string[];
}

/** Dollars, unless the name says otherwise. */
export interface StorefrontPaymentInfo {
  chargedToCard?: number;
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
  /** Dollars. */
  costInfo: { tax?: number; total?: number };
  paymentInfo?: StorefrontPaymentInfo;
}

export interface FulfillmentCenterRecord {
  deliveryHours?: { openFrom: string; openTo: string };
  deliveryEnabled: boolean;
  /** IANA name. */
  timezone?: string;
}
