import { useAuth } from '@core/features/auth/selectors';
import type { ZelkErrorDetails } from '@core/services/errors/zelk-error';
import { repeatKeys } from '@core/services/network/repeat-keys';
import * as s from '@core/services/network/schema';
import { useAppState } from '@core/services/utilities/use-app-state';
import { brandApiSlice } from '@core/services-query/brand-api';
import { sendChange } from '@core/services-query/send-change';
import { Svc } from '@core/services-query/svc';
import { NavigationContext } from '@react-navigation/native';
import { use, useEffect, useEffectEvent, useRef, useState } from 'react';
import { getOfferTarget } from './rules';
import { ActionKeys, type PlxOffer } from './types';

/** The statuses that count as claimed. The service may send others. */
export const AmbrelOfferStatusEnum = {
  ISSUED: 'ISSUED',
  REDEEMED: 'REDEEMED',
  FEEDBACK_SUBMITTED: 'FEEDBACK_SUBMITTED',
} as const;

interface Campaigns {
  externalCampaignIds: string[];
}

interface OfferStatuses {
  userOfferStatuses?: Record<string, { status: string } | undefined>;
}

const STATUSES_TAG = 'ZelkAmbrelOfferStatuses';

const toStatuses = ({ externalCampaignIds }: Campaigns) => ({
  method: 'get' as const,
  url: '/marketeer/offers/user',
  params: { externalCampaignId: externalCampaignIds },
  paramsSerializer: repeatKeys,
  auth: true,
  svc: Svc.Marketeer,
  schema: s.object({ userOfferStatuses: s.optional(s.record(s.dispensable(s.object({ status: s.string })))) }),
});

const isClaimedStatus = (one?: { status: string }) => Boolean(one && Object.hasOwn(AmbrelOfferStatusEnum, one.status));

export const claimsApi = brandApiSlice.enhanceEndpoints({ addTagTypes: [STATUSES_TAG] }).injectEndpoints({
  endpoints: (build) => ({
    getAmbrelOffersStatuses: build.query<OfferStatuses, Campaigns>({
      query: toStatuses,
      providesTags: [STATUSES_TAG],
    }),
    issueAmbrelOffer: build.mutation<unknown, Campaigns>({
      queryFn: (body, _api, _options, send) => {
        const toOffer = { method: 'post', url: '/marketeer/offers/issue', auth: true, svc: Svc.Marketeer } as const;
        return sendChange<unknown>(send, { ...toOffer, body: { ...body } }, async () => {
          const { userOfferStatuses } = ((await send(toStatuses(body))).data ?? {}) as OfferStatuses;
          return Object.values(userOfferStatuses ?? {}).some(isClaimedStatus) && { data: null };
        });
      },
      invalidatesTags: [STATUSES_TAG],
    }),
  }),
});

export const { useGetAmbrelOffersStatusesQuery, useIssueAmbrelOfferMutation } = claimsApi;

/** An empty list of the routing target stays empty: such an offer has nothing to claim. */
export const getOfferClaimCampaignIds = (offer?: PlxOffer): string[] =>
  getOfferTarget(offer)?.metadata?.campaignIds ?? (offer?.campaignId ? [offer.campaignId] : []);

/** The campaigns to ask about; none unless the card offers to claim. */
export const getClaimableCampaignIds = (offer?: PlxOffer, actionKeys?: readonly string[]) =>
  actionKeys?.includes(ActionKeys.CLAIM_OFFER) ? getOfferClaimCampaignIds(offer) : [];

export function useOfferClaim(externalCampaignIds: string[]) {
  const isEmpty = externalCampaignIds.length === 0;
  // A guest has claimed nothing, and the service would refuse to say so.
  const { isAuthenticated } = useAuth();
  const { currentData, isFetching, isError, refetch } = useGetAmbrelOffersStatusesQuery(
    { externalCampaignIds },
    // The member may have used it at the merchant meanwhile.
    { skip: isEmpty || !isAuthenticated, refetchOnMountOrArgChange: 30 },
  );
  const [issue, { isLoading: isClaiming, isSuccess: isIssued }] = useIssueAmbrelOfferMutation();
  const [claimError, setClaimError] = useState<ZelkErrorDetails | null>(null);
  // A second press can come before the render that says `isClaiming`.
  const isSending = useRef(false);
  const statuses = Object.values(currentData?.userOfferStatuses ?? {});
  // The statuses are read again after a claim, which may fail.
  const isClaimed = isIssued || statuses.some(isClaimedStatus);
  /** The member has made the purchase that it was for. Another one earns nothing more. */
  const isUsed =
    statuses.some(isClaimedStatus) && statuses.every((one) => one && one.status !== AmbrelOfferStatusEnum.ISSUED);

  // They may have made or canceled it on another screen or while the app was away. An unclaimed offer would lose its
  // pill while it is read again.
  function checkUse() {
    if (currentData && isClaimed) void refetch();
  }
  useAppState(checkUse);
  // `useIsFocused` would throw for a card in a sheet that is hosted above the screens.
  const navigation = use(NavigationContext);
  const onReturn = useEffectEvent(checkUse);
  useEffect(() => navigation?.addListener('focus', () => onReturn()), [navigation]);

  /** Resolves to the error, which `claimError` holds too. */
  async function claimOffer(): Promise<ZelkErrorDetails | undefined> {
    if (isEmpty || isClaimed || isSending.current) return undefined;
    isSending.current = true;
    const error = (await issue({ externalCampaignIds })).error as ZelkErrorDetails | undefined;
    isSending.current = false;
    setClaimError(error ?? null);
    return error;
  }

  const isUnknown = isError || (!isClaimed && statuses.includes(undefined));
  return { isClaimed, isUsed, claimOffer, isLoading: isFetching, isError: isUnknown, isClaiming, claimError };
}

function useClaimBadge(offer: PlxOffer, actionKeys: readonly string[] | undefined, fallbackText: string | null) {
  const campaignIds = getClaimableCampaignIds(offer, actionKeys);
  const { isClaimed, isUsed, isLoading, isError } = useOfferClaim(campaignIds);
  const text = getOfferTarget(offer)?.metadata?.preclaimPillText;
  // Without an answer, the member may have claimed it.
  const isShown = campaignIds.length > 0 && !isLoading && !isError && !isClaimed;
  return {
    claimBadgeText: isShown ? (typeof text === 'string' && text) || fallbackText : null,
    /** Not while a claimed offer is read again, as on each return. */
    isClaimStatusLoading: isLoading && !isClaimed,
    isUsed,
  };
}

/** The pill of an offer that the member has yet to claim. An offer without a text of its own has none. */
export const useClaimBadgeOverride = (offer: PlxOffer, actionKeys?: readonly string[]) =>
  useClaimBadge(offer, actionKeys, null);

/** In listings, an offer without a text of its own has a pill all the same. */
export const useListingClaimBadgeOverride = (offer: PlxOffer, actionKeys?: readonly string[]) =>
  useClaimBadge(offer, actionKeys, 'enrollment required');
