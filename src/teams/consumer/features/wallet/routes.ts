import { lazyScreen } from '@core/services/navigation/lazy-screen';
import type { RouteEntry } from '@core/services/navigation/route-entry';
import { ScreenPaths } from '@core/services/navigation/screen-paths';

export const walletScreens: RouteEntry[] = [
  {
    name: 'SelectCountry',
    path: ScreenPaths.SelectCountry,
    getComponent: lazyScreen(() => import('./screens/SelectCountry')),
  },
  {
    name: 'RenameAccount',
    path: ScreenPaths.RenameAccount,
    getComponent: lazyScreen(() => import('./screens/RenameAccount')),
  },
  {
    name: 'AddCardToMerchants',
    path: ScreenPaths.AddCardToMerchants,
    getComponent: lazyScreen(() => import('./screens/AddCardToMerchants')),
  },
  {
    name: 'AvailableCreditsList',
    path: ScreenPaths.AvailableCreditsList,
    getComponent: lazyScreen(() => import('./screens/AvailableCreditsList')),
  },
  {
    name: 'VerifyBankAccount',
    path: ScreenPaths.VerifyBankAccount,
    getComponent: lazyScreen(() => import('@app/teams/consumer/features/bank-linking/screens/VerifyBankAccount')),
  },
  {
    name: 'VerifyBankOptions',
    path: ScreenPaths.VerifyBankOptions,
    getComponent: lazyScreen(() => import('@app/teams/consumer/features/bank-linking/screens/VerifyBankOptions')),
  },
];
