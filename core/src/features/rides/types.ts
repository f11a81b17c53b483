import type { Cents } from '@core/services/format/money';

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

/** How a merchant takes part in the price of a ride. */
export const DiscountTypeEnum = { NONE: 'none', FIXED: 'fixed', PERCENTAGE: 'percentage' } as const;
export type DiscountTypeEnum = (typeof DiscountTypeEnum)[keyof typeof DiscountTypeEnum];

/** A pickup, a drop-off, a merchant, the member's position or home. */
export interface RidePlace {
  /** Of a search result. */
  id?: string;
  /** A place, street or merchant name. */
  mainText: string;
  /** The rest of the address. */
  secondaryText: string;
  /** One line, sent with bookings. */
  address: string;
  lat: number;
  lng: number;
  /** Of a search result; "airport" marks an airport. */
  types?: string[];
  /** Of a search result, where the service tells it: America/New_York. */
  timeZone?: string;
}

/** The two last fields are there only when a discount applies: together they add up to the price. */
export interface DiscountedCost {
  /** What the member pays. */
  priceCents: Cents;
  compareAtPriceCents?: Cents;
  discountAmountCents?: Cents;
}

/** One class of car for a trip. Prices are before the merchant's discount. */
export interface LyftFareEstimate {
  rideType: LyftRideTypeEnum;
  /** Stands for this price for a few minutes. A booking names it. */
  costToken: string;
  priceCents: Cents;
  /** Until the car is at the pickup. Absent for a scheduled ride. */
  pickupEtaSeconds?: number;
  tripSeconds?: number;
}

export interface BlacklaneFareEstimate {
  rideType: BlacklaneVehicleTypeEnum;
  costToken: string;
  priceCents: Cents;
  /** What fits into this car. Absent: what its class usually takes. */
  passengers?: number;
  luggage?: number;
  common: { serviceType: BlacklaneServiceTypeEnum };
}

/** A booked ride. The token gives access to this one booking without a sign-in, so it belongs in no address or log. */
export interface BookingHandle {
  bookingId: string;
  bookingToken: string;
}

export interface RideLocation {
  latitude: number;
  longitude: number;
  address: string;
}

export interface PassengerDetails {
  firstName: string;
  lastName: string;
  phoneNumber: string;
  email?: string;
}

/** Together the amounts make up the price after the merchant's discount. */
export interface RidePayment {
  card?: { cardUuid: string; isZelkCard: boolean; amountCents: Cents };
  points?: { points: number; amountCents: Cents };
  zelkCash?: { amountCents: Cents };
}

interface BookingRequest {
  /** Names the price that the member agreed to. */
  costToken: string;
  rideshareOfferCode?: string;
  pickupLocation: RideLocation;
  dropoffLocation: RideLocation;
  passengerDetails: PassengerDetails;
  /** Without it, a member pays with the preferred card of the wallet. */
  payment?: RidePayment;
}

export interface LyftBookingRequest extends BookingRequest {
  rideType: LyftRideTypeEnum;
  /** Absent: scheduled if there is a pickup time. */
  bookingType?: LyftBookingTypeEnum;
  pickupTimeMs?: number;
  bookingContext: {
    source: LyftBookingContextSourceEnum;
    /**
     * The restaurant's order, of a ride that follows a meal. The car is called once this diner has paid their check, and
     * a guest pays for the ride together with it.
     */
    orderId?: string;
  };
}

export interface BlacklaneBookingRequest extends BookingRequest {
  rideType: BlacklaneVehicleTypeEnum;
  scheduledPickupTime: string;
  pickupTimezone: string;
  /** The flight that the chauffeur follows. */
  bookingDetails: { airlineCode?: string; flightNumber?: string };
}

/** `isBookingPending` tells whether the booking is still being made. */
export const RideBookingStatusEnum = {
  PENDING: 'pending',
  BOOKING: 'booking',
  PROCESSING: 'processing',
  BOOKED: 'booked',
  FAILED: 'failed',
  CANCELED: 'canceled',
} as const;
export type RideBookingStatusEnum = (typeof RideBookingStatusEnum)[keyof typeof RideBookingStatusEnum];

