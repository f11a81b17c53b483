/*
 * Registers the away notice screen under its path and declares that it takes no parameters; the
 * loader imports its module on demand.
 */
import { lazyScreen } from '@core/services/navigation/lazy-screen';
import type { RouteEntry } from '@core/services/navigation/route-entry';

declare module '@core/services/navigation/route-params' {
  interface RouteParamMap {
    AwayNotice: undefined;
  }
}

export const awayNoticeScreens: RouteEntry[] = [
  { name: 'AwayNotice', path: 'my-home/away-notices', getComponent: lazyScreen(() => import('./AwayNoticeScreen')) },
];
