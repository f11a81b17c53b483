import type { PlxOffer } from '@core/features/placements/types';

export interface HomeTabParams {
  /** The page inside the tab to switch to. */
  screen?: string;
  /** The page that a link asks for. */
  deepLinkTabId?: string;
}

export interface NeighborhoodParams extends HomeTabParams {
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
  diningPartySize?: string | number;
  diningReservationDate?: string;
  diningReservationTime?: string;
}
