/*
 * Derives the color context of a placement card from its offer, and the icon of a carousel card.
 */
import type { PlxOffer, RecommendationModel, ZelkCategory } from './types';

export type PlxCategoryContext = 'neighborhood' | 'dining' | 'travel' | 'home' | 'neutral' | 'vellora';

const CONTEXTS: Partial<Record<ZelkCategory, PlxCategoryContext>> = {
  TRANSPORTATION: 'neighborhood',
  TRAVEL: 'travel',
  SHOPPING: 'travel',
  REWARDS: 'travel',
  HOME: 'home',
  ZELK_ECOSYSTEM: 'neutral',
  VELLORA: 'vellora',
};

/** Coarser than `getContextFromBenefitV2`: most neighborhood categories share the dining colors. */
export const getPlxCategoryContext = (category?: ZelkCategory | '' | null): PlxCategoryContext | undefined =>
  category ? (CONTEXTS[category] ?? 'dining') : undefined;

/**
 * The offer's own flag beats the override, which in turn beats the category. An empty override is
 * kept, since ?? passes over only null and undefined.
 */
export const getPlxFinalCategoryContext = <Override extends string = never>(
  { isVelloraOffer, zelkCategory }: PlxOffer,
  override?: Override | null,
) => (isVelloraOffer ? 'vellora' : (override ?? getPlxCategoryContext(zelkCategory)));

const DEFAULT_CAROUSEL_ICON = 'sparkle-regular';

const CAROUSEL_ICONS: Partial<Record<RecommendationModel, string>> = {
  DATE_NIGHT_DINING: 'heart-fill',
  EARN_POINTS_DINING: 'zelk-points-fill',
};

/**
 * A given icon comes first, then the model's, then the default: DATE_NIGHT_DINING without an icon
 * gives heart-fill, a model without an entry gives sparkle-regular.
 */
export const resolveCarouselCardIcon = (icon?: string | null, model?: RecommendationModel | null) =>
  icon ?? (model && CAROUSEL_ICONS[model]) ?? DEFAULT_CAROUSEL_ICON;
