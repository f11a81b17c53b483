/*
 * Supplies parameters for opening the three order-more screens in a demo, each with a text that
 * the screen shows.
 */
import type { PharmacyOrder } from '@core/features/pharmacy/types';
import type { DemoParams } from '@core/services/navigation/route-params';

const transactionId = '9a4c11d2-7e35-4b60-8f1d-000000002401';

export const demoParams: DemoParams = {
  AutomaticHealthcareSavingsOrderMore: { params: { transactionId }, shows: 'FSA/HSA eligible items' },
  AutomaticHealthcareSavingsOrderMoreConfirm: {
    params: { transactionId, itemIds: ['item-1'] },
    shows: 'Purchase Summary',
  },
  AutomaticHealthcareSavingsOrderMoreSuccess: {
    // The success screen needs the id of an order, so one over 1899 cents is placed first and its
    // id becomes `orderId`.
    async params(ask) {
      const { id: orderId } = await ask<PharmacyOrder>('POST', '/pharmacy/orders', {
        transactionId,
        itemIds: ['item-1'],
        creditCardId: 2101,
        totalCents: 18_99,
        requestId: '00000000-0000-4000-8000-000000000001',
      });
      return { orderId };
    },
    shows: 'Order placed',
  },
};
