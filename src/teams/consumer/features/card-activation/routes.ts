/*
 * Registers the activation screen under its name and link path, and loads its code on demand.
 */
import { lazyScreen } from '@core/services/navigation/lazy-screen';
import type { RouteEntry } from '@core/services/navigation/route-entry';

/**
 * Adds the parameters to the shared map, which types ScreenProps<'ConfirmCard'>. The key must
 * match the name in the entry below.
 */
declare module '@core/services/navigation/route-params' {
  interface RouteParamMap {
    ConfirmCard: { cardId: string };
  }
}

export const cardActivationScreens: RouteEntry[] = [
  {
    name: 'ConfirmCard',
    path: 'wallet/cards/:cardId/activate',
    getComponent: lazyScreen(() => import('./screens/ConfirmCardScreen')),
  },
];
