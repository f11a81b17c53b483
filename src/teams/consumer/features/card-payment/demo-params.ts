import { DEMO_CARD_ID } from '@app/teams/consumer/features/card-page/demo-params';
import type { DemoParams } from '@core/services/navigation/route-params';

export const demoParams: DemoParams = {
  CardPaymentScreen: { params: { cardId: DEMO_CARD_ID }, shows: 'Outstanding balance' },
  CardScheduledPaymentScreen: { params: { cardId: DEMO_CARD_ID }, shows: 'Nothing scheduled' },
};
