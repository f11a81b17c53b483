import { lazyScreen } from '@core/services/navigation/lazy-screen';
import type { RouteEntry } from '@core/services/navigation/route-entry';

/** Without a `cardId`, the member's own card. */
export type CardSetupParams = { cardId?: string; isOnboarding?: boolean } | undefined;

declare module '@core/services/navigation/route-params' {
  interface RouteParamMap {
    ChangePinScreen: CardSetupParams;
    ConfirmBankAccountScreen: CardSetupParams;
    KnotLinkCardScreen: CardSetupParams;
    BonusRewardsScreen: CardSetupParams;
  }
}

export const cardSetupScreens: RouteEntry[] = [
  {
    name: 'ChangePinScreen',
    path: 'wallet/card/pin',
    getComponent: lazyScreen(() => import('./screens/ChangePinScreen')),
  },
  {
    name: 'ConfirmBankAccountScreen',
    path: 'wallet/card/bank-account',
    getComponent: lazyScreen(() => import('./screens/ConfirmBankAccountScreen')),
  },
  {
    name: 'KnotLinkCardScreen',
    path: 'wallet/card/link-merchants',
    getComponent: lazyScreen(() => import('./screens/KnotLinkCardScreen')),
  },
  {
    name: 'BonusRewardsScreen',
    path: 'wallet/card/earn-option',
    getComponent: lazyScreen(() => import('./screens/BonusRewardsScreen')),
  },
];
