import { lazyScreen } from '@core/services/navigation/lazy-screen';
import type { RouteEntry } from '@core/services/navigation/route-entry';
import { ScreenPaths } from '@core/services/navigation/screen-paths';

declare module '@core/services/navigation/route-params' {
  interface RouteParamMap {
    Support: undefined;
    IncompleteAccount: undefined;
    GiveFeedback: undefined;
  }
}

/** Open to everybody: who can't sign in needs them most. */
export const supportScreens: RouteEntry[] = [
  { name: 'Support', path: ScreenPaths.Support, getComponent: lazyScreen(() => import('./screens/Support')) },
  { name: 'IncompleteAccount', getComponent: lazyScreen(() => import('./screens/IncompleteAccount')) },
];

export const feedbackScreens: RouteEntry[] = [
  { name: 'GiveFeedback', getComponent: lazyScreen(() => import('./screens/GiveFeedback')) },
];
