import type { LandlordAddress } from '@core/features/residence/types';
import { type PaymentPartyType, virtualAccountApi } from '@core/features/virtual-account/requests';
import { retryOptions } from '@core/services/network/retry';
import * as s from '@core/services/network/schema';
import { Svc } from '@core/services-query/svc';

export interface ProvisionRequest {
  paymentPartyId: number | string;
  paymentPartyType: PaymentPartyType;
  encryptedSsn?: string;
  address?: LandlordAddress;
}

export interface ProvisionAnswer {
  success: boolean;
  /** An identity check has to be run with this token. */
  alloyToken?: string;
  /** The member's SSN is needed. */
  kycAssessmentNeeded?: boolean;
  /** The card has to be confirmed. */
  fraudAssessmentFailed?: boolean;
}

const post = (url: string, body: object) => ({
  ...retryOptions,
  method: 'post' as const,
  url,
  body: { ...body },
  auth: true,
  svc: Svc.Payment,
});

/** The requests that carry identity data are started with `track: false`, so that the store never holds it. */
export const provisioningApi = virtualAccountApi.injectEndpoints({
  endpoints: (build) => ({
    provisionVaccount: build.mutation<ProvisionAnswer, ProvisionRequest>({
      query: (body) => ({
        ...post('/virtual-account/provision', body),
        forHomeOnScreen: true,
        schema: s.object({ success: s.boolean }),
      }),
    }),
    /** Trades the number for a token that only the service can read. */
    encryptSsn: build.mutation<{ encryptedSsn: string }, { ssn: string }>({
      query: (body) => ({
        ...post('/virtual-account/verification/ssn', body),
        schema: s.object({ encryptedSsn: s.string }),
      }),
    }),
    completeIdentityCheck: build.mutation<unknown, { alloyToken: string }>({
      query: (body) => post('/virtual-account/verification/identity', body),
    }),
    confirmFundingCard: build.mutation<unknown, { cardId: number | string; billingZip: string }>({
      query: (body) => post('/virtual-account/verification/card', body),
    }),
  }),
});
