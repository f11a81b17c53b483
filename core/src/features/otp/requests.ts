import { retryOnce } from '@core/services/network/retry';
import { createServiceAction } from '@core/services-query/service-action';

/** How a member answers a held request; the values are the service's own. */
export enum VerificationChannel {
  EMAIL = 'EMAIL',
  SMS = 'SMS',
  VOICE = 'VOICE',
  PASSWORD = 'PASSWORD',
}

interface Answer {
  code: string;
  verificationChannel: VerificationChannel;
  requestHash: string;
}

/** Trades the member's answer for the token that lets the held request through. */
export const verifyRequestToken = createServiceAction<{ requestToken: string }, Answer>(
  'otp/verifyRequestToken',
  ({ code, verificationChannel, requestHash }) => ({
    method: 'post',
    url: '/user/verification/verify/request-token',
    auth: true,
    operationId: 'verifyOTPRequestToken',
    // A code counts once: after a lost answer, the member's next press would be refused.
    ...retryOnce,
    body: { code, verificationChannel, requestHash },
  }),
);
