import { lazyScreen } from '@core/services/navigation/lazy-screen';
import type { RouteEntry } from '@core/services/navigation/route-entry';
import { ScreenPaths } from '@core/services/navigation/screen-paths';

export const webSessionScreens: RouteEntry[] = [
  { name: 'SSO', path: ScreenPaths.SSO, getComponent: lazyScreen(() => import('./screens/SSO')) },
];
