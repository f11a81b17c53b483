/*
 * Adds the lease endpoints to the shared `leaseManagementApi`, so they all use one cache: renewal
 * offers and answers, reward changes, signing, document download and the application form.
 * Endpoints with `query` only describe a request and leave the sending to the API. Those with
 * `queryFn` send it themselves, because they need a second request or turn certain answers into
 * another result. Answers to a renewal and reward changes invalidate the offer tags, which makes
 * the offers on screen load again.
 */
import { residentConnectionsRequest } from '@core/features/awards/requests';
import type { LeaseResidents } from '@core/features/awards/types';
import { leaseManagementApi, offersRequest } from '@core/features/lease-management/requests';
import type { LeaseRenewalOffer, ManagedLease } from '@core/features/lease-management/types';
import { path } from '@core/services/network/path';
import * as s from '@core/services/network/schema';
import { baseQuery } from '@core/services-query/base-query';
import { editAtOnce } from '@core/services-query/edit-at-once';
import { sendChange } from '@core/services-query/send-change';
import { Svc } from '@core/services-query/svc';
import { type ApplicationFormResponse, type ApplicationFormSection, buildApplicationForm } from './application-form';
import type { SigningDocument } from './rules';
import { renewalOfferSchema } from './schemas';
import type { VacateReason } from './statuses';

/**
 * Apart from the headers added to it, this is the body that `submitLeaseRenewalSelection` posts,
 * so the field names are the ones the service receives.
 */
export type RenewalSelection = {
  campaignOfferEventId: string;
  /** Null when the member declines. */
  selectedLeaseRenewalEventId: string | null;
  vacatedSelected: boolean;
  selectedBundleId?: string;
  vacateReason?: VacateReason;
};

/** Without `leaseEventType`, the lease that is in force. */
export interface LeaseDocumentKey {
  leaseId: string;
  leaseEventId?: string;
  leaseEventType?: 'new_lease' | 'lease_renewal';
  residentId?: string;
}

interface SigningEvent extends LeaseDocumentKey {
  esignatureId?: string;
  body: { event: string };
}

const portal = { auth: true, svc: Svc.CorvantaPortal };
const listing = { auth: true, svc: Svc.Listing };

/**
 * Drops undefined and empty values, so that an id nobody knows is left out of the request instead
 * of being sent blank: `{ leaseEventId: 'e1', residentId: undefined }` becomes `{ leaseEventId:
 * 'e1' }`.
 */
const given = (fields: Record<string, string | undefined>) =>
  Object.fromEntries(Object.entries(fields).filter(([, value]) => value));

/**
 * Splits the key over the request: `leaseId` goes into the path, `residentId` into the query
 * parameters, and the ids that remain join `event` in the body. A download builds its event here
 * too, so a change affects both.
 */
const signingEventRequest = ({ leaseId, residentId, body, ...ids }: SigningEvent) => ({
  ...listing,
  method: 'post' as const,
  url: path`/listing/lease/${leaseId}/signing-event`,
  ...(residentId && { params: { residentId } }),
  body: { ...body, ...given(ids) },
});

interface RewardChange {
  leaseId: string;
  selectedBundleId: string;
}

/**
 * The renewal offer comes first if the lease has one, then the new lease offer. An unknown lease
 * or a missing list gives undefined. The offer is returned itself, not a copy, which the cache
 * edit below relies on.
 */
function findOffer(leases: ManagedLease[] = [], leaseId: string) {
  const lease = leases.find((held) => held.leaseId === leaseId);
  return lease?.leaseRenewalOffer ?? lease?.newLeaseOffer;
}

/** What an answer to a renewal changes. It also takes the offer off the property's awards. */
const OFFER_TAGS = ['LeaseRenewalOffers', 'LeaseRenewalOfferPublic', 'LeaseManagementOffer', 'EscrowAccounts'] as const;

/**
 * Only the tags that are new are declared here. `LeaseManagementOffer`, the fourth in
 * `OFFER_TAGS`, has to come from `leaseManagementApi` itself.
 */
