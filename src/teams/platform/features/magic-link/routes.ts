import { lazyScreen } from '@core/services/navigation/lazy-screen';
import type { RouteEntry } from '@core/services/navigation/route-entry';
import { ScreenPaths } from '@core/services/navigation/screen-paths';

export const magicLinkScreens: RouteEntry[] = [
  {
    name: 'MagicLinkWaiting',
    path: ScreenPaths.MagicLinkWaiting,
    getComponent: lazyScreen(() => import('./screens/MagicLinkWaiting')),
    // Leaving it has consequences that a swipe would be past already.
    options: { gestureEnabled: false },
  },
];
