import type { DemoParams } from '@core/services/navigation/route-params';

export const demoParams: DemoParams = {
  FlightCheckout: { params: { initialCheckoutOfferId: 'off_0_0' }, shows: 'This fare is gone' },
  FlightConfirmation: { params: { bookingId: 'imported-flight' }, shows: 'View booking' },
};
