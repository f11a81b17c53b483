import type { RouteEntry } from '@core/services/navigation/route-entry';
import { barTabScreens } from './features/bar-tab/routes';
import { diningCheckoutScreens, diningRideScreens } from './features/dining-checkout/routes';
import { guestCheckoutScreens } from './features/guest-checkout/routes';
import { restaurantScreens } from './features/restaurant-page/routes';
import { restaurantSearchScreens } from './features/restaurant-search/routes';

/** Screens that need a signed-in member; one line a feature. */
export const signedInScreens: RouteEntry[] = [...diningCheckoutScreens, ...barTabScreens];

/** Screens that are open to everybody. */
export const openScreens: RouteEntry[] = [
  ...restaurantSearchScreens,
  ...restaurantScreens,
  ...guestCheckoutScreens,
  ...diningRideScreens,
];
