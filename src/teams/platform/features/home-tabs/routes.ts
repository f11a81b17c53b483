import type { HomeTabParams, NeighborhoodParams } from '@app/shared/tabs/params';
import type { RouteEntry } from '@core/services/navigation/route-entry';
import type { StackParams } from '@core/services/navigation/route-params';
import { HomeTabsWithUpdateGate } from './screens/HomeTabs';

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
