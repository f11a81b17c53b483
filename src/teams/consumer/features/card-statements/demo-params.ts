import { DEMO_CARD_ID } from '@app/teams/consumer/features/card-page/demo-params';
import type { DemoParams } from '@core/services/navigation/route-params';

export const demoParams: DemoParams = {
  CardStatementsScreen: { params: { cardId: DEMO_CARD_ID }, shows: 'Save latest statement' },
  StatementDetailV2: {
    params: { cardId: DEMO_CARD_ID, statementId: '2001-01' },
    shows: 'We couldn’t open this statement',
  },
};
