import { lazyScreen } from '@core/services/navigation/lazy-screen';
import type { RouteEntry } from '@core/services/navigation/route-entry';

declare module '@core/services/navigation/route-params' {
  interface RouteParamMap {
    /** The member day's trivia game. `SundrelTile` leads to the current one. */
    Sundrel: { gameId: string };
  }
}

export const gameScreens: RouteEntry[] = [
  { name: 'Sundrel', path: 'sundrel/:gameId', getComponent: lazyScreen(() => import('./screens/SundrelController')) },
];
