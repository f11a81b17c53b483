/** The state of a member's claim; a subscriber asked to be told when spots open up. */
export const ClaimStatus = { PURCHASED: 'PURCHASED', SUBSCRIBED: 'SUBSCRIBED', CANCELLED: 'CANCELLED' } as const;
export type ClaimStatus = keyof typeof ClaimStatus;

/** How an experience is paid. Fitness classes and hotels each have a different `PaymentType`. */
export const PaymentType = { THIRD_PARTY_CARD: 'THIRD_PARTY_CARD', ZELK_CARD: 'ZELK_CARD', POINTS: 'POINTS' } as const;
export type PaymentType = keyof typeof PaymentType;

export const RedemptionType = {
  POINTS_OR_CASH: 'POINTS_OR_CASH',
  POINTS_OR_ZELK_CARD: 'POINTS_OR_ZELK_CARD',
  CASH_ONLY: 'CASH_ONLY',
  POINTS_ONLY: 'POINTS_ONLY',
  COUPON_CODE: 'COUPON_CODE',
} as const;
export type RedemptionType = keyof typeof RedemptionType;

/** A subscription is to one experience or to a whole section. */
export const EventType = {
  EXPERIENCE_SUBSCRIBED: 'EXPERIENCE_SUBSCRIBED',
  EXPERIENCE_SECTION_SUBSCRIBED: 'EXPERIENCE_SECTION_SUBSCRIBED',
} as const;
export type EventType = keyof typeof EventType;

export const COMEDY_EXPERIENCE_TAG_NAME = 'comedy_experience';

export interface ExperienceOffer {
  offerValue?: {
    type?: string;
    /** The title of an "early_access" offer names the tiers that it serves. */
    displayConfig?: { title?: string | null } | null;
    bookingStartTime?: string | null;
  } | null;
}

/** A member event or a building's amenity. */
export interface Experience {
  id: string;
  metadata?: {
    /** When booking opens for members without early access. */
    bookingStartTime?: string | null;
  } | null;
  offers?: { ranked?: ExperienceOffer[] | null; unranked?: ExperienceOffer[] | null } | null;
  quantities?: Record<string, { isAvailable: boolean } | null> | null;
  /** `availability` is the number of spots left. */
  occurrences?: ({ ticketOptions?: { availability: number }[] | null } | null)[] | null;
}

export type BookingCheck =
  | { isAllowed: true }
  | { isAllowed: false; reason: 'no_booking_start_time' | 'booking_closed' }
  | {
      isAllowed: false;
      reason: 'early_access_pending' | 'booking_start_pending';
      /** When booking opens for this member. */
      bookingStartTime: string;
    };
