import { createFeatureEvents, FsEventFeatureName } from '@core/services/events/feature-events';

export const ComponentName = {
  RakutenHero: 'RakutenHero',
  RakutenScreen: 'RakutenScreen',
  MerchantRewardsSearch: 'MerchantRewardsSearch',
  MerchantRewardsSections: 'MerchantRewardsSections',
  LinkAccountSheet: 'LinkAccountSheet',
  LinkingStatusSheet: 'LinkingStatusSheet',
  CustomerSupportSheet: 'CustomerSupportSheet',
} as const;

export const ClickEventName = {
  LinkAccountCtaButtonPressed: 'button-pressed/link-account-cta',
  LinkAccountConfirmationButtonPressed: 'button-pressed/link-account-confirmation',
  CategoryBadgePressed: 'component-pressed/category-badge',
  StoreCardPressed: 'component-pressed/store-card',
  ContactRakutenSupportButtonPressed: 'button-pressed/contact-rakuten-support',
} as const;

export const ViewEventName = { RakutenScreen: 'screen-viewed/RakutenScreen' } as const;

export const SuccessEventName = {
  AccountLinkedSuccess: 'success/account-linked',
  MerchantRewardsSearchSuccess: 'success/merchant-rewards-search',
} as const;

export const ErrorEventName = {
  AccountLinkedError: 'error/account-not-linked',
  MerchantRewardsSearchError: 'error/merchant-rewards-search',
} as const;

export const RakutenFeatureFlag = {
  FEATURE_RAKUTEN_NEW_USER_OFFER: 'app.local-merchants.feature.rakuten-new-user-offer',
  FEATURE_RAKUTEN_HERO_EARN_RATIO: 'app.local-merchants.feature.rakuten-hero-earn-ratio',
} as const;

/** Session-replay events, which only production builds send. */
export const FsEvent = createFeatureEvents();

export const rakutenLog = (component: keyof typeof ComponentName) => FsEvent.for(FsEventFeatureName.RAKUTEN, component);
