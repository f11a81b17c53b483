import type { DemoParams } from '@core/services/navigation/route-params';
import { formatCalendarDate, toCalendarDate } from '@core/services/time/calendar-date';
import { subMonths } from 'date-fns/subMonths';
import { DEMO_CARD_ID } from '../../parts/demo-ids';

const lastMonth = toCalendarDate(subMonths(new Date(), 1));

export const demoParams: DemoParams = {
  CardStatementsScreen: { params: { cardId: DEMO_CARD_ID }, shows: 'Save latest statement' },
  StatementDetailV2: {
    params: { cardId: DEMO_CARD_ID, statementId: lastMonth.slice(0, 7) },
    shows: formatCalendarDate(lastMonth, 'MMMM YYYY'),
  },
};
