import type { DemoParams } from '@core/services/navigation/route-params';
import { DEMO_CARD_ID } from '../../parts/demo-ids';

export const demoParams: DemoParams = {
  CardPaymentScreen: { params: { cardId: DEMO_CARD_ID }, shows: 'Outstanding balance' },
  CardScheduledPaymentScreen: { params: { cardId: DEMO_CARD_ID }, shows: 'Nothing scheduled' },
};
