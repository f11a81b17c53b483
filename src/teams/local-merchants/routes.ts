import type { RouteEntry } from '@core/services/navigation/route-entry';
import { benefitsExplorerScreens } from './features/benefits-explorer/routes';
import { categoryScreens } from './features/category/routes';
import { merchantScreens } from './features/merchant-page/routes';
import { omnisearchScreens } from './features/omnisearch/routes';

/** Screens that need a signed-in member; one line a feature. */
export const signedInScreens: RouteEntry[] = [...omnisearchScreens, ...benefitsExplorerScreens, ...categoryScreens];

/** Screens that are open to everybody. */
export const openScreens: RouteEntry[] = [...merchantScreens];
