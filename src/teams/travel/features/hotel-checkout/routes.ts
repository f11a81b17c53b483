import { lazyScreen } from '@core/services/navigation/lazy-screen';
import type { RouteEntry } from '@core/services/navigation/route-entry';
import type { HotelBookingRecord, HotelRate } from '@travel/hotels/types';

declare module '@core/services/navigation/route-params' {
  interface RouteParamMap {
    HotelCheckout: {
      rateId: string;
      /** As the member chose it; its price may have changed since. */
      originalRate: HotelRate;
      tripId?: string;
      /** The booking that the new one replaces. */
      oldQuoteId?: string;
    };
    HotelGuestForm: { guestIndex: number; hotelId: string; oldQuoteId?: string };
    /** After a reload only the id is left. */
    HotelConfirmation: Pick<HotelBookingRecord, 'quoteId'> & Partial<HotelBookingRecord>;
  }
}

export const hotelCheckoutScreens: RouteEntry[] = [
  {
    name: 'HotelCheckout',
    getComponent: lazyScreen(
      () => import('./screens/HotelCheckoutScreen'),
      () => import('./screens/HotelConfirmationScreen'),
    ),
  },
  { name: 'HotelGuestForm', getComponent: lazyScreen(() => import('./screens/HotelGuestFormScreen')) },
  {
    name: 'HotelConfirmation',
    path: 'travel/hotels/confirmation/:quoteId',
    getComponent: lazyScreen(() => import('./screens/HotelConfirmationScreen')),
  },
];
