import type { FitnessClassItem } from '@core/features/fitness/types';
import { parseInTimezone } from '@core/services/time/date-time';
import { MINUTE_MS } from '@core/services/time/durations';
import { addEventToCalendar } from '@core/services/utilities/add-event-to-calendar';
import { showErrorBanner } from '@kit/toasts/banners';
import { showToast } from '@kit/toasts/show-toast';

const USUAL_CLASS_MINUTES = 45;

/** Puts a class into the device's calendar and tells the member how it went. */
export async function addClassToCalendar(item: FitnessClassItem): Promise<void> {
  const { className, startDateTime, locationTimezone: timeZone, durationMinutes, locationName } = item;
  const start = parseInTimezone(startDateTime ?? '', timeZone ?? undefined).getTime();
  try {
    await addEventToCalendar({
      title: className ?? 'Equinox class',
      startTime: new Date(start),
      endTime: new Date(start + (durationMinutes ?? USUAL_CLASS_MINUTES) * MINUTE_MS),
      locationName,
      timeZone,
    });
    showToast({ title: 'Added to your calendar', type: 'positive' });
  } catch {
    showErrorBanner('We couldn’t add this class to your calendar', 'Check that calendar access is on.');
  }
}
