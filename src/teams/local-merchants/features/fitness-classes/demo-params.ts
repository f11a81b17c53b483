import type { AskService, DemoParams } from '@core/services/navigation/route-params';
import { bookClass } from '../fitness-booking/demo-params';

const withBooking = async (ask: AskService) => {
  await bookClass(ask);
  return undefined;
};

export const demoParams: DemoParams = {
  FitnessBookings: { params: withBooking, shows: 'Form Pilates' },
  FitnessUpcomingClasses: { params: withBooking, shows: 'Form Pilates' },
  FitnessPartner: { params: { brand: 'barrys' }, shows: 'Barry’s classes' },
};
