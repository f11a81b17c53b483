import { getTravelRetryConfig } from '@core/services/errors/travel-retry';
import { path } from '@core/services/network/path';
import * as s from '@core/services/network/schema';
import type { Attempt } from '@core/services/submission/types';
import { ownValue } from '@core/services/utilities/own-value';
import { type CacheEdit, editOnSuccess } from '@core/services-query/edit-on-success';
import { type Send, sendChange } from '@core/services-query/send-change';
import { Svc } from '@core/services-query/svc';
import { ZelkApiSliceTags } from '@core/services-query/tags';
import { zelkApiSlice } from '@core/services-query/zelk-api';
import type { BlacklaneBooking } from '../blacklane/types';
import type { BladeReservation } from '../blade/types';
import { markCanceled } from '../bookings/status';
import { bookedSlicesSchema, slicesSchema } from '../flights/schemas';
import type { HotelBookingRecord } from '../hotels/types';
import { getActivityTypeLabel, isActivityAsRequested } from '../itinerary/activities';
import type {
  ActivityRecommendation,
  FlightRecommendation,
  HotelQuote,
  HotelRecommendation,
  TripChatMessage,
  TripChatPage,
} from './recommendations';
import { findTrip } from './rules';
import {
  ChatMessageType,
  type ItineraryItem,
  ManagedBy,
  type RecommendationReviewState,
  type Trip,
  type TripActivity,
  type TripActivityFormValues,
  type TripFlightBooking,
  type TripList,
} from './types';

interface Review {
  tripId: string;
  state?: RecommendationReviewState;
  userNote?: string;
}

const api = { svc: Svc.Travel, auth: true } as const;
/** For a write that changes nothing when it is repeated: one lost response is no failure. */
const repeatable = { ...api, ...getTravelRetryConfig({ retryCount: 2 }) };
const { TRIPS } = ZelkApiSliceTags;

const flight = s.object<TripFlightBooking>({ id: s.string, slices: s.dispensable(bookedSlicesSchema) as never });
const stay = s.object<HotelBookingRecord>({
  quoteId: s.string,
  hotelName: s.string,
  checkInDate: s.dateString as never,
  checkOutDate: s.dateString as never,
});
const zone = s.dispensable(s.timeZone);
const transfer = s.object<BladeReservation>({
  id: s.string,
  departureDatetime: s.dateString,
  originTimeZone: zone,
  destinationTimeZone: zone,
});
const ride = s.object<BlacklaneBooking>({
  bookingId: s.string,
  scheduledPickupTime: s.dateString,
  pickupTimezone: zone,
  pickupLocation: s.object({}),
});

const offer = s.object({ slices: slicesSchema, owner: s.withDefault(s.object({}), {}) });
/** An idea is of use without its price. */
const price = s.withDefault(s.object({ usdAmounts: s.withDefault(s.object({}), {}) }), { usdAmounts: {} });
const rate = s.object({ priceDetails: price });
const room = s.object({ rates: s.withDefault(s.list(rate), []) });
const quote = s.object<HotelQuote>({
  hotelDetails: s.object({ name: s.string, rooms: s.dispensable(s.list(room)) }) as never,
  stayDetails: s.object({ checkInDate: s.dateString, checkOutDate: s.dateString }) as never,
});
const flightIdea = s.object<FlightRecommendation>({ id: s.string, offerDetails: offer as never });
const stayIdea = s.object<HotelRecommendation>({ id: s.string, quoteDetails: quote as never });
const activityIdea = s.object<ActivityRecommendation>({ id: s.string, activityDetails: s.object({}) as never });

const activityFields = s.object<TripActivity>({ id: s.string, title: s.withDefault(s.string, '') });

/** One without a title goes by its place, or by its kind. */
const activity: s.Schema<TripActivity> = (value, path) => {
  const read = activityFields(value, path);
  return { ...read, title: read.title || read.location?.name || getActivityTypeLabel(read.activityType) };
};

const entry = s.object<ItineraryItem>({
  id: s.string,
  type: s.string,
  // The member may not have settled on a time.
  datetime: s.withDefault(s.string, ''),
  activity: s.optional(activity) as never,
  flightBooking: s.optional(flight) as never,
  hotelBooking: s.optional(stay) as never,
  bladeBooking: s.optional(transfer) as never,
  blacklaneBooking: s.optional(ride) as never,
  flightRecommendation: s.optional(flightIdea) as never,
  hotelRecommendation: s.optional(stayIdea) as never,
  activityRecommendation: s.optional(activityIdea) as never,
});

/** A trip's days may come with a time. */
const day: s.Schema<string> = (value, path) => s.dateString(value, path).slice(0, 10);

const listOf = (schema: s.Schema<unknown>) => s.optional(s.list(schema)) as never;

