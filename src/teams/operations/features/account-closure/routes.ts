import { lazyScreen } from '@core/services/navigation/lazy-screen';
import type { RouteEntry } from '@core/services/navigation/route-entry';

declare module '@core/services/navigation/route-params' {
  interface RouteParamMap {
    CloseAccount: undefined;
    UnenrollRentReporting: undefined;
    DisableAutoPay: undefined;
    ForfeitPoints: undefined;
    ForfeitStatus: undefined;
    DeclineBenefits: undefined;
    ConfirmAccountClosure: undefined;
    AccountClosureSubmitted: undefined;
  }
}

/** In the order in which a member goes through them. */
export const closureScreens: RouteEntry[] = [
  { name: 'CloseAccount', getComponent: lazyScreen(() => import('./screens/CloseAccount')) },
  { name: 'UnenrollRentReporting', getComponent: lazyScreen(() => import('./screens/UnenrollRentReporting')) },
  { name: 'DisableAutoPay', getComponent: lazyScreen(() => import('./screens/DisableAutoPay')) },
  { name: 'ForfeitPoints', getComponent: lazyScreen(() => import('./screens/ForfeitPoints')) },
  { name: 'ForfeitStatus', getComponent: lazyScreen(() => import('./screens/ForfeitStatus')) },
  { name: 'DeclineBenefits', getComponent: lazyScreen(() => import('./screens/DeclineBenefits')) },
  {
    name: 'ConfirmAccountClosure',
    getComponent: lazyScreen(
      () => import('./screens/ConfirmAccountClosure'),
      () => import('./screens/AccountClosureSubmitted'),
    ),
  },
  {
    name: 'AccountClosureSubmitted',
    getComponent: lazyScreen(() => import('./screens/AccountClosureSubmitted')),
    options: { gestureEnabled: false },
  },
];
