import { lazyScreen } from '@core/services/navigation/lazy-screen';
import type { RouteEntry } from '@core/services/navigation/route-entry';
import { ScreenPaths } from '@core/services/navigation/screen-paths';

declare module '@core/services/navigation/route-params' {
  interface RouteParamMap {
    /** For links. A screen opens the chat with `useOpenConcierge`. */
    Concierge: { ctx?: string; source?: string; conversationId?: string } | undefined;
  }
}

export const conciergeScreens: RouteEntry[] = [
  {
    name: 'Concierge',
    path: ScreenPaths.Concierge,
    getComponent: lazyScreen(() => import('./screens/ConciergeScreen')),
  },
];
