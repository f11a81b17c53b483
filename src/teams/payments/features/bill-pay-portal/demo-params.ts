import type { DemoParams } from '@core/services/navigation/route-params';

export const demoParams: DemoParams = {
  BillPayPropertyLogin: {
    params: { portalUrl: 'residents.porchlight.example' },
    shows: 'Log in with one-time code',
  },
};