export interface LyftBookingStatus {
  status: RideBookingStatusEnum;
  /** Once the booking is made. */
  rideId?: string;
}

export interface MapPoint {
  lat: number;
  lng: number;
}

export interface LyftRide {
  status: LyftRideStatusEnum;
  canceledBy?: string;
  rideType: LyftRideTypeEnum;
  /** `etaSeconds`: until the driver is at the pickup. */
  origin?: MapPoint & { address: string; etaSeconds?: number };
  /** `etaSeconds`: until the drop-off, during the ride. */
  destination?: MapPoint & { address: string; etaSeconds?: number };
  scheduledPickupRange?: { timestampMs: number };
  vehicle?: {
    make: string;
    model: string;
    year: number;
    color: string;
    licensePlate: string;
    licensePlateState: string;
    imageUrl?: string;
    /** On the way to the pickup and during the ride. The ride follows `generateCurvedPath`. */
    position?: MapPoint;
  };
  driver?: { firstName: string; phoneNumber: string; imageUrl: string; rating: number };
}

export interface BlacklaneLocation {
  /** Empty at an airport. */
  address: string;
  latitude: number;
  longitude: number;
  /** Empty where there is no airport. */
  airportIata?: string;
}

export interface BlacklaneBooking {
  scheduledPickupTime?: string;
  rideType: BlacklaneVehicleTypeEnum;
  /** What the member paid. */
  priceCents?: Cents;
}

export interface BlacklaneRide {
  blacklaneRideStatus: string;
  vehicle?: { color: string; model: string; plate: string };
  chauffeur?: { firstName: string; phone: string; imageUrl: string };
  pickupLocation?: BlacklaneLocation;
  dropoffLocation?: BlacklaneLocation;
}

export interface BlacklaneBookingRecord {
  status: RideBookingStatusEnum;
  bookingDetails: BlacklaneBooking;
  /** Once the booking is made. */
  rideDetails?: BlacklaneRide;
}

/** A rideshare booking in the member's list. */
export interface LyftUserBooking extends BookingHandle {
  bookingType?: LyftBookingTypeEnum;
  bookingContextSource?: LyftBookingContextSourceEnum;
  paymentStatus: PaymentStatusEnum;
  /** Absent while the booking is being made. */
  lyftRideStatus?: LyftRideStatusEnum;
  rideType: LyftRideTypeEnum;
  pickupTimeMs?: number;
  /** What the member paid. */
  priceCents?: Cents;
  pickupLocation?: RideLocation;
  dropoffLocation?: RideLocation;
  /** The restaurant's order that the ride was booked with. */
  orderId?: string;
}

/** What the member told the ride partner. */
export interface RidePreferences {
  /** May be empty. */
  phone?: string;
  homeAddress?: { street?: string; formatted?: string; latitude?: number; longitude?: number };
}

export interface RideShareDiscount {
  offerId?: string;
  merchantName?: string;
  discountType: DiscountTypeEnum;
  discountCents?: Cents;
  /** From 0 to 100. */
  discountPercentage?: number;
  /** Limits a percentage. */
  maxDiscountCents?: Cents | null;
}

interface OfferLocation {
  address: {
    merchantName?: string;
    street?: string;
    formatted?: string;
    latitude?: number;
    longitude?: number;
  };
}

/** A ride that a merchant pays for, in whole or in part. */
export interface RideShareOffer {
  /** "lyft" or "blacklane"; the service may add others. */
  provider: string;
  status: InvitationStatusEnum;
  expiresAt?: string;
  rideshareOfferCode: string;
  /** The discount depends on the destination. */
  requiresDiscountSelection?: boolean;
  discount?: RideShareDiscount;
  restrictions?: {
    zelkCarCategory?: LyftZelkCarCategoryEnum;
    pickupWindowStart?: string;
    pickupWindowEnd?: string;
    defaultPickupTime?: string;
    pickupLocation?: OfferLocation;
    dropoffLocation?: OfferLocation;
  };
  bookingDefaults?: { defaultPickupTime?: string };
  /** Of a table, when the ride belongs to one. */
  reservation?: { merchantName: string; reservationTime: string; timeZone?: string };
  /** The member's own ride, once the offer is redeemed. */
  booking?: BookingHandle;
}