export const leaseRenewalApi = leaseManagementApi
  .enhanceEndpoints({ addTagTypes: ['LeaseRenewalOffers', 'LeaseRenewalOfferPublic', 'EscrowAccounts'] })
  .injectEndpoints({
    endpoints: (build) => ({
      getLeaseRenewalOffers: build.query<LeaseRenewalOffer[], void>({
        query: () => ({
          ...portal,
          method: 'get',
          url: '/resident-loyalty/lease-renewal/offer',
          schema: s.list(renewalOfferSchema),
        }),
        providesTags: ['LeaseRenewalOffers'],
      }),
      getLeaseRenewalOfferPublic: build.query<LeaseRenewalOffer, string>({
        // `auth: false` must stay below `...portal`, which sets it to true; in the other order the
        // spread would win.
        query: (offerEventId) => ({
          ...portal,
          auth: false,
          method: 'get',
          url: path`/public/lease-renewal/offer/${offerEventId}`,
          schema: renewalOfferSchema,
        }),
        providesTags: ['LeaseRenewalOfferPublic'],
      }),
      submitLeaseRenewalSelection: build.mutation<unknown, RenewalSelection & { headers?: Record<string, string> }>({
        // The headers are taken out first, or they would be posted as part of the selection.
        query: ({ headers, ...body }) => ({
          ...portal,
          method: 'post',
          url: '/resident-loyalty/lease-renewal/selection',
          body,
          extraHeaders: headers,
        }),
        invalidatesTags: OFFER_TAGS,
      }),
      /** Possible until the lease is countersigned. */
      changeLeaseReward: build.mutation<unknown, RewardChange>({
        // `sendChange` gets the request and a check. The check reads the offers again and gives `{
        // data: null }` if the bundle on record is the one asked for, and false otherwise.
        queryFn: ({ leaseId, ...body }, _api, _options, send) =>
          sendChange<unknown>(
            send,
            { ...portal, method: 'put', url: path`/resident-loyalty/lease/${leaseId}/reward`, body },
            async () => {
              // If this request fails, `data` is undefined, `findOffer` searches an empty list and
              // the check gives false. A failed read thus never counts as proof that the change
              // went through.
              const offers = (await send(offersRequest)).data as { leases: ManagedLease[] } | undefined;
              const offer = findOffer(offers?.leases, leaseId);
              return offer?.selectedBundleId === body.selectedBundleId && { data: null };
            },
          ),
        invalidatesTags: OFFER_TAGS,
        ...editAtOnce(({ leaseId, selectedBundleId }: RewardChange) =>
          leaseManagementApi.util.updateQueryData('getGeneralLeaseManagementOffers', undefined, ({ leases }) => {
            // `leases` belongs to a draft of the cached answer, so assigning to the offer found in
            // it updates the cache. If the lease has no offer, the cache stays as it is.
            const offer = findOffer(leases, leaseId);
            if (offer) offer.selectedBundleId = selectedBundleId;
          }),
        ),
      }),
    }),
  });

/**
 * `forceRefetch` goes to the network even when an answer is cached. `subscribe: false` leaves no
 * subscription behind, which nobody would be there to release once the screen is gone.
 */
const ONCE = { forceRefetch: true, subscribe: false };

/** Unlike a hook's `refetch`, these work after the screen has closed. */
export const reloadLeases = () =>
  leaseManagementApi.endpoints.getGeneralLeaseManagementOffers.initiate(undefined, ONCE);
export const reloadRenewalOffers = () => leaseRenewalApi.endpoints.getLeaseRenewalOffers.initiate(undefined, ONCE);

export const leasesApi = leaseManagementApi.injectEndpoints({
  endpoints: (build) => ({
    getResidentConnections: build.query<LeaseResidents, { leaseId: string }>({
      query: ({ leaseId }) => residentConnectionsRequest(leaseId),
    }),
  }),
});

