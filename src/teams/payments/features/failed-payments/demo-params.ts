import type { DemoParams } from '@core/services/navigation/route-params';

// The demo member has no failed payment; the journeys cover these screens with one.
const settled = { params: { paymentId: 'venmo-26' }, shows: 'Nothing to resolve' };

export const demoParams: DemoParams = {
  RetryPaymentOption: settled,
  RetryPaymentConfirmation: settled,
  CancelPaymentConfirmation: settled,
};
