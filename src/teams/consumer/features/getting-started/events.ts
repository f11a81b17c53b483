import { SegmentEventType, SegmentSection, trackEvent } from '@core/services/analytics/session-analytics';

export const OnboardingTabEvents = {
  ONBOARDING_TAB_VIEWED: 'onboarding-tab-viewed',
  EXPAND_ONBOARDING_ITEM: 'expand-onboarding-item',
  CLICK_ONBOARDING_CTA: 'click-onboarding-cta',
  ONBOARDING_ITEM_AUTO_EXPANDED: 'onboarding-item-auto-expanded',
  LOADED_INSTANT_LINK_CARDS: 'loaded-instant-link-cards',
  UNIT_SELECT_INN: 'unit-select-inn',
  UNIT_SELECT_OON: 'unit-select-oon',
  ADDRESS_SEARCH: 'address-search',
  ADDRESS_MISSING_ON_ANIMATION: 'address-missing-on-animation',
  WEB_ONBOARDING_V2_FLAG: 'web-onboarding-v2-flag',
  ONLY_UNCONNECTED_UNIT_FOUND: 'only-unconnected-unit-found',
  REDIRECT_TO_GETTING_STARTED: 'redirect-to-getting-started',
} as const;

type Code = (typeof OnboardingTabEvents)[keyof typeof OnboardingTabEvents];

export const trackOnboarding = (
  code: Code,
  metadata?: Record<string, unknown>,
  type: string = SegmentEventType.ACTION,
) => void trackEvent(type, { code, section: SegmentSection.ONBOARDING, ...(metadata ? { metadata } : {}) });
