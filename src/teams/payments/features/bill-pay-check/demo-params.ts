import type { DemoParams } from '@core/services/navigation/route-params';

export const demoParams: DemoParams = {
  BillPayEnterAmount: { params: { checkoutType: 'CHECK' }, shows: 'Rosa Petrakis' },
  CheckPaymentCheckout: {
    params: undefined,
    from: {
      screen: 'BillPayEnterAmount',
      params: { checkoutType: 'CHECK' },
      press: ['Last check $1,650.00', 'Continue'],
    },
    shows: 'Payment summary',
  },
};
