import type { FitnessPaymentMethod } from './enums';

/** One spot of a class's seat map. */
export interface SeatMapSpot {
  /** Empty when the service gives none, as for what only stands in the room. */
  id: string | number;
  type: string;
  /** "BOOKED" when it is taken as a paid seat. */
  status?: string;
  /** One of the free member-day seats. */
  velloraSpot?: boolean;
  /** "BOOKED" when it is taken as a member-day seat. */
  velloraSpotStatus?: string;
  coordinates?: {
    /** The row, growing downward. */
    xPosition?: number;
    /** The column, counted from the right-hand edge. */
    yPosition?: number;
  };
  /** What is written on the seat: "14". */
  label?: string;
  /** The instructor's picture. */
  imageUrl?: string;
}

/** Something free that comes with a class, such as a shake. */
export interface ComplimentaryAddOn {
  id: string;
  name: string;
  description?: string;
  imageUrl?: string;
}

/** The member's account at a studio that needs one. */
export interface FitnessPartnerAccount {
  /** Absent until an account is linked. */
  email?: string;
  /** The studio's terms for its members, while the member hasn't accepted the current ones. */
  termsToAccept?: {
    agreementId: string;
    title: string;
    /** Markdown. */
    text: string;
  };
}

/** How a booking was paid. */
export interface FitnessBookingPayment {
  method: FitnessPaymentMethod;
  /** The class's price. */
  priceCents: number;
  points: number;
  creditCents: number;
  zelkCashCents: number;
  /** What the card was charged. */
  cardCents: number;
  pointsEarned: number;
}
