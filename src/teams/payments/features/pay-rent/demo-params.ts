import type { DemoParams } from '@core/services/navigation/route-params';

export const demoParams: DemoParams = {
  CheckoutV2Stack: {
    params: undefined,
    member: 'ben',
    from: { screen: 'PayRentHomeModal', params: undefined, press: ['Pay rent', 'Continue'] },
    shows: 'You pay',
  },
};
