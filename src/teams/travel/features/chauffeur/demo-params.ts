import type { DemoParams } from '@core/services/navigation/route-params';
import { DEV_MOCK_BOOKING_ID } from './dev-sample';

export const demoParams: DemoParams = {
  BlacklaneCheckout: { params: { serviceType: 'transfer' }, shows: 'Enter a pickup location' },
  BlacklaneConfirmation: { params: { bookingId: 'gone' }, shows: 'We couldn’t find this ride' },
  BlacklaneTripDetails: { params: { bookingId: DEV_MOCK_BOOKING_ID }, shows: 'Your chauffeur is on the way' },
};
