import { useReceipt } from '@app/teams/platform/features/submission/use-receipt';
import { useAppDispatch } from '@core/features/store/hooks';
import { selectUserId } from '@core/features/user/selectors';
import { useContentQuery } from '@core/services/content/use-content-query';
import { useErrorHandler } from '@core/services/errors/use-error-handler';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { acceptAnyAnswer } from '@core/services/submission/outcome';
import { useSubmission } from '@core/services/submission/use-submission';
import { ZelkApiSliceTags } from '@core/services-query/tags';
import { zelkApiSlice } from '@core/services-query/zelk-api';
import { Icon } from '@kit/icons/Icon';
import { showToast } from '@kit/toasts/show-toast';
import { useState } from 'react';
import { useSelector } from 'react-redux';
import { AMBREL_OFFER_SHEET_QUERY } from './content';
import { AmbrelTrackingEvents } from './events';
import { ambrelApi, useGetAmbrelCampaignsQuery, useIssueCircleOfferMutation } from './requests';
import {
  claimOffer,
  type ErrorEntry,
  findOffer,
  getClaimState,
  getCurrentCtaState,
  isCampaignOver,
  isClaimable,
  isOfferKnown,
  mapError as mapClaimError,
} from './rules';
import { trackCircleEvent } from './track';
import { AmbrelCtaStateEnum, type BlogPost } from './types';

const OFFER_ENDED = 'This offer has ended.';
const OFFER_UNREADABLE = 'We couldn’t load this offer. Please try again.';

const CLAIM_ERRORS: ErrorEntry[] = [
  { httpErrorCode: 403, title: 'Members only', body: 'This offer is for members of Ambrel.' },
  { httpErrorCode: 404, title: 'Offer ended', body: 'There’s more waiting for you in the feed.' },
];

const errorMapping = { mapError: mapClaimError };

export const useAmbrelErrorMapping = () => errorMapping;

/** The button of a post's benefit: it claims a credit once, then opens what its state leads to. */
export function useOffer(post: BlogPost) {
  const { campaignId, benefitTileTitle } = post;
  const dispatch = useAppDispatch();
  const { moveOnTo } = useZelkNavigation();
  const showReceipt = useReceipt();
  const { handleError } = useErrorHandler();
  const { mapError } = useAmbrelErrorMapping();
  const userId = useSelector(selectUserId);
  const campaigns = useGetAmbrelCampaignsQuery(undefined, { skip: !campaignId, refetchOnFocus: true });
  const [issue] = useIssueCircleOfferMutation();
  const [failure, setFailure] = useState<string>();
  const { submit, isSubmitting } = useSubmission({
    name: `circle-offer:${campaignId}`,
    send: ({ offerId }: { offerId: string }, { headers }) => issue({ offerId, headers }).unwrap(),
    readAnswer: acceptAnyAnswer,
    describe: () => benefitTileTitle ?? 'Your offer',
    async recheck({ offerId }) {
      const latest = await campaigns.refetch().unwrap();
      return findOffer(latest, campaignId)?.offerId === offerId ? undefined : OFFER_ENDED;
    },
    async lookUp() {
      const latest = await campaigns.refetch().unwrap();
      return getClaimState(findOffer(latest, campaignId)) && { status: 'ISSUED' };
    },
    // The service grants an offer once, so sending it again is safe.
    resends: 2,
    onAccepted: () => dispatch(zelkApiSlice.util.invalidateTags([ZelkApiSliceTags.LOYALTY_CREDITS])),
  });

  function showFailure(error: unknown) {
    const { title, body } = mapError(error, CLAIM_ERRORS).errorDetails;
    const message = `${title}: ${body}`;
    setFailure(message);
    handleError({
      error,
      trackingCode: AmbrelTrackingEvents.AMBREL_TAGS_ERROR,
      trackingScreen: 'AmbrelFeedDetail',
      errorMessage: message,
      shouldShowToast: false,
    });
    const icon = <Icon token="warning-regular" size="content-md" color="validation/foreground/content/error" />;
    showToast({ title: message, type: 'negative', icon, duration: 5000 });
  }

  async function issueOffer(request: { offerId: string }) {
    const outcome = await submit(request);
    if (outcome.kind === 'refused') throw outcome.error;
    return outcome.kind === 'accepted';
  }

  async function press() {
    setFailure(undefined);
    try {
      const shown = campaigns.currentData;
      const campaignsListData = isOfferKnown(shown, campaignId) ? shown : (await campaigns.refetch()).data;
      if (!isOfferKnown(campaignsListData, campaignId)) {
        throw new Error(isCampaignOver(campaignsListData, campaignId) ? OFFER_ENDED : OFFER_UNREADABLE);
      }
      const cta = getCurrentCtaState(post, campaignsListData);
      if (!cta) return;
      const currentState = cta.state.toUpperCase();
      const { sheetId } = cta;
      if (currentState === AmbrelCtaStateEnum.REDEEMED) {
        dispatch(ambrelApi.util.invalidateTags(['AmbrelCampaignsList']));
      }
      const claimAttempted = await claimOffer({
        campaignsListData,
        campaignId,
        currentState,
        issueOffer,
        onSuccess() {
          const notice = `You’ve claimed ${benefitTileTitle ?? 'your offer'}`;
          if (!sheetId) return showToast({ title: notice, type: 'positive' });
          showReceipt(notice);
          moveOnTo('AmbrelOfferSheet', { id: sheetId });
        },
        onError: showFailure,
      });
      if (userId) {
        trackCircleEvent('OFFER_CLICKED', 'AMBREL_POST_DETAIL', {
          claimAttempted,
          currentState,
          campaignId: campaignId ?? '',
          blogPostTitle: post.title,
          blogPostId: post.id,
          ctaText: cta.ctaText,
          userId,
        });
      }
      if (!claimAttempted && sheetId) moveOnTo('AmbrelOfferSheet', { id: sheetId });
    } catch (error) {
      showFailure(error);
    }
  }

  const cta = getCurrentCtaState(post, campaigns.currentData);
  const offer = findOffer(campaigns.currentData, campaignId);
  // The sheet confirms a claim, so it must open even if the connection goes down right after it.
  useContentQuery(AMBREL_OFFER_SHEET_QUERY, { variables: { id: cta?.sheetId }, skip: !cta?.sheetId, useCache: true });
  return {
    cta,
    /** Nothing to claim and nothing to open: the button only says how far the member is, such as "Enjoyed". */
    isOnlyStatus:
      isOfferKnown(campaigns.currentData, campaignId) && !cta?.sheetId && !isClaimable(offer, cta?.state ?? ''),
    /** The member's own credit may be good for longer than the offer. */
    isClaimed: getClaimState(offer) !== undefined,
    /** The campaign is over, whatever the post still says. */
    isGone: isCampaignOver(campaigns.currentData, campaignId),
    isLoading: campaigns.isLoading,
    isSubmitting,
    /** Why the last press failed. */
    failure,
    press,
  };
}
