import { nextRunDate, schedulingToday } from '@core/features/autopay/schedule';
import { getAutopayDisplaySettings, selectCurrentAutopay } from '@core/features/autopay/selectors';
import { selectAutopayState } from '@core/features/autopay/state';
import { formatDate } from '@core/services/time/date-pattern';
import { HOUR_MS } from '@core/services/time/durations';
import { useTimestamp } from '@core/services/time/use-time';
import { useSelector } from 'react-redux';

/** Follows the trusted clock past midnight. */
const useSchedulingToday = () => schedulingToday(useTimestamp({ every: HOUR_MS }));

/** When an autopay of the current home that is saved now would first run on this day of the month. */
export function useNextRun(day: number) {
  const today = useSchedulingToday();
  const lastPaymentDate = useSelector(selectCurrentAutopay)?.lastPaymentDate;
  return { date: nextRunDate(day, lastPaymentDate, today), isSameDay: day === today.getDate() };
}

/**
 * When the current home's autopay runs next. On the day itself only the service knows whether it still will. Corvanta's
 * names no date, and the one derived at load may predate the clock's first sync.
 */
export function useAutopayDate(): string {
  const { nextProcessingDate = '', corvantaAutopayConfig } = useSelector(selectCurrentAutopay) ?? {};
  const derived = useNextRun(useSelector(getAutopayDisplaySettings).paymentDayOfMonth).date;
  const isAhead = nextProcessingDate.slice(0, 10) >= formatDate(useSchedulingToday(), 'YYYY-MM-DD');
  return isAhead && !corvantaAutopayConfig ? nextProcessingDate.slice(0, 10) : derived;
}

/**
 * Whether the current home's autopay may yet run today, which it does if it was on before: Corvanta's doesn't say when it was
 * set up, so only a save on this device tells.
 */
export function useMayRunToday(): boolean {
  const { corvantaAutopayConfig, lastPaymentDate, lastFailure } = useSelector(selectCurrentAutopay) ?? {};
  const { savedOn } = useSelector(selectAutopayState);
  const { isSameDay } = useNextRun(useSelector(getAutopayDisplaySettings).paymentDayOfMonth);
  const today = formatDate(useSchedulingToday(), 'YYYY-MM-DD');
  const hasRun = lastPaymentDate?.startsWith(today.slice(0, 7)) || lastFailure?.date === today;
  return isSameDay && corvantaAutopayConfig !== undefined && !hasRun && savedOn !== today;
}
