import type { DemoParams } from '@core/services/navigation/route-params';

export const demoParams: DemoParams = {
  RenameAccount: { params: { accountId: '3101' }, shows: 'ending in 4321' },
  VerifyBankAccount: { params: { accountId: '3103' }, shows: 'ending in 7788' },
  VerifyBankOptions: {
    params: { accountId: '3103', canLinkInstantly: true },
    shows: 'Continue with manual verification',
  },
};
