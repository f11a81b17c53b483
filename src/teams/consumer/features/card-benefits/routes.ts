/*
 * Registers the benefit list and the single benefit as lazily loaded wallet screens, and types the
 * params that navigation to them takes.
 */
import { lazyScreen } from '@core/services/navigation/lazy-screen';
import type { RouteEntry } from '@core/services/navigation/route-entry';

/**
 * Merges into the shared param map; the keys must match the screen names and path placeholders
 * below.
 */
declare module '@core/services/navigation/route-params' {
  interface RouteParamMap {
    CardBenefitsScreen: { cardId: string };
    CardBenefitScreen: { cardId: string; benefitId: string };
  }
}

export const cardBenefitScreens: RouteEntry[] = [
  {
    name: 'CardBenefitsScreen',
    path: 'wallet/cards/:cardId/benefits',
    getComponent: lazyScreen(() => import('./screens/CardBenefitsScreen')),
  },
  {
    name: 'CardBenefitScreen',
    path: 'wallet/cards/:cardId/benefits/:benefitId',
    getComponent: lazyScreen(() => import('./screens/CardBenefitScreen')),
  },
];
