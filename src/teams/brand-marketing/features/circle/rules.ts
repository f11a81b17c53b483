import { isRecord } from '@core/services/utilities/is-record';
import { ownValue } from '@core/services/utilities/own-value';
import { type AmbrelCtaState, AmbrelCtaStateEnum, type BlogPost, type CampaignsList, type VideoAsset } from './types';

type Targeted = Pick<BlogPost, 'audienceId'>;

const audienceOf = ({ audienceId }: Partial<Targeted>) => audienceId?.trim() ?? '';

/** Sorted and without repeats, so that equal sets of posts share one request. */
export const getAudienceIds = (posts: readonly Partial<Targeted>[]): string[] =>
  [...new Set(posts.map(audienceOf))].filter(Boolean).sort((one, other) => one.localeCompare(other));

/** Without `memberships`, only the posts that are meant for everyone. */
export const filterByAudience = <Post extends Partial<Targeted>>(
  posts: readonly Post[],
  memberships: Record<string, boolean> = {},
): Post[] =>
  posts.filter((post) => {
    const audienceId = audienceOf(post);
    return !audienceId || (Object.hasOwn(memberships, audienceId) && memberships[audienceId] === true);
  });

/** Pinned posts first, then the latest. */
export const sortPosts = <Post extends Pick<BlogPost, 'pinned' | 'publishDateTime'>>(posts: readonly Post[]): Post[] =>
  [...posts].sort(
    (one, other) =>
      Number(other.pinned ?? false) - Number(one.pinned ?? false) ||
      Date.parse(other.publishDateTime) - Date.parse(one.publishDateTime),
  );

/** Browsers can't play every stream, so a plain file goes first. */
export const getVideoUrl = ({ url, video }: VideoAsset) => video?.mp4Url || video?.streamingUrl || url;

/** A post is over when its benefit is. */
export const isPostExpired = ({ benefitEndDateTime }: Pick<BlogPost, 'benefitEndDateTime'>, now: number) =>
  Boolean(benefitEndDateTime) && Date.parse(benefitEndDateTime ?? '') <= now;

/** The offer of the post's own campaign. */
export function findOffer(data: CampaignsList | undefined, campaignId: string | null | undefined) {
  const campaign = campaignId ? data?.campaigns.find((candidate) => candidate.campaignId === campaignId) : undefined;
  return campaign?.ranked?.[0] ?? campaign?.unranked?.[0];
}

const STATES: Record<string, AmbrelCtaState> = {
  ISSUED: 'ISSUED',
  REDEEMED: 'REDEEMED',
  FEEDBACK_SUBMITTED: 'REDEEMED',
};

/** How far the member is with an offer. Undefined before the claim, and for a status that the app doesn't know. */
export const getClaimState = (offer: ReturnType<typeof findOffer>) =>
  ownValue(STATES, offer?.status?.toUpperCase() ?? '');

/** The state of a post's button, with its text. Undefined for a post without a benefit. */
export function getCurrentCtaState(
  { benefitCtas, campaignId }: Pick<BlogPost, 'benefitCtas' | 'campaignId'>,
  data?: CampaignsList,
) {
  const state = getClaimState(findOffer(data, campaignId)) ?? AmbrelCtaStateEnum.INITIAL;
  return benefitCtas.find((cta) => cta.state.toUpperCase() === state) ?? benefitCtas[0];
}

/** The service lists the campaigns that are still running. One whose offers can't be read isn't over. */
export const isCampaignOver = (data: CampaignsList | undefined, campaignId: string | null | undefined) =>
  data !== undefined && !data.campaigns.some((campaign) => campaign.campaignId === campaignId);

/** Without its value or status, nobody can tell whether the offer has yet to be claimed. */
export function isOfferKnown(data: CampaignsList | undefined, campaignId: string | null | undefined): boolean {
  const offer = findOffer(data, campaignId);
  return Boolean(offer?.offerValue || getClaimState(offer));
}

/** Whether a press on a button in this state claims the offer. With an unknown status the service decides: it grants one once. */
export const isClaimable = (offer: ReturnType<typeof findOffer>, ctaState: string): offer is { offerId: string } =>
  Boolean(offer?.offerId) &&
  offer?.offerValue?.type.toUpperCase() === 'CREDIT' &&
  !getClaimState(offer) &&
  ctaState.toUpperCase() === AmbrelCtaStateEnum.INITIAL;

interface ClaimOptions {
  campaignsListData: CampaignsList | undefined;
  /** The post's own campaign: without it nothing is sent. */
  campaignId: string | null | undefined;
  currentState: string;
  /** Resolves to false when nothing is known to have been issued and the member has been told. */
  issueOffer: (request: { offerId: string }) => Promise<boolean>;
  onSuccess: () => void;
  onError: (error: unknown) => void;
}

/** Claims the offer behind a post. Resolves to whether a claim was attempted. */
export async function claimOffer(options: ClaimOptions): Promise<boolean> {
  const { campaignsListData, campaignId, currentState, issueOffer, onSuccess, onError } = options;
  const offer = findOffer(campaignsListData, campaignId);
  if (!isClaimable(offer, currentState)) return false;
  let isIssued = false;
  try {
    isIssued = await issueOffer({ offerId: offer.offerId });
  } catch (error) {
    onError(error);
    return true;
  }
  if (isIssued) onSuccess();
  return true;
}

export interface ErrorEntry {
  httpErrorCode: string | number;
  title?: string;
  body?: string;
  cta?: string;
  ctaText?: string;
}

const textOf = (value: unknown) => (typeof value === 'string' && value ? value : undefined);

/** The title and the text that a failed claim is shown with. */
export function mapError(error: unknown, entries: readonly ErrorEntry[] = []) {
  const { status, data, message } = isRecord(error) ? error : {};
  const code = status === undefined || status === null ? undefined : String(status);
  const entry = entries.find(({ httpErrorCode }) => String(httpErrorCode) === code);
  const errorDetails: Omit<ErrorEntry, 'httpErrorCode'> & { title: string; body: string } = entry
    ? {
        title: entry.title || 'Error',
        body: entry.body || 'An error occurred. Please try again.',
        cta: entry.cta,
        ctaText: entry.ctaText,
      }
    : {
        title: 'Error',
        body:
          textOf(isRecord(data) ? data.message : undefined) ??
          textOf(message) ??
          'Failed to claim offer. Please try again.',
      };
  return { errorDetails, fallbackError: null };
}

/** A member whom the circle doesn't know gets 404, which is no failure. */
export function hasNon404Error(error: unknown): boolean {
  return isRecord(error) && 'status' in error && Number(error.status) !== 404;
}
