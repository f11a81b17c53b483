import { createFeatureEvents, FsEventFeatureName } from '@core/services/events/feature-events';

export const GiftCardTrackingEvents = {
  GET_CARDS_QUERY_ERROR: 'get-cards-query-error',
  GIFT_CARD_CHECKOUT_ERROR: 'gift-card-checkout-error',
  GIFT_CARD_REVEAL_ERROR: 'gift-card-reveal-error',
  GIFT_CARD_BRAND_QUERY_ERROR: 'gift-card-brand-query-error',
  GIFT_CARD_CLAIM_ERROR: 'gift-card-claim-error',
  GIFT_CARD_MARK_AS_SPENT_ERROR: 'gift-card-mark-as-spent-error',
  GIFT_CARD_REDEMPTION_COMPLETED: 'gift-card-redemption-completed',
} as const;

/** Where a gift card purchase was started from. */
export const GiftCardTrackingScreens = {
  GIFT_CARD_LANDING_PAGE: 'gift-card-landing-page',
  GIFT_CARD_BRAND: 'gift-card-brand',
  OWNED_GIFT_CARD: 'owned-gift-card',
  EVERYDAY_REWARDS_TAB: 'everyday-rewards-tab',
  FOR_YOU: 'for-you',
  NEIGHBORHOOD: 'neighborhood',
  SEARCH: 'search',
} as const;
export type GiftCardTrackingScreens = (typeof GiftCardTrackingScreens)[keyof typeof GiftCardTrackingScreens];

export const ComponentName = { GiftCardBrandScreen: 'GiftCardBrandScreen' } as const;
export const ClickEventName = { RedeemButtonPressed: 'button-pressed/redeem' } as const;
export const SuccessEventName = { GiftCardRedemptionSuccess: 'success/gift-card-redeemed' } as const;
export const ErrorEventName = { GiftCardRedemptionError: 'error/gift-card-not-redeemed' } as const;

/** The brand screen's session-replay events. */
export const brandScreenLog = createFeatureEvents().for(
  FsEventFeatureName.GIFT_CARDS,
  ComponentName.GiftCardBrandScreen,
);
