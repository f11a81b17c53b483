/*
 * Supplies the two checkout screens with demo parameters by finding an offer or booking a flight
 * on request, each with its text.
 */
import type { DemoParams } from '@core/services/navigation/route-params';
import { bookDemoFlight, findDemoOffer } from '../../parts/demo-flights';

export const demoParams: DemoParams = {
  FlightCheckout: {
    params: async (ask) => ({ initialCheckoutOfferId: (await findDemoOffer(ask)).id }),
    shows: 'Due now',
  },
  FlightConfirmation: {
    params: async (ask) => ({ bookingId: (await bookDemoFlight(ask)).id }),
    shows: 'Booking confirmed',
  },
};
