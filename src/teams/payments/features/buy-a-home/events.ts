import { SegmentEventType, SegmentSection } from '@core/services/analytics/event-types';
import { trackEvent } from '@core/services/analytics/session-analytics';

export const BuyHomeTrackingEvents = {
  VIEW_LANDING_PAGE: 'view-buy-a-home-landing-page',
  VIEW_TAB: 'view-home-tab-v2',
  CHANGE_LOCATION: 'change-location',
  EDIT_MORTGAGE_OPTIMIZATION: 'edit-mortgage-optimization',
  CLICK_DYNAMIC_CONTENT_TAB: 'click-dynamic-content-tab',
  VIEW_MORE_FILTER: 'view-more-filter',
  VIEW_PROPERTY_DETAILS: 'view-property-details',
  ENTER_PROPERTY_DETAILS: 'enter-property-details',
  ENTER_MAP_SCREEN: 'enter-map-screen',
  EXIT_MAP_SCREEN: 'exit-map-screen',
  EXIT_PROPERTY_DETAILS: 'exit-property-details',
  UNFAVORITE_PROPERTY: 'unfavorite-property',
  FAVORITE_PROPERTY: 'favorite-property',
  SHARE_PROPERTY: 'share-property',
  VIEW_AGENT_CARD: 'view-agent-card',
  OPEN_REQUEST_TOUR: 'open-request-tour',
  OPEN_CONTACT_AGENT: 'open-contact-agent',
  SEND_TO_AGENT: 'send-to-agent',
  CLICK_VIEW_MAP: 'click-view-map',
  VIEW_BUYING_PROFILE_GATE: 'view-buying-profile-gate',
  CLICK_BUYING_PROFILE_GATE: 'click-buying-profile-gate',
  COMPLETE_BUYING_PROFILE_GATE: 'complete-buying-profile-gate',
} as const;

export const TourEvents = {
  CONFIRM_INCOME: 'confirm-income-popup',
  REQUEST_TOUR: 'request-tour',
  CONTACT_AGENT: 'contact-agent',
  SUCCESS: 'request-tour-success',
  FAIL: 'request-tour-fail',
} as const;

const tracker = (kind: string) => (code: string, metadata?: Record<string, unknown>) =>
  void trackEvent(kind, { code, screen: 'buy-a-home', section: SegmentSection.HOME_OWNERSHIP, metadata });

export const trackHomeClick = tracker(SegmentEventType.CLICK);
export const trackHomeView = tracker(SegmentEventType.VIEW);
export const trackHomeAction = tracker(SegmentEventType.ACTION);
