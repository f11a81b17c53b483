import { lazyScreen } from '@core/services/navigation/lazy-screen';
import type { RouteEntry } from '@core/services/navigation/route-entry';
import { ScreenPaths } from '@core/services/navigation/screen-paths';

declare module '@core/services/navigation/route-params' {
  interface RouteParamMap {
    PersonalInformation: undefined;
  }
}

export const personalInformationScreens: RouteEntry[] = [
  {
    name: 'PersonalInformation',
    path: ScreenPaths.PersonalInformation,
    getComponent: lazyScreen(() => import('./screens/PersonalInformation')),
  },
];
