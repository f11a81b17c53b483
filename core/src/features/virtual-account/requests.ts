import { isNotFound } from '@core/services/errors/error-checks';
import { retryOptions } from '@core/services/network/retry';
import * as s from '@core/services/network/schema';
import { baseQuery } from '@core/services-query/base-query';
import { Svc } from '@core/services-query/svc';
import { zelkApiSlice } from '@core/services-query/zelk-api';

/** Points for each payment: a fixed number, or none. */
export const PayWithPointsStrategy = { FIXED_AMOUNT: 'FIXED_AMOUNT', DISABLED: 'DISABLED' } as const;
export type PayWithPointsStrategy = keyof typeof PayWithPointsStrategy;

export type PaymentPartyType = 'BANK_ACCOUNT' | 'ZELK_CARD' | 'THIRD_PARTY_CARD';

/** The account that payments outside the network go through, and what it draws on. */
export interface VirtualAccount {
  /** Both numbers are issued once the member is verified. */
  routingNumber?: string;
  accountNumber?: string;
  paymentPartyId?: number | string;
  paymentPartyType?: PaymentPartyType;
  useZelkCash?: boolean;
  payWithPointsStrategy?: PayWithPointsStrategy;
  pointAmount?: number;
}

export interface VirtualAccountConfig {
  isPointsAllowed?: boolean;
  isZelkCashAllowed?: boolean;
}

const accountSchema = s.object<VirtualAccount>({
  routingNumber: s.optional(s.string),
  accountNumber: s.optional(s.string),
  paymentPartyType: s.optional(s.string),
  pointAmount: s.optional(s.number),
});
const configSchema = s.object<VirtualAccountConfig>({
  isPointsAllowed: s.optional(s.boolean),
  isZelkCashAllowed: s.optional(s.boolean),
});

const request = { auth: true, svc: Svc.Payment };

export const virtualAccountApi = zelkApiSlice.injectEndpoints({
  endpoints: (build) => ({
    /** Null for a member who has none. */
    getVirtualAccount: build.query<VirtualAccount | null, void>({
      async queryFn(_, api, options) {
        const answer = await baseQuery(
          {
            method: 'get',
            url: '/virtual-account',
            operationId: 'getVirtualAccount',
            schema: accountSchema,
            ...request,
          },
          api,
          options as object,
        );
        if (!answer.error) return { data: answer.data as VirtualAccount };
        return isNotFound(answer.error) ? { data: null } : { error: answer.error };
      },
    }),
    getVirtualAccountConfig: build.query<VirtualAccountConfig, void>({
      query: () => ({ method: 'get', url: '/virtual-account/config', schema: configSchema, ...request }),
    }),
    /** Opens the account when there is none. */
    updateVirtualAccount: build.mutation<VirtualAccount, VirtualAccount>({
      query: (settings) => ({
        ...request,
        ...retryOptions,
        method: 'patch',
        forHomeOnScreen: true,
        url: '/virtual-account',
        body: { ...settings },
      }),
    }),
    /** What the program's card can still pay, in dollars. */
    getCardCreditLimit: build.query<{ availableCredit: number }, { cardId: number }>({
      query: (params) => ({
        method: 'get',
        url: '/payment/credit-limit',
        params,
        schema: s.object({ availableCredit: s.number }),
        ...request,
      }),
    }),
  }),
});

export const {
  useGetVirtualAccountConfigQuery,
  useLazyGetVirtualAccountQuery,
  useLazyGetVirtualAccountConfigQuery,
  useUpdateVirtualAccountMutation,
  useLazyGetCardCreditLimitQuery,
} = virtualAccountApi;
