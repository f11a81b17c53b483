import { schedulingToday } from '@core/features/autopay/schedule';
import { formatDate } from '@core/services/time/date-pattern';
import { useClock } from '@core/services/time/use-time';

/** For the question whether to turn an autopay off: on the day of a run, its payment is already on its way. */
export function useTurnOffText(text: string, lastPaymentDate?: string): string {
  const today = useClock(() => formatDate(schedulingToday(), 'YYYY-MM-DD'));
  return lastPaymentDate?.startsWith(today) ? `${text} Today’s payment was already sent and won’t be canceled.` : text;
}
