import { appConfigReducer } from '@core/features/app-config/state';
import { authReducer } from '@core/features/auth/state';
import { authMobileReducer } from '@core/features/auth-mobile/state';
import { checkoutGuestModeReducer } from '@core/features/checkout-guest/state';
import { featureFlagsReducer } from '@core/features/flags/state';
import { locationReducer } from '@core/features/location/state';
import { navigationTabsReducer } from '@core/features/navigation-tabs/state';
import { otpReducer } from '@core/features/otp/state';
import { payRentReducer } from '@core/features/pay-rent/state';
import { paymentReducer } from '@core/features/payment/state';
import { paymentCheckoutReducer } from '@core/features/payment-checkout/state';
import { permissionsReducer } from '@core/features/permissions/state';
import { propertyReducer } from '@core/features/residence/property-state';
import { residenceReducer } from '@core/features/residence/state';
import { uiReducer } from '@core/features/ui/state';
import { userReducer } from '@core/features/user/state';

// Only slices that start-up reads or that must hear actions from the start: all of this is in the first screen's
// script. Every other slice calls `registerSlice` in its own `state.ts`.

/** Reset to their initial state at logout. */
export const memberSlices = {
  authMobile: authMobileReducer,
  checkoutGuestMode: checkoutGuestModeReducer,
  navigationTabs: navigationTabsReducer,
  otp: otpReducer,
  payment: paymentReducer,
  paymentCheckout: paymentCheckoutReducer,
  payRent: payRentReducer,
  property: propertyReducer,
  residence: residenceReducer,
  ui: uiReducer,
  user: userReducer,
};

/** Kept at logout. A slice that also holds some member data clears that part itself. */
export const deviceSlices = {
  appConfig: appConfigReducer,
  auth: authReducer,
  featureFlags: featureFlagsReducer,
  location: locationReducer,
  permissions: permissionsReducer,
};

type StateOf<Slices extends Record<string, (state: never, action: never) => unknown>> = {
  [Key in keyof Slices]: ReturnType<Slices[Key]>;
};

type QueryState = {
  // biome-ignore lint/suspicious/noExplicitAny: features add tags to the service, and each selector brings its own view.
  zelkApi: any;
};

/** The eager part of the state. A lazy slice is read through the selector that `registerSlice` returns. */
export type RootState = StateOf<typeof memberSlices> & StateOf<typeof deviceSlices> & QueryState;
