import { type CalendarDate, toCalendarDate, toLocalDay } from '@core/services/time/calendar-date';
import { useToday } from '@core/services/time/use-time';
import { addDays } from 'date-fns/addDays';
import { useState } from 'react';

/**
 * The day of a class list. It starts with the one that the member has asked for on the way there, else with today, or with
 * tomorrow once the list reports that today has no classes left.
 */
export function useClassDay(asked?: CalendarDate) {
  const today = useToday();
  const [picked, setDay] = useState(asked);
  const chosen = picked && picked >= today ? picked : undefined;
  const [finishedDay, setFinishedDay] = useState<CalendarDate>();
  const firstDay = finishedDay === today ? toCalendarDate(addDays(toLocalDay(today), 1)) : today;
  return {
    day: chosen ?? firstDay,
    /** What the list starts with is nobody's choice, and no search whose results are news. */
    chosenDay: chosen === firstDay ? undefined : chosen,
    /** Without a day, back to the first. */
    setDay,
    /** Call it in a layout effect. After a state that is set while rendering, React can miss a change of the store. */
    skipToday() {
      if (!chosen && finishedDay !== today) setFinishedDay(today);
    },
  };
}
