import type { DemoParams } from '@core/services/navigation/route-params';

export const demoParams: DemoParams = {
  PassengerForm: { params: { offerId: 'off_0_0', passengerId: 'pas_1' }, shows: 'We couldn’t load this flight' },
  EditTravelerProfile: { params: { profileId: 'tp_ada' }, shows: 'Edit traveler' },
};
