import type { DemoParams } from '@core/services/navigation/route-params';

export const demoParams: DemoParams = {
  PointDepositSuccess: {
    params: {
      receipt: { id: 'deposit-1', shares: [{ residentId: 'resident-1', name: 'Ada Moreno', pointAmount: 2500 }] },
    },
    shows: 'Points deposited',
  },
};
