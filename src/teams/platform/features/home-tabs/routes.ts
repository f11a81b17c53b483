import type { PlxOffer } from '@core/features/placements/types';
import type { RouteEntry } from '@core/services/navigation/route-entry';
import type { StackParams } from '@core/services/navigation/route-params';
import { HomeTabsWithUpdateGate } from './screens/HomeTabs';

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

declare module '@core/services/navigation/route-params' {
  interface RouteParamMap {
    HomeTabs: StackParams<'CatalogHome' | 'NeighborhoodHome' | 'TravelHome' | 'RentHome' | 'WalletHome'> | undefined;
    CatalogHome: HomeTabParams | undefined;
    NeighborhoodHome: NeighborhoodParams | undefined;
    TravelHome: (HomeTabParams & { tab?: string }) | undefined;
    RentHome: (HomeTabParams & { autoOpenAgentTour?: boolean }) | undefined;
    WalletHome: (HomeTabParams & { cardType?: string; sheet?: string }) | undefined;
  }
}

/** The first screen, so the only one that isn't loaded lazily. The tabs inside it are listed in `tab-screens.ts`. */
export const homeTabsScreens: RouteEntry[] = [{ name: 'HomeTabs', component: HomeTabsWithUpdateGate }];
