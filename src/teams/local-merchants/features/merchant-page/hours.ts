import type { OpeningHours } from '@core/features/merchants/types';
import { formatClockTime } from '@core/services/time/date-pattern';

export const WEEKDAYS = ['Sunday', 'Monday', 'Tuesday', 'Wednesday', 'Thursday', 'Friday', 'Saturday'];

/** "11:30 AM – 11:00 PM" */
export function formatHours(hours?: OpeningHours | null): string {
  if (!hours) return 'Closed';
  return hours.opens === hours.closes
    ? 'Open 24 hours'
    : `${formatClockTime(hours.opens)} – ${formatClockTime(hours.closes)}`;
}
