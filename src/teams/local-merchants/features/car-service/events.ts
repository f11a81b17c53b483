/*
 * Names what the car-service feature reports and builds the event sender for a component. A caller
 * gets its sender from `carServiceEvents` and passes it an event name with metadata; details of an
 * error are cut down by `getErrorMetadata` first.
 */
import type { ZelkErrorDetails } from '@core/services/errors/zelk-error';
import { createFeatureEvents, FsEventFeatureName } from '@core/services/events/feature-events';

export const ComponentName = {
  ZelkCarService: 'ZelkCarService',
  BlacklaneMemberRideInvitation: 'BlacklaneMemberRideInvitation',
  LyftRideSheet: 'LyftRideSheet',
  LocationSheet: 'LocationSheet',
  TimeSelector: 'TimeSelector',
} as const;

export const ViewEventName = { ZelkCarService: 'ZelkCarService' } as const;

/** Where a car-service block was shown. */
export const ZelkCarServiceExperience = { RideShareTab: 'rideshare-tab', DiningCheckout: 'dining-checkout' } as const;

export const ClickEventName = {
  TimeSelected: 'component-pressed/time-selected',
  OriginPlaceSelected: 'component-pressed/origin-place-selected',
  DestinationPlaceSelected: 'component-pressed/destination-place-selected',
} as const;

export const SuccessEventName = { BookingCreated: 'booking-created' } as const;

/**
 * Code refers to the keys while the values go out, so changing a value changes the reported event.
 */
export const ErrorEventName = {
  PlaceSelectionError: 'place-selection-failed',
  CreateBookingApiError: 'api-failed/createLyftBooking',
} as const;

/** Codes only: a message could hold what the member typed. */
export const getErrorMetadata = ({ code, status }: ZelkErrorDetails) => ({ code, status });

/** Chosen once: only production sends the events. */
export const FsEvent = createFeatureEvents();

/**
 * Accepts only the values of `ComponentName`, so a new component has to be added there before it
 * can report.
 */
export const carServiceEvents = (component: (typeof ComponentName)[keyof typeof ComponentName]) =>
  FsEvent.for(FsEventFeatureName.ZELK_CAR_SERVICE, component);
