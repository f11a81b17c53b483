import { lazyScreen } from '@core/services/navigation/lazy-screen';
import type { RouteEntry } from '@core/services/navigation/route-entry';
import type { SetupRoute } from './use-setup-step';

export type CardSetupParams =
  | {
      /** By default, the member's own card. */
      cardId?: string;
      isOnboarding?: boolean;
      /** The screens of the series. By default, all. */
      steps?: SetupRoute[];
    }
  | undefined;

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
