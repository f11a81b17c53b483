import { type CardArgs, cardRequest, zelkCardServicingApi } from '@core/features/zelk-card/requests';
import type { NotificationPreference } from '@core/features/zelk-card/types';
import { path } from '@core/services/network/path';
import * as s from '@core/services/network/schema';
import { editOnSuccess } from '@core/services-query/edit-on-success';
import { CHANNEL_NAMES } from './rules';

const alertsApi = zelkCardServicingApi.injectEndpoints({
  endpoints: (build) => ({
    getNotificationPreferences: build.query<NotificationPreference[], CardArgs>({
      query: ({ cardId }) => ({
        ...cardRequest('get', path`/zelk-card/cards/${cardId}/notifications/preferences`),
        schema: s.list(
          s.object({
            notificationId: s.string,
            // Saving an alert sends all of its channels back, so none may be left out.
            channels: s.withDefault(
              s.array(s.object({ method: s.optional(s.openEnum(...Object.keys(CHANNEL_NAMES))) })),
              [],
            ),
          }),
        ),
      }),
      providesTags: ['notificationPreferences'],
    }),
  }),
});

export const { useGetNotificationPreferencesQuery } = alertsApi;

type AlertChange = CardArgs & { notificationId: string; preference: NotificationPreference };

export const { useUpdateNotificationPreferenceMutation } = alertsApi.injectEndpoints({
  endpoints: (build) => ({
    updateNotificationPreference: build.mutation<void, AlertChange>({
      query: ({ cardId, notificationId, preference }) =>
        cardRequest('put', path`/zelk-card/cards/${cardId}/notifications/${notificationId}/preferences`, preference),
      invalidatesTags: ['notificationPreferences'],
      ...editOnSuccess(({ cardId, notificationId, preference }: AlertChange) =>
        alertsApi.util.updateQueryData('getNotificationPreferences', { cardId }, (held) =>
          held.map((each) => (each.notificationId === notificationId ? preference : each)),
        ),
      ),
    }),
  }),
});
