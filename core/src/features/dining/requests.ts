import { merchantsApi } from '@core/features/merchants/requests';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import type { ZelkErrorDetails } from '@core/services/errors/zelk-error';
import { asCents, type Cents } from '@core/services/format/money';
import { path } from '@core/services/network/path';
import * as s from '@core/services/network/schema';
import type { CacheEdit } from '@core/services-query/edit-on-success';
import { Svc } from '@core/services-query/svc';
import { zelkApiSlice } from '@core/services-query/zelk-api';
import { createAsyncThunk } from '@reduxjs/toolkit';
import { checkSchema, checkSummarySchema, splitPaymentSchema, visitSchema } from './schemas';
import type {
  DiningCheck,
  DiningCheckMember,
  DiningCheckSummary,
  DiningPaymentResult,
  DiningVisitRecord,
  DiningVisitWithChecks,
  SplitPayment,
  SplitType,
} from './types';

export interface CheckIds {
  orderId: string;
  checkId: string;
}

interface SetSplitPaymentArgs extends CheckIds {
  body: { splitType: SplitType; numberOfShares?: number };
}

/** Of a check and its split. */
export const checkTag = ({ checkId }: CheckIds) => ({ type: 'Restaurants' as const, id: `check:${checkId}` });
const VISITS = { type: 'Restaurants', id: 'visits' } as const;

/** Open to guests too: the order's and the check's id stand for the right to see and pay a check. */
const publicRequest = (method: 'get' | 'put', url: string) => ({ method, url, auth: false, svc: Svc.Merchant });

const splitRequest = ({ orderId, checkId }: CheckIds) => ({
  ...publicRequest('get', path`/public/pos/orders/${orderId}/checks/${checkId}/split-payment`),
  schema: splitPaymentSchema,
});

const visitsRequest = {
  method: 'get',
  url: '/pos/visits',
  auth: true,
  svc: Svc.Merchant,
  schema: s.object({ visits: s.withDefault(s.list(visitSchema), []) }),
} as const;

/** Every dining endpoint is injected into this service. */
export const diningApi = zelkApiSlice.enhanceEndpoints({ addTagTypes: ['Restaurants'] }).injectEndpoints({
  endpoints: (build) => ({
    /** Open checks, of one restaurant or with one printed number. */
    getPublicChecks: build.query<{ checks: DiningCheckSummary[] }, { merchantId?: string; displayNumber?: string }>({
      query: (params) => ({
        ...publicRequest('get', '/public/pos/checks'),
        params,
        schema: s.object({ checks: s.withDefault(s.list(checkSummarySchema), []) }),
      }),
    }),

    getCheckDetails: build.query<{ check: DiningCheck }, CheckIds>({
      query: ({ orderId, checkId }) => ({
        ...publicRequest('get', path`/public/pos/orders/${orderId}/checks/${checkId}`),
        schema: s.object({ check: checkSchema }),
      }),
      providesTags: (_, __, ids) => [checkTag(ids)],
    }),

    getCheckMember: build.query<DiningCheckMember, CheckIds>({
      query: ({ orderId, checkId }) =>
        publicRequest('get', path`/public/pos/orders/${orderId}/checks/${checkId}/member`),
    }),

    getSplitPayment: build.query<SplitPayment | null, CheckIds>({
      query: splitRequest,
      providesTags: (_, __, ids) => [checkTag(ids)],
    }),

    setSplitPayment: build.mutation<SplitPayment | null | undefined, SetSplitPaymentArgs>({
      /**
       * An accepted change has no body, so the split is read again before anybody sees a price. Undefined where that
       * fails: the change stands.
       */
      async queryFn({ body, ...ids }, _api, _options, baseQuery) {
        const { error } = await baseQuery({ ...publicRequest('put', splitRequest(ids).url), body });
        if (error) return { error };
        const answer = await baseQuery(splitRequest(ids));
        return { data: answer.data as SplitPayment | null | undefined };
      },
      // A refusal usually means that the split has changed.
      invalidatesTags: (_, error, ids) => (error ? [checkTag(ids)] : []),
      async onQueryStarted({ orderId, checkId }, { dispatch, queryFulfilled }) {
        const accepted = await queryFulfilled.catch(() => undefined);
        if (!accepted) return;
        const ids = { orderId, checkId };
        const { removeQueryData, upsertQueryData } = diningApi.util;
        // The former split would state a wrong price, so screens load the new one.
        if (accepted.data === undefined) dispatch(removeQueryData('getSplitPayment', ids));
        else void dispatch(upsertQueryData('getSplitPayment', ids, accepted.data));
      },
    }),

    /** The member's upcoming, open and recently closed visits, the latest first. */
    getDiningVisits: build.query<{ visits: DiningVisitWithChecks[] }, void>({
      /** Visits name their restaurant by its id only. */
      async queryFn(_, { dispatch }, _options, baseQuery) {
        const { data, error } = await baseQuery(visitsRequest);
        if (error) return { error };
        const { visits } = data as { visits: DiningVisitWithChecks<DiningVisitRecord>[] };
        const named = visits.map(async ({ visit, checks }) => {
          const { merchantId } = visit;
          const merchant = await dispatch(
            merchantsApi.endpoints.getMerchant.initiate({ merchantId }, { subscribe: false }),
          );
          return { visit: { ...visit, merchantName: merchant.data?.name ?? 'Your restaurant' }, checks };
        });
        return { data: { visits: await Promise.all(named) } };
      },
      providesTags: [VISITS],
    }),

    /** What became of a payment whose answer was lost; a 404 when the service never got it. */
    getDiningPayment: build.query<DiningPaymentResult, CheckIds & { requestId: string }>({
      query: ({ orderId, checkId, requestId }) => ({
        method: 'get',
        url: path`/pos/order/${orderId}/check/${checkId}/payment/${requestId}`,
        auth: true,
        svc: Svc.Merchant,
      }),
      transformResponse: (result: DiningPaymentResult, _, { checkId }) => ({ ...result, checkId }),
    }),
  }),
});

export const {
  useLazyGetPublicChecksQuery,
  useGetCheckDetailsQuery,
  useGetCheckMemberQuery,
  useGetSplitPaymentQuery,
  useSetSplitPaymentMutation,
  useGetDiningVisitsQuery,
} = diningApi;

/** Until the visits have been read again, the home feed would ask the member to pay the same check once more. */
export const addPaidToVisit = (visitId: string, paid: Cents): CacheEdit =>
  diningApi.util.updateQueryData('getDiningVisits', undefined, ({ visits }) => {
    const visit = visits.find((found) => found.visit.id === visitId)?.visit;
    if (visit) visit.paidAmountCents = asCents((visit.paidAmountCents ?? 0) + paid);
  });

/** Reloads the member's visits on every screen that shows them. */
export const getVisits = createAsyncThunk<
  DiningVisitWithChecks[],
  void,
  { extra: ThunkExtra; rejectValue: ZelkErrorDetails }
>('dining/getVisits', async (_, { dispatch, rejectWithValue }) => {
  // A read that is under way may be older than the payment that this follows.
  dispatch(diningApi.util.invalidateTags([VISITS]));
  const { data, error } = await dispatch(
    diningApi.endpoints.getDiningVisits.initiate(undefined, { forceRefetch: true, subscribe: false }),
  );
  return error || !data ? rejectWithValue(error as ZelkErrorDetails) : data.visits;
});
