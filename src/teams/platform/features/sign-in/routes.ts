import type { AuthMethod } from '@core/features/auth/types';
import { lazyScreen } from '@core/services/navigation/lazy-screen';
import type { RouteEntry } from '@core/services/navigation/route-entry';
import { ScreenPaths } from '@core/services/navigation/screen-paths';
import type { IconToken } from '@kit/icons/icon-token';
import type { SignInParams } from './parts/SignInForm';
import type { SuccessParams } from './success-target';

declare module '@core/services/navigation/route-params' {
  interface RouteParamMap {
    /** Open it with `askToSignIn`, which brings the member back to their screen. */
    LoginPrompt: SignInParams | undefined;
    PasswordlessLogin: SignInParams | undefined;
    PasswordlessOtp:
      | {
          authMethod?: AuthMethod;
          loginId?: string;
          isPhoneReassignment?: boolean;
          successParams?: SuccessParams;
        }
      | undefined;
    Login: { successParams?: SuccessParams; email?: string } | undefined;
    ForgotPassword: { successParams?: SuccessParams; email?: string } | undefined;
    VerifyEmail: { email?: string } | undefined;
    IntlNumber: undefined;
    GenericNotice:
      | {
          title?: string;
          text?: string;
          icon?: IconToken;
          buttonLabel?: string;
        }
      | undefined;
    GenericSuccess:
      | {
          /** In the screen's head. */
          title?: string;
          heading?: string;
          body?: string;
          notice?: string;
          /** The picture's address. */
          image?: string;
          buttonLabel?: string;
          /** Where the button leads; one step back without it. */
          next?: SuccessParams;
        }
      | undefined;
    Loading: undefined;
    EnterNewEmail: undefined;
  }
}

/** The way in, for whoever has no member's token yet, and the screens that need no screen of their own. */
export const signInScreens: RouteEntry[] = [
  {
    name: 'LoginPrompt',
    path: ScreenPaths.LoginPrompt,
    getComponent: lazyScreen(
      () => import('./screens/LoginPrompt'),
      () => import('./screens/PasswordlessOtp'),
    ),
    options: { presentation: 'modal' },
  },
  {
    name: 'PasswordlessLogin',
    path: ScreenPaths.PasswordlessLogin,
    getComponent: lazyScreen(
      () => import('./screens/PasswordlessLogin'),
      () => import('./screens/PasswordlessOtp'),
    ),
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
    getComponent: lazyScreen(
      () => import('./screens/EnterNewEmail'),
      () => import('./screens/VerifyEmail'),
    ),
  },
  {
    name: 'VerifyEmail',
    path: ScreenPaths.VerifyEmail,
    getComponent: lazyScreen(
      () => import('./screens/VerifyEmail'),
      () => import('./screens/GenericNotice'),
    ),
  },
];
