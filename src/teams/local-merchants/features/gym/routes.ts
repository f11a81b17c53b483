import { lazyScreen } from '@core/services/navigation/lazy-screen';
import type { RouteEntry } from '@core/services/navigation/route-entry';
import { ScreenPaths } from '@core/services/navigation/screen-paths';

declare module '@core/services/navigation/route-params' {
  interface RouteParamMap {
    EquinoxStudioPDP: { clubId?: string } | undefined;
  }
}

export const gymScreens: RouteEntry[] = [
  {
    name: 'EquinoxStudioPDP',
    path: ScreenPaths.EquinoxStudioPDP,
    getComponent: lazyScreen(() => import('./studio/EquinoxStudioPDPScreen')),
    options: { animation: 'slide_from_bottom' },
  },
];
