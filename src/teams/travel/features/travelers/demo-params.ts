import type { DemoParams } from '@core/services/navigation/route-params';
import { findDemoOffer } from '../../parts/demo-flights';

export const demoParams: DemoParams = {
  PassengerForm: {
    params: async (ask) => ({ offerId: (await findDemoOffer(ask)).id, passengerId: 'pas_1' }),
    shows: 'Date of birth',
  },
  EditTravelerProfile: { params: { profileId: 'tp_ada' }, shows: 'Edit traveler' },
};
