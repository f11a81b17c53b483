import type { RawFitnessClassItem } from '@core/features/fitness/types';
import type { Dollars, Points } from '@core/services/format/money';

export const ZelkCategory = {
  DINING: 'DINING',
  FITNESS: 'FITNESS',
  EXPERIENCES: 'EXPERIENCES',
  COMEDY: 'COMEDY',
  /** The member-day event. */
  VELLORA: 'VELLORA',
  TRAVEL: 'TRAVEL',
  SHOPPING: 'SHOPPING',
  RIDESHARE: 'RIDESHARE',
  PHARMACY: 'PHARMACY',
  HOME: 'HOME',
  NEIGHBORHOOD: 'NEIGHBORHOOD',
  REWARDS: 'REWARDS',
  TRANSPORTATION: 'TRANSPORTATION',
  /** Our own services. */
  ZELK_ECOSYSTEM: 'ZELK_ECOSYSTEM',
} as const;
export type ZelkCategory = keyof typeof ZelkCategory;

export const ValueType = {
  EXCLUSIVE_EXPERIENCE: 'EXCLUSIVE_EXPERIENCE',
  EARN_POINTS: 'EARN_POINTS',
  TRANSFER_POINTS: 'TRANSFER_POINTS',
  REDEEM_POINTS: 'REDEEM_POINTS',
  /** Access to something, with no value to show. */
  BENEFIT_ACCESS: 'BENEFIT_ACCESS',
  REDEEM_DOLLAR_CREDIT: 'REDEEM_DOLLAR_CREDIT',
  EARN_DOLLAR_CREDIT: 'EARN_DOLLAR_CREDIT',
  EXPERIENCES: 'EXPERIENCES',
} as const;
export type ValueType = keyof typeof ValueType;

/** The service's ranking models. */
export const RecommendationModel = {
  TOP_DINING: 'TOP_DINING',
  NEW_DINING: 'NEW_DINING',
  EARN_POINTS_DINING: 'EARN_POINTS_DINING',
  DATE_NIGHT_DINING: 'DATE_NIGHT_DINING',
  MOBILE_CHECKOUT_DINING: 'MOBILE_CHECKOUT_DINING',
  ALL_DINING: 'ALL_DINING',
  TOP_FITNESS: 'TOP_FITNESS',
  ALL_FITNESS: 'ALL_FITNESS',
  TOP_TRAVEL: 'TOP_TRAVEL',
  TOP_SHOPPING: 'TOP_SHOPPING',
  TOP_RIDESHARE: 'TOP_RIDESHARE',
  TOP_HOME: 'TOP_HOME',
  TOP_OFFERS: 'TOP_OFFERS',
  TOP_VELLORA: 'TOP_VELLORA',
  TOP_VELLORA_NATIONAL_FOCUS: 'TOP_VELLORA_NATIONAL_FOCUS',
  VELLORA_EVENT_EXPERIENCES: 'VELLORA_EVENT_EXPERIENCES',
  RELEVANT_PHARMACY: 'RELEVANT_PHARMACY',
  EARN_POINTS_NEIGHBORHOOD: 'EARN_POINTS_NEIGHBORHOOD',
  ALL_BENEFITS: 'ALL_BENEFITS',
} as const;
export type RecommendationModel = keyof typeof RecommendationModel;

/** How many lines a block's headline, details and description get. */
export const BlockBodySetting = {
  HEADLINE_1_DESCRIPTION_2: 'HEADLINE_1_DESCRIPTION_2',
  HEADLINE_2_DESCRIPTION_1: 'HEADLINE_2_DESCRIPTION_1',
  HEADLINE_1_DETAILS_1_DESCRIPTION_2: 'HEADLINE_1_DETAILS_1_DESCRIPTION_2',
} as const;
export type BlockBodySetting = keyof typeof BlockBodySetting;

/** Keys of the dining "benefits" filter. */
export const DiningBenefitKey = { HAS_MOBILE_CHECKOUT: 'HAS_MOBILE_CHECKOUT' } as const;
export type DiningBenefitKey = keyof typeof DiningBenefitKey;

export interface MerchantDistance {
  value?: number | null;
  /** "mile", "kilometer", "feet" or their short forms, in any case. Miles when missing. */
  unit?: string | null;
}

/** The small tile that a merchant card shows for one of the merchant's offers. */
export interface OfferTileBenefit {
  inlineBenefitIcon?: string;
  inlineBenefitTitle?: string;
  inlineBenefitBadgeTitle?: string;
  inlineBenefitDescription?: string;
  featuredInlineBenefitIcon?: string;
  featuredInlineBenefitTitle?: string;
  featuredInlineBenefitBadgeTitle?: string;
  featuredInlineDescription?: string;
}

