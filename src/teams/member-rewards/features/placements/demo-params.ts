import type { DemoParams } from '@core/services/navigation/route-params';

export const demoParams: DemoParams = {
  // Whoever has the card isn't offered it.
  ZelkCardOfferDetailScreen: { member: 'ben', params: undefined, shows: 'Earn more with the Zelk Card' },
};
