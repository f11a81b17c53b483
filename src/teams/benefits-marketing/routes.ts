import type { RouteEntry } from '@core/services/navigation/route-entry';
import { healthAccountScreens } from './features/health-accounts/routes';
import { pharmacyScreens } from './features/pharmacy/routes';
import { reimbursementScreens } from './features/reimbursements/routes';

/** Screens that need a signed-in member; one line a feature. */
export const signedInScreens: RouteEntry[] = [...healthAccountScreens, ...reimbursementScreens, ...pharmacyScreens];

/** Screens that are open to everybody. */
export const openScreens: RouteEntry[] = [];
