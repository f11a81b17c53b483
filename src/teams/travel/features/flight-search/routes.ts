import { lazyScreen } from '@core/services/navigation/lazy-screen';
import { linkChecks } from '@core/services/navigation/link-params';
import type { RouteEntry } from '@core/services/navigation/route-entry';
import { ScreenPaths } from '@core/services/navigation/screen-paths';
import type { AirportOrAreaItem } from '@travel/flights/airports';
import type { CabinClass } from '@travel/flights/enums';

/** Links carry codes and texts in place of records and numbers. */
interface FlightSearchParams {
  origin?: AirportOrAreaItem | string;
  destination?: AirportOrAreaItem | string;
  departureDate?: string;
  returnDate?: string;
  adults?: number | string;
  children?: number | string;
  infants?: number | string;
  /** The trip that a booking will join. */
  tripId?: string;
  showAwardPrice?: boolean;
  awardPriceCabinClass?: CabinClass;
}

declare module '@core/services/navigation/route-params' {
  interface RouteParamMap {
    FlightSearch: FlightSearchParams | undefined;
  }
}

export const flightSearchScreens: RouteEntry[] = [
  {
    name: 'FlightSearch',
    path: ScreenPaths.FlightSearch,
    linkParams: {
      origin: linkChecks.airportCode,
      destination: linkChecks.airportCode,
      departureDate: linkChecks.date,
      returnDate: linkChecks.date,
      adults: linkChecks.count,
      children: linkChecks.count,
      infants: linkChecks.count,
      tripId: linkChecks.id,
      showAwardPrice: linkChecks.boolean,
      awardPriceCabinClass: linkChecks.oneOf('economy', 'premium_economy', 'business', 'first'),
    },
    getComponent: lazyScreen(() => import('./screens/FlightSearchScreen')),
  },
];