const tripSchema = s.object<Trip>({
  id: s.string,
  departureDate: day as never,
  returnDate: day as never,
  travelers: s.dispensable(s.object({ numAdults: s.number })) as never,
  itinerary: s.optional(s.object({ items: listOf(entry) })) as never,
  flightBookings: listOf(flight),
  hotelBookings: listOf(stay),
  bladeBookings: listOf(transfer),
  blacklaneBookings: listOf(ride),
  flightRecommendations: listOf(flightIdea),
  hotelRecommendations: listOf(stayIdea),
  activityRecommendations: listOf(activityIdea),
});

/** Everything on a trip stands alone: what can't be read is left out, and the rest stays. */
const tripsSchema = s.counted('trips', s.object<{ trips: Trip[] }>({ trips: s.withDefault(s.list(tripSchema), []) }));

const text = s.object({ text: s.string });
const CHAT_CONTENTS: Record<string, s.Schema<unknown>> = {
  [ChatMessageType.TEXT]: text,
  [ChatMessageType.ITEM_NOTE]: text,
  [ChatMessageType.HOTEL_RECOMMENDATION]: s.object({ quoteDetails: quote }),
  [ChatMessageType.FLIGHT_RECOMMENDATION]: s.object({ offerDetails: offer }),
};

const chatMessageFields = s.object({ messageId: s.string, message: s.withDefault(s.object({}), {}) });

/** A kind that this version doesn't know passes: the chat asks for a newer app in its place. */
export const chatMessageSchema: s.Schema<TripChatMessage> = (value, path = '') => {
  const message = chatMessageFields(value, path) as unknown as TripChatMessage;
  const readContent = ownValue(CHAT_CONTENTS, message.messageType);
  if (!readContent) return message;
  return { ...message, message: readContent(message.message, `${path}.message`) } as TripChatMessage;
};

/** A review names only what the member gave. */
const toReviewBody = ({ state, userNote }: Review) => ({
  ...(state !== undefined && { state }),
  ...(userNote !== undefined && { userNote }),
});

const getTripsRequest = { ...api, method: 'get', url: path`/travel/trips`, schema: tripsSchema } as const;

/** The trips as the service holds them now; none if they can't be read. */
export async function readTrips(send: Send): Promise<Trip[]> {
  const { data } = await send(getTripsRequest);
  return (data as { trips: Trip[] } | undefined)?.trips ?? [];
}

export const readTrip = async (send: Send, tripId: string) => findTrip(await readTrips(send), tripId);

/** The trips may fail to load again. */
function changeInItinerary({
  tripId,
  activityId,
  ...changed
}: TripActivityFormValues & { activityId: string }): CacheEdit {
  const { title, description, activityType, timeZone, scheduledDatetime, locationName: name, ...place } = changed;
  const location = name || place.address ? { name, ...place } : null;
  return tripsApi.util.updateQueryData('getTrips', undefined, ({ trips }) => {
    const items = findTrip(trips, tripId)?.itinerary?.items;
    const item = items?.find(({ activity }) => activity?.id === activityId);
    if (!item?.activity) return;
    item.datetime = scheduledDatetime;
    Object.assign(item.activity, { title, description, activityType, timeZone, location });
  });
}

const removeFromItinerary = ({ tripId, activityId }: { tripId: string; activityId: string }): CacheEdit =>
  tripsApi.util.updateQueryData('getTrips', undefined, ({ trips }) => {
    const itinerary = findTrip(trips, tripId)?.itinerary;
    if (itinerary?.items) itinerary.items = itinerary.items.filter(({ activity }) => activity?.id !== activityId);
  });

