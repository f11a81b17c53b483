import { path } from '@core/services/network/path';
import { createServiceAction } from '@core/services-query/service-action';
import { Svc } from '@core/services-query/svc';

/** What the issuer's 3-D Secure check wants to know of the browser, here the app. */
export interface BrowserData {
  fingerprintStatus: string;
  challengeWindowSize: string;
  browserAcceptHeader: string;
  browserColorDepth: number;
  browserJavaEnabled: boolean;
  browserLanguage: string;
  browserScreenHeight: number;
  browserScreenWidth: number;
  /** Minutes from UTC, positive to the east of it. */
  browserTZ: number;
  browserUserAgent: string;
}

export interface FingerprintAnswer {
  fingerprintAuth: { status: string; params: { acsUrl?: string; encodedCReq?: string } };
}

type CardId = number | string;

const verificationOf = (cardId: CardId) => path`/payment/third-party-card/${cardId}/verification`;

export const thirdPartyCardFingerprintVerify = createServiceAction<
  FingerprintAnswer,
  { cardId: CardId; result: BrowserData }
>('payment/submitFingerprintForManualLinkEnrollment', ({ cardId, result }) => ({
  method: 'put',
  url: verificationOf(cardId),
  auth: true,
  body: { ...result },
  svc: Svc.Payment,
  operationId: 'submitFingerprintForManualLinkEnrollment',
}));

/** After the member has answered the issuer: fulfilled when the service accepts how that ended. */
export const thirdPartyCardChallengeVerify = createServiceAction<void, CardId>(
  'payment/verifyThreeDSChallenge',
  (cardId) => ({
    method: 'post',
    url: verificationOf(cardId),
    auth: true,
    body: {},
    svc: Svc.Payment,
    operationId: 'verifyThreeDSChallenge',
  }),
  () => undefined,
);
