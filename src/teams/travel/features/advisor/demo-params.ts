import type { DemoParams } from '@core/services/navigation/route-params';

const tripId = 'trip-rome';

export const demoParams: DemoParams = {
  TripProposal: { params: { tripId }, shows: 'All flights' },
  TripAdvisorChat: { params: { tripId }, shows: 'Rome' },
  TripRecommendation: {
    params: { tripId, kind: 'flight', recommendationId: '7608' },
    shows: 'Your options',
  },
};
