import { lazyScreen } from '@core/services/navigation/lazy-screen';
import type { RouteEntry } from '@core/services/navigation/route-entry';
import { ScreenPaths } from '@core/services/navigation/screen-paths';

/** The way in, for whoever has no member's token yet, and the screens that need no screen of their own. */
export const signInScreens: RouteEntry[] = [
  {
    name: 'LoginPrompt',
    path: ScreenPaths.LoginPrompt,
    getComponent: lazyScreen(() => import('./screens/LoginPrompt')),
  },
  {
    name: 'PasswordlessLogin',
    path: ScreenPaths.PasswordlessLogin,
    getComponent: lazyScreen(() => import('./screens/PasswordlessLogin')),
  },
  {
    name: 'PasswordlessOtp',
    path: ScreenPaths.PasswordlessOtp,
    getComponent: lazyScreen(() => import('./screens/PasswordlessOtp')),
  },
  { name: 'Login', path: ScreenPaths.Login, getComponent: lazyScreen(() => import('./screens/Login')) },
  {
    name: 'ForgotPassword',
    path: ScreenPaths.ForgotPassword,
    getComponent: lazyScreen(() => import('./screens/ForgotPassword')),
  },
  {
    name: 'VerifyEmail',
    path: ScreenPaths.VerifyEmail,
    getComponent: lazyScreen(() => import('./screens/VerifyEmail')),
  },
  {
    name: 'IntlNumber',
    getComponent: lazyScreen(() => import('./screens/IntlNumber')),
    options: { presentation: 'modal' },
  },
  {
    name: 'GenericNotice',
    path: ScreenPaths.GenericNotice,
    getComponent: lazyScreen(() => import('./screens/GenericNotice')),
  },
  {
    name: 'GenericSuccess',
    path: ScreenPaths.GenericSuccess,
    getComponent: lazyScreen(() => import('./screens/GenericSuccess')),
  },
  { name: 'Loading', getComponent: lazyScreen(() => import('./screens/Loading')) },
];

export const memberEmailScreens: RouteEntry[] = [
  {
    name: 'EnterNewEmail',
    path: ScreenPaths.EnterNewEmail,
    getComponent: lazyScreen(() => import('./screens/EnterNewEmail')),
  },
];
