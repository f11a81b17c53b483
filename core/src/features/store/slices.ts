import { appConfigReducer } from '@core/features/app-config/state';
import { authReducer } from '@core/features/auth/state';
import { authMobileReducer } from '@core/features/auth-mobile/state';
import { diningCheckoutReducer } from '@core/features/checkout/dining-checkout';
import { checkoutReducer } from '@core/features/checkout/state';
import { checkoutGuestModeReducer } from '@core/features/checkout-guest/state';
import { featureFlagsReducer } from '@core/features/flags/state';
import { locationReducer } from '@core/features/location/state';
import { navigationTabsReducer } from '@core/features/navigation-tabs/state';
import { otpReducer } from '@core/features/otp/state';
import { payRentReducer } from '@core/features/pay-rent/state';
import { paymentReducer } from '@core/features/payment/state';
import { paymentCheckoutReducer } from '@core/features/payment-checkout/state';
import { permissionsReducer } from '@core/features/permissions/state';
import { popupCountReducer } from '@core/features/popup-count/state';
import { rentCreditsReducer } from '@core/features/rent-credits/state';
import { propertyReducer } from '@core/features/residence/property-state';
import { residenceReducer } from '@core/features/residence/state';
import { statusMessagesReducer } from '@core/features/status-messages/state';
import { uiReducer } from '@core/features/ui/state';
import { userReducer } from '@core/features/user/state';
import { userCreditsReducer } from '@core/features/user-credits/state';
import { viewableItemsReducer } from '@core/features/viewable-items/state';
import { brandApiSlice } from '@core/services-query/brand-api';
import { knotApi } from '@core/services-query/knot';
import { liabilitiesApi } from '@core/services-query/liabilities';
import { userAgreementApi } from '@core/services-query/user-agreement';
import { zelkApiSlice } from '@core/services-query/zelk-api';

/** What is known of the member. Logout returns each of these to its first state. */
export const memberSlices = {
  authMobile: authMobileReducer,
  checkout: checkoutReducer,
  checkoutGuestMode: checkoutGuestModeReducer,
  diningCheckout: diningCheckoutReducer,
  navigationTabs: navigationTabsReducer,
  otp: otpReducer,
  payment: paymentReducer,
  paymentCheckout: paymentCheckoutReducer,
  payRent: payRentReducer,
  property: propertyReducer,
  rentCredits: rentCreditsReducer,
  residence: residenceReducer,
  ui: uiReducer,
  user: userReducer,
  userCredits: userCreditsReducer,
};

/** What belongs to the device and outlives the member's stay. Such a slice drops by itself what it knows of them. */
export const deviceSlices = {
  appConfig: appConfigReducer,
  auth: authReducer,
  featureFlags: featureFlagsReducer,
  location: locationReducer,
  permissions: permissionsReducer,
  popupCount: popupCountReducer,
  statusMessages: statusMessagesReducer,
  viewableItems: viewableItemsReducer,
};

/** The cached queries. Logout empties them. */
export const queryServices = [zelkApiSlice, brandApiSlice, userAgreementApi, knotApi, liabilitiesApi] as const;

type StateOf<Slices extends Record<string, (state: never, action: never) => unknown>> = {
  [Key in keyof Slices]: ReturnType<Slices[Key]>;
};

type QueryState = {
  // biome-ignore lint/suspicious/noExplicitAny: features add tags to a service, and each selector brings its own view.
  [Service in (typeof queryServices)[number] as Service['reducerPath']]: any;
};

export type RootState = StateOf<typeof memberSlices> & StateOf<typeof deviceSlices> & QueryState;
