import type { DemoParams } from '@core/services/navigation/route-params';

const params = { paymentId: 'dues-1' };

export const demoParams: DemoParams = {
  RetryPaymentOption: { params, shows: 'Retry the payment' },
  RetryPaymentConfirmation: { params, shows: '$640' },
  CancelPaymentConfirmation: { params, shows: '$640' },
};
