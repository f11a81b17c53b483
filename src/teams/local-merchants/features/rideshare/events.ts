import { createFeatureEvents, FsEventFeatureName } from '@core/services/events/feature-events';

const events = createFeatureEvents();

export const ClickEventName = {
  LinkLyftAccountButtonPressed: 'button-pressed/link-lyft-account',
  UnlinkLyftAccountButtonPressed: 'button-pressed/unlink-lyft-account',
  SignInButtonPressed: 'button-pressed/sign-in-from-lyft-account-status',
  RefreshButtonPressed: 'button-pressed/refresh-lyft-account-status',
  RedeemLyftCashPressed: 'component-pressed/redeem-lyft-cash',
  RedeemGiftCardPressed: 'component-pressed/redeem-gift-card',
  BannerPressed: 'component-pressed/lyft-redeem-banner',
  GoToLyftButtonPressed: 'button-pressed/go-to-lyft',
} as const;

export const SuccessEventName = { AccountLinkedSuccess: 'success/account-linked' } as const;
export const ErrorEventName = { AccountLinkedError: 'error/account-not-linked' } as const;

export const accountStatusEvents = events.for(FsEventFeatureName.LYFT, 'LyftAccountStatus');
export const redeemBannerEvents = events.for(FsEventFeatureName.LYFT, 'LyftRedeemBanner');
export const rideshareSheetEvents = events.for(FsEventFeatureName.LYFT, 'RideshareSheet');
