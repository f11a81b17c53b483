import { useErrorHandler } from '@core/services/errors/use-error-handler';
import { pluralizeUnit } from '@core/services/text/words';
import { addEventToCalendar } from '@core/services/utilities/add-event-to-calendar';
import { showToast } from '@kit/toasts/show-toast';
import type { CalendarEventDetails } from '@travel/bookings/calendar-events';
import { TravelTrackingEvents, type TravelTrackingScreens } from '@travel/events';
import { useState } from 'react';

export type TripCalendarEvent = CalendarEventDetails;

/** Writes bookings to the device's calendar, one after another, and tells the member how it went. */
export function useAddToCalendar(calendarDetails: TripCalendarEvent[] = [], trackingScreen: TravelTrackingScreens) {
  const [addedToCalendar, setAddedToCalendar] = useState(false);
  const [isAddingToCalendar, setIsAddingToCalendar] = useState(false);
  const { handleError } = useErrorHandler();

  async function writeAll() {
    for (const { label, startDateTime, endDateTime, ...event } of calendarDetails) {
      await addEventToCalendar({ ...event, title: label, startTime: startDateTime, endTime: endDateTime });
    }
  }

  async function addToCalendar(): Promise<void> {
    if (calendarDetails.length === 0) {
      showToast({ type: 'negative', animationType: 'TOP', title: 'No calendar events available to add.' });
      return;
    }
    setIsAddingToCalendar(true);
    try {
      await writeAll();
      showToast({ type: 'positive', animationType: 'TOP', title: 'All bookings added to your calendar.' });
      setAddedToCalendar(true);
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

  return { addToCalendar, addedToCalendar, isAddingToCalendar };
}

export type AddToCalendar = ReturnType<typeof useAddToCalendar>;
