/*
 * Registers the three booking screens and the parameters they take, each loaded lazily.
 */
import { lazyScreen } from '@core/services/navigation/lazy-screen';
import { linkChecks } from '@core/services/navigation/link-params';
import type { RouteEntry } from '@core/services/navigation/route-entry';
import { ScreenPaths } from '@core/services/navigation/screen-paths';

/**
 * Merges into the shared map of parameters, so navigation to these names is type-checked.
 */
declare module '@core/services/navigation/route-params' {
  interface RouteParamMap {
    HotelBooking: { quoteId: string; openTravelAssistant?: boolean };
    HotelChange: { quoteId: string };
    AllBookings: undefined;
  }
}

/**
 * Names must match the keys declared above. Link values arrive as text, so the assistant flag is
 * checked as a boolean.
 */
export const hotelBookingScreens: RouteEntry[] = [
  {
    name: 'HotelBooking',
    path: ScreenPaths.HotelBooking,
    linkParams: { openTravelAssistant: linkChecks.boolean },
    getComponent: lazyScreen(() => import('./screens/HotelBookingScreen')),
  },
  { name: 'AllBookings', getComponent: lazyScreen(() => import('./screens/AllBookingsScreen')) },
  { name: 'HotelChange', getComponent: lazyScreen(() => import('./screens/HotelChangeScreen')) },
];
