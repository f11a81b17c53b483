import { lazyScreen } from '@core/services/navigation/lazy-screen';
import type { RouteEntry } from '@core/services/navigation/route-entry';
import { ScreenPaths } from '@core/services/navigation/screen-paths';

declare module '@core/services/navigation/route-params' {
  interface RouteParamMap {
    /** `methodKey`: the method that the member has just chosen, which opens the account. */
    VAccountConfirmation: { unitType?: 'RENT' | 'MORTGAGE'; methodKey?: string } | undefined;
  }
}

export const virtualAccountScreens: RouteEntry[] = [
  {
    name: 'VAccountConfirmation',
    path: ScreenPaths.VAccountConfirmation,
    getComponent: lazyScreen(() => import('./screens/VAccountConfirmationScreen')),
  },
];
