import { lazyScreen } from '@core/services/navigation/lazy-screen';
import type { RouteEntry } from '@core/services/navigation/route-entry';

declare module '@core/services/navigation/route-params' {
  interface RouteParamMap {
    UnitSelectorModal: { heading?: string } | undefined;
  }
}

export const unitSelectorScreens: RouteEntry[] = [
  {
    name: 'UnitSelectorModal',
    path: 'my-home/switch',
    options: { presentation: 'modal' },
    getComponent: lazyScreen(() => import('./screens/UnitSelectorModal')),
  },
];
