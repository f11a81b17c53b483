import { lazyScreen } from '@core/services/navigation/lazy-screen';
import type { RouteEntry } from '@core/services/navigation/route-entry';
import { ScreenPaths } from '@core/services/navigation/screen-paths';

declare module '@core/services/navigation/route-params' {
  interface RouteParamMap {
    BenefitsExplorer: undefined;
  }
}

export const benefitsExplorerScreens: RouteEntry[] = [
  {
    name: 'BenefitsExplorer',
    path: ScreenPaths.BenefitsExplorer,
    getComponent: lazyScreen(() => import('./screens/BenefitsExplorerScreen')),
    options: { presentation: 'transparentModal', animation: 'fade' },
  },
];
