import { lazyScreen } from '@core/services/navigation/lazy-screen';
import { linkChecks } from '@core/services/navigation/link-params';
import type { RouteEntry } from '@core/services/navigation/route-entry';
import { ScreenPaths } from '@core/services/navigation/screen-paths';
import type { AirportOrAreaItem } from '@travel/flights/airports';
import type { FlightChangeType } from '@travel/flights/change/enums';
import type { FlightChangeRequest } from '@travel/flights/change/types';

declare module '@core/services/navigation/route-params' {
  interface RouteParamMap {
    FlightBooking: { bookingId: string; openTravelAssistant?: boolean };
    FlightChangeSearch: {
      changeType: FlightChangeType;
      requestParams: FlightChangeRequest;
      origin: AirportOrAreaItem;
      destination: AirportOrAreaItem;
      departureDate: string;
      returnDate?: string;
      adults: number;
      children: number;
      infants: number;
    };
    FlightChangeCheckout: { offerId: string };
  }
}

export const flightBookingScreens: RouteEntry[] = [
  {
    name: 'FlightBooking',
    path: ScreenPaths.FlightBooking,
    linkParams: { openTravelAssistant: linkChecks.boolean },
    getComponent: lazyScreen(() => import('./screens/FlightBookingScreen')),
  },
  { name: 'FlightChangeSearch', getComponent: lazyScreen(() => import('./screens/FlightChangeSearchScreen')) },
  { name: 'FlightChangeCheckout', getComponent: lazyScreen(() => import('./screens/FlightChangeCheckoutScreen')) },
];
