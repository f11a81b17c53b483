/** What members add to a trip by hand: dinners, museums, shows. */

import { randomUUID } from 'node:crypto';
import { isDeepStrictEqual } from 'node:util';
import { parseInTimezone } from '@core/services/time/date-time';
import { ActivityType, type ItineraryItem, type TripActivity, type TripActivityFormValues } from '@travel/trips/types';
import { z } from 'zod';
import { refuse } from '../../kit/answer.ts';
import { addDays } from '../../kit/clock.ts';
import type { Exchange, Route } from '../../kit/types.ts';
import { piece, type World } from '../../kit/world.ts';
import { ADA_ID } from '../start/members.ts';
import { findTrip, requireTrip, type StoredTrip, trips } from './trips.ts';

/**
 * The form without its tripId, because the routes take the trip from the path.
 */
type Content = Omit<TripActivityFormValues, 'tripId'>;

interface StoredActivity extends Content {
  id: string;
  memberId: string;
  /**
   * The trip that the activity was added to. That trip may have been merged into another since, so
   * compare through findTrip and not by this id.
   */
  tripId: string;
}

/**
 * Trimmed before the length is checked, so a text of nothing but spaces is refused.
 */
const text = z.string().trim().min(1).max(500);
/**
 * Null stands for an unknown position. The key itself can't be left out.
 */
const coordinate = z.number().min(-180).max(180).nullable();

/**
 * The satisfies clause makes the compiler complain if this schema and the form's type drift apart.
 */
const activityBody = z.strictObject({
  title: text,
  description: z.string().trim().min(1).max(5000).optional(),
  activityType: z.enum(ActivityType),
  scheduledDatetime: z.iso.datetime(),
  timeZone: text.optional(),
  address: text.optional(),
  city: text.optional(),
  state: text.optional(),
  country: text.optional(),
  zipCode: text.optional(),
  latitude: coordinate,
  longitude: coordinate,
  locationName: text.optional(),
  placeId: text.optional(),
}) satisfies z.ZodType<Content>;

const LOS_ANGELES = { city: 'Los Angeles', state: 'CA', country: 'United States', timeZone: 'America/Los_Angeles' };

/** Plans that a member made before the demo begins, for a trip to Los Angeles. */
function planDemoActivities(world: World): StoredActivity[] {
  const trip = trips(world).find(({ memberId, place }) => memberId === ADA_ID && place === LOS_ANGELES.city);
  if (!trip) return [];
  // The content is spread last, so it replaces defaults such as the null coordinates and the type
  // OTHER. The time is meant on the clocks of Los Angeles and stored in UTC: 20:00 in summer is
  // 03:00 UTC on the next day.
  const plan = (id: string, dayOfTrip: number, time: string, content: Partial<Content> & { title: string }) => {
    // Counted from the start of the trip, so 0 is the first day and 1 the second. The plans
    // therefore move along with the trip's start date.
    const day = addDays(trip.startDate, dayOfTrip);
    return {
      id,
      memberId: ADA_ID,
      tripId: trip.id,
      activityType: ActivityType.OTHER,
      scheduledDatetime: parseInTimezone(`${day}T${time}`, LOS_ANGELES.timeZone).toISOString(),
      latitude: null,
      longitude: null,
      ...LOS_ANGELES,
      ...content,
    };
  };
  return [
    plan('activity-observatory', 1, '10:30', {
      title: 'Griffith Observatory',
      activityType: ActivityType.SIGHTSEEING,
      description: 'Go early, the parking lot fills up by noon.',
      address: '2800 E Observatory Road',
      zipCode: '90027',
      locationName: 'Griffith Observatory',
      latitude: 34.1184,
      longitude: -118.3004,
    }),
    plan('activity-dinner', 1, '20:00', {
      title: 'Dinner at Canal & Fig',
      activityType: ActivityType.RESTAURANT,
      address: '214 Windward Avenue',
      zipCode: '90291',
      locationName: 'Canal & Fig',
      latitude: 33.9874,
      longitude: -118.4723,
    }),
  ];
}

/**
 * Starts with the demo plans. The routes and planActivity change this list in place, so work on
 * the list itself and not on a copy.
 */
const activities = piece('trip-activities', planDemoActivities);

/** The search names a place by its whole address, which the other fields repeat from the city on. */
function streetOf({ address, city }: Pick<Content, 'address' | 'city'>): string | undefined {
  if (!address || !city) return address;
  // Cuts the address at the city: '12 Main Street, Los Angeles, CA' becomes '12 Main Street'. An
  // address that begins with the city, such as 'Los Angeles, CA', has no street and no separator
  // to split at, so it would otherwise be returned whole.
  const [street] = address.startsWith(city) ? [''] : address.split(`, ${city}`);
  return street;
}

/**
 * Turns a stored activity into an entry of the itinerary. The member and trip ids end up in place,
 * but aren't picked from it, so they don't reach the answer.
 */
