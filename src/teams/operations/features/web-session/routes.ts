import { isAndroid } from '@core/services/config/platform-facts';
import { lazyScreen } from '@core/services/navigation/lazy-screen';
import { linkChecks } from '@core/services/navigation/link-params';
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
  {
    name: 'SSO',
    path: ScreenPaths.SSO,
    linkParams: { target: linkChecks.word },
    getComponent: lazyScreen(() => import('./screens/SSO')),
    options: { presentation: 'fullScreenModal', gestureEnabled: false, animation: isAndroid ? 'none' : 'default' },
  },
];
