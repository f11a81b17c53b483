import type { AirportOrAreaItem } from '../flights/airports';

export interface OpeningHours {
  /** "Daily", "Mon – Fri" … */
  days: string;
  /** Clock times at the airport. */
  hours: string;
}

export interface Lounge {
  /** Opens the lounge by a link. */
  id?: string;
  name: string;
  terminal?: string;
  /** The way there from security. */
  directions?: string;
  openingHours: OpeningHours[];
  guestPolicy?: string;
  /** Other house rules, such as the longest stay. */
  conditions?: string;
  /** Amenity codes of the lounge network. */
  facilities: string[];
  /** The first one stands for the lounge in lists. */
  images: { url: string }[];
}

/** With `loungeId` the response has only that lounge. */
export type AirportLoungesRequest = { iataCode: string } | { loungeId: string };

export interface AirportLounges {
  airport?: AirportOrAreaItem;
  lounges: Lounge[];
}

/** The membership that comes with a card. */
export interface LoungeMembership {
  /** The digital membership card can be shown. */
  isDmcAvailable: boolean;
  /** The text of the QR code that the lounge scans. */
  barcode?: string;
  memberName?: string;
  membershipNumber?: string;
  /** YYYY-MM-DD */
  validThrough?: string;
  memberEntitlements?: { entitlementType: string; entitlementDetails?: { remaining?: number } };
}
