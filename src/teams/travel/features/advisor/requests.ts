import { path } from '@core/services/network/path';
import * as s from '@core/services/network/schema';
import { Svc } from '@core/services-query/svc';
import type { TripChatMessage, TripChatPage } from '@travel/trips/recommendations';
import { chatMessageSchema, tripsApi } from '@travel/trips/requests';

const api = { svc: Svc.Travel, auth: true } as const;

export interface NewTripMessage {
  tripId: string;
  /** Made by the app. A message that is sent again keeps it, so that the advisor gets it once. */
  messageId: string;
  text: string;
}

const advisorApi = tripsApi.injectEndpoints({
  endpoints: (build) => ({
    getEarlierTripMessages: build.query<TripChatPage, { tripId: string; pageSize: number; before: string }>({
      query: ({ tripId, ...params }) => ({
        ...api,
        method: 'get',
        url: path`/travel/trips/${tripId}/messages`,
        params,
        schema: s.object<TripChatPage>({ messages: s.withDefault(s.list(chatMessageSchema), []) as never }),
      }),
      keepUnusedDataFor: 0,
    }),
    sendTripMessage: build.mutation<TripChatMessage, NewTripMessage>({
      query: ({ tripId, ...body }) => ({
        ...api,
        method: 'post',
        url: path`/travel/trips/${tripId}/messages`,
        body,
        schema: chatMessageSchema,
      }),
    }),
  }),
});

export const { useLazyGetEarlierTripMessagesQuery, useSendTripMessageMutation } = advisorApi;
