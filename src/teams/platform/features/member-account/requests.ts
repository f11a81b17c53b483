import { fetcher } from '@app/teams/platform/features/network/fetcher';
import type { MemberProfile } from '@core/features/auth/types';
import { retryOnce } from '@core/services/network/retry';
import { createServiceAction } from '@core/services-query/service-action';
import { Svc } from '@core/services-query/svc';
import type { ApiRequestArgs } from '@core/services-query/types';

type Body = Record<string, unknown>;

export const UseContactVerificationTokenError = {
  CONTACT_VERIFICATION_TOKEN_EXPIRED: 'CONTACT_VERIFICATION_TOKEN_EXPIRED',
} as const;

const write =
  (method: 'post' | 'put', url: string, operationId: string, more: Partial<ApiRequestArgs> = {}) =>
  (body: Body): ApiRequestArgs => ({ method, url, operationId, svc: Svc.User, auth: true, ...more, body });

/** Retried once after a lost response. Both attempts carry one idempotency key, so the member gets one message. */
const postWithRetry = (url: string, operationId: string, more: Partial<ApiRequestArgs> = {}) =>
  write('post', url, operationId, { ...retryOnce, ...more });

const nothing = () => undefined;

export const challengeContactVerificationToken = createServiceAction<undefined, Body>(
  'residence/challengeContactVerificationToken',
  write('put', '/user/contact/verification-token', 'challengeContactVerificationToken'),
  nothing,
);

/** First step of a new e-mail address; the message to the new address brings what the second step sends. */
export const initiateEmailAddressChange = createServiceAction<
  { pendingChangeEmail: string },
  Body & { newEmail: string }
>(
  'user/initiateEmailAddressChange',
  postWithRetry('/user/contact/email/change-request', 'initiateEmailAddressChange', {
    fingerprint: true,
    shouldUseNewFingerPrintHeader: true,
    deviceToken: true,
  }),
  (_, { newEmail }) => ({ pendingChangeEmail: newEmail }),
);

export const completeEmailAddressChange = createServiceAction<unknown, Body>(
  'user/completeEmailAddressChange',
  write('post', '/public/user/contact/email/change-request/verification', 'completeEmailAddressChange', {
    auth: false,
  }),
);

export const profileInNetwork = createServiceAction<unknown, Body>(
  'profileInNetwork',
  write('post', '/user/profile/in-network/verification', 'profileInNetwork', { auth: false }),
);

export const storeUserFeedback = createServiceAction<{ message: string }, Body>(
  'user/storeUserFeedback',
  postWithRetry('/resident/feedback', 'storeUserFeedback', { svc: Svc.ResidentialPropertyReactive }),
  () => ({ message: 'Feedback submitted successfully' }),
);

export const publicVerificationByChannel = createServiceAction<unknown, Body>(
  'user/publicVerificationByChannel',
  postWithRetry('/public/user/verification', 'publicVerificationByChannel'),
);

export const sendVerificationByChannel = createServiceAction<unknown, Body>(
  'user/sendVerificationByChannel',
  postWithRetry('/user/verification/send', 'sendVerificationByChannel'),
);

/** Trades a code for the token that lets a held request through. */
export const sendRequestTokenByOtpVerification = createServiceAction<string, Body>(
  'user/sendRequestTokenByOtpVerification',
  postWithRetry('/user/verification/verify/request-token', 'verifyOTPRequestToken'),
  (data) => (data as { requestToken: string }).requestToken,
);

export const verifyPassword = createServiceAction<unknown, Body>(
  'user/verifyPassword',
  postWithRetry('/account/password/verify', 'verifyPassword', { deviceToken: true }),
);

/** Plain requests: the caller gets the answer or the failure, and reports it. */
export const forgotPasswordApi = (body: Body) =>
  fetcher.post('/public/user/authentication/start-password-recovery', body, retryOnce);

export const getUserProfile = () => fetcher.get<{ profile: MemberProfile }>('/user/profile');

export const postPublicUserVerification = (body: Body) => fetcher.post('/public/user/verification', body, retryOnce);
