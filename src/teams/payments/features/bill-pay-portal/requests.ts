import { paymentReceiptSchema } from '@core/features/pay-rent/requests';
import { connectionInfoReceived } from '@core/features/pay-rent/state';
import { paymentHistoryApi } from '@core/features/payment-history/requests';
import type { PaymentRecord } from '@core/features/payment-history/types';
import { selectUnitUuid } from '@core/features/residence/selectors';
import type { RootState } from '@core/features/store/slices';
import { memberIdSelector } from '@core/features/user/selectors';
import { handleError } from '@core/services/errors/handle-error';
import { path } from '@core/services/network/path';
import { retryOnce } from '@core/services/network/retry';
import * as s from '@core/services/network/schema';
import { baseQuery } from '@core/services-query/base-query';
import { Svc } from '@core/services-query/svc';
import { jobToExplain, type PollOptions, pollConnection, pollToStart } from './poll';
import type {
  ConnectionJobInfo,
  ConnectionStatus,
  CreateConnectionRequest,
  PortalBalance,
  PortalPayment,
  UserConnectionInfo,
} from './types';

const request = { auth: true, svc: Svc.Payment };
const get = (url: string) => ({ method: 'get' as const, url, ...request });
const post = (url: string, body: object = {}) => ({ method: 'post' as const, url, body: { ...body }, ...request });

const CONNECTION = '/bill-pay/connection';
const change = (path = '', body?: object) => ({ ...post(CONNECTION + path, body), forHomeOnScreen: true });

export const FRESH_READ = { forceRefetch: true, subscribe: false };

const infoSchema = s.object<UserConnectionInfo>({
  portalUrl: s.optional(s.string),
  lastFetchedBalanceTime: s.optional(s.dateString),
  jobInfo: s.optional(
    s.object<ConnectionJobInfo>({
      jobId: s.optional(s.string),
      // Null while the job runs.
      success: s.nullable(s.boolean),
      mfaMessage: s.optional(s.string),
    }),
  ),
});
const balanceSchema = s.object<PortalBalance>({
  balanceCents: s.number,
  charges: s.withDefault(s.array(s.object({ id: s.string, description: s.string, amountCents: s.number })), []),
  accessToken: s.optional(s.string),
});
const jobSchema = s.object({ jobId: s.string });

const ownerOf = (state: unknown) => `${memberIdSelector(state as RootState)}/${selectUnitUuid(state as RootState)}`;
const logAs = (operationId: string) => (err: unknown) => handleError({ err, tags: { operationId } });

const jobsApi = paymentHistoryApi.injectEndpoints({
  endpoints: (build) => ({
    getConnectionStatus: build.query<ConnectionStatus, { jobId: string }>({
      query: ({ jobId }) => get(path`/bill-pay/connection/jobs/${jobId}`),
    }),
    /** Makes the service fetch the balance from the portal now. */
    refreshConnection: build.query<unknown, void>({ query: () => post(`${CONNECTION}/refresh`) }),
  }),
});

