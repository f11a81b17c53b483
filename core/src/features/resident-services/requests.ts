import { path } from '@core/services/network/path';
import { retryOptions } from '@core/services/network/retry';
import * as s from '@core/services/network/schema';
import type { Attempt } from '@core/services/submission/types';
import { addRecord, editOnSuccess, removeRecord } from '../../services-query/edit-on-success';
import { type Send, sendChange } from '../../services-query/send-change';
import type { ApiRequestArgs } from '../../services-query/types';
import { zelkApiSlice } from '../../services-query/zelk-api';
import type {
  AwayNotice,
  GuestAuthorization,
  GuestAuthorizationRequest,
  PropertyDocument,
  Residency,
  ResidentPackage,
  StoredAwayNotice,
} from './types';

type Creation<Data> = Residency & { data: Data } & Pick<Attempt, 'headers'>;

const of = ({ propertyUuid, residentUuid }: Residency) => path`/property/${propertyUuid}/resident/${residentUuid}`;
const get = { method: 'get', auth: true } as const;
/** Sent again after a lost response, under the key of its submission. */
const create = { method: 'post', auth: true, ...retryOptions } as const;

/** Records without what their row shows are left out, so that one can't take the page with it. */
const records = <T>(record: s.Schema<T>) => s.withDefault(s.list(record), []);
const noticeSchema = s.object<StoredAwayNotice>({ id: s.string, startDate: s.dateString, endDate: s.dateString });
const guestSchema = s.object<GuestAuthorization>({
  id: s.string,
  guestName: s.withDefault(s.string, 'Guest'),
  accessStartDate: s.dateString,
  accessEndDate: s.dateString,
});
const documentSchema = s.object<PropertyDocument>({ id: s.string, name: s.withDefault(s.string, 'Document') });

const noticesOf = (home: Residency) => ({ ...get, url: `${of(home)}/away-notices`, schema: records(noticeSchema) });
const guestsOf = (home: Residency) => ({ ...get, url: `${of(home)}/guests`, schema: records(guestSchema) });

/** A removal whose response was lost hasn't failed if its record is gone from the list. */
const removeFrom = (send: Send, list: ApiRequestArgs, recordId: string) =>
  sendChange<unknown>(send, { method: 'delete', auth: true, url: list.url + path`/${recordId}` }, async () => {
    const leftOut = s.countLeftOut();
    const held = (await send(list)).data as { id: string }[] | undefined;
    // A record that can't be read may be the one.
    return s.countLeftOut() === leftOut && held?.every(({ id }) => id !== recordId) && { data: null };
  });

const homeOf = ({ propertyUuid, residentUuid }: Residency): Residency => ({ propertyUuid, residentUuid });

const listsApi = zelkApiSlice.enhanceEndpoints({ addTagTypes: ['AwayNotices', 'Guests'] }).injectEndpoints({
  endpoints: (build) => ({
    getAwayNotices: build.query<StoredAwayNotice[], Residency>({
      query: noticesOf,
      providesTags: ['AwayNotices'],
    }),
    getGuestAuthorizations: build.query<GuestAuthorization[], Residency>({
      query: guestsOf,
      providesTags: ['Guests'],
    }),
  }),
});
const { updateQueryData } = listsApi.util;

export const residentialApi = listsApi.injectEndpoints({
  endpoints: (build) => ({
    createAwayNotice: build.mutation<StoredAwayNotice | undefined, Creation<AwayNotice>>({
      query: ({ data, headers, ...home }) => ({
        ...create,
        url: `${of(home)}/away-notices`,
        body: { ...data },
        extraHeaders: headers,
        schema: s.orElse(noticeSchema, undefined),
      }),
      invalidatesTags: ['AwayNotices'],
      ...editOnSuccess((home: Residency, notice?: StoredAwayNotice) =>
        updateQueryData('getAwayNotices', homeOf(home), addRecord(notice)),
      ),
    }),
    deleteAwayNotice: build.mutation<unknown, Residency & { noteId: string }>({
      queryFn: ({ noteId, ...home }, _api, _options, send) => removeFrom(send, noticesOf(home), noteId),
      invalidatesTags: ['AwayNotices'],
      ...editOnSuccess(({ noteId, ...home }: Residency & { noteId: string }) =>
        updateQueryData('getAwayNotices', home, removeRecord(noteId)),
      ),
    }),
    createGuestAuthorization: build.mutation<GuestAuthorization | undefined, Creation<GuestAuthorizationRequest>>({
      query: ({ data, headers, ...home }) => ({
        ...create,
        url: `${of(home)}/guests`,
        body: { ...data },
        extraHeaders: headers,
        schema: s.orElse(guestSchema, undefined),
      }),
      invalidatesTags: ['Guests'],
      ...editOnSuccess((home: Residency, guest?: GuestAuthorization) =>
        updateQueryData('getGuestAuthorizations', homeOf(home), addRecord(guest)),
      ),
    }),
    deleteGuestAuthorization: build.mutation<unknown, Residency & { guestId: string }>({
      queryFn: ({ guestId, ...home }, _api, _options, send) => removeFrom(send, guestsOf(home), guestId),
      invalidatesTags: ['Guests'],
      ...editOnSuccess(({ guestId, ...home }: Residency & { guestId: string }) =>
        updateQueryData('getGuestAuthorizations', home, removeRecord(guestId)),
      ),
    }),
    getPackages: build.query<ResidentPackage[], Residency>({
      query: (home) => ({ ...get, url: `${of(home)}/packages`, schema: records(s.object<ResidentPackage>({})) }),
    }),
    getPropertyDocuments: build.query<PropertyDocument[], Residency>({
      query: (home) => ({ ...get, url: `${of(home)}/documents`, schema: records(documentSchema) }),
    }),
    // A mutation, because the address expires and must never come from the cache.
    getDocumentDownloadUrl: build.mutation<{ url?: string }, { documentId: string }>({
      query: ({ documentId }) => ({ ...get, url: path`/property-documents/${documentId}/download-url` }),
    }),
    getResidentClientSessionToken: build.query<{ token: string }, Residency>({
      query: (home) => ({
        ...get,
        url: `${of(home)}/access-control/client-session-token`,
        svc: 'seam-access-svc',
        schema: s.object({ token: s.string }),
      }),
    }),
  }),
});

export const {
  useGetAwayNoticesQuery,
  useCreateAwayNoticeMutation,
  useDeleteAwayNoticeMutation,
  useGetGuestAuthorizationsQuery,
  useCreateGuestAuthorizationMutation,
  useDeleteGuestAuthorizationMutation,
  useGetPackagesQuery,
  useGetPropertyDocumentsQuery,
  useGetDocumentDownloadUrlMutation,
  useGetResidentClientSessionTokenQuery,
} = residentialApi;
