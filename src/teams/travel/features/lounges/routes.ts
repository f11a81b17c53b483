import { lazyScreen } from '@core/services/navigation/lazy-screen';
import type { RouteEntry } from '@core/services/navigation/route-entry';
import { ScreenPaths } from '@core/services/navigation/screen-paths';
import type { Lounge } from '@travel/lounges/types';
import type { NearbyAirport } from '../travel-search/requests';

declare module '@core/services/navigation/route-params' {
  interface RouteParamMap {
    PriorityPass: undefined;
    /** A link carries the airport's code. */
    AvailableLounges: { airport?: NearbyAirport | string } | undefined;
    /** A link carries the lounge's id. */
    Lounge: { lounge: Lounge | string };
    MembershipCard: undefined;
    PassInstructions: undefined;
  }
}

export const priorityPassScreens: RouteEntry[] = [
  {
    name: 'PriorityPass',
    path: ScreenPaths.PriorityPass,
    getComponent: lazyScreen(() => import('./screens/PriorityPassScreen')),
  },
  {
    name: 'AvailableLounges',
    path: ScreenPaths.AvailableLounges,
    getComponent: lazyScreen(() => import('./screens/AvailableLoungesScreen')),
  },
  {
    name: 'Lounge',
    path: ScreenPaths.Lounge,
    getComponent: lazyScreen(() => import('./screens/LoungeScreen')),
  },
  {
    name: 'MembershipCard',
    path: ScreenPaths.MembershipCard,
    getComponent: lazyScreen(() => import('./screens/MembershipCardScreen')),
  },
  {
    name: 'PassInstructions',
    path: ScreenPaths.PassInstructions,
    getComponent: lazyScreen(() => import('./screens/PassInstructionsScreen')),
  },
];
