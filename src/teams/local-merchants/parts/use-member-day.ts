import { useFitnessVelloraBookabilityTime } from '@core/features/fitness/class-state';
import { type CalendarDate, formatCalendarDate } from '@core/services/time/calendar-date';
import { EASTERN_TIMEZONE, parseInTimezone, toInstant } from '@core/services/time/date-time';
import { MINUTE_MS } from '@core/services/time/durations';
import { useTimestamp } from '@core/services/time/use-time';

/** The next member day, or the one that is running, and what it brings to those who take classes. */
export function useMemberDay() {
  const { bookabilityStartTime: opens } = useFitnessVelloraBookabilityTime();
  const now = useTimestamp({ every: MINUTE_MS });
  if (!opens) return undefined;
  const date = parseInTimezone(opens, EASTERN_TIMEZONE).format('YYYY-MM-DD') as CalendarDate;
  const isOpen = toInstant(opens) <= now;
  const when = isOpen ? 'today.' : `on ${formatCalendarDate(date, 'dddd, MMMM D')}. Booking opens at midnight ET.`;
  return { date, isOpen, text: `Every member gets one free spot ${when}` };
}
