import type { RouteEntry } from '@core/services/navigation/route-entry';
import { pointDepositScreens } from './features/point-deposit/routes';
import { propertyReviewScreens } from './features/property-reviews/routes';

/** Screens that need a signed-in member; one line a feature. */
export const signedInScreens: RouteEntry[] = [...propertyReviewScreens, ...pointDepositScreens];

/** Screens that are open to everybody. */
export const openScreens: RouteEntry[] = [];
