import type { DemoParams } from '@core/services/navigation/route-params';

export const demoParams: DemoParams = {
  BillPayEnterAmount: { params: { checkoutType: 'CHECK' }, shows: 'Rosa Petrakis' },
};
