import { lazyScreen } from '@core/services/navigation/lazy-screen';
import { linkChecks } from '@core/services/navigation/link-params';
import type { RouteEntry } from '@core/services/navigation/route-entry';
import { ScreenPaths } from '@core/services/navigation/screen-paths';
import type { LocationSearchResult } from '@travel/hotels/types';
import type { HotelStayParams } from './search-params';

interface HotelSearchParams extends HotelStayParams {
  /** The place, from a destination suggestion. */
  searchId?: string;
  destination?: LocationSearchResult;
  destinationName?: string;
  /** Codes joined by commas. */
  amenities?: string;
  /** Dollars a night. */
  minPrice?: number | string;
  maxPrice?: number | string;
  minRating?: number | string;
  /** One of `HotelSortOptions`. */
  sort?: string;
  /** Only hotels of the curated program. */
  dvra?: boolean;
  /** False opens the map. */
  listView?: boolean;
  /** The center of a search by map, with its radius in kilometers. */
  latitude?: number | string;
  longitude?: number | string;
  zoom?: number | string;
  radius?: number | string;
}

declare module '@core/services/navigation/route-params' {
  interface RouteParamMap {
    HotelSearch: HotelSearchParams | undefined;
  }
}

/** The stay that a link to a hotel or to a search asks for. */
export const stayChecks = {
  checkInDate: linkChecks.date,
  checkOutDate: linkChecks.date,
  numGuestAdults: linkChecks.count,
  numRooms: linkChecks.count,
  childrenAges: linkChecks.matching(/^\d{1,2}(,\d{1,2}){0,7}$/),
  tripId: linkChecks.id,
};
const codes = linkChecks.matching(/^[a-z_]+(,[a-z_]+)*$/);
const decimal = linkChecks.matching(/^-?\d{1,6}(\.\d{1,8})?$/);

export const hotelSearchScreens: RouteEntry[] = [
  {
    name: 'HotelSearch',
    path: ScreenPaths.HotelSearch,
    linkParams: {
      ...stayChecks,
      searchId: linkChecks.id,
      amenities: codes,
      minPrice: decimal,
      maxPrice: decimal,
      minRating: linkChecks.oneOf('1', '2', '3', '4', '5'),
      sort: linkChecks.oneOf('PRICE_ASCENDING', 'PRICE_DESCENDING', 'RATING_ASCENDING', 'RATING_DESCENDING'),
      dvra: linkChecks.boolean,
      listView: linkChecks.boolean,
      latitude: decimal,
      longitude: decimal,
      zoom: decimal,
      radius: decimal,
    },
    getComponent: lazyScreen(() => import('./screens/HotelSearchScreen')),
  },
];
