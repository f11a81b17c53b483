import type { DollarAmount } from '@core/services/format/money';
import { path } from '@core/services/network/path';
import { retryOnce } from '@core/services/network/retry';
import * as s from '@core/services/network/schema';
import { IDEMPOTENCY_KEY } from '@core/services/submission/sent-requests';
import { type CacheEdit, editOnSuccess } from '@core/services-query/edit-on-success';
import { Svc } from '@core/services-query/svc';
import { ZelkApiSliceTags } from '@core/services-query/tags';
import { zelkApiSlice } from '@core/services-query/zelk-api';
import type { EquinoxMemberDetails, EquinoxSignupPayload, MembershipPlan } from './types';

const memberSchema = s.object<EquinoxMemberDetails>({
  linkStatus: s.optional(s.string),
  availableCredit: s.optional(s.number),
  checkIns: s.dispensable(s.object({ count: s.number, goal: s.withDefault(s.number, 0) })),
  equinoxMembershipInfo: s.optional(
    s.object({
      membershipStatus: s.optional(s.string),
      membershipStartDate: s.dispensable(s.dateString),
      membershipEndDate: s.dispensable(s.dateString),
    }),
  ),
});

const month = { monthName: s.string, totalDues: s.number };

const planSchema = s.object<MembershipPlan>({
  id: s.optional(s.string),
  name: s.string,
  planProperties: s.object({
    firstMonth: s.object({ ...month, monthlyFee: s.optional(s.number) }),
    secondMonth: s.optional(s.object(month)),
    initiation: s.object({ totalDues: s.number }),
    promotionalSavings: s.withDefault(s.number, 0),
    totalTaxes: s.number,
    totalDueToday: s.number,
  }),
});

const request = (method: 'get' | 'post' | 'delete', url: string) => ({ method, url, auth: true, svc: Svc.Fitness });

/** Refetches after a failure too: a write whose response was lost may still have happened. */
const refetchMember = { invalidatesTags: [ZelkApiSliceTags.EQUINOX_MEMBER] };

type Submitted = { idempotencyKey: string };

interface SignUp extends EquinoxSignupPayload, Submitted {
  /** What the member agreed to pay. The service refuses the sign-up if the price has changed. */
  totalDueToday: DollarAmount;
}

const showChange = (change: Partial<EquinoxMemberDetails>): CacheEdit =>
  equinoxApi.util.updateQueryData('getMemberDetails', undefined, (member) => ({ ...member, ...change }));

export const equinoxApi = zelkApiSlice.injectEndpoints({
  endpoints: (build) => ({
    getMemberDetails: build.query<EquinoxMemberDetails, void>({
      query: () => ({ ...request('get', '/equinox/member'), schema: memberSchema }),
      providesTags: [ZelkApiSliceTags.EQUINOX_MEMBER],
    }),

    getMembershipPlans: build.query<MembershipPlan[], { facilityId: string; startDate?: string }>({
      query: ({ facilityId, startDate }) => ({
        ...request('get', path`/equinox/facilities/${facilityId}/plans`),
        ...(startDate ? { params: { startDate } } : {}),
        schema: s.withDefault(s.list(planSchema), []),
      }),
    }),

    /** Charges what is due today: call it through `useSubmission`. */
    createMember: build.mutation<void, SignUp>({
      query: ({ idempotencyKey, ...body }) => ({
        ...request('post', '/equinox/member'),
        body,
        extraHeaders: { [IDEMPOTENCY_KEY]: idempotencyKey },
        stepUpContext: 'payment',
      }),
      ...refetchMember,
    }),

    initiateLinking: build.mutation<void, void>({
      query: () => ({ ...request('post', '/equinox/member/link'), ...retryOnce }),
      ...refetchMember,
    }),

    unlinkMember: build.mutation<void, void>({
      query: () => request('delete', '/equinox/member/link'),
      ...refetchMember,
      ...editOnSuccess(() => showChange({ linkStatus: 'USER_UNLINKED' })),
    }),

    /** Spends the credit: call it through `useSubmission`. */
    redeemEquinoxCredit: build.mutation<unknown, Submitted>({
      query: ({ idempotencyKey }) => ({
        ...request('post', '/equinox/member/credit-redemptions'),
        extraHeaders: { [IDEMPOTENCY_KEY]: idempotencyKey },
      }),
      invalidatesTags: [ZelkApiSliceTags.EQUINOX_MEMBER, ZelkApiSliceTags.LOYALTY_CREDITS],
      ...editOnSuccess(() => showChange({ availableCredit: undefined })),
    }),
  }),
});

export const {
  useGetMemberDetailsQuery,
  useLazyGetMemberDetailsQuery,
  useGetMembershipPlansQuery,
  useLazyGetMembershipPlansQuery,
  useCreateMemberMutation,
  useInitiateLinkingMutation,
  useUnlinkMemberMutation,
  useRedeemEquinoxCreditMutation,
} = equinoxApi;
