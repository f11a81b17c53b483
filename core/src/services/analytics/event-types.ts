/** First argument of the product `trackEvent`. The texts are stored with the events, so they never change. */
export const ZelkEventType = {
  OBJECT_CLICK: 'OBJECT_CLICK',
  OBJECT_VIEW: 'OBJECT_VIEW',
  OBJECT_INTERACTED: 'OBJECT_INTERACTED',
  SCREEN_VIEW: 'SCREEN_VIEW',
  SCREEN_SCROLLED: 'SCREEN_SCROLLED',
  SUCCESS: 'SUCCESS',
  ERROR: 'ERROR',
  ERROR_BOUNDARY: 'ERROR_BOUNDARY',
} as const;
export type ZelkEventType = (typeof ZelkEventType)[keyof typeof ZelkEventType];

export const ZelkEventObjectType = {
  BUTTON: 'BUTTON',
  LINK: 'LINK',
  CAROUSEL: 'CAROUSEL',
  MODAL: 'MODAL',
  TAB: 'TAB',
  TILE: 'TILE',
} as const;
export type ZelkEventObjectType = (typeof ZelkEventObjectType)[keyof typeof ZelkEventObjectType];

/** Event names of the session `trackEvent`. */
export const SegmentEventType = {
  CLICK: 'CLICK',
  ACTION: 'ACTION',
  VIEW: 'VIEW',
  SUCCESS: 'SUCCESS',
  ERROR: 'ERROR',
  ERROR_BOUNDARY: 'ERROR_BOUNDARY',
} as const;

export const SegmentSection = {
  ACCOUNT_MANAGEMENT: 'ACCOUNT_MANAGEMENT',
  AMBREL_FEED: 'AMBREL_FEED',
  AMBREL_POST_DETAIL: 'AMBREL_POST_DETAIL',
  HOME_OWNERSHIP: 'HOME_OWNERSHIP',
  ONBOARDING: 'ONBOARDING',
  RENT_REPORTING: 'RENT_REPORTING',
  STUDENT_LOANS: 'STUDENT_LOANS',
  TRANSFER_PARTNERS: 'TRANSFER_PARTNERS',
} as const;

export const SegmentScreen = {
  PRIVACY_SETTINGS_TOGGLE: 'PRIVACY_SETTINGS_TOGGLE',
  RENT_REPORTING_CONFIRMATION: 'RENT_REPORTING_CONFIRMATION',
} as const;

export const SegmentEvents = {
  IMAGE_LOADING_ERROR: 'IMAGE_LOADING_ERROR',
} as const;
