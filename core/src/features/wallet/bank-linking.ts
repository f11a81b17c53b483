import { getStore } from '@core/features/store/current-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { path } from '@core/services/network/path';
import * as s from '@core/services/network/schema';
import { createServiceAction } from '@core/services-query/service-action';
import { Svc } from '@core/services-query/svc';
import { zelkApiSlice } from '@core/services-query/zelk-api';

export type BankLinkFlow = 'CREATE' | 'UPDATE';

export interface HostedLinkStatus {
  status: 'PENDING' | 'COMPLETED';
}

export interface DefaultAccountBalance {
  accountId?: number;
  /** In dollars. */
  availableBalance: number;
}

const ofBank = { auth: true, svc: Svc.Bank };

const bankLinkApi = zelkApiSlice.injectEndpoints({
  endpoints: (build) => ({
    /** The token with which the bank-linking kit opens, for a new link or to repair the link of one account. */
    createLinkToken: build.mutation<{ linkToken: string }, { flowType: BankLinkFlow; accountId?: string }>({
      query: (body) => ({
        method: 'post',
        url: '/plaid/link-token',
        body: { ...body },
        schema: s.object({ linkToken: s.string }),
        ...ofBank,
      }),
    }),
    // biome-ignore lint/suspicious/noConfusingVoidType: it makes the argument of the accessors optional.
    getHostedLinkStatus: build.query<HostedLinkStatus, { flowType?: BankLinkFlow; includeCra?: boolean } | void>({
      query: ({ flowType = 'CREATE', includeCra = false } = {}) => ({
        method: 'get',
        url: '/plaid/hosted-link/status',
        params: { flowType, ...(includeCra ? { includeCra: 'true' } : {}) },
        schema: s.object<HostedLinkStatus>({ status: s.string }),
        ...ofBank,
      }),
    }),
    updateBankAccountStatus: build.mutation<void, { accountId: number | string }>({
      query: ({ accountId }) => ({
        method: 'post',
        url: path`/plaid/account/${accountId}/refresh-item-status`,
        body: {},
        ...ofBank,
      }),
    }),
    getDefaultAccountBalance: build.query<DefaultAccountBalance, void>({
      query: () => ({
        method: 'get',
        url: '/plaid/account/balance',
        params: { isAsync: 'false' },
        schema: s.object<DefaultAccountBalance>({ availableBalance: s.number }),
        ...ofBank,
      }),
    }),
  }),
});

export const {
  useCreateLinkTokenMutation,
  useGetHostedLinkStatusQuery,
  useLazyGetHostedLinkStatusQuery,
  useUpdateBankAccountStatusMutation,
  useGetDefaultAccountBalanceQuery,
  useLazyGetDefaultAccountBalanceQuery,
} = bankLinkApi;

/** Whether the bank of a routing number can be linked through the bank-linking kit. */
export const getIsInstitutionSupportedByPlaid = createServiceAction<{ isSupported: boolean }, string>(
  `${Svc.Bank}/getIsInstitutionSupportedByPlaid`,
  (routingNumber) => ({
    method: 'get',
    url: path`/user-bank/institution/${routingNumber}`,
    operationId: 'getIsInstitutionSupportedByPlaid',
    ...ofBank,
  }),
);

/** The name of a routing number's bank, "Unknown" for none. Reports nothing: a form asks it while somebody types. */
export const getRoutingNumberVerification = (routingNumber: string) =>
  getStore().dispatch((_: unknown, __: unknown, { fetcher }: ThunkExtra) =>
    fetcher.get<{ name: string }>({ url: path`/user-bank/bank/${routingNumber}/name`, auth: true }),
  );
