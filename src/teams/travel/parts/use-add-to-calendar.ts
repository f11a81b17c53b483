import { useErrorHandler } from '@core/services/errors/use-error-handler';
import { pluralizeUnit } from '@core/services/text/words';
import { addEventToCalendar } from '@core/services/utilities/add-event-to-calendar';
import { showToast } from '@kit/toasts/show-toast';
import type { CalendarEventDetails } from '@travel/bookings/calendar-events';
import { TravelTrackingEvents, type TravelTrackingScreens } from '@travel/events';
import { useState } from 'react';

export type TripCalendarEvent = CalendarEventDetails;

const getContent = (event: TripCalendarEvent) => JSON.stringify(event);

/**
 * Writes bookings to the device's calendar, one after another, and tells the member how it went. What is in it already
 * isn't written again, so a booking that joins later, or the rest after a failure, can be added.
 */
export function useAddToCalendar(calendarDetails: TripCalendarEvent[] = [], trackingScreen: TravelTrackingScreens) {
  const [written, setWritten] = useState<readonly string[]>([]);
  const [isAddingToCalendar, setIsAddingToCalendar] = useState(false);
  const { handleError } = useErrorHandler();
  const missing = calendarDetails.filter((event) => !written.includes(getContent(event)));

  async function writeMissing() {
    for (const event of missing) {
      const { label, startDateTime, endDateTime, ...details } = event;
      await addEventToCalendar({ ...details, title: label, startTime: startDateTime, endTime: endDateTime });
      setWritten((known) => [...known, getContent(event)]);
    }
  }

  async function addToCalendar(): Promise<void> {
    if (calendarDetails.length === 0) {
      showToast({ type: 'negative', animationType: 'TOP', title: 'No calendar events available to add.' });
      return;
    }
    setIsAddingToCalendar(true);
    try {
      await writeMissing();
      showToast({ type: 'positive', animationType: 'TOP', title: 'All bookings added to your calendar.' });
    } catch (error) {
      const bookings = pluralizeUnit({ count: calendarDetails.length, singularUnitName: 'booking' });
      handleError({
        error,
        trackingCode: TravelTrackingEvents.ADD_TO_CALENDAR_ERROR,
        trackingScreen,
        errorMessage: `Couldn't add ${bookings} to your calendar. \nPlease enable calendar permissions in your device settings and try again.`,
      });
    } finally {
      setIsAddingToCalendar(false);
    }
  }

  return { addToCalendar, addedToCalendar: written.length > 0 && missing.length === 0, isAddingToCalendar };
}

export type AddToCalendar = ReturnType<typeof useAddToCalendar>;
