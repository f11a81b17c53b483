import { lazyScreen } from '@core/services/navigation/lazy-screen';
import type { RouteEntry } from '@core/services/navigation/route-entry';

declare module '@core/services/navigation/route-params' {
  interface RouteParamMap {
    TripProposal: { tripId: string };
    TripRecommendation: { tripId: string; kind: string; recommendationId: string };
    TripAdvisorChat: { tripId: string };
  }
}

/** All of them need a signed-in member. */
export const advisorScreens: RouteEntry[] = [
  {
    name: 'TripProposal',
    path: 'travel/trips/:tripId/proposal',
    getComponent: lazyScreen(() => import('./screens/ProposalScreen')),
  },
  {
    name: 'TripRecommendation',
    path: 'travel/trips/:tripId/recommendation/:kind/:recommendationId',
    getComponent: lazyScreen(() => import('./screens/RecommendationScreen')),
  },
  {
    name: 'TripAdvisorChat',
    path: 'travel/trips/:tripId/advisor',
    getComponent: lazyScreen(() => import('./screens/AdvisorChatScreen')),
  },
];
