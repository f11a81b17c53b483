import type { DemoParams } from '@core/services/navigation/route-params';
import { addDays } from 'date-fns/addDays';
import { DEMO_CARD_ID } from '../../parts/demo-ids';

export const demoParams: DemoParams = {
  CardPaymentScreen: { params: { cardId: DEMO_CARD_ID }, shows: 'Outstanding balance' },
  CardScheduledPaymentScreen: {
    async params(ask) {
      await ask('POST', `/zelk-card/cards/${DEMO_CARD_ID}/account/payments`, {
        cardId: DEMO_CARD_ID,
        amountType: 'FIXED_AMOUNT',
        amount: 50,
        bankAccountId: '3101',
        scheduledAt: addDays(new Date(), 7).toISOString(),
        confirmPotentialDuplicate: true,
        idempotencyKey: String(Date.now()),
      });
      return { cardId: DEMO_CARD_ID };
    },
    shows: '$50.00',
  },
};
