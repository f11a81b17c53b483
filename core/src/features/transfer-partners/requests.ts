import { isRetryable } from '@core/services/errors/travel-retry';
import { format } from '@core/services/errors/zelk-error';
import { PointTransferErrors } from '@core/services/errors/zelk-error-codes';
import { path } from '@core/services/network/path';
import { retryOnce } from '@core/services/network/retry';
import * as s from '@core/services/network/schema';
import type { Attempt } from '@core/services/submission/types';
import { isRecord } from '@core/services/utilities/is-record';
import { type CacheEdit, editOnSuccess } from '@core/services-query/edit-on-success';
import { Svc } from '@core/services-query/svc';
import { ZelkApiSliceTags } from '@core/services-query/tags';
import type { ApiRequestArgs } from '@core/services-query/types';
import { zelkApiSlice } from '@core/services-query/zelk-api';
import { transformTransferDetails, withAllNames } from './rules';
import type {
  DirectEarnDetails,
  DirectLinkRequest,
  LinkingData,
  LoyaltyPartnerRecord,
  Membership,
  Memberships,
  Transfer,
  TransferData,
  TransferDetails,
  UpgradeData,
  UpgradeOffer,
} from './types';

const EXCHANGE_RETRIES = 10;
const RETRYABLE_STATUSES = [502, 503, 504];

const isExchangeRetryable = (error: unknown) =>
  isRecord(error) &&
  isRetryable(error, RETRYABLE_STATUSES) &&
  format(error).code !== PointTransferErrors.TRANSFER_IN_PROGRESS;

const optionalNumber = s.optional(s.number);

const transferDataSchema = s.object<TransferData>({
  transferredAmount: s.number,
  transferRatio: optionalNumber,
  pointTransferIncrement: optionalNumber,
  transferBonusDetails: s.optional(
    s.object({
      multiplier: optionalNumber,
      cumulativeAmountLimit: optionalNumber,
      userCurrentBonusUsage: optionalNumber,
      fixedAddition: optionalNumber,
    }),
  ),
  previewTransferBonus: s.optional(
    s.object({ multiplier: optionalNumber, transferAmount: optionalNumber, bonusStartTime: s.optional(s.dateString) }),
  ),
});

const membershipFields = s.object<Partial<Membership>>({ isRegistered: s.dispensable(s.boolean) });

/** An account that doesn't say whether it is linked counts as linked. An entry may also come without any account. */
const membershipSchema: s.Schema<Membership> = (value, path) => {
  const membership = membershipFields(value, path);
  return { ...membership, isRegistered: membership.isRegistered ?? Boolean(membership.memberId) };
};

/** What linking an account answers. Only a membership that says so itself is not linked yet. */
const linkSchema = s.receipt<Membership>({ isRegistered: s.boolean });

const transferSchema = s.object<Transfer>({
  transactionId: s.string,
  amount: s.optional(s.number),
  receivedAmount: s.optional(s.number),
});

const upgradeSchema = s.object<UpgradeOffer>({
  upgradeData: s.object<UpgradeData>({ zelkCashCost: s.number, currentZelkCash: s.number, percentageBonus: s.number }),
  isEligibleForUpgrade: s.boolean,
  isUpgraded: s.withDefault(s.boolean, false),
  startDate: s.optional(s.dateString),
  offerEndTime: s.optional(s.dateString),
});

const upgradedSchema = s.receipt<UpgradeOffer>({ isUpgraded: s.boolean });

export interface ExchangeArgs {
  version?: number | string;
  /** The idempotency key. Without it the exchange is sent only once. */
  headers?: Attempt['headers'];
  [field: string]: unknown;
}

export const exchangeRequest = ({ version, headers, ...body }: ExchangeArgs): ApiRequestArgs => ({
  method: 'post',
  url: '/loyalty/wallet/exchange',
  auth: true,
  svc: Svc.Loyalty,
  body,
  extraHeaders: { ...headers, ...(version ? { version: String(version) } : {}) },
  retryCount: headers ? EXCHANGE_RETRIES : 0,
  retryCondition: isExchangeRetryable,
  schema: transferSchema,
});

const request = (method: ApiRequestArgs['method'], url: string, rest?: Partial<ApiRequestArgs>): ApiRequestArgs => ({
  method,
  url,
  auth: true,
  svc: Svc.PointTransfer,
  ...rest,
});

const partnerPath = (lpId: string) => path`/point-transfer/loyalty-partner/${lpId}`;

type Credentials = Required<Pick<Membership, 'firstName' | 'lastName' | 'memberId'>>;
type UpgradeOrder = Omit<UpgradeData, 'currentZelkCash'> & { lpId: string; headers: Attempt['headers'] };

/** What a transfer touches. */
const TRANSFERRED = [ZelkApiSliceTags.LOYALTY_AVAILABLE_POINTS, 'PartnerMemberships', 'TransferBonus'] as const;

