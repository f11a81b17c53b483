import { addToCalendar } from '@app/shared/calendar/add-to-calendar';
import type { FitnessClassItem } from '@core/features/fitness/types';
import { parseInTimezone } from '@core/services/time/date-time';
import { MINUTE_MS } from '@core/services/time/durations';

const USUAL_CLASS_MINUTES = 45;

export function addClassToCalendar(item: FitnessClassItem): Promise<void> {
  const { className, startDateTime, locationTimezone: timeZone, durationMinutes, locationName } = item;
  const start = parseInTimezone(startDateTime ?? '', timeZone ?? undefined).getTime();
  return addToCalendar({
    title: className ?? 'Equinox class',
    startTime: new Date(start),
    endTime: new Date(start + (durationMinutes ?? USUAL_CLASS_MINUTES) * MINUTE_MS),
    locationName,
    timeZone,
  });
}
