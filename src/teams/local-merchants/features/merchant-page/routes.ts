import type { MerchantVisit } from '@app/shared/tabs/params';
import type { PlxOffer } from '@core/features/placements/types';
import { lazyScreen } from '@core/services/navigation/lazy-screen';
import { linkChecks } from '@core/services/navigation/link-params';
import type { RouteEntry } from '@core/services/navigation/route-entry';
import { ScreenPaths } from '@core/services/navigation/screen-paths';

declare module '@core/services/navigation/route-params' {
  interface RouteParamMap {
    Merchant: {
      merchantId: string;
      useCatalogId?: boolean;
      /** The offer that led here. */
      offer?: PlxOffer;
      visit?: MerchantVisit;
      presentation?: 'fullScreenModal';
    };
  }
}

export const merchantScreens: RouteEntry[] = [
  {
    name: 'Merchant',
    path: ScreenPaths.Merchant,
    linkParams: { useCatalogId: linkChecks.boolean },
    getComponent: lazyScreen(() => import('./screens/MerchantPdpScreen')),
    options: { presentation: 'fullScreenModal' },
  },
];
