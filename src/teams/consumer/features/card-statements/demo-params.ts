import type { DemoParams } from '@core/services/navigation/route-params';
import { DEMO_CARD_ID } from '../../parts/demo-ids';

export const demoParams: DemoParams = {
  CardStatementsScreen: { params: { cardId: DEMO_CARD_ID }, shows: 'Save latest statement' },
  StatementDetailV2: {
    params: { cardId: DEMO_CARD_ID, statementId: '2001-01' },
    shows: 'We couldn’t open this statement',
  },
};
