/** The status of a ride offer or a ride invitation. */
export const InvitationStatusEnum = {
  ACTIVE: 'active',
  RESERVED: 'reserved',
  REDEEMED: 'redeemed',
  REVOKED: 'revoked',
  EXPIRED: 'expired',
} as const;
export type InvitationStatusEnum = (typeof InvitationStatusEnum)[keyof typeof InvitationStatusEnum];

/** Which Lyft rides an offer allows. */
export const LyftZelkCarCategoryEnum = { ALL: 'all', ON_DEMAND: 'on_demand', SCHEDULED: 'scheduled' } as const;
export type LyftZelkCarCategoryEnum = (typeof LyftZelkCarCategoryEnum)[keyof typeof LyftZelkCarCategoryEnum];

export const AudienceGroupEnum = { ZELK_MEMBER: 'ZELK_MEMBER' } as const;
export type AudienceGroupEnum = (typeof AudienceGroupEnum)[keyof typeof AudienceGroupEnum];

/** The payment of a ride booking. */
export const PaymentStatusEnum = { UNPAID: 'UNPAID', PAID: 'PAID', REFUNDED: 'REFUNDED' } as const;
export type PaymentStatusEnum = (typeof PaymentStatusEnum)[keyof typeof PaymentStatusEnum];

export const BlacklaneLocaleEnum = { EN: 'en', DE: 'de', FR: 'fr' } as const;
export type BlacklaneLocaleEnum = (typeof BlacklaneLocaleEnum)[keyof typeof BlacklaneLocaleEnum];

export const BlacklaneVehicleTypeEnum = {
  BUSINESS_CLASS: 'business_class',
  BUSINESS_VAN: 'business_van',
  ELECTRIC_CLASS: 'electric_class',
  ELECTRIC_SEDAN: 'electric_sedan',
  FIRST_CLASS: 'first_class',
  SPRINTER_CLASS: 'sprinter_class',
} as const;
export type BlacklaneVehicleTypeEnum = (typeof BlacklaneVehicleTypeEnum)[keyof typeof BlacklaneVehicleTypeEnum];

/** The lines of a chauffeur price. */
export const BlacklanePriceItemEnum = {
  BASE_PRICE: 'base_price',
  LEAD_TIME_SURCHARGE: 'lead_time_surcharge',
  INSURANCE: 'insurance',
  MEET_AND_GREET: 'meet_and_greet',
} as const;
export type BlacklanePriceItemEnum = (typeof BlacklanePriceItemEnum)[keyof typeof BlacklanePriceItemEnum];

export const BlacklaneCurrencyEnum = { USD: 'USD', EUR: 'EUR' } as const;
export type BlacklaneCurrencyEnum = (typeof BlacklaneCurrencyEnum)[keyof typeof BlacklaneCurrencyEnum];

/** A transfer needs a drop-off, an hourly ride a duration. */
export const BlacklaneServiceTypeEnum = { TRANSFER: 'transfer', HOURLY: 'hourly' } as const;
export type BlacklaneServiceTypeEnum = (typeof BlacklaneServiceTypeEnum)[keyof typeof BlacklaneServiceTypeEnum];

export const BlacklanePaymentStatusEnum = {
  UNPAID: 'UNPAID',
  PAID: 'PAID',
  REFUNDING: 'REFUNDING',
  REFUNDED: 'REFUNDED',
  FINALIZED: 'FINALIZED',
  CANCELLED: 'CANCELLED',
  REFUND_FAILED: 'REFUND_FAILED',
  FINALIZATION_FAILED: 'FINALIZATION_FAILED',
} as const;
export type BlacklanePaymentStatusEnum = (typeof BlacklanePaymentStatusEnum)[keyof typeof BlacklanePaymentStatusEnum];

/** Where in the app a booking was made. */
export const LyftBookingContextSourceEnum = {
  DINING: 'DINING',
  RIDESHARE: 'RIDESHARE',
  CONCIERGE: 'CONCIERGE',
  TRAVEL: 'TRAVEL',
  INVITE: 'INVITE',
} as const;
export type LyftBookingContextSourceEnum =
  (typeof LyftBookingContextSourceEnum)[keyof typeof LyftBookingContextSourceEnum];

export const LyftRideTypeEnum = {
  LYFT: 'lyft',
  LYFT_ACCESS: 'lyft_access',
  LYFT_ASSISTED: 'lyft_assisted',
  LYFT_LUX: 'lyft_lux',
  LYFT_LUXSUV: 'lyft_luxsuv',
  LYFT_PLUS: 'lyft_plus',
  LYFT_PREMIER: 'lyft_premier',
  LYFT_PRIORITY_PICKUP: 'lyft_priority_pickup',
  LYFT_WAIT_AND_SAVE: 'lyft_wait_and_save',
} as const;
export type LyftRideTypeEnum = (typeof LyftRideTypeEnum)[keyof typeof LyftRideTypeEnum];

export const LyftLocaleEnum = { EN: 'en', ES: 'es', FR: 'fr', PT: 'pt' } as const;
export type LyftLocaleEnum = (typeof LyftLocaleEnum)[keyof typeof LyftLocaleEnum];

/** Camel case, unlike Lyft's other values. */
export const LyftRideStatusEnum = {
  ACCEPTED: 'accepted',
  ARRIVED: 'arrived',
  CANCELED: 'canceled',
  DROPPED_OFF: 'droppedOff',
  PENDING: 'pending',
  PICKED_UP: 'pickedUp',
  REBOOKING: 'rebooking',
  SCHEDULED: 'scheduled',
} as const;
export type LyftRideStatusEnum = (typeof LyftRideStatusEnum)[keyof typeof LyftRideStatusEnum];

export const LyftBookingTypeEnum = { ON_DEMAND: 'on_demand', SCHEDULED: 'scheduled' } as const;
export type LyftBookingTypeEnum = (typeof LyftBookingTypeEnum)[keyof typeof LyftBookingTypeEnum];
