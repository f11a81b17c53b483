import type { DemoParams } from '@core/services/navigation/route-params';

export const demoParams: DemoParams = {
  AutomaticHealthcareSavingsV2: {
    params: { transactionId: '9a4c11d2-7e35-4b60-8f1d-000000002401' },
    shows: 'Review and reimburse',
  },
};
