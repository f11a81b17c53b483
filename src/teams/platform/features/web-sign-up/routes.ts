import { lazyScreen } from '@core/services/navigation/lazy-screen';
import { linkChecks } from '@core/services/navigation/link-params';
import type { RouteEntry } from '@core/services/navigation/route-entry';
import { ScreenPaths } from '@core/services/navigation/screen-paths';

declare module '@core/services/navigation/route-params' {
  interface RouteParamMap {
    AuthCallback:
      | {
          code?: string;
          state?: string;
          error?: string;
          /** Comes along when the new member's number belonged to somebody else before. */
          dataExchangeToken?: string;
        }
      | undefined;
  }
}

/** What an identity server hands back: opaque, used once, checked by the server that gave it out. */
const grant = linkChecks.matching(/^[\w.~+/=-]{1,4096}$/);

export const webSignUpScreens: RouteEntry[] = [
  {
    name: 'AuthCallback',
    path: ScreenPaths.AuthCallback,
    linkParams: { code: grant, state: grant, dataExchangeToken: grant, error: linkChecks.word },
    getComponent: lazyScreen(() => import('./screens/AuthCallback')),
  },
];
