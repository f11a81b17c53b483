import { isCalendarDate, toLocalDay } from '@core/services/time/calendar-date';
import { formatDate } from '@core/services/time/date-pattern';
import { travelStrings } from '../texts/travel';
import type {
  ActivityType,
  ItineraryItem,
  TripActivity,
  TripActivityFormValues,
  TripActivityLocation,
} from '../trips/types';

const KINDS: Record<ActivityType, { label: string; icon: string }> = {
  RESTAURANT: { label: travelStrings.DINING, icon: 'fork-knife-regular' },
  SIGHTSEEING: { label: travelStrings.SIGHTSEEING, icon: 'camera-regular' },
  ENTERTAINMENT: { label: travelStrings.ENTERTAINMENT, icon: 'ticket-regular' },
  SHOPPING: { label: travelStrings.SHOPPING, icon: 'shopping-bag-regular' },
  TRANSPORTATION: { label: travelStrings.TRANSPORTATION, icon: 'car-regular' },
  OTHER: { label: travelStrings.ACTIVITY, icon: 'map-pin-regular' },
};

/** In the order in which they are offered. */
export const ACTIVITY_TYPES = Object.keys(KINDS) as ActivityType[];

/** The service may add kinds. */
const getKind = (type?: ActivityType | null) => KINDS[type ?? 'OTHER'] ?? KINDS.OTHER;

export const getActivityTypeLabel = (type?: ActivityType | null): string => getKind(type).label;
export const getActivityIconName = (type?: ActivityType | null): string => getKind(type).icon;

export interface ActivityLocationDetails {
  fullAddress: string;
  locationName?: string | null;
  latitude?: number | null;
  longitude?: number | null;
  placeId?: string | null;
  activityTypeLabel: string;
}

/** The place search gives whole addresses, which repeat what the other fields say from the city on. */
const getFullAddress = ({ address, city, state, zipCode }: TripActivityLocation) =>
  address && city && address.includes(`, ${city}`)
    ? address
    : [address, city, state, zipCode].filter(Boolean).join(', ');

export function getActivityLocationDetails({
  location,
  activityType,
}: Pick<TripActivity, 'location' | 'activityType'>): ActivityLocationDetails | undefined {
  if (!location) return undefined;
  const { name, latitude, longitude, placeId } = location;
  return {
    fullAddress: getFullAddress(location),
    locationName: name,
    latitude,
    longitude,
    placeId,
    activityTypeLabel: getActivityTypeLabel(activityType),
  };
}

/** Mar 4, 2025 */
export const formatSheetDate = (date?: Date | null): string => (date ? formatDate(date, 'MMM D, YYYY') : '');

/** 6:30 PM */
export const formatSheetTime = (time?: Date | null): string => (time ? formatDate(time, 'h:mm A') : '');

/** The instant at which the device's clock shows the day and the time; empty without a valid day. */
export function buildScheduledDatetime(date?: Date | string | null, time?: Date | null): string {
  if (!date) return '';
  const day = typeof date === 'string' && isCalendarDate(date) ? toLocalDay(date) : new Date(date);
  if (Number.isNaN(day.getTime())) return '';
  if (time) day.setHours(time.getHours(), time.getMinutes(), 0, 0);
  return day.toISOString();
}

/** Whether an entry holds what a change asked for. The address isn't compared, because the service splits it up. */
export function isActivityAsRequested({ datetime, activity }: ItineraryItem, wanted: TripActivityFormValues): boolean {
  const { title, description, activityType, location } = activity ?? {};
  const held = [title, description, activityType, location?.name, location?.placeId];
  const asked = [wanted.title, wanted.description, wanted.activityType, wanted.locationName, wanted.placeId];
  return (
    held.every((value, index) => (value ?? '') === (asked[index] ?? '')) &&
    Date.parse(datetime) === Date.parse(wanted.scheduledDatetime)
  );
}