export interface OfferMerchant {
  zelkMerchantId?: string;
  zelkMerchantName?: string;
  /** When present, the merchant page is opened by it. */
  catalogId?: string | null;
  category?: ZelkCategory;
  subcategory?: string;
  description?: string;
  groupName?: string;
  neighborhoodName?: string;
  neighborhood?: string;
  address?: {
    street?: string;
    city?: string;
    state?: string;
    postalCode?: string;
    neighborhood?: string;
    country?: string;
    latitude?: number;
    longitude?: number;
  };
  latitude?: number;
  longitude?: number;
  assets?: { coverImageUrl?: string; logoUrl?: string; additionalImages?: string[] };
  /** Set by `groupOffersByMerchant`. */
  coverImageUrl?: string;
  /** From the location that the offers were ranked for. */
  distance?: MerchantDistance | null;
  rating?: number;
  /** Digits: "2" is "$$". */
  priceRange?: string;
  cuisineName?: string;
  /** Set by `transformMerchant`. */
  merchantAttributes?: string;
  /** Set by `groupOffersByMerchant` when the merchant has more than one tile. */
  offerTileBenefits?: OfferTileBenefit[];
}

/** Until `transformOffers` has run, texts may hold placeholders and HTML entities. */
export interface OfferDisplayConfig extends OfferTileBenefit {
  title?: string;
  description?: string;
  baseTitle?: string;
  baseDescription?: string;
  baseDisclaimer?: string;
  benefitTitle?: string;
  benefitDescription?: string;
  featuredTitle?: string;
  featuredDescription?: string;
  emphasisTitle?: string;
  emphasisDescription?: string;
  buttonText?: string;
  ctaText?: string;
  /** Replaces `ctaText` once the member has acted. */
  actionedCtaText?: string;

  /** An absent `inlineSmall…` field falls back to the matching `inlineBenefit…` one. */
  inlineSmallIcon?: string;
  inlineSmallTitle?: string;
  inlineSmallDescription?: string;
  inlineSmallOverlineText?: string;
  inlineLargeTitle?: string;
  inlineLargeDescription?: string;
  inlineLargeOverlineText?: string;

  badgeIconName?: string;
  badgeTitle?: string;
  /** The benefit's icon in search results. */
  iconName?: string;

  coverImageUrl?: string;
  heroImageUrl?: string;
  wideImageUrl?: string;
  tallImageUrl?: string;
  /** Drawn over the cover. */
  coverImageLogo?: string;
  tallVideoUrl?: string;
  wideVideoUrl?: string;

  mobileLink?: string;
  webLink?: string;

  /** These four are set by `normalizeBenefitsToOffers`. */
  benefitsDisplay?: { genericBenefitEnum?: ZelkCategory; fullDescription?: string; fullButtonText?: string };
  genericBenefitTitle?: string;
  genericBenefitDescription?: string;
  genericBenefitIcon?: string;
}

export interface OfferConfig {
  /** A number as text. Money is in dollars. */
  primaryValue?: string | null;
  /** "MULTIPLIER" or "PERCENTAGE", in any case. Otherwise the value type decides how the value reads. */
  valueFormat?: string;
  currency?: string;
}

export const ActionKeys = { CLAIM_OFFER: 'CLAIM_OFFER' } as const;

export interface OfferRouteTarget {
  /** What the member has to do before using the offer; see `ActionKeys`. */
  actionKeys?: string[];
  metadata?: {
    /** The campaigns to claim. */
    campaignIds?: string[];
    /** The badge text until the offer is claimed. */
    preclaimPillText?: string;
  };
}

export interface AvailableTime {
  time: string;
  /** True unless it is exactly false. */
  available?: boolean;
  location?: string;
}

export type OfferPrice = { dollars: Dollars } | { points: Points };

export interface OfferItem {
  zelkItemId?: string;
  name?: string;
  description?: string;
  /** "EXPERIENCES" for an item of the experiences catalog. */
  sourceCatalogName?: string;
  /** One entry for each way to pay. */
  pricing?: OfferPrice[];
  /** "AVAILABLE" or "SOLD_OUT". */
  availabilityStatus?: string;
  enrollmentStartTime?: string;
  timezone?: string;
}

/** One benefit of one merchant, catalog item or program, as placements rank it and cards draw it. */
export interface PlxOffer {
  campaignId?: string;
  zelkCategory?: ZelkCategory;
  valueType?: ValueType;
  /** A member-day offer, drawn in that theme with a countdown. */
  isVelloraOffer?: boolean;
  /** The window that the countdown runs to. */
  startDateTime?: string;
  endDateTime?: string;
  /** Who funds the offer; "ZELK_MASTERCARD" is our own card. */
  issuerId?: string;
  merchant?: OfferMerchant;
  displayConfig?: OfferDisplayConfig;
  offerConfig?: OfferConfig;
  /** Read `destination`, else `pdp`. */
  routing?: { destination?: OfferRouteTarget; pdp?: OfferRouteTarget };
  categoryDetails?: {
    fitness?: RawFitnessClassItem | RawFitnessClassItem[] | null;
    availableTimes?: AvailableTime[];
    /** The restaurant's page at its reservation provider. */
    bookingUrl?: string;
    conciergePrompts?: string[];
    reasonBullets?: string[];
  };
  item?: OfferItem;
  /** Lower is better. */
  rank?: number;
  /** Why the offer was ranked for this member. */
  scoreReason?: string;
  /** Further offers on top of this one; for a generic benefit, the offers it was made from. */
  stackedOffers?: PlxOffer[];
  redirectUrl?: string;
  _serviceSearch?: { offers?: PlxOffer[]; category?: ZelkCategory; description?: string; displayName?: string };
  aiSummaryHeader?: string;
  aiSummaryBullets?: string[];
  /** Entries of a merchant-list row. */
  stackedOfferItems?: unknown[];
}