export const transferPartnersApi = zelkApiSlice
  .enhanceEndpoints({ addTagTypes: ['PartnerMemberships', 'TransferBonus', 'DirectEarn'] })
  .injectEndpoints({
    endpoints: (build) => ({
      getTransferPartners: build.query<LoyaltyPartnerRecord[], void>({
        query: () =>
          request('get', '/public/point-transfer/loyalty-partners', {
            auth: false,
            schema: s.list(s.object<LoyaltyPartnerRecord>({ id: s.string, lpid: s.string, name: s.string })),
          }),
        // Editors can take a partner out of the program for a while.
        transformResponse: (partners: LoyaltyPartnerRecord[]) =>
          partners.filter(({ enabled }) => enabled !== false).map(withAllNames),
      }),

      getAllLoyaltyMemberships: build.query<Memberships, void>({
        query: () =>
          request('get', '/point-transfer/memberships', {
            schema: s.record(membershipSchema),
          }),
        providesTags: ['PartnerMemberships'],
      }),

      /** Each sign-in gets a `state` of its own, so the response is never reused. */
      getPartnerLinkingData: build.query<LinkingData, { lpId: string; redirectUri: string }>({
        query: ({ lpId, redirectUri }) =>
          request('post', `${partnerPath(lpId)}/linking-sessions`, {
            body: { redirectUri },
            schema: s.object<LinkingData>({ url: s.string, loginUrl: s.optional(s.string) }),
          }),
        keepUnusedDataFor: 0,
      }),

      establishDirectSSOLink: build.mutation<Partial<Membership>, DirectLinkRequest>({
        query: (link) =>
          request('post', '/point-transfer/memberships/direct-link', { body: { ...link }, schema: linkSchema }),
        invalidatesTags: ['PartnerMemberships'],
      }),

      validatePointsMembership: build.mutation<{ membershipId?: string }, Credentials & { lpId: string }>({
        query: ({ lpId, ...body }) =>
          request('post', `${partnerPath(lpId)}/membership-validations`, { body, ...retryOnce }),
      }),

      completePointsMembershipLinking: build.mutation<Partial<Membership>, { membershipId: string }>({
        query: ({ membershipId }) =>
          request('put', path`/point-transfer/memberships/${membershipId}/link`, { schema: linkSchema }),
        invalidatesTags: ['PartnerMemberships'],
      }),

      deleteLoyaltyMembership: build.mutation<void, { lpId: string }>({
        query: ({ lpId }) => request('delete', `${partnerPath(lpId)}/membership`),
        invalidatesTags: ['PartnerMemberships', 'DirectEarn'],
        ...editOnSuccess(showUnlinked),
      }),

      getTransferDetails: build.query<TransferDetails, { lpId: string; amount: number }>({
        query: ({ lpId, amount }) =>
          request('get', `${partnerPath(lpId)}/preview`, { params: { amount }, schema: transferDataSchema }),
        transformResponse: transformTransferDetails,
        providesTags: ['TransferBonus'],
      }),

      pointsExchange: build.mutation<Transfer, ExchangeArgs>({
        query: exchangeRequest,
        // After a failure too: the points may have moved, or the refusal may be about a stale balance.
        invalidatesTags: TRANSFERRED,
      }),

      getTransfer: build.query<Transfer, string>({
        query: (id) => request('get', path`/point-transfer/transfers/${id}`, { schema: transferSchema }),
      }),

      /** The transfer that was made under a key, as a list of one or none. */
      findTransfer: build.query<Transfer[], { idempotencyKey: string }>({
        query: (params) => request('get', '/point-transfer/transfers', { params, schema: s.array(transferSchema) }),
        keepUnusedDataFor: 0,
      }),

      getTierUpgrade: build.query<UpgradeOffer | null, { lpId: string }>({
        query: ({ lpId }) =>
          request('get', `${partnerPath(lpId)}/upgrade`, { schema: s.object({ offer: s.nullable(upgradeSchema) }) }),
        transformResponse: ({ offer }: { offer: UpgradeOffer | null }) => offer,
        providesTags: ['TransferBonus', ZelkApiSliceTags.ZELK_CASH],
      }),

      upgradeTransferBonus: build.mutation<Pick<Partial<UpgradeOffer>, 'isUpgraded'>, UpgradeOrder>({
        query: ({ lpId, headers, ...body }) =>
          request('post', `${partnerPath(lpId)}/upgrade`, { body, extraHeaders: headers, schema: upgradedSchema }),
        invalidatesTags: ['TransferBonus', ZelkApiSliceTags.ZELK_CASH],
      }),

      getDirectEarnDetails: build.query<DirectEarnDetails, void>({
        query: () =>
          request('get', '/point-transfer/direct-earn/auto-exchange', {
            schema: s.object<DirectEarnDetails>({ enabledLpIds: s.withDefault(s.array(s.string), []) }),
          }),
        providesTags: ['DirectEarn'],
      }),

      enableDirectEarn: build.mutation<void, { lpId: string }>({
        query: ({ lpId }) => request('put', `${partnerPath(lpId)}/direct-earn/auto-exchange`, { body: {} }),
        invalidatesTags: ['DirectEarn'],
      }),

      disableDirectEarn: build.mutation<void, { lpId: string }>({
        query: ({ lpId }) => request('delete', `${partnerPath(lpId)}/direct-earn/auto-exchange`),
        invalidatesTags: ['DirectEarn'],
      }),
    }),
  });

function showUnlinked({ lpId }: { lpId: string }): CacheEdit {
  return transferPartnersApi.util.updateQueryData(
    'getAllLoyaltyMemberships',
    undefined,
    ({ [lpId]: _, ...others }) => others,
  );
}

/** For a transfer whose outcome comes after the answer. */
export const refreshAfterTransfer = () => transferPartnersApi.util.invalidateTags([...TRANSFERRED]);

export const {
  useGetTransferPartnersQuery,
  useGetAllLoyaltyMembershipsQuery,
  useGetPartnerLinkingDataQuery,
  useEstablishDirectSSOLinkMutation,
  useValidatePointsMembershipMutation,
  useCompletePointsMembershipLinkingMutation,
  useDeleteLoyaltyMembershipMutation,
  useGetTransferDetailsQuery,
  useGetTransferQuery,
  useGetTierUpgradeQuery,
  useGetDirectEarnDetailsQuery,
  useEnableDirectEarnMutation,
  useDisableDirectEarnMutation,
} = transferPartnersApi;
