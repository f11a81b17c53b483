import type { DemoParams } from '@core/services/navigation/route-params';

const transactionId = '9a4c11d2-7e35-4b60-8f1d-000000002401';

export const demoParams: DemoParams = {
  AutomaticHealthcareSavingsOrderMore: { params: { transactionId }, shows: 'FSA/HSA eligible items' },
  AutomaticHealthcareSavingsOrderMoreConfirm: {
    params: { transactionId, itemIds: ['item-1'] },
    shows: 'Purchase Summary',
  },
  AutomaticHealthcareSavingsOrderMoreSuccess: {
    params: { orderId: '00000000-0000-4000-8000-000000000001' },
    shows: 'We couldn’t find this order',
  },
};
