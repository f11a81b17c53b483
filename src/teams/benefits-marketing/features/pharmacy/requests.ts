import { pharmacyApi } from '@core/features/pharmacy/requests';
import type {
  HipaaAuthorization,
  PartnerPharmacy,
  PharmacyItem,
  PharmacyOrder,
  PharmacyOrderRequest,
} from '@core/features/pharmacy/types';
import { path } from '@core/services/network/path';
import { retryOnce } from '@core/services/network/retry';
import * as s from '@core/services/network/schema';
import { IDEMPOTENCY_KEY } from '@core/services/submission/sent-requests';
import { sortBy } from '@core/services/utilities/sort-by';
import { type CacheEdit, editOnSuccess } from '@core/services-query/edit-on-success';
import { type Send, sendChange } from '@core/services-query/send-change';
import { createServiceAction } from '@core/services-query/service-action';
import { Svc } from '@core/services-query/svc';
import { GUEST_TRANSFER_URL } from './partner-links';

const service = { auth: true, svc: Svc.Merchant };

/** The address of the page on which the partner takes over a prescription. */
export interface TransferLink {
  data: { landing_url: string }[];
  errors: unknown[];
}

const orderSchema = s.object<PharmacyOrder>({
  id: s.string,
  items: s.array(
    s.object<PharmacyItem>({ id: s.string, name: s.string, amountCents: s.number, imageUrl: s.nullable(s.string) }),
  ),
  totalCents: s.number,
  creditCardId: s.number,
  points: s.number,
  location: s.string,
});

const AUTHORIZATION = 'HipaaAuthorization';

const authorizationRequest = {
  ...service,
  method: 'get',
  url: '/pharmacy/hipaa-authorization',
  schema: s.object<HipaaAuthorization>({ isAuthorized: s.boolean }),
} as const;

/** Gives or withdraws the authorization. If the response was lost, the service knows which it holds. */
const authorize = (send: Send, isAuthorized: boolean) =>
  sendChange<unknown>(
    send,
    { ...service, method: isAuthorized ? 'post' : 'delete', url: authorizationRequest.url },
    async () => {
      const { data } = await send(authorizationRequest);
      return (data as HipaaAuthorization | undefined)?.isAuthorized === isAuthorized && { data };
    },
  );

/** At once: the switch would read the former state until it has been asked for again. */
const showAuthorization = (isAuthorized: boolean): CacheEdit =>
  partnerPharmacyApi.util.updateQueryData('getHipaaAuthorization', undefined, () => ({ isAuthorized }));

export const partnerPharmacyApi = pharmacyApi.enhanceEndpoints({ addTagTypes: [AUTHORIZATION] }).injectEndpoints({
  endpoints: (build) => ({
    /** The page for guests. No request is sent. */
    getWalgreensTransferURL: build.mutation<TransferLink, void>({
      queryFn: () => ({ data: { data: [{ landing_url: GUEST_TRANSFER_URL }], errors: [] } }),
    }),

    /** A page of the member's own, which leads back to `callback_url`. */
    getWalgreensTransferURLV2: build.mutation<TransferLink, { callback_url: string }>({
      query: ({ callback_url }) => ({
        auth: true,
        svc: Svc.Walgreens,
        operationId: 'getWalgreensTransferURL',
        method: 'post',
        url: '/walgreens/pharmacy/rx-transfer-url',
        ...retryOnce,
        body: { callback_url },
        schema: s.object<TransferLink>({ data: s.list(s.object({ landing_url: s.string })) }),
      }),
    }),

    getHipaaAuthorization: build.query<HipaaAuthorization, void>({
      query: () => authorizationRequest,
      providesTags: [AUTHORIZATION],
    }),

    giveHipaaAuthorization: build.mutation<unknown, void>({
      queryFn: (_, _api, _options, send) => authorize(send, true),
      invalidatesTags: [AUTHORIZATION],
      ...editOnSuccess(() => showAuthorization(true)),
    }),

    withdrawHipaaAuthorization: build.mutation<unknown, void>({
      queryFn: (_, _api, _options, send) => authorize(send, false),
      invalidatesTags: [AUTHORIZATION],
      ...editOnSuccess(() => showAuthorization(false)),
    }),

    /** Moves money: call it through `useSubmission`, whose key is the `requestId`. */
    placePharmacyOrder: build.mutation<PharmacyOrder, PharmacyOrderRequest & { requestId: string }>({
      query: (body) => ({
        ...service,
        method: 'post',
        url: '/pharmacy/orders',
        body: { ...body },
        extraHeaders: { [IDEMPOTENCY_KEY]: body.requestId },
        stepUpContext: 'payment',
        schema: orderSchema,
      }),
    }),

    /** By the order's `requestId`; `null` if the service has never seen it. */
    getPharmacyOrder: build.query<PharmacyOrder | null, { orderId: string }>({
      query: ({ orderId }) => ({
        ...service,
        method: 'get',
        url: path`/pharmacy/orders/${orderId}`,
        schema: s.nullable(orderSchema),
      }),
    }),
  }),
});

export const {
  useGetWalgreensTransferURLMutation,
  useGetHipaaAuthorizationQuery,
  useGiveHipaaAuthorizationMutation,
  useWithdrawHipaaAuthorizationMutation,
  usePlacePharmacyOrderMutation,
  useGetPharmacyOrderQuery,
} = partnerPharmacyApi;

const readPharmacies = s.list(
  s.object<PartnerPharmacy>({
    id: s.string,
    name: s.string,
    address: s.string,
    latitude: s.number,
    longitude: s.number,
    distanceMiles: s.optional(s.number),
  }),
);

/** The partner's stores near the member's home, nearest first. */
export const getPharmacies = createServiceAction<PartnerPharmacy[]>('pharmacy/getPharmacies', () => ({
  ...service,
  method: 'get',
  url: '/pharmacy/pharmacies',
  schema: (value, at) => sortBy(readPharmacies(value, at), ({ distanceMiles = Number.MAX_VALUE }) => distanceMiles),
}));
