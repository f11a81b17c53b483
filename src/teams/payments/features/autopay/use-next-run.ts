import { nextRunDate, schedulingToday } from '@core/features/autopay/schedule';
import { selectCurrentAutopay } from '@core/features/autopay/selectors';
import { HOUR_MS } from '@core/services/time/durations';
import { useTimestamp } from '@core/services/time/use-time';
import { useSelector } from 'react-redux';

/** When the current home's autopay would next run on this day of the month. Follows the trusted clock past midnight. */
export function useNextRun(day: number) {
  const today = schedulingToday(useTimestamp({ every: HOUR_MS }));
  const lastPaymentDate = useSelector(selectCurrentAutopay)?.lastPaymentDate;
  return { date: nextRunDate(day, lastPaymentDate, today), isSameDay: day === today.getDate() };
}
