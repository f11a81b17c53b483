import { OtpChannel, type TokenSet } from '@core/features/auth/types';
import { retryOnce } from '@core/services/network/retry';
import { createServiceAction } from '@core/services-query/service-action';
import { SvcTypes } from '@core/services-query/svc';
import type { ApiRequestArgs } from '@core/services-query/types';
import type { AuthMobileRoot } from './state';

/** What the service answers when it has sent a code. */
export interface SentCode {
  verificationId?: string;
  maskedDestination?: string;
  dataExchangeToken?: string;
}

/** A signed-in member has proved it once more; `verificationToken` lets the refused request through. */
export type StepUpResult = TokenSet & { verificationToken?: string };

interface Resend {
  resend?: boolean;
}

interface PublicAnswer {
  otpCode: string;
  loginId?: string;
  actionUrl?: string;
  seonFingerprint?: string;
}

const isPresent = ([, value]: [string, unknown]) => value !== undefined && value !== null;

const request = (
  method: ApiRequestArgs['method'],
  url: string,
  operationId: string,
  body: Record<string, unknown>,
): ApiRequestArgs => ({
  method,
  url,
  operationId,
  svc: SvcTypes.USER,
  body: Object.fromEntries(Object.entries(body).filter(isPresent)),
});

/** Retried once after a lost response. Both attempts carry one idempotency key, so the member gets one code. */
const sendCode = (url: string, operationId: string, body: Record<string, unknown>): ApiRequestArgs => ({
  ...request('post', url, operationId, body),
  ...retryOnce,
});

const device = (seonFingerprint?: string) => (seonFingerprint ? { seonFingerprint } : undefined);

/** Every code and password check: "Public" before the app holds a token, the others for a member who is signed in. */
export const sendAuthSmsOtp = createServiceAction<SentCode, Resend & { channel: OtpChannel }>(
  'auth/sendAuthSmsOtp',
  ({ channel, resend = false }) => sendCode('/auth/sms', 'sendSmsOtp', { channel, resend }),
);

export const sendAuthSmsOtpPublic = createServiceAction<
  SentCode,
  Resend & { phoneNumber?: string; memberId?: string; channel: OtpChannel }
>('auth/sendAuthSmsOtpPublic', ({ phoneNumber, memberId, channel, resend = false }) =>
  sendCode('/public/auth/sms', 'sendSmsOtpPublic', { loginId: phoneNumber, memberId, channel, resend }),
);

export const verifyAuthSmsOtp = createServiceAction<
  StepUpResult,
  { otpCode: string; channel?: OtpChannel; requestVerificationId?: string },
  AuthMobileRoot
>('auth/verifyAuthSmsOtp', ({ otpCode, channel = OtpChannel.SMS, requestVerificationId }, { authMobile }) =>
  request('put', '/auth/sms', 'verifySmsOtp', {
    otpCode,
    channel,
    requestVerificationId,
    verificationId: authMobile.verificationId,
  }),
);

export const verifyAuthSmsOtpPublic = createServiceAction<
  TokenSet,
  PublicAnswer & { memberId?: string; channel?: OtpChannel },
  AuthMobileRoot
>('auth/verifyAuthSmsOtpPublic', (answer, { authMobile }) =>
  request('put', '/public/auth/sms', 'verifySmsOtpPublic', {
    otpCode: answer.otpCode,
    loginId: answer.loginId,
    memberId: answer.memberId,
    channel: answer.channel ?? OtpChannel.SMS,
    verificationId: authMobile.verificationId,
    iframe: false,
    actionUrl: answer.actionUrl,
    zelkDeviceInformation: device(answer.seonFingerprint),
  }),
);

export const sendAuthEmailOtp = createServiceAction<SentCode, Resend | undefined>('auth/sendAuthEmailOtp', (options) =>
  sendCode('/auth/email', 'sendEmailOtp', { resend: options?.resend ?? false }),
);

export const sendAuthEmailOtpPublic = createServiceAction<SentCode, Resend & { email: string }, AuthMobileRoot>(
  'auth/sendAuthEmailOtpPublic',
  ({ email, resend = false }, { authMobile }) =>
    sendCode('/public/auth/email', 'sendEmailOtpPublic', {
      loginId: email,
      verificationId: authMobile.verificationId,
      dataExchangeToken: authMobile.phoneReassignmentDataExchangeToken,
      resend,
    }),
);

export const verifyAuthEmailOtp = createServiceAction<
  StepUpResult,
  { otpCode: string; requestVerificationId?: string },
  AuthMobileRoot
>('auth/verifyAuthEmailOtp', ({ otpCode, requestVerificationId }, { authMobile }) =>
  request('put', '/auth/email', 'verifyEmailOtp', {
    otpCode,
    requestVerificationId,
    verificationId: authMobile.verificationId,
  }),
);

export const verifyAuthEmailOtpPublic = createServiceAction<TokenSet, PublicAnswer, AuthMobileRoot>(
  'auth/verifyAuthEmailOtpPublic',
  ({ otpCode, loginId, actionUrl, seonFingerprint }, { authMobile }) =>
    request('put', '/public/auth/email', 'verifyEmailOtpPublic', {
      otpCode,
      loginId,
      verificationId: authMobile.verificationId,
      dataExchangeToken: authMobile.phoneReassignmentDataExchangeToken,
      iframe: false,
      actionUrl,
      zelkDeviceInformation: device(seonFingerprint),
    }),
);

export const verifyAuthPwd = createServiceAction<StepUpResult, { password: string; requestVerificationId?: string }>(
  'auth/verifyAuthPwd',
  ({ password, requestVerificationId }) =>
    request('put', '/auth/pwd', 'verifyPwd', { password, requestVerificationId }),
);

export const verifyAuthPwdPublic = createServiceAction<TokenSet, { loginId: string; password: string }>(
  'auth/verifyAuthPwdPublic',
  ({ loginId, password }) => ({
    ...request('put', '/public/auth/pwd', 'verifyPwdPublic', { loginId, password, iframe: false }),
    fingerprint: true,
  }),
);
