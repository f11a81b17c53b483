import { navigationRef } from '@core/services/navigation/navigation-ref';
import { ScreenPaths } from '@core/services/navigation/screen-paths';

const { Login, PasswordlessLogin, AuthCallback, Otp, ForgotPassword, EnterNewEmail, VerifyEmail } = ScreenPaths;
const { ProgressiveAuth, SeonAltVerification, LoginPrompt, PasswordlessOtp, MagicLinkWaiting } = ScreenPaths;

/** The screens of signing in and of proving it, with their paths. */
export const authScreenPaths = {
  Login,
  PasswordlessLogin,
  AuthCallback,
  Otp,
  ForgotPassword,
  EnterNewEmail,
  VerifyEmail,
  ProgressiveAuth,
  SeonAltVerification,
  LoginPrompt,
  PasswordlessOtp,
  MagicLinkWaiting,
} as const;

/** Whether the member is signing in, or proving who they are, at the moment. */
export const isOnWayIn = () =>
  navigationRef.isReady() && Object.hasOwn(authScreenPaths, navigationRef.getCurrentRoute()?.name ?? '');
