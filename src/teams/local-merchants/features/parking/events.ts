import { FsEvent as FeatureEvents, FsEventFeatureName, fsEvent } from '@core/services/events/feature-events';

export const ComponentName = {
  ParkingTab: 'ParkingTab',
  ParkingHero: 'ParkingHero',
  MerchantMapPreview: 'MerchantMapPreview',
  ParkingProfileSheet: 'ParkingProfileSheet',
  ParkingProfile: 'ParkingProfile',
  BenefitTile: 'BenefitTile',
} as const;

export const ClickEventName = {
  ViewLocationsButtonPressed: 'button-pressed/view-locations',
  RegisterCarButtonPressed: 'button-pressed/register-car',
  SeeMoreProfileDetailsButtonPressed: 'button-pressed/see-more-profile-details',
  GoToMetropolisButtonPressed: 'button-pressed/go-to-metropolis',
} as const;

export const ViewEventName = {
  ParkingTab: 'ParkingTab',
  ParkingHero: 'ParkingHero',
  ParkingProfileSheet: 'ParkingProfileSheet',
  MerchantMapPreview: 'MerchantMapPreview',
} as const;

export const SuccessEventName = { AccountLinkedSuccess: 'success/account-linked' } as const;

export const ErrorEventName = {
  ListLinkedAccountsApiError: 'api-failed/listLinkedAccounts',
  CreateProviderAccountApiError: 'api-failed/createProviderAccount',
  AccountLinkingError: 'api-failed/account-linking',
} as const;

/** Session-replay events, sent in every environment. */
export const FsEvent = FeatureEvents.create(fsEvent);

export const parkingLog = (component: keyof typeof ComponentName) => FsEvent.for(FsEventFeatureName.PARKING, component);
