import { path } from '@core/services/network/path';
import * as s from '@core/services/network/schema';
import type { Attempt } from '@core/services/submission/types';
import { ownValue } from '@core/services/utilities/own-value';
import { Svc } from '@core/services-query/svc';
import { ZelkApiSliceTags } from '@core/services-query/tags';
import { zelkApiSlice } from '@core/services-query/zelk-api';
import { slicesSchema } from '../flights/schemas';
import type { FlightRecommendation, HotelRecommendation, TripChatMessage, TripChatPage } from './recommendations';
import { ChatMessageType, type RecommendationReviewState, type Trip, type TripActivityFormValues } from './types';

interface Review {
  tripId: string;
  state?: RecommendationReviewState;
  userNote?: string;
}

const api = { svc: Svc.Travel, auth: true } as const;
const { TRIPS } = ZelkApiSliceTags;

const tripsSchema = s.object<{ trips: Trip[] }>({
  trips: s.list(
    s.object<Trip>({ id: s.string, departureDate: s.dateString as never, returnDate: s.dateString as never }),
  ),
});

const text = s.object({ text: s.string });
const CHAT_CONTENTS: Record<string, s.Schema<unknown>> = {
  [ChatMessageType.TEXT]: text,
  [ChatMessageType.ITEM_NOTE]: text,
  [ChatMessageType.HOTEL_RECOMMENDATION]: s.object({
    quoteDetails: s.object({
      hotelDetails: s.object({ name: s.string }),
      stayDetails: s.object({ checkInDate: s.dateString, checkOutDate: s.dateString }),
    }),
  }),
  [ChatMessageType.FLIGHT_RECOMMENDATION]: s.object({ offerDetails: s.object({ slices: slicesSchema }) }),
};

const chatMessageFields = s.object({ messageId: s.string, message: s.withDefault(s.object({}), {}) });

/** A kind that this version doesn't know passes: the chat asks for a newer app in its place. */
export const chatMessageSchema: s.Schema<TripChatMessage> = (value, path = '') => {
  const message = chatMessageFields(value, path) as unknown as TripChatMessage;
  ownValue(CHAT_CONTENTS, message.messageType)?.(message.message, `${path}.message`);
  return message;
};

/** A review names only what the member gave. */
const toReviewBody = ({ state, userNote }: Review) => ({
  ...(state !== undefined && { state }),
  ...(userNote !== undefined && { userNote }),
});

export const tripsApi = zelkApiSlice.injectEndpoints({
  endpoints: (build) => ({
    getTrips: build.query<{ trips: Trip[] }, void>({
      query: () => ({ ...api, method: 'get', url: path`/travel/trips`, schema: tripsSchema }),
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
        schema: s.withDefault(s.object({}), {}),
      }),
    }),
    getTripChatHistory: build.query<TripChatPage, { tripId: string; pageSize: number }>({
      query: ({ tripId, pageSize }) => ({
        ...api,
        method: 'get',
        url: path`/travel/trips/${tripId}/messages`,
        params: { pageSize },
        schema: s.object<TripChatPage>({ messages: s.list(chatMessageSchema) as never }),
      }),
    }),
    reviewSavedItem: build.mutation<unknown, Review & { savedItemId: string }>({
      query: ({ tripId, savedItemId, ...review }) => ({
        ...api,
        method: 'post',
        url: path`/travel/trips/${tripId}/saved-items/${savedItemId}/review`,
        body: toReviewBody({ tripId, ...review }),
      }),
      invalidatesTags: [TRIPS],
    }),
    reviewActivity: build.mutation<unknown, Review & { activityId: string }>({
      query: ({ tripId, activityId, ...review }) => ({
        ...api,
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
      query: ({ tripId, activityId, ...body }) => ({
        ...api,
        method: 'put',
        url: path`/travel/trips/${tripId}/activities/${activityId}`,
        body,
      }),
      invalidatesTags: [TRIPS],
    }),
    deleteTripActivity: build.mutation<unknown, { activityId: string; tripId: string }>({
      query: ({ tripId, activityId }) => ({
        ...api,
        method: 'delete',
        url: path`/travel/trips/${tripId}/activities/${activityId}`,
      }),
      invalidatesTags: [TRIPS],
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
      query: ({ tripId }) => ({ ...api, method: 'post', url: path`/travel/trips/${tripId}/advisor`, body: {} }),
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