export const leaseSigningApi = leaseManagementApi.injectEndpoints({
  endpoints: (build) => ({
    createLeaseSigningEvent: build.mutation<unknown, SigningEvent>({ query: signingEventRequest }),
    getLeaseSigningStatus: build.query<{ documents: SigningDocument[] }, LeaseDocumentKey>({
      // Here `residentId` stays among the ids, and they all travel as query parameters.
      query: ({ leaseId, ...ids }) => ({
        ...listing,
        method: 'get',
        url: path`/listing/lease/${leaseId}/document/signing-status`,
        params: given(ids),
        schema: s.object({ documents: s.list(s.object({ esignatureId: s.string, status: s.string })) }),
      }),
    }),
    downloadLeaseDocument: build.mutation<ArrayBuffer, LeaseDocumentKey>({
      // The order matters: fetch, check that there is content, report the download, return the
      // file. An event is thus sent only for a file that the member really gets.
      async queryFn(key, api) {
        try {
          const { leaseId, ...ids } = key;
          const url = path`/listing/lease/${leaseId}/document`;
          const answer = await baseQuery(
            { ...listing, method: 'get', url, params: given(ids), responseType: 'arraybuffer' },
            api,
            {},
          );
          if (answer.error) return { error: answer.error };
          const file = answer.data as ArrayBuffer | undefined;
          // A request can succeed and still bring no bytes. A missing and a zero-length file both
          // become an error, so the caller never has to handle an empty document.
          if (!file?.byteLength)
            return { error: { code: 'PARSING_ERROR', message: 'Received empty or invalid PDF data', status: 400 } };
          const event = signingEventRequest({ ...key, body: { event: 'esignature_document_downloaded_manually' } });
          // Not awaited, so the member doesn't wait for the tracking, and a rejection is only
          // logged. `Promise.resolve` makes `.catch` available even if `baseQuery` returns a plain
          // value.
          Promise.resolve(baseQuery(event, api, {})).catch((error) =>
            console.warn('Failed to track document download event:', error),
          );
          return { data: file };
        } catch (error) {
          // Gives a thrown error the same `{ error }` form as a failed request, so callers handle
          // both alike. The fallback text also covers a thrown value that has no message.
          return {
            error: {
              code: 'FETCH_ERROR',
              status: 500,
              message: (error as Error | undefined)?.message || 'Unknown error',
            },
          };
        }
      },
    }),
  }),
});

export const listingApplicationApi = leaseManagementApi.injectEndpoints({
  endpoints: (build) => ({
    getApplicationFormFields: build.query<{ sections: ApplicationFormSection[] }, { propertySlug: string }>({
      query: ({ propertySlug }) => ({
        ...listing,
        method: 'get',
        url: path`/listings/properties/${propertySlug}/application-fields`,
      }),
      // The cache keeps the finished sections, not the raw response, so the form isn't built again
      // on each render.
      transformResponse: (response: ApplicationFormResponse) => buildApplicationForm(response),
    }),
    linkApplicationAccount: build.mutation<object, Record<string, unknown>>({
      async queryFn(body, api) {
        const answer = await baseQuery(
          { ...listing, method: 'post', url: '/listings/applications/account-links', body },
          api,
          {},
        );
        // 409: the account is linked already.
        if (answer.error) return answer.error.status === 409 ? { data: {} } : { error: answer.error };
        // An answer without a body becomes an empty object, the same result as for an account that
        // was linked before.
        return { data: (answer.data as object | undefined) || {} };
      },
    }),
  }),
});

/**
 * The hook names are derived from the endpoint names, so renaming an endpoint renames its hook
 * here as well.
 */
export const {
  useGetLeaseRenewalOffersQuery,
  useGetLeaseRenewalOfferPublicQuery,
  useSubmitLeaseRenewalSelectionMutation,
  useChangeLeaseRewardMutation,
} = leaseRenewalApi;
export const { useGetResidentConnectionsQuery } = leasesApi;
export const {
  useCreateLeaseSigningEventMutation,
  useLazyGetLeaseSigningStatusQuery,
  useDownloadLeaseDocumentMutation,
} = leaseSigningApi;
