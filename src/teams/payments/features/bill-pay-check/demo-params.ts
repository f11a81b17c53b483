import type { DemoParams } from '@core/services/navigation/route-params';

export const demoParams: DemoParams = {
  // The default demo member's home is in the network.
  BillPayEnterAmount: { params: { checkoutType: 'CHECK' }, shows: 'Go to Rent' },
};
