import { isIOS } from '@core/services/config/platform-facts';
import { lazyScreen } from '@core/services/navigation/lazy-screen';
import { linkChecks } from '@core/services/navigation/link-params';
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
    linkParams: { ctx: linkChecks.id, source: linkChecks.word, conversationId: linkChecks.id },
    // There is one: whoever opens the concierge again comes back to the same chat.
    getId: () => 'concierge',
    getComponent: lazyScreen(() => import('./screens/ConciergeScreen')),
    options: isIOS
      ? { presentation: 'modal' }
      : {
          presentation: 'transparentModal',
          animation: 'slide_from_bottom',
          contentStyle: { backgroundColor: 'transparent' },
        },
  },
];
