import { path } from '@core/services/network/path';
import { retryOptions } from '@core/services/network/retry';
import * as s from '@core/services/network/schema';
import { compareMoment } from '@core/services/time/current-time';
import { MINUTE_MS } from '@core/services/time/durations';
import { useTimestamp } from '@core/services/time/use-time';
import { Svc } from '@core/services-query/svc';
import { zelkApiSlice } from '@core/services-query/zelk-api';
import { bundleSchema, campaignTypeSchema, claimSchema, escrowAccountSchema, leaseResidentsSchema } from './schemas';
import type { AwardClaim, AwardOption, CampaignOffer, EscrowAccountsResponse, UserChoice } from './types';

const service = { auth: true, svc: Svc.ResidentialProperty };

/** Only a whole list says what the member can choose from. Without it, the award's bundles do. */
const choicesSchema = s.dispensable(
  s.array(
    s.object({
      awardAmountStrategy: s.oneOf('WEEKS_OF_RENT', 'TRUE_WEEKS_OF_RENT', 'USD_CENTS', 'POINTS'),
      awardAmount: s.number,
    }),
  ),
);

/** One list that can't be read must not read as empty, nor cost the member the others. */
const listIfReadable =
  <Item>(item: s.Schema<Item>): s.Schema<Item[] | undefined> =>
  (value, path) => {
    const items = s.optional(s.list(item))(value, path) ?? [];
    return items.length === 0 && Array.isArray(value) && value.length > 0 ? undefined : items;
  };

const escrowSchema = s.object<EscrowAccountsResponse>({
  accounts: listIfReadable(escrowAccountSchema),
  userChoices: s.withDefault(
    s.list(s.object<UserChoice>({ id: s.optional(s.string), userChoiceOptions: choicesSchema as never })),
    [],
  ),
  campaignOffers: s.withDefault(
    s.list(s.object<CampaignOffer>({ id: s.string, campaignType: campaignTypeSchema, offerExpiration: s.dateString })),
    [],
  ),
  awardHistory: listIfReadable(claimSchema),
});

const optionSchema = s.object<AwardOption>({
  id: s.string,
  campaignType: campaignTypeSchema,
  propertyName: s.withDefault(s.string, 'your property'),
  bundles: s.list(bundleSchema),
});

/** Who can receive a share of a lease's points. */
export const residentConnectionsRequest = (leaseId: string) => ({
  ...service,
  method: 'get' as const,
  url: path`/lease/${leaseId}/resident-connections`,
  // An account without an email address is one all the same.
  keepsNulls: true,
  schema: leaseResidentsSchema,
});

export interface ClaimRequest {
  awardOptionRewardId: string;
  selectedBundleId: string;
}

export const escrowApi = zelkApiSlice
  .enhanceEndpoints({ addTagTypes: ['EscrowAccounts', 'EscrowAwardOptions'] })
  .injectEndpoints({
    endpoints: (build) => ({
      getEscrowAccounts: build.query<EscrowAccountsResponse, void>({
        query: () => ({ ...service, method: 'get', url: '/residential/escrow/accounts', schema: escrowSchema }),
        providesTags: ['EscrowAccounts'],
      }),
      getEscrowAwardOptions: build.query<AwardOption[], void>({
        query: () => ({
          ...service,
          method: 'get',
          url: '/residential/escrow/award-options',
          schema: s.withDefault(s.list(optionSchema), []),
        }),
        providesTags: ['EscrowAwardOptions'],
      }),
      claimAwardBundle: build.mutation<AwardClaim | undefined, ClaimRequest & { headers: Record<string, string> }>({
        query: ({ headers, ...body }) => ({
          ...service,
          method: 'post',
          url: '/residential/escrow/claims',
          body,
          extraHeaders: headers,
          // Any 2xx is a claim; the receipt shows the choice where the record is missing.
          schema: s.orElse(claimSchema, undefined),
        }),
      }),
      findAwardClaim: build.mutation<AwardClaim[], string>({
        query: (idempotencyKey) => ({
          ...service,
          method: 'get',
          url: '/residential/escrow/claims',
          params: { idempotencyKey },
          schema: s.array(claimSchema),
        }),
      }),
      sendAwardFeedback: build.mutation<unknown, { claimId: string; rating: number; comment: string }>({
        query: ({ claimId, ...body }) => ({
          ...service,
          ...retryOptions,
          method: 'post',
          url: path`/residential/escrow/claims/${claimId}/feedback`,
          body,
        }),
      }),
    }),
  });

export const {
  useGetEscrowAccountsQuery,
  useGetEscrowAwardOptionsQuery,
  useClaimAwardBundleMutation,
  useFindAwardClaimMutation,
  useSendAwardFeedbackMutation,
} = escrowApi;

export const invalidateEscrow = () => escrowApi.util.invalidateTags(['EscrowAccounts', 'EscrowAwardOptions']);

/** The points that properties have awarded and nobody has deposited yet: on one lease, or on all. */
export function useWaitingPoints({ leaseId, skip }: { leaseId?: string | null; skip?: boolean } = {}) {
  const { currentData, isFetching } = useGetEscrowAccountsQuery(undefined, { skip, refetchOnMountOrArgChange: true });
  const points = currentData?.accounts
    ?.filter(({ id }) => !leaseId || id === `escrow_${leaseId}`)
    .reduce((sum, { availablePoints }) => sum + availablePoints, 0);
  return { points, isUnknown: points === undefined && !isFetching };
}

export function useGetEscrowAccountsDetailedCore() {
  const { currentData, isLoading } = useGetEscrowAccountsQuery();
  const now = useTimestamp({ every: MINUTE_MS });
  const liveOffers = (currentData?.campaignOffers ?? []).filter(
    ({ offerExpiration }) => compareMoment(now, offerExpiration).isBefore,
  );
  return {
    loading: isLoading,
    offer: liveOffers[0] ?? null,
    liveOffers,
    userChoices: currentData?.userChoices ?? [],
    accounts: currentData?.accounts ?? [],
  };
}
