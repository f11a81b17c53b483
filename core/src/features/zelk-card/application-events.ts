/*
 * Holds the codes that analytics events carry and a few functions that send them through
 * trackEvent. Lifecycle events go out as successes with metadata from the caller, while button
 * clicks carry fixed metadata. The texts on the right are what gets sent, so changing one starts a
 * new event for whoever reads the reports, whereas a key can be renamed freely within the code.
 */
import { ZelkEventObjectType } from '@core/services/analytics/event-types';
import { trackEvent, ZelkEventType } from '@core/services/analytics/product-analytics';

/**
 * Nothing in the app sends the codes for pending transactions, the former issuer's account, a balance to transfer, a
 * referral code or the web view's sign-in: the application has no such steps.
 */
export const CardApplicationEvents = {
  CARD_APPLICATION_NAVIGATION: 'card-application-navigation',
  CARD_APPLICATION_POSTONBOARDING_NAVIGATION: 'card-application-postonboarding-navigation',
  CONFIRM_USER_DETAILS: 'confirm-user-details',
  SEE_MY_OFFER: 'see-my-offer',
  ACCEPT_OFFER: 'accept-offer',
  TRANSFER_PENDING_TRANSACTIONS: 'transfer-pending-transactions',
  CLOSE_WF_ACCOUNT: 'close-wf-account',
  TRANSFER_BALANCE: 'transfer-balance',
  REFERRAL_CODE: 'referral-code',
  CARD_APPLICATION_WEBVIEW_AUTH_SUCCESS: 'card-application-webview-auth-success',
  EDIT_LEGAL_NAME: 'card-application-edit-legal-name',
  EDIT_DATE_OF_BIRTH: 'card-application-edit-date-of-birth',
} as const;

export const CardApplicationUpsellEvents = {
  CLICKED_LEARN_MORE: 'clicked-learn-more',
  SEEN_UPSSELL: 'seen-upsell',
} as const;

export const Type = { COMPLIANCE: 'COMPLIANCE' } as const;
export const Device = { MOBILE_WEBVIEW: 'mobile-webview', WEB: 'web', MOBILE: 'mobile' } as const;

/** Accounts are opened on the website, and neighborhood purchases arrive at the service: neither is seen here. */
export const LifecycleEvents = {
  ACCOUNT_CREATED: 'account-created',
  CARD_APPLICATION_SUBMITTED: 'card-application-submitted',
  CARD_APPLICATION_APPROVED: 'card-application-approved',
  CARD_APPLICATION_STARTED: 'card-application-started',
  CARD_APPLICATION_ACCEPTED: 'card-application-accepted',
  FIRST_CARD_LINKED: 'first-card-linked',
  FIRST_NEIGHBORHOOD_TRANSACTION: 'first-neighborhood-transaction',
} as const;

export const SignupMethod = {
  IN_NETWORK: 'in-network',
  OUT_OF_NETWORK: 'out-of-network',
  REFERRAL: 'referral',
  OTHER: 'other',
} as const;

export const CardApplicationType = { SIGNUP: 'signup', POST_SIGNUP: 'post-signup' } as const;

export const MerchantType = {
  FITNESS: 'fitness',
  DINING: 'dining',
  RIDESHARE: 'rideshare',
  WALGREENS: 'walgreens',
  OTHER: 'other',
} as const;

export const Vendor = { GTM: 'gtm' } as const;

/** The tag manager's names for the lifecycle events. */
export const GTMEvent = {
  ZELK_SIGNUP: 'zelk_signup',
  ZELK_CARD_APPLICATION_STARTED: 'zelk_card_application_started',
  ZELK_CARD_APPLICATION_SUBMITTED: 'zelk_card_application_submitted',
  ZELK_CARD_APPLICATION_APPROVED: 'zelk_card_application_approved',
  ZELK_CARD_APPLICATION_ACCEPTED: 'zelk_card_application_accepted',
  ZELK_FIRST_CARD_LINKED: 'zelk_first_card_linked',
  ZELK_FIRST_NEIGHBORHOOD_TRANSACTION: 'zelk_first_neighborhood_transaction',
} as const;

/**
 * Compares with the values, not the keys: "first-card-linked" passes and "FIRST_CARD_LINKED"
 * doesn't. Widening to string lets includes take any code.
 */
export const isLifecycleEvent = (code: string) => Object.values<string>(LifecycleEvents).includes(code);

/**
 * Works in two steps: the code is fixed once, when the constants below are made, and each call
 * then adds only its metadata. The result of trackEvent is handed back to the caller.
 */
const lifecycleTracker = (code: string) => (metadata: Record<string, string>) =>
  trackEvent(ZelkEventType.SUCCESS, { code, metadata });

/**
 * Sends at every call; nothing here remembers that a stage was already reported, so the caller
 * decides when it counts.
 */
export const trackCardApplicationStarted = lifecycleTracker(LifecycleEvents.CARD_APPLICATION_STARTED);
export const trackCardApplicationSubmitted = lifecycleTracker(LifecycleEvents.CARD_APPLICATION_SUBMITTED);
export const trackCardApplicationApproved = lifecycleTracker(LifecycleEvents.CARD_APPLICATION_APPROVED);
export const trackCardApplicationAccepted = lifecycleTracker(LifecycleEvents.CARD_APPLICATION_ACCEPTED);

/**
 * "First" is the caller's claim as well: no count of linked cards is looked at.
 */
export const trackFirstCardLinked = lifecycleTracker(LifecycleEvents.FIRST_CARD_LINKED);

/**
 * The metadata is the same for every button, so the code alone tells one from another. The void
 * drops what trackEvent returns, which lets this serve as a plain click handler but leaves the
 * caller nothing to wait for.
 */
export const trackButtonClick = (code: string) =>
  void trackEvent(ZelkEventType.OBJECT_CLICK, {
    code,
    objectType: ZelkEventObjectType.BUTTON,
    metadata: { type: Type.COMPLIANCE, device: Device.MOBILE },
  });
