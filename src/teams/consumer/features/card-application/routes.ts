/*
 * Lists the card application's single route, which loads its screen lazily, and types its params,
 * with a tier that may be left out.
 */
import type { CardProduct } from '@core/features/zelk-card/vocabulary';
import { lazyScreen } from '@core/services/navigation/lazy-screen';
import { linkChecks } from '@core/services/navigation/link-params';
import type { RouteEntry } from '@core/services/navigation/route-entry';

/**
 * Declaration merging adds the screen to the shared map without replacing it.
 */
declare module '@core/services/navigation/route-params' {
  interface RouteParamMap {
    /** Without a tier, the member chooses one first. */
    CardApplicationScreen: { tier?: CardProduct } | undefined;
  }
}

export const cardApplicationScreens: RouteEntry[] = [
  {
    name: 'CardApplicationScreen',
    path: 'wallet/card/apply',
    linkParams: { tier: linkChecks.oneOf('SAPREL', 'TOLVO', 'ELBRIN') },
    getComponent: lazyScreen(() => import('./screens/CardlessApplicationScreen')),
  },
];
