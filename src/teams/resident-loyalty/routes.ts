import type { RouteEntry } from '@core/services/navigation/route-entry';
import { amenityScreens } from './features/amenities/routes';
import { awardScreens } from './features/awards/routes';
import { awayNoticeScreens } from './features/away-notices/routes';
import { communityScreens } from './features/community/routes';
import { documentScreens } from './features/documents/routes';
import { doorAccessScreens } from './features/door-access/routes';
import { guestScreens } from './features/guests/routes';
import { leaseScreens, openLeaseScreens } from './features/lease/routes';
import { maintenanceScreens } from './features/maintenance/routes';
import { checklistScreens } from './features/move-in-checklist/routes';
import { packageScreens } from './features/packages/routes';
import { pointDepositScreens } from './features/point-deposit/routes';
import { propertyReviewScreens } from './features/property-reviews/routes';
import { rentReportingRoutes } from './features/rent-reporting/routes';

/** Screens that need a signed-in member; one line a feature. */
export const signedInScreens: RouteEntry[] = [
  ...checklistScreens,
  ...doorAccessScreens,
  ...maintenanceScreens,
  ...packageScreens,
  ...communityScreens,
  ...documentScreens,
  ...guestScreens,
  ...awayNoticeScreens,
  ...amenityScreens,
  ...propertyReviewScreens,
  ...awardScreens,
  ...leaseScreens,
  ...pointDepositScreens,
  ...rentReportingRoutes,
];

/** Screens that are open to everybody. */
export const openScreens: RouteEntry[] = [...openLeaseScreens];
