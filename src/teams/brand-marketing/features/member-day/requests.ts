/*
 * Defines the member day's network requests with the schemas their responses are read through.
 * Offer activation and the reminder are injected into the `zelkApiSlice` and send `auth: true`;
 * collaborations go through the `railwayApiSlice` without it. The member's entry and the inventory
 * of an experience are service actions outside both sets of endpoints. Changing the reminder edits
 * the cached `getVelloraReminder` value on success and also invalidates its tag, so the query is
 * read again from the service.
 */
import type { CollaborationRecord } from '@core/features/member-day/types';
import { path } from '@core/services/network/path';
import * as s from '@core/services/network/schema';
import type { IDEMPOTENCY_KEY } from '@core/services/submission/sent-requests';
import { type CacheEdit, editOnSuccess } from '@core/services-query/edit-on-success';
import { railwayApiSlice } from '@core/services-query/railway-api';
import { sendChange } from '@core/services-query/send-change';
import { createServiceAction } from '@core/services-query/service-action';
import { Svc } from '@core/services-query/svc';
import { zelkApiSlice } from '@core/services-query/zelk-api';

export interface InstantOfferActivation {
  offerId: string;
  status: 'AVAILABLE' | 'ACTIVATED';
  /** What it gave, once activated. */
  points?: number;
}

/**
 * `headers` carries the idempotency key that `useSubmission` hands to its `send`. It must reach
 * the request, because the key is what lets a resend be recognized as the same activation.
 */
interface ActivationRequest {
  offerId: string;
  headers?: Partial<Record<typeof IDEMPOTENCY_KEY, string>>;
}

const activationSchema = s.object<InstantOfferActivation>({
  offerId: s.string,
  status: s.oneOf('AVAILABLE', 'ACTIVATED'),
  points: s.optional(s.number),
});

/**
 * Shared by the query and by the check inside `setVelloraReminder`, so both read the same state
 * through the same schema.
 */
const reminderRequest = {
  method: 'get',
  url: '/vellora/reminder',
  auth: true,
  svc: Svc.Benefits,
  schema: s.object<{ isOn: boolean }>({ isOn: s.boolean }),
} as const;

/**
 * The tag type has to be added before the endpoints are injected, since they refer to
 * 'VelloraReminder' in `providesTags` and `invalidatesTags`.
 */
export const memberDayOfferApi = zelkApiSlice.enhanceEndpoints({ addTagTypes: ['VelloraReminder'] }).injectEndpoints({
  endpoints: (build) => ({
    getInstantOffer: build.query<InstantOfferActivation, string>({
      query: (offerId) => ({
        method: 'get',
        url: path`/loyalty/instant-offers/${offerId}`,
        auth: true,
        svc: Svc.Loyalty,
        schema: activationSchema,
      }),
    }),

    /** Call it through `useSubmission`. */
    activateInstantOffer: build.mutation<InstantOfferActivation | undefined, ActivationRequest>({
      // A response that does not fit the schema becomes undefined instead of an error, because the
      // activation itself may have succeeded. `useActivateInstantOffer` then fills in `{ offerId,
      // status: 'ACTIVATED' }`. No tags are invalidated here; that hook refreshes the reward
      // balances once the activation is accepted.
      query: ({ offerId, headers }) => ({
        method: 'post',
        url: path`/loyalty/instant-offers/${offerId}/activate`,
        auth: true,
        extraHeaders: headers,
        svc: Svc.Loyalty,
        schema: s.orElse(activationSchema, undefined),
      }),
    }),

    getVelloraReminder: build.query<{ isOn: boolean }, void>({
      query: () => reminderRequest,
      providesTags: ['VelloraReminder'],
    }),

    setVelloraReminder: build.mutation<void, { isOn: boolean }>({
      queryFn: (body, _api, _options, send) =>
        sendChange<void>(
          send,
          { method: 'put', url: '/vellora/reminder', body, auth: true, svc: Svc.Benefits },
          // Who tries again after a lost response would switch it back.
          async () => {
            // Compares the service's state with the wanted one. If `isOn: true` was sent and the
            // read gives true, the result is `{ data: undefined }`, the success value of a void
            // mutation. A different state gives false, and so does a failed read, whose `data` is
            // undefined.
            const { data } = await send(reminderRequest);
            return (data as { isOn: boolean } | undefined)?.isOn === body.isOn && { data: undefined };
          },
        ),
      invalidatesTags: ['VelloraReminder'],
      ...editOnSuccess(showReminder),
    }),
  }),
});

/**
 * This has to stay a hoisted function: it is passed to `editOnSuccess` while `memberDayOfferApi`
 * is still being built, and may touch that constant only when it runs later. The `undefined`
 * argument is the cache key of a query without arguments. Returning `reminder` replaces the cached
 * value, and nothing happens if that query has no cache entry.
 */
function showReminder(reminder: { isOn: boolean }): CacheEdit {
  return memberDayOfferApi.util.updateQueryData('getVelloraReminder', undefined, () => reminder);
}

export const { useGetVelloraReminderQuery, useSetVelloraReminderMutation } = memberDayOfferApi;

/**
 * Both dates may be absent, which the sorting and title rules allow for. `pageDisplayInfo` falls
 * back to an empty object, so a screen can destructure it without a check.
 */
const collaborationSchema = s.object<CollaborationRecord>({
  id: s.string,
  startDate: s.optional(s.dateString),
  endDate: s.optional(s.dateString),
  pageDisplayInfo: s.withDefault(s.object({}), {}),
});

export const { useGetCollaborationsQuery, useGetCollaborationQuery } = railwayApiSlice.injectEndpoints({
  endpoints: (build) => ({
    getCollaborations: build.query<CollaborationRecord[], void>({
      query: () => ({
        method: 'get',
        url: '/collaborations',
        auth: false,
        svc: Svc.Marketeer,
        schema: s.list(collaborationSchema),
      }),
    }),
    getCollaboration: build.query<CollaborationRecord, string>({
      query: (id) => ({
        method: 'get',
        url: path`/collaborations/${id}`,
        auth: false,
        svc: Svc.Marketeer,
        schema: collaborationSchema,
      }),
    }),
  }),
});

export interface ExperienceEntry {
  name: string;
  hasEntry: boolean;
  startsAt?: string;
  timeZone?: string;
}

export interface ExperienceInventory {
  name: string;
  total: number;
  available: number;
}

/** The member's own place in an experience. */
export const getUserEntry = createServiceAction<ExperienceEntry, { name: string }>(
  'memberDay/getUserEntry',
  ({ name }) => ({
    method: 'get',
    url: path`/vellora/experiences/${name}/entry`,
    auth: true,
    svc: Svc.Benefits,
    schema: s.object({
      name: s.string,
      hasEntry: s.boolean,
      startsAt: s.optional(s.dateString),
      timeZone: s.dispensable(s.timeZone),
    }),
  }),
);

/** How many places an experience has left. */
export const getInventory = createServiceAction<ExperienceInventory, { name: string }>(
  'memberDay/getInventory',
  ({ name }) => ({
    method: 'get',
    url: path`/vellora/experiences/${name}/inventory`,
    auth: true,
    svc: Svc.Benefits,
    schema: s.object({ name: s.string, total: s.number, available: s.number }),
  }),
);
