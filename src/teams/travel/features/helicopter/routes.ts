import { lazyScreen } from '@core/services/navigation/lazy-screen';
import { linkChecks } from '@core/services/navigation/link-params';
import type { RouteEntry } from '@core/services/navigation/route-entry';
import { ScreenPaths } from '@core/services/navigation/screen-paths';
import type { BladeLocation, BladeRegionSearch } from '@travel/blade/types';

interface BladeSearchParams {
  from?: BladeLocation;
  to?: BladeLocation;
  /** YYYY-MM-DD; anything else is ignored. */
  date?: unknown;
  /** H:mm */
  time?: string;
  numAdults?: number;
}

/** Links carry texts in place of numbers. */
interface BladeResultsParams extends Partial<Omit<BladeRegionSearch, 'date' | 'passengers'>> {
  date?: string;
  passengers?: number | string;
  originName?: string | null;
  destinationName?: string | null;
}

interface BladeCheckoutParams {
  /** The flight. */
  publishedFareId?: string;
  fareClassId?: string;
  passengers?: number | string;
  /** The trip that the booking will join. */
  tripId?: string;
}

declare module '@core/services/navigation/route-params' {
  interface RouteParamMap {
    BladeSearch: BladeSearchParams | undefined;
    BladeResults: BladeResultsParams | undefined;
    BladeCheckout: BladeCheckoutParams | undefined;
    BladePickupAddress: { publishedFareId?: string } | undefined;
    BladeConfirmation: { bladeOrderId?: string } | undefined;
    BladeBooking: { bladeOrderId: string };
    BladeChangeSearch: { bladeOrderId: string };
    BladeChangeCheckout: { bladeOrderId: string; publishedFareId: string; fareClassId?: string };
  }
}

/** Only compared with the regions that exist. */
const regionName = linkChecks.matching(/^[\w .’'-]{1,40}$/);

export const helicopterScreens: RouteEntry[] = [
  {
    name: 'BladeSearch',
    path: ScreenPaths.BladeSearch,
    getComponent: lazyScreen(() => import('./screens/BladeSearchScreen')),
  },
  {
    name: 'BladeResults',
    path: ScreenPaths.BladeResults,
    linkParams: {
      regionName,
      airport: linkChecks.airportCode,
      direction: linkChecks.oneOf('CITY', 'AIRPORT'),
      date: linkChecks.date,
      time: linkChecks.time,
      passengers: linkChecks.count,
    },
    getComponent: lazyScreen(() => import('./screens/BladeResultsScreen')),
  },
  {
    name: 'BladeCheckout',
    path: ScreenPaths.BladeCheckout,
    linkParams: {
      publishedFareId: linkChecks.id,
      fareClassId: linkChecks.id,
      passengers: linkChecks.count,
      tripId: linkChecks.id,
    },
    getComponent: lazyScreen(
      () => import('./screens/BladeCheckoutScreen'),
      () => import('./screens/BladeConfirmationScreen'),
    ),
  },
  {
    name: 'BladePickupAddress',
    path: ScreenPaths.BladePickupAddress,
    linkParams: { publishedFareId: linkChecks.id },
    getComponent: lazyScreen(() => import('./screens/BladePickupAddressScreen')),
  },
  {
    name: 'BladeConfirmation',
    path: ScreenPaths.BladeConfirmation,
    linkParams: { bladeOrderId: linkChecks.id },
    getComponent: lazyScreen(() => import('./screens/BladeConfirmationScreen')),
  },
  {
    name: 'BladeBooking',
    path: 'travel/blade/bookings/:bladeOrderId',
    getComponent: lazyScreen(() => import('./screens/BladeBookingScreen')),
  },
  {
    name: 'BladeChangeSearch',
    path: 'travel/blade/bookings/:bladeOrderId/change',
    getComponent: lazyScreen(() => import('./screens/BladeChangeSearchScreen')),
  },
  {
    name: 'BladeChangeCheckout',
    path: 'travel/blade/bookings/:bladeOrderId/change/:publishedFareId',
    linkParams: { fareClassId: linkChecks.id },
    getComponent: lazyScreen(() => import('./screens/BladeChangeCheckoutScreen')),
  },
];