const connectionApi = jobsApi.injectEndpoints({
  endpoints: (build) => ({
    getUserConnectionInfo: build.query<UserConnectionInfo, void>({
      async queryFn(_, api, options) {
        const owner = ownerOf(api.getState());
        const previous = selectCachedInfo(api.getState());
        const answer = await baseQuery({ ...get(CONNECTION), schema: infoSchema }, api, options as object);
        if (answer.error) return { error: answer.error };
        const info = answer.data as UserConnectionInfo;
        if (ownerOf(api.getState()) !== owner) return { data: info };
        // Before the query resolves, so that whoever awaits it finds the flags up to date.
        api.dispatch(connectionInfoReceived(info));
        const jobId = jobToExplain(previous, info);
        if (jobId) void api.dispatch(jobsApi.endpoints.getConnectionStatus.initiate({ jobId }, FRESH_READ));
        return { data: info };
      },
    }),
    /** `fetchedAt` only keys the cache, so that each fetch from the portal is read anew. */
    getPortalBalance: build.query<PortalBalance, { fetchedAt: string }>({
      query: () => ({ ...get(`${CONNECTION}/balance`), schema: balanceSchema }),
      providesTags: ['PaymentHistory'],
    }),
    validateURL: build.mutation<{ success?: boolean; source_guid?: string }, { url: string }>({
      query: (body) => ({ ...post('/bill-pay/portals/validation', body), ...retryOnce }),
    }),
    /** Start it with `track: false`, or the store would keep the password. */
    createConnection: build.mutation<{ jobId: string }, CreateConnectionRequest & { password: string }>({
      query: (body) => ({ ...change('', body), schema: jobSchema }),
    }),
    createConnectionOTP: build.mutation<{ jobId: string }, CreateConnectionRequest>({
      query: (body) => ({ ...change('/one-time-code', body), schema: jobSchema }),
    }),
    /** Start it with `track: false` as well. */
    answerConnectionCode: build.mutation<unknown, { code: string }>({
      query: (body) => ({ ...change('/code', body), ...retryOnce }),
    }),
    resendConnectionCode: build.mutation<unknown, void>({
      query: () => ({ ...change('/code/resend'), ...retryOnce }),
    }),
    deleteConnection: build.mutation<unknown, void>({
      query: () => ({ method: 'delete', url: CONNECTION, forHomeOnScreen: true, ...request }),
    }),
    payThroughPortal: build.mutation<
      Partial<PaymentRecord>,
      PortalPayment & { accessToken: string; headers: Record<string, string> }
    >({
      query: ({ headers, ...body }) => ({
        ...post(`${CONNECTION}/payments`, body),
        extraHeaders: headers,
        stepUpContext: 'payment',
        schema: paymentReceiptSchema,
      }),
    }),
  }),
});

function selectCachedInfo(state: unknown): UserConnectionInfo | undefined {
  return connectionApi.endpoints.getUserConnectionInfo.select()(state as never).data;
}

const pollingApi = connectionApi.injectEndpoints({
  endpoints: (build) => ({
    /** A poll with a `pollId` never joins a running one, whose loop wouldn't call its `onEachPoll`. */
    getRefetchConnectionStatus: build.query<null, PollOptions & { pollId?: string }>({
      keepUnusedDataFor: 0,
      async queryFn(options, { dispatch, getState }) {
        const owner = ownerOf(getState());
        const { refreshConnection, getUserConnectionInfo } = connectionApi.endpoints;
        await pollConnection(options, {
          refresh: () => dispatch(refreshConnection.initiate(undefined, FRESH_READ)).unwrap(),
          read: () => dispatch(getUserConnectionInfo.initiate(undefined, FRESH_READ)).unwrap(),
          isObsolete: () => ownerOf(getState()) !== owner,
          log: logAs('getRefetchConnectionStatus'),
        });
        return { data: null };
      },
    }),
  }),
});

export const portalApi = pollingApi.injectEndpoints({
  endpoints: (build) => ({
    startConnectionPolling: build.query<null, Pick<PollOptions, 'getIsMfaRequired'>>({
      async queryFn({ getIsMfaRequired }, { dispatch }) {
        const { getUserConnectionInfo, getRefetchConnectionStatus } = pollingApi.endpoints;
        const { data, error } = await dispatch(getUserConnectionInfo.initiate(undefined, { subscribe: false }));
        if (error) logAs('startConnectionPolling')(error);
        const poll = data && pollToStart(data, Date.now());
        if (poll) void dispatch(getRefetchConnectionStatus.initiate({ ...poll, getIsMfaRequired }, FRESH_READ));
        return { data: null };
      },
    }),
  }),
});

export const {
  useGetUserConnectionInfoQuery,
  useLazyGetUserConnectionInfoQuery,
  useGetPortalBalanceQuery,
  useCreateConnectionOTPMutation,
  useDeleteConnectionMutation,
  useResendConnectionCodeMutation,
  useValidateURLMutation,
} = portalApi;
