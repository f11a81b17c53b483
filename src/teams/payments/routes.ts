import type { RouteEntry } from '@core/services/navigation/route-entry';
import { payOverTimeScreens } from './features/pay-over-time/routes';
import { innRentScreens, sharedScreens } from './features/pay-rent/routes';
import { paymentHistoryScreens } from './features/payment-history/routes';
import { rentHomeScreens } from './features/rent-home/routes';

/** Screens that need a signed-in member; one line a feature. */
export const signedInScreens: RouteEntry[] = [
  ...innRentScreens,
  ...sharedScreens,
  ...payOverTimeScreens,
  ...rentHomeScreens,
  ...paymentHistoryScreens,
];

/** Screens that are open to everybody. */
export const openScreens: RouteEntry[] = [];
