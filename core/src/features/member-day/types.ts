/** When the current member day (Vellora) runs, or the next one between two of them. Both bounds are instants. */
export interface VelloraPeriod {
  velloraPeriodStart?: string;
  velloraPeriodEnd?: string;
}

/** What a press on an offer's button does. The service may send a kind that a newer app knows. */
export const VelloraOfferType = {
  PROMO_CODE: 'promocode',
  TRANSFER_BONUS: 'transferbonus',
  URL: 'url',
  INSTANT_OFFER: 'instantoffer',
  LYFT_OFFER: 'lyftoffer',
  NO_CTA: 'nocta',
  EXPERIENCE: 'experience',
} as const;
export type VelloraOfferType = (typeof VelloraOfferType)[keyof typeof VelloraOfferType];

/** An instant offer of this type opens a route instead of being activated. */
export const InstantOfferType = { Route: 'route' } as const;

/** One offer of the member day, as the content service describes it. */
export interface VelloraOfferRecord {
  id: string;
  /** Also names the offer's page on the website. */
  slug: string;
  offerType: VelloraOfferType | (string & {});
  title: string;
  /** One line for cards. */
  description: string;
  /** Markdown. */
  content?: string | null;
  terms?: string | null;
  imageUrl: string;
  /** Missing once the category was taken down. */
  category?: { key: string; name: string } | null;
  isVelloraOffer: boolean;
  isVelloraExclusive?: boolean | null;
  /** Also shows among the month's drops. */
  isDrop?: boolean | null;
  enrollmentStartTime?: string | null;
  enrollmentEndTime?: string | null;
  ctaText?: string | null;
  minimumAppVersion?: string | null;
  linkedExternalUrl?: string | null;
  /** The transfer partner of a transfer bonus. */
  lpid?: string | null;
  promoCode?: string | null;
  /** Under the promo code: where and how to use it. */
  codeDescription?: string | null;
  /** The ride benefit of a rideshare offer. */
  benefitType?: string | null;
  /** The group of the experience that the offer invites to. */
  tabGroupId?: string | null;
  instantOffer?: InstantOfferRecord | null;
  video?: VelloraVideo | null;
}

/** `INSTANT_OFFER_FRAGMENT` selects more of it. */
interface InstantOfferRecord {
  offerId: string;
  offerType?: string | null;
}

interface VelloraVideo {
  mp4Url: string;
  thumbnailUrl: string;
  badge?: string | null;
}

export const CollaborationType = {
  COLLECTION_ITEM: 'COLLECTION_ITEM',
  DINING_EXPERIENCE: 'DINING_EXPERIENCE',
  BRANDED_MERCH: 'BRANDED_MERCH',
  EXPERIENCE: 'EXPERIENCE',
  CUSTOM: 'CUSTOM',
} as const;
export type CollaborationType = keyof typeof CollaborationType;

/** Two layouts of a collaborator's letter. */
export const GuestLetterDisplayVariant = { A: 'A', B: 'B' } as const;
export type GuestLetterDisplayVariant = keyof typeof GuestLetterDisplayVariant;

/** Where a display card shows: on the collaboration's page or among the member day's drops. */
export const DisplayCardPlacement = {
  EXPLORE_COLLABORATION: 'EXPLORE_COLLABORATION',
  VELLORA_DROPS: 'VELLORA_DROPS',
} as const;
export type DisplayCardPlacement = keyof typeof DisplayCardPlacement;

export interface CollaborationDisplayCard {
  id: string;
  type: CollaborationType;
  placement: DisplayCardPlacement;
  /** Lower comes first. */
  position: number;
  title: string;
  description?: string;
  imageUrl?: string;
  badge?: string;
  /** What members pay, or who gets it. */
  note?: string;
  /** A link of the app. */
  link?: string;
}

export interface CollaborationPageDisplayInfo {
  heroImageUrl?: string;
  /** For cards; the hero image without it. */
  imageUrl?: string;
  /** Markdown. */
  guestLetter?: string;
  guestSignature?: string;
  guestTitle?: string;
  guestImageUrl?: string;
  /** Markdown. */
  founderNote?: string;
  founderSignatureUrl?: string;
}

/** A guest brand's part in a member day. */
export interface CollaborationRecord {
  id: string;
  collaboratorName?: string;
  startDate?: string;
  endDate?: string;
  pageDisplayInfo: CollaborationPageDisplayInfo;
  displayCards?: CollaborationDisplayCard[];
}

/** The first of `photo`, `quote`, `text` and `video` that is set decides how the block is drawn. */
export interface ArticleBlock {
  id: string;
  photo?: { url: string } | null;
  caption?: string | null;
  quote?: string | null;
  /** Markdown. */
  text?: string | null;
  video?: { video?: { mp4Url: string; thumbnailUrl: string } | null } | null;
}

export interface ArticleRecord {
  id: string;
  title?: string | null;
  subtitle?: string | null;
  topic?: { name: string }[] | null;
  heroImage?: { url: string } | null;
  caption?: string | null;
  publishedOn?: string | null;
  blocks: ArticleBlock[];
}

export interface FitnessEditorialRecord extends ArticleRecord {
  partnerName?: string | null;
  allRedemptionItems?: { id: string; title: string; pointValue: number }[] | null;
}

export interface LetterRecord {
  title: string;
  /** Markdown. */
  text: string;
  image?: { url: string } | null;
  signature?: { url: string } | null;
  authorName: string;
  authorTitle: string;
}

/** What the hub leads to beside offers and collaborations. */
export interface VelloraHubRecord {
  letter?: { title: string; description: string; image?: { url: string } | null } | null;
  survey?: { surveyId: string; title: string; description: string } | null;
  articles: {
    id: string;
    _modelApiKey: 'article' | 'fitness_editorial';
    title: string;
    topic?: { name: string }[] | null;
    heroImage?: { url: string } | null;
  }[];
}
