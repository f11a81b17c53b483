import type { DemoParams } from '@core/services/navigation/route-params';
import { toCalendarDate } from '@core/services/time/calendar-date';
import type { HotelRoom } from '@travel/hotels/types';
import { addDays } from 'date-fns/addDays';

const stay = {
  checkInDate: toCalendarDate(addDays(new Date(), 40)),
  checkOutDate: toCalendarDate(addDays(new Date(), 43)),
  numGuestAdults: 2,
  childrenAges: [],
  numRooms: 1,
};

export const demoParams: DemoParams = {
  HotelCheckout: {
    async params(ask) {
      const { rooms } = await ask<{ rooms: HotelRoom[] }>('POST', '/travel/hotels/par-maison-violette/details', stay);
      const originalRate = rooms.flatMap(({ rates }) => rates)[0];
      if (!originalRate) throw new Error('The hotel is full.');
      return { rateId: originalRate.id, originalRate };
    },
    shows: 'Maison Violette',
  },
  HotelGuestForm: { params: { guestIndex: 1, hotelId: 'hotel' }, shows: 'Guest for room 2' },
  HotelConfirmation: { params: { quoteId: 'stay-48213907' }, shows: 'View booking' },
};
