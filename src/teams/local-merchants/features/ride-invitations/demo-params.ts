import type { DemoParams } from '@core/services/navigation/route-params';

export const demoParams: DemoParams = {
  RideInvitationScreen: { params: { rideshareOfferCode: 'diners-osteria-lina' }, shows: 'Osteria Lina' },
};
