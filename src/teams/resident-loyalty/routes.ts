import type { RouteEntry } from '@core/services/navigation/route-entry';
import { awardScreens } from './features/awards/routes';
import { leaseScreens, openLeaseScreens } from './features/lease/routes';
import { pointDepositScreens } from './features/point-deposit/routes';
import { propertyReviewScreens } from './features/property-reviews/routes';

/** Screens that need a signed-in member; one line a feature. */
export const signedInScreens: RouteEntry[] = [
  ...propertyReviewScreens,
  ...awardScreens,
  ...leaseScreens,
  ...pointDepositScreens,
];

/** Screens that are open to everybody. */
export const openScreens: RouteEntry[] = [...openLeaseScreens];
