import type { DemoParams } from '@core/services/navigation/route-params';
import { DEMO_CARD_ID } from '../../parts/demo-ids';

export const demoParams: DemoParams = {
  BalanceTransferScreen: { params: { cardId: DEMO_CARD_ID }, shows: 'Get started' },
};
