import { lazyScreen } from '@core/services/navigation/lazy-screen';
import { linkChecks } from '@core/services/navigation/link-params';
import type { RouteEntry } from '@core/services/navigation/route-entry';
import { ScreenPaths } from '@core/services/navigation/screen-paths';
import { stayChecks } from '../hotel-search/routes';
import type { HotelStayParams } from '../hotel-search/search-params';

interface HotelParams extends HotelStayParams {
  hotelId: string;
  /** For a look at a hotel that is already booked. */
  hideRoomSelector?: boolean;
  /** False shows prices without taxes and fees. */
  showFees?: boolean;
}

declare module '@core/services/navigation/route-params' {
  interface RouteParamMap {
    Hotel: HotelParams;
  }
}

export const hotelScreens: RouteEntry[] = [
  {
    name: 'Hotel',
    path: ScreenPaths.Hotel,
    linkParams: { ...stayChecks, showFees: linkChecks.boolean },
    getComponent: lazyScreen(() => import('./screens/HotelScreen')),
  },
];
