export const RefundType = {
  NON_REFUNDABLE: 'non',
  PARTIAL: 'part',
  FULL: 'full',
} as const;
export type RefundType = (typeof RefundType)[keyof typeof RefundType];

export const HotelRoomType = {
  ALL: 'all',
  QUEEN: 'queen',
  KING: 'king',
  SUITE: 'suite',
  DOUBLE: 'double',
} as const;
export type HotelRoomType = (typeof HotelRoomType)[keyof typeof HotelRoomType];

export const LocationSearchType = {
  region: 'REGION_SEARCH',
  city: 'CITY_SEARCH',
  landmark: 'LANDMARK_SEARCH',
  hotel: 'HOTEL_SEARCH',
} as const;
export type LocationSearchType = (typeof LocationSearchType)[keyof typeof LocationSearchType];

/** The payment terms of a rate. */
export const PaymentType = {
  PAY_NOW: 'PAY_NOW',
  GUARANTEE: 'GUARANTEE',
  DEPOSIT: 'DEPOSIT',
} as const;
export type PaymentType = (typeof PaymentType)[keyof typeof PaymentType];

/** The supply channel of a rate. */
export const RateSource = {
  EXPEDIA: 'EXPEDIA',
  GDS: 'GDS',
  SABRE: 'SABRE',
  VIRTUOSO: 'VIRTUOSO',
  SMARTFLYER: 'SMARTFLYER',
  ZELK: 'ZELK',
  IHG: 'IHG',
} as const;
export type RateSource = (typeof RateSource)[keyof typeof RateSource];

export const HotelSearchSort = {
  priceAscending: 'PRICE_ASCENDING',
  priceDescending: 'PRICE_DESCENDING',
  ratingAscending: 'RATING_ASCENDING',
  ratingDescending: 'RATING_DESCENDING',
} as const;
export type HotelSearchSort = (typeof HotelSearchSort)[keyof typeof HotelSearchSort];

/** The inventory search sorts by rating only. */
export const HotelInventorySearchSort = {
  ratingAscending: 'RATING_ASCENDING',
  ratingDescending: 'RATING_DESCENDING',
} as const;
export type HotelInventorySearchSort = (typeof HotelInventorySearchSort)[keyof typeof HotelInventorySearchSort];

export const HotelFilterType = {
  SORT: 'SORT',
  RATING: 'RATING',
  PRICE: 'PRICE',
  AMENITIES: 'AMENITIES',
} as const;
export type HotelFilterType = (typeof HotelFilterType)[keyof typeof HotelFilterType];

/** Why a Dovrena room upgrade paid with Zelk Cash is refused. */
export const DvraUpgradeIneligibilityReason = {
  ALREADY_HAS_ACTIVE_UPGRADE: 'ALREADY_HAS_ACTIVE_UPGRADE',
  INSUFFICIENT_ZELK_CASH: 'INSUFFICIENT_ZELK_CASH',
} as const;
export type DvraUpgradeIneligibilityReason =
  (typeof DvraUpgradeIneligibilityReason)[keyof typeof DvraUpgradeIneligibilityReason];

/** How a booking was paid. */
export const TravelPaymentType = {
  PAYMENT_TYPE_CASH: 'cash',
  PAYMENT_TYPE_POINTS: 'points',
  PAYMENT_TYPE_SPLIT: 'split',
} as const;
export type TravelPaymentType = (typeof TravelPaymentType)[keyof typeof TravelPaymentType];

/** Marks a rate of the member day among its `dealTypes`. */
export const VELLORA_DEAL_TYPE = 'VELLORA';
