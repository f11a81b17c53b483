import { CheckoutBookingTypes } from './bookings/types';
import { getTravelBookingSystemErrorTrackingPayload } from './events';

test('only a failure inside the travel service is reported as one', () => {
  const report = (code: string) =>
    getTravelBookingSystemErrorTrackingPayload({
      zelkErr: { code, message: 'Down', status: 500 } as never,
      bookingType: CheckoutBookingTypes.BLADE,
      flow: 'blade-book',
      screen: 'blade-checkout',
    });
  expect(report('SYSTEM_ERROR')).toMatchObject({
    code: 'travel-book-system-error',
    metadata: { bookingType: 'blade', errorCode: 'SYSTEM_ERROR', errorStatus: 500 },
  });
  expect(report('PAYMENT_ERROR')).toBeNull();
});
