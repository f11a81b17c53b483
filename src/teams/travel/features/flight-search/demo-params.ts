/*
 * Gives the flight search a one-way demo trip, dated 40 days after the module loads so it lies
 * ahead.
 */
import type { DemoParams } from '@core/services/navigation/route-params';
import { toCalendarDate } from '@core/services/time/calendar-date';
import { addDays } from 'date-fns/addDays';

export const demoParams: DemoParams = {
  FlightSearch: {
    params: { origin: 'JFK', destination: 'CDG', departureDate: toCalendarDate(addDays(new Date(), 40)), adults: 1 },
    shows: 'Nonstop',
  },
};
