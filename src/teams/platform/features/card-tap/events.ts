import { trackEvent } from '@core/services/analytics/session-analytics';

export const CardTapEvent = {
  ScanStarted: 'card-tap-2fa/scan-started',
  ScanSucceeded: 'card-tap-2fa/scan-succeeded',
  ScanFailed: 'card-tap-2fa/scan-failed',
  ScanCancelled: 'card-tap-2fa/scan-cancelled',
  NfcNotSupported: 'card-tap-2fa/nfc-not-supported',
  NfcDisabled: 'card-tap-2fa/nfc-disabled',
} as const;

export type CardTapEventName = (typeof CardTapEvent)[keyof typeof CardTapEvent];

export function trackCardTapEvent(event: CardTapEventName, properties: Record<string, unknown>): void {
  console.log(`[card-tap] ${event}`, properties);
  void trackEvent(event, { ...properties, platform: 'mobile' });
}
