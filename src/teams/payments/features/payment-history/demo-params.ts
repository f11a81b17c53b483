import type { DemoParams } from '@core/services/navigation/route-params';

export const demoParams: DemoParams = {
  PaymentInformation: { params: { paymentId: 'venmo-30' }, shows: 'Priya Nair' },
};
