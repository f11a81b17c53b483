import { lazyScreen } from '@core/services/navigation/lazy-screen';
import type { RouteEntry } from '@core/services/navigation/route-entry';
import type { PlainRouteName } from '@core/services/navigation/route-params';
import { ScreenPaths } from '@core/services/navigation/screen-paths';

declare module '@core/services/navigation/route-params' {
  interface RouteParamMap {
    SSO:
      | {
          target?: string;
          queryString?: string;
          /** Where the member goes when the web site has done its part. */
          redirectRouteName?: PlainRouteName;
        }
      | undefined;
  }
}

export const webSessionScreens: RouteEntry[] = [
  { name: 'SSO', path: ScreenPaths.SSO, getComponent: lazyScreen(() => import('./screens/SSO')) },
];
