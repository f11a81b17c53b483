/*
 * Converts between a trip's itinerary entry, the values that the activity form edits and the
 * request that saves them. Day and time are separate strings while editing and become one instant
 * in the request. A place comes either from a search suggestion or from the stored activity, and
 * both take the same shape so that it can be spread into the request.
 */
import { getCountryName } from '@core/services/format/shared-formatters';
import { getDeviceZone } from '@core/services/time/zone-offset';
import * as z from '@platform/validation/zod.ahead';
import { buildScheduledDatetime, getActivityLocationDetails } from '@travel/itinerary/activities';
import type { PublicPlaceSuggestion } from '@travel/places/types';
import { ActivityType, type ItineraryItem, type TripActivityFormValues } from '@travel/trips/types';

/** Where an activity takes place, as its request names it. */
export type ActivityPlace = Pick<
  TripActivityFormValues,
  'locationName' | 'address' | 'placeId' | 'city' | 'state' | 'country' | 'zipCode' | 'latitude' | 'longitude'
>;

export interface ActivityValues {
  title: string;
  description: string;
  activityType: ActivityType;
  day: string;
  /** HH:mm */
  time: string;
  place: ActivityPlace | null;
}

/**
 * Checks just these three fields. A loose object lets the others through unchanged, and the cast
 * gives the result the full type, so a wrong description or place isn't caught here.
 */
export const activitySchema = z.looseObject({
  title: z.string().trim().min(1, 'Give it a name'),
  day: z.string().min(1, 'Choose a date'),
  time: z.string().min(1, 'Choose a time'),
}) as unknown as z.ZodType<ActivityValues, ActivityValues>;

/** Only its clock time counts. */
export const toClock = (time: string): Date | null => (time ? new Date(`2000-01-01T${time}`) : null);

export const toActivityPlace = (suggestion: PublicPlaceSuggestion): ActivityPlace => ({
  locationName: suggestion.name,
  address: suggestion.fullAddress,
  placeId: suggestion.locationProviderPlaceId,
  city: suggestion.city,
  state: suggestion.stateCode,
  country: getCountryName(suggestion.countryCode) || undefined,
  zipCode: suggestion.zipCode,
  latitude: null,
  longitude: null,
});

/**
 * Null texts become undefined, while coordinates that aren't known stay null.
 */
function getStoredPlace({ activity }: ItineraryItem): ActivityPlace | null {
  if (!activity?.location) return null;
  const { name, placeId, city, state, country, zipCode, latitude, longitude } = activity.location;
  return {
    locationName: name ?? undefined,
    address: getActivityLocationDetails(activity)?.fullAddress || undefined,
    placeId: placeId ?? undefined,
    city: city ?? undefined,
    state: state ?? undefined,
    country: country ?? undefined,
    zipCode: zipCode ?? undefined,
    latitude: latitude ?? null,
    longitude: longitude ?? null,
  };
}

/** Takes an entry as `groupItemsByDay` gives it, with the clock time that the member picked. */
export function getActivityValues(item?: ItineraryItem, day = ''): ActivityValues {
  const { title = '', description, activityType } = item?.activity ?? {};
  // From “2026-03-28T20:00:00” the day is “2026-03-28” and the time “20:00”. An empty `datetime`
  // gives two empty strings, not the `day` argument, which counts just when there is no item.
  return {
    title,
    description: description ?? '',
    activityType: activityType ?? ActivityType.OTHER,
    day: item?.datetime.slice(0, 10) ?? day,
    time: item?.datetime.slice(11, 16) ?? '',
    place: item ? getStoredPlace(item) : null,
  };
}

/**
 * The place is spread last so that its coordinates replace the nulls. Without a place the spread
 * adds nothing and the nulls remain.
 */
export const toActivityRequest = (tripId: string, values: ActivityValues): TripActivityFormValues => ({
  tripId,
  title: values.title,
  description: values.description.trim() || undefined,
  activityType: values.activityType,
  scheduledDatetime: buildScheduledDatetime(values.day, toClock(values.time)),
  timeZone: getDeviceZone(),
  latitude: null,
  longitude: null,
  ...values.place,
});