const toItem = ({ id, title, description, activityType, scheduledDatetime, timeZone, ...place }: StoredActivity) => {
  const { locationName: name, address, city, state, zipCode, country, latitude, longitude, placeId } = place;
  // Coordinates or a placeId alone aren't enough to show a location.
  const hasPlace = Boolean(address || city || name);
  return {
    id,
    type: 'ACTIVITY',
    status: 'BOOKED',
    datetime: scheduledDatetime,
    activity: {
      id,
      title,
      description,
      activityType,
      timeZone,
      location: hasPlace
        ? { name, address: streetOf({ address, city }), city, state, zipCode, country, latitude, longitude, placeId }
        : null,
    },
  } satisfies ItineraryItem;
};

/** Also those of trips that were merged into this one. */
export const activityItemsOf = (world: World, trip: StoredTrip): ItineraryItem[] =>
  activities(world)
    .filter(({ memberId, tripId }) => findTrip(world, memberId, tripId) === trip)
    .map(toItem);

/** Adds what an advisor has reserved, at a time on the clocks of the place. */
export function planActivity(
  world: World,
  trip: StoredTrip,
  { id, title, description, activityType, location }: TripActivity,
  time: string,
  timeZone = 'UTC',
) {
  // The id comes from the caller and isn't looked up first, so planning the same activity twice
  // lists it twice. Null becomes undefined for the texts, as the stored type has no null there,
  // while the coordinates do use null.
  activities(world).push({
    id,
    memberId: trip.memberId,
    tripId: trip.id,
    title,
    description: description ?? undefined,
    activityType: activityType ?? ActivityType.OTHER,
    scheduledDatetime: parseInTimezone(time, timeZone).toISOString(),
    timeZone,
    locationName: location?.name ?? undefined,
    city: location?.city ?? undefined,
    country: location?.country ?? undefined,
    latitude: location?.latitude ?? null,
    longitude: location?.longitude ?? null,
  });
}

/**
 * The trip is compared by identity, so it has to be the stored object that findTrip returns. An
 * activity of a merged trip is found through the trip that took it in.
 */
function findActivity(world: World, trip: StoredTrip, activityId: string | undefined) {
  return activities(world).find(
    ({ id, memberId, tripId }) => id === activityId && findTrip(world, memberId, tripId) === trip,
  );
}

type ActivityExchange = Exchange<z.infer<typeof activityBody>>;

export const tripActivityRoutes: Route[] = [
  {
    host: 'api',
    method: 'POST',
    path: '/travel/trips/:tripId/activities',
    body: activityBody,
    handle({ world, memberId, params, body }: ActivityExchange) {
      // Uses the id of the trip that was found rather than the one in the path, so both the stored
      // activity and the comparison below rely on the trip's own id.
      const { id: tripId } = requireTrip(world, memberId, params.tripId ?? '');
      const content = { ...body, memberId, tripId };
      // Sent again after its answer was lost.
      const same = activities(world).find(({ id: _, ...stored }) => isDeepStrictEqual(stored, content));
      // Everything but the id was equal, so the first activity's id is returned and nothing is
      // added. This also means that a member can't add two identical activities to one trip here.
      if (same) return { activityId: same.id };
      // The id is made only after the comparison, since a random one would never be equal.
      const activity = { ...content, id: randomUUID() };
      activities(world).push(activity);
      return { activityId: activity.id };
    },
  },
  {
    host: 'api',
    method: 'PUT',
    path: '/travel/trips/:tripId/activities/:activityId',
    body: activityBody,
    handle({ world, memberId, params, body }: ActivityExchange) {
      const activity = findActivity(world, requireTrip(world, memberId, params.tripId ?? ''), params.activityId);
      if (!activity) throw refuse({ status: 404, code: 'ACTIVITY_NOT_FOUND' });
      // The id and the trip stay those of the stored activity, whatever the path says. The
      // replacement takes the old one's position in the list.
      const { id, tripId } = activity;
      // Fields that the new content leaves out are gone.
      activities(world).splice(activities(world).indexOf(activity), 1, { ...body, id, memberId, tripId });
      return { activityId: id };
    },
  },
  {
    host: 'api',
    method: 'DELETE',
    path: '/travel/trips/:tripId/activities/:activityId',
    /** Succeeds for one that is gone, so that it can be repeated after a lost answer. */
    handle({ world, memberId, params }) {
      // An unknown trip is still refused by requireTrip. Only a missing activity is accepted.
      const activity = findActivity(world, requireTrip(world, memberId, params.tripId ?? ''), params.activityId);
      // The check is needed: for a missing activity, indexOf gives -1, and splice(-1, 1) would
      // remove the last one in the list.
      if (activity) activities(world).splice(activities(world).indexOf(activity), 1);
      return {};
    },
  },
];
