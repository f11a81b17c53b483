import type { DemoParams } from '@core/services/navigation/route-params';
import { toCalendarDate } from '@core/services/time/calendar-date';
import { addDays } from 'date-fns/addDays';

export const demoParams: DemoParams = {
  BladeResults: {
    params: {
      regionName: 'Manhattan',
      airport: 'JFK',
      direction: 'CITY',
      date: toCalendarDate(addDays(new Date(), 20)),
      time: '9:00',
      passengers: 1,
    },
    shows: 'Manhattan to JFK Airport',
  },
  BladeCheckout: { params: { publishedFareId: 'gone', fareClassId: 'flex' }, shows: 'This flight is gone' },
  BladeConfirmation: { params: { bladeOrderId: 'none' }, shows: 'We couldn’t find this booking' },
  BladeBooking: { params: { bladeOrderId: 'none' }, shows: 'We couldn’t find this booking' },
  BladeChangeSearch: { params: { bladeOrderId: 'none' }, shows: 'We couldn’t find this booking' },
  BladeChangeCheckout: {
    params: { bladeOrderId: 'none', publishedFareId: 'gone' },
    shows: 'This change isn’t possible',
  },
};
