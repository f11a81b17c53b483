import { AuthErrors, OtpErrors } from './zelk-error-codes';

export const SUPPORT_EMAIL = 'support@zelkrewards.com';

const lockedText = (contact: string) =>
  `Your account has been locked for security reasons. Please contact ${contact} for more information.`;

export const AuthErrorMessages = {
  ACCOUNT_LOCKED: lockedText(`[${SUPPORT_EMAIL}](mailto:${SUPPORT_EMAIL})`),
} as const;

/** Wins over the service's own message, so it lists only codes whose meaning never depends on the request. */
export const ZelkErrorCodeMessages: Readonly<Record<string, string>> = {
  [OtpErrors.AUTH_OTP_VERIFICATION_FAILED]: 'That code didn’t work. Check it and try again.',
  [OtpErrors.OTP_VERIFICATION_FAILED]: 'That code didn’t work. Check it and try again.',
  [AuthErrors.ACCOUNT_LOCKED]: lockedText(SUPPORT_EMAIL),
};

export const ZelkErrorCodeMarkdown: Readonly<Record<string, string>> = {
  [AuthErrors.ACCOUNT_LOCKED]: AuthErrorMessages.ACCOUNT_LOCKED,
};

/**
 * Messages by HTTP status; the one under "0" is used when nothing better is known. There is none for 401: it refuses a
 * wrong password as well as an ended session, for which the app itself asks the member to sign in.
 */
export const ZelkErrorStatusMessages: Readonly<Record<string, string>> = {
  '0': 'Something went wrong. Please try again.',
  '403': 'You don’t have access to this.',
  '404': 'We couldn’t find what you were looking for.',
  '408': 'This is taking longer than expected. Please try again.',
  '413': 'That file is too large.',
  '429': 'Too many attempts. Please wait a moment and try again.',
  '500': 'Something went wrong on our end. Please try again.',
  '502': 'Something went wrong on our end. Please try again.',
  '503': 'This is unavailable right now. Please try again soon.',
  '504': 'This is taking longer than expected. Please try again.',
};
