import type { FeatureType } from '@core/features/user-agreement/requests';
import { SegmentEventType, trackEvent } from '@core/services/analytics/session-analytics';

export const PrivacySettingsEvent = {
  CLICK_FEATURE_TOGGLE_SHEET: 'click-open-feature-toggle-sheet',
  CLICK_FEATURE_TOGGLE_ACTION: 'click-feature-toggle-action',
  CLICK_FEATURE_TOGGLE_CONFIRMATION: 'click-feature-toggle-confirmation',
} as const;

type Code = (typeof PrivacySettingsEvent)[keyof typeof PrivacySettingsEvent];

export const trackToggle = (code: Code, feature: FeatureType) =>
  void trackEvent(SegmentEventType.CLICK, { code, metadata: { feature } });
