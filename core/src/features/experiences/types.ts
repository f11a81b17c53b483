import type { Cents, Points } from '@core/services/format/money';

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

/** The part of an experience that decides whether it can be booked. */
export interface ExperienceStock {
  id: string;
  metadata?: {
    /** When booking opens for members without early access. */
    bookingStartTime?: string | null;
  } | null;
  offers?: { ranked?: ExperienceOffer[] | null; unranked?: ExperienceOffer[] | null } | null;
  /** By number of guests. */
  quantities?: Record<string, { isAvailable: boolean } | null> | null;
  /** `availability` is the number of spots left. */
  occurrences?: ({ ticketOptions?: { availability: number }[] | null } | null)[] | null;
}

/** Spots at one time. Both prices are for one guest; an experience without a points price takes no points. */
export interface TicketOption {
  ticketOptionId: string;
  occurrenceId: string;
  /** Spots left. */
  availability: number;
  /** The guest counts that it can be booked for, inclusive. */
  minQuantity: number;
  maxQuantity: number;
  costPoints?: Points;
  costCents?: Cents;
}

export interface ExperienceOccurrence {
  occurrenceId: string;
  startsAt: string;
  endsAt: string;
  /** The zone of the venue, in which its times are shown. Without it they are shown in the device's. */
  timeZone?: string;
  ticketOptions: TicketOption[];
}

/** An extra that every guest of a booking gets. Both prices are for one guest. */
export interface AddOnOption {
  id: string;
  name: string;
  description?: string;
  costPoints?: Points;
  costCents?: Cents;
}

export interface ExperienceMedia {
  type: string;
  url: string;
}

/** A partner's event for members. */
export interface Experience extends ExperienceStock {
  title: string;
  summary?: string;
  /** Markdown. */
  description?: string;
  coverImageUrl?: string;
  media?: ExperienceMedia[];
  merchant: {
    name?: string;
    neighborhood?: string;
    address?: string;
    latitude?: number;
    longitude?: number;
  };
  categoryLabel?: { category?: string; zelkCashBannerTitle?: string; zelkCashBannerDescription?: string };
  metadata?: {
    bookingStartTime?: string | null;
    bookingEndTime?: string | null;
    highlights?: { icon: string; title: string }[];
    /** Markdown, as is `checkoutTerms`. */
    termsAndConditions?: string | null;
    checkoutTerms?: string | null;
  } | null;
  occurrences: ExperienceOccurrence[];
  addOns?: AddOnOption[];
  /** Whether the member has booked it or waits for spots. */
  claimStatus?: ClaimStatus;
}

export interface ExperienceFilterDefinition {
  /** The list request's argument. */
  key: string;
  displayName: string;
  filterType: string;
  filtersValues: { filterValue: string; displayValue: string }[];
}

export type ExperienceCardType = 'CARDLESS' | 'ZELK_CARD' | 'THIRD_PARTY_CARD';

export type ExperiencePayment =
  | { paymentType: 'POINTS' }
  | {
      paymentType: ExperienceCardType;
      /** The `uuid` of a card of the wallet. */
      cardId: string;
      zelkCash: { isEnabled: boolean; amount: Cents };
    };

export interface ExperienceBookingRequest {
  experienceId: string;
  ticketOptionId: string;
  quantity: number;
  selectedAddOnIds: string[];
  /** The prices that the member saw. The service refuses the booking if they have changed. */
  totalCostCents: Cents;
  totalCostPoints: Points;
  /** Left out when the booking is free. */
  payment?: ExperiencePayment;
}

export interface ExperienceBooking {
  id: string;
  status?: ClaimStatus;
  experienceId: string;
  title: string;
  imageUrl?: string;
  merchant: Partial<Experience['merchant']>;
  startsAt: string;
  endsAt?: string;
  timeZone?: string;
  quantity?: number;
  addOnNames: string[];
  /** What the member shows at the door. */
  confirmationCode?: string;
  /** What was paid. */
  points?: Points;
  zelkCashCents?: Cents;
  cardCents?: Cents;
  cardName?: string;
  idempotencyKey?: string;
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
