import type { BrowserData, FingerprintAnswer } from '@core/features/wallet/card-linking';

export interface Challenge {
  acsUrl: string;
  encodedCReq: string;
}

export type IssuerWord =
  { kind: 'challenge'; challenge: Challenge } | { kind: 'passed' } | { kind: 'failed'; code: string };

/** The one refusal after which another attempt may succeed. */
export const CAN_RETRY = 'AUTH_FAILED_CAN_RETRY';

/** What the issuer says of the card. Nothing counts as a pass that could be a refusal. */
export function readFingerprintAnswer({ fingerprintAuth: { status, params } }: FingerprintAnswer): IssuerWord {
  const { acsUrl, encodedCReq } = params;
  if (acsUrl && encodedCReq) return { kind: 'challenge', challenge: { acsUrl, encodedCReq } };
  if (status?.startsWith('AUTH_FAILED')) return { kind: 'failed', code: status };
  return acsUrl || encodedCReq ? { kind: 'failed', code: 'CHALLENGE_INCOMPLETE' } : { kind: 'passed' };
}

interface Device {
  isIOS: boolean;
  window: { width: number; height: number };
  userAgent: string;
  now?: Date;
}

export const browserDataOf = (
  fingerprintStatus: string,
  { isIOS, window, userAgent, now = new Date() }: Device,
): BrowserData => ({
  fingerprintStatus,
  /** Full screen. */
  challengeWindowSize: '05',
  browserAcceptHeader: 'text/html,application/xhtml+xml,application/xml;q=0.9,*/*;q=0.8',
  browserColorDepth: isIOS ? 24 : 32,
  browserJavaEnabled: false,
  browserLanguage: 'en-US',
  browserScreenHeight: window.height,
  browserScreenWidth: window.width,
  // The platform counts minutes west of UTC.
  browserTZ: -now.getTimezoneOffset() || 0,
  browserUserAgent: userAgent,
});
