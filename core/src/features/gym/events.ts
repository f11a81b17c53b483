// Names for `FsEvent` under the feature `FsEventFeatureName.EQUINOX`.
export const ClickEventName = { LocationSelected: 'location-selected' } as const;
/**
 * Each has its counterpart in ErrorEventName: signup-success goes with signup-failed, and
 * spa-booking-success with spa-booking-failed.
 */
export const SuccessEventName = { SignupSuccess: 'signup-success', SpaBookingSuccess: 'spa-booking-success' } as const;
export const ErrorEventName = { SignupFailed: 'signup-failed', SpaBookingFailed: 'spa-booking-failed' } as const;
export const ComponentName = {
  ReviewAndSignUpStep: 'review-and-sign-up-step',
  SelectLocationStep: 'select-location-step',
} as const;
