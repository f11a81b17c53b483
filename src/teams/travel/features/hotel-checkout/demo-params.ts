import type { DemoParams } from '@core/services/navigation/route-params';

export const demoParams: DemoParams = {
  HotelCheckout: {
    params: { rateId: 'rate_0_queen_flex', originalRate: { id: '', priceDetails: { usdAmounts: {} } } },
    shows: 'This room is gone',
  },
  HotelGuestForm: { params: { guestIndex: 1 }, shows: 'Guest for room 2' },
  HotelConfirmation: {
    params: {
      quoteId: 'stay-48213907',
      status: 'CONFIRMED',
      hotelName: 'Canal & Sand',
      checkInDate: '2030-03-07',
      checkOutDate: '2030-03-10',
    },
    shows: 'View booking',
  },
};
