/*
 * Reports the web sign-up as a single analytics event whose `step` tells how far the member has
 * come.
 */
import { WEB_REGISTRATION_EVENT, type WebRegistrationStep } from '@core/constants/analytics-events/sign-in-events';
import { trackEvent } from '@core/services/analytics/session-analytics';

export function trackWebRegistration(step: WebRegistrationStep, extra: Record<string, unknown> = {}): void {
  void trackEvent(WEB_REGISTRATION_EVENT, { step, ...extra });
}