export const tripsApi = zelkApiSlice.injectEndpoints({
  endpoints: (build) => ({
    getTrips: build.query<TripList, void>({
      query: () => getTripsRequest,
      providesTags: [TRIPS],
    }),
    /** A recommendation with today's price and availability. */
    refreshSavedItem: build.query<
      { flightRecommendation?: FlightRecommendation | null; hotelRecommendation?: HotelRecommendation | null },
      { tripId: string; savedItemId: string }
    >({
      query: ({ tripId, savedItemId }) => ({
        ...api,
        method: 'get',
        url: path`/travel/trips/${tripId}/saved-items/${savedItemId}`,
        schema: s.withDefault(
          s.object({
            flightRecommendation: s.dispensable(flightIdea),
            hotelRecommendation: s.dispensable(stayIdea),
          }),
          {},
        ),
      }),
    }),
    getTripChatHistory: build.query<TripChatPage, { tripId: string; pageSize: number }>({
      query: ({ tripId, pageSize }) => ({
        ...api,
        method: 'get',
        url: path`/travel/trips/${tripId}/messages`,
        params: { pageSize },
        schema: s.object<TripChatPage>({ messages: s.withDefault(s.list(chatMessageSchema), []) as never }),
      }),
    }),
    reviewSavedItem: build.mutation<unknown, Review & { savedItemId: string }>({
      query: ({ tripId, savedItemId, ...review }) => ({
        ...repeatable,
        method: 'post',
        url: path`/travel/trips/${tripId}/saved-items/${savedItemId}/review`,
        body: toReviewBody({ tripId, ...review }),
      }),
      invalidatesTags: [TRIPS],
    }),
    reviewActivity: build.mutation<unknown, Review & { activityId: string }>({
      query: ({ tripId, activityId, ...review }) => ({
        ...repeatable,
        method: 'post',
        url: path`/travel/trips/${tripId}/activities/${activityId}/review`,
        body: toReviewBody({ tripId, ...review }),
      }),
      invalidatesTags: [TRIPS],
    }),
    addTripActivity: build.mutation<unknown, TripActivityFormValues & { headers: Attempt['headers'] }>({
      query: ({ tripId, headers, ...body }) => ({
        ...api,
        method: 'post',
        url: path`/travel/trips/${tripId}/activities`,
        body,
        extraHeaders: headers,
      }),
      invalidatesTags: [TRIPS],
    }),
    updateTripActivity: build.mutation<unknown, TripActivityFormValues & { activityId: string }>({
      queryFn: ({ activityId, ...activity }, _api, _options, send) => {
        const { tripId, ...body } = activity;
        const url = path`/travel/trips/${tripId}/activities/${activityId}`;
        return sendChange<unknown>(send, { ...repeatable, method: 'put', url, body }, async () => {
          const trip = await readTrip(send, tripId);
          const held = trip?.itinerary?.items?.find((item) => item.activity?.id === activityId);
          return held !== undefined && isActivityAsRequested(held, activity) && { data: null };
        });
      },
      invalidatesTags: [TRIPS],
      ...editOnSuccess(changeInItinerary),
    }),
    deleteTripActivity: build.mutation<unknown, { activityId: string; tripId: string }>({
      queryFn: ({ tripId, activityId }, _api, _options, send) => {
        const url = path`/travel/trips/${tripId}/activities/${activityId}`;
        return sendChange<unknown>(send, { ...repeatable, method: 'delete', url }, async () => {
          const leftOut = s.countLeftOut();
          const trip = await readTrip(send, tripId);
          const isHeld = trip?.itinerary?.items?.some(({ activity }) => activity?.id === activityId);
          return trip !== undefined && !isHeld && s.countLeftOut() === leftOut && { data: null };
        });
      },
      invalidatesTags: [TRIPS],
      ...editOnSuccess(removeFromItinerary),
    }),
    mergeTrips: build.mutation<
      unknown,
      { sourceTripId: string; targetTripId: string; headers?: Record<string, string> }
    >({
      query: ({ sourceTripId, targetTripId, headers }) => ({
        ...api,
        method: 'post',
        url: path`/travel/trips/${sourceTripId}/merge`,
        body: { targetTripId },
        extraHeaders: headers,
      }),
      invalidatesTags: [TRIPS],
    }),
    requestAdvisor: build.mutation<unknown, { tripId: string }>({
      queryFn: ({ tripId }, _api, _options, send) => {
        const url = path`/travel/trips/${tripId}/advisor`;
        return sendChange<unknown>(send, { ...repeatable, method: 'post', url, body: {} }, async () => {
          const trip = await readTrip(send, tripId);
          return trip?.managedBy === ManagedBy.ADVISOR && { data: null };
        });
      },
      invalidatesTags: [TRIPS],
    }),
  }),
});

export const {
  useGetTripsQuery,
  useRefreshSavedItemQuery,
  useGetTripChatHistoryQuery,
  useReviewSavedItemMutation,
  useReviewActivityMutation,
  useAddTripActivityMutation,
  useUpdateTripActivityMutation,
  useDeleteTripActivityMutation,
  useMergeTripsMutation,
  useRequestAdvisorMutation,
} = tripsApi;

const bookingIdOf = ({ flightBooking, hotelBooking, bladeBooking, blacklaneBooking }: ItineraryItem) =>
  flightBooking?.id ?? hotelBooking?.quoteId ?? bladeBooking?.bladeOrderId ?? blacklaneBooking?.bookingId;

/** Until the trips have been read again, they would list a canceled booking as booked. */
export const cancelInTrips = (bookingId: string): CacheEdit =>
  tripsApi.util.updateQueryData('getTrips', undefined, ({ trips }) => {
    for (const trip of trips) {
      const flight = trip.flightBookings?.find(({ id }) => id === bookingId);
      const stay = trip.hotelBookings?.find(({ quoteId }) => quoteId === bookingId);
      const transfer = trip.bladeBookings?.find(({ bladeOrderId }) => bladeOrderId === bookingId);
      const ride = trip.blacklaneBookings?.find((booking) => booking.bookingId === bookingId);
      for (const booking of [flight, stay, transfer]) if (booking) markCanceled(booking);
      if (ride) ride.bookingStatus = 'canceled';
      // The service counted them before.
      if (flight) delete trip.activeFlightBookingCount;
      if (stay) delete trip.activeHotelBookingCount;
      const { itinerary } = trip;
      if (itinerary?.items) itinerary.items = itinerary.items.filter((item) => bookingIdOf(item) !== bookingId);
    }
  });

/** Resolves once the trips show what was just changed, or couldn't be read. */
export const reloadTrips = () =>
  tripsApi.endpoints.getTrips.initiate(undefined, { forceRefetch: true, subscribe: false });
