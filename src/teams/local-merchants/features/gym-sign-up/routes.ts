import { lazyScreen } from '@core/services/navigation/lazy-screen';
import type { RouteEntry } from '@core/services/navigation/route-entry';
import { ScreenPaths } from '@core/services/navigation/screen-paths';

declare module '@core/services/navigation/route-params' {
  interface RouteParamMap {
    EquinoxSignUpScreen: undefined;
  }
}

export const gymSignUpScreens: RouteEntry[] = [
  {
    name: 'EquinoxSignUpScreen',
    path: ScreenPaths.EquinoxSignUpScreen,
    getComponent: lazyScreen(() => import('./screens/EquinoxSignUpScreen')),
    options: { presentation: 'card', gestureEnabled: false },
  },
];
