import type { DemoParams } from '@core/services/navigation/route-params';
import { DEMO_CARD_ID } from '../../parts/demo-ids';

export const demoParams: DemoParams = {
  CardTransactionsScreen: { params: { cardId: DEMO_CARD_ID }, shows: 'Transactions' },
  CardTransactionsV2Screen: { params: { cardId: DEMO_CARD_ID }, shows: 'Last 30 days' },
  CardTransactionDetailV2Screen: {
    params: { cardId: DEMO_CARD_ID, transactionId: '5d0c6c1e-purchase-2' },
    shows: 'On your statement',
  },
};
