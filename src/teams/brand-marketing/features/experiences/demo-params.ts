import type { DemoParams } from '@core/services/navigation/route-params';

export const demoParams: DemoParams = {
  ExperiencesList: { params: undefined, shows: 'Sunday Pasta Lab' },
  ExperienceDetail: { params: { id: 'sunday-pasta-lab' }, shows: 'How many guests?' },
  ExperienceCheckoutV2: { params: undefined, shows: 'Missing checkout data. Please go back and try again.' },
  ExperienceBookings: { params: undefined, shows: 'Nothing booked yet' },
};
