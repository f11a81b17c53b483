import type { EditorialHighlightTextRecord, EditorialTextRecord, IconRecord } from '@core/services/content/records';

export interface ImageAsset {
  url: string;
  alt: string | null;
}

export interface VideoAsset extends ImageAsset {
  video: { streamingUrl: string; thumbnailUrl: string; mp4Url: string | null } | null;
}

export interface ApplicationQuestion {
  questionId: string;
  required: boolean | null;
  /** The question itself. */
  body: string;
  multiline: boolean | null;
  characterLimit: number | null;
}

/** Everything that the editors write for the way into the circle. */
export interface RequestFlowRecord {
  id: string;
  ambrelLogoAnimation: VideoAsset | null;
  introBody: string | null;
  introVideo: VideoAsset | null;
  backgroundVideo: VideoAsset | null;
  zelkLogo: ImageAsset | null;
  ambrelLogo: ImageAsset | null;
  ambrelLightmodeLogo: ImageAsset | null;
  accessHeading: string | null;
  ambrelFeatures: EditorialHighlightTextRecord[];
  applicationBody: string | null;
  questions: ApplicationQuestion[];
  terms: string | null;
  submittedBody: string | null;
}

export interface AmbrelTag {
  id: string;
  name: string;
  displayName: string;
  icon: IconRecord | null;
  ambrelEmptyFeedTitle: string | null;
  ambrelEmptyFeedDescription: string | null;
}

export interface IconListRecord {
  _modelApiKey: 'icon_list';
  id: string;
  title: string | null;
  iconListItem: { id: string; text: string | null; description: string | null; iconLink: IconRecord | null }[];
}

export interface VideoRecord {
  _modelApiKey: 'ambrel_video';
  id: string;
  video: VideoAsset | null;
}

export type PostBlock = EditorialTextRecord | IconListRecord | VideoRecord;

export const AmbrelCtaStateEnum = {
  /** Nothing was claimed yet. */
  INITIAL: 'INITIAL',
  ISSUED: 'ISSUED',
  REDEEMED: 'REDEEMED',
} as const;
export type AmbrelCtaState = keyof typeof AmbrelCtaStateEnum;

export interface CtaRecord {
  state: string;
  ctaText: string;
  /** What the button opens when there is nothing to claim. */
  sheetId: string | null;
}

export interface BlogPost {
  id: string;
  title: string;
  inFeedTitle: string;
  authorName: string | null;
  authorDescription: string | null;
  authorHeadshot: ImageAsset | null;
  tags: AmbrelTag[];
  publishDateTime: string;
  pinned: boolean | null;
  /** Only members of this audience see the post. */
  audienceId: string | null;
  feedContent: PostBlock[];
  content: PostBlock[];
  campaignId: string | null;
  benefitTileTitle: string | null;
  benefitTileDescription: string | null;
  benefitIcon: IconRecord | null;
  benefitEndDateTime: string | null;
  benefitCtas: CtaRecord[];
}

export interface CircleOffer {
  offerId?: string;
  offerValue?: { type: string; amountCents?: number };
  status?: string | null;
}

export interface CampaignsList {
  campaigns: { campaignId: string; ranked?: CircleOffer[]; unranked?: CircleOffer[] }[];
}

export type ApplicationStatus = 'PENDING' | 'APPROVED' | 'DECLINED';
