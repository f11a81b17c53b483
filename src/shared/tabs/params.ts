import type { PlxOffer } from '@core/features/placements/types';
import type { CalendarDate } from '@core/services/time/calendar-date';

export interface HomeTabParams {
  /** The page inside the tab to switch to. */
  screen?: string;
  /** The page that a link asks for. */
  deepLinkTabId?: string;
}

/** A party and its time: on the device's clock, as "2026-12-17" and "19:30". */
export interface DiningVisit {
  diningPartySize?: string | number;
  diningReservationDate?: string;
  diningReservationTime?: string;
}

/** What the member was looking for when they selected a merchant, on the device's clock. */
export interface MerchantVisit extends DiningVisit {
  /** The day of a studio's classes. */
  classDay?: CalendarDate;
}

export interface NeighborhoodParams extends HomeTabParams, DiningVisit {
  /** The id of a category to open, from a link or another feature. */
  category?: string;
  /** The category whose sheet is open. */
  categoryToken?: string;
  filter?: string;
  sheet?: string;
  brand?: string;
  /** The selected merchant, and the offer that it was picked from. */
  merchantId?: string;
  offer?: PlxOffer;
  /** The dining fields beside it are a link's, for a category. */
  visit?: MerchantVisit;
}
