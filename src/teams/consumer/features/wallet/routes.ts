import type { VerificationParams } from '@app/shared/bank-linking/types';
import type { Country } from '@core/services/format/countries';
import { lazyScreen } from '@core/services/navigation/lazy-screen';
import type { RouteEntry } from '@core/services/navigation/route-entry';
import { ScreenPaths } from '@core/services/navigation/screen-paths';

declare module '@core/services/navigation/route-params' {
  interface RouteParamMap {
    SelectCountry:
      | {
          onChangeCountry?: (country: Country) => void;
          selectedCountry?: Country;
        }
      | undefined;
    RenameAccount: { accountId: string };
    AvailableCreditsList: undefined;
    VerifyBankAccount: VerificationParams;
    VerifyBankOptions: VerificationParams;
  }
}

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
