import type { RouteEntry } from '@core/services/navigation/route-entry';
import type { StackParams } from '@core/services/navigation/route-params';
import { HomeTabsWithUpdateGate } from './screens/HomeTabs';

export interface HomeTabParams {
  /** The page inside the tab to switch to. */
  screen?: string;
  /** The page that a link asks for. */
  deepLinkTabId?: string;
}

interface NeighborhoodParams extends HomeTabParams {
  category?: string;
  filter?: string;
  sheet?: string;
  brand?: string;
  merchantId?: string;
  diningPartySize?: string;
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
