import { createFeatureEvents, FsEventFeatureName } from '@core/services/events/feature-events';

export const ComponentName = {
  CardAddRide: 'CardAddRide',
  RideStatus: 'RideStatus',
  MemberAddRideSheet: 'MemberAddRideSheet',
  GuestAddRideSheet: 'GuestAddRideSheet',
  FareEstimateSheet: 'FareEstimateSheet',
  PlaceSearchSheet: 'PlaceSearchSheet',
  EditRideSheet: 'EditRideSheet',
  FareEstimateForm: 'FareEstimateForm',
  PlaceSelector: 'PlaceSelector',
} as const;
type ComponentName = (typeof ComponentName)[keyof typeof ComponentName];

export const ClickEventName = {
  PlusButtonPressed: 'button-pressed/plus',
  AddRideButtonPressed: 'button-pressed/add-ride',
  UpdateRideButtonPressed: 'button-pressed/update-ride',
  RemoveRideButtonPressed: 'button-pressed/remove-ride',
  EditRideButtonPressed: 'button-pressed/edit-ride',
  SelectFareEstimatePressed: 'component-pressed/select-fare-estimate',
  ConfirmSelectionButtonPressed: 'button-pressed/confirm-selection',
  PlaceSearchLabelPressed: 'component-pressed/place-search-label',
  PlaceSelectedPressed: 'component-pressed/place-selected',
  PlaceSearchResultPressed: 'component-pressed/place-search-result',
} as const;

export const ViewEventName = { CardAddRide: 'CardAddRide', RideStatus: 'RideStatus' } as const;

export const ErrorEventName = {
  BookingStatusApiError: 'api-failed/getLyftConciergeBookingStatusByIdPublic',
  RideDetailsApiError: 'api-failed/getLyftConciergeRideByIdPublic',
} as const;

/** Chosen once: only production sends the events. */
export const FsEvent = createFeatureEvents();

export const rideEvents = (component: ComponentName) => FsEvent.for(FsEventFeatureName.ZELK_CAR_SERVICE, component);
