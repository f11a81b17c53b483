import { type BenefitContext, getContextFromBenefitV2 } from '@core/features/placements/offer-card';
import type { ZelkCategory } from '@core/features/placements/types';
import { AspectRatios, generateImgixUrl } from '@kit/images/image-service';
import { type ColorContext, THEME_CONTEXTS } from '@kit/theme/options';
import { PixelRatio } from 'react-native';

export interface OfferCardTheme {
  /** The category's own context, also on a member-day card. */
  themeCategory: BenefitContext;
  themeOptions: { context: ColorContext };
  darkThemeOptions: { context: ColorContext; mode: 'dark' };
}

export function getOfferCardTheme(offer: { category?: ZelkCategory; isVelloraOffer?: boolean }): OfferCardTheme {
  const themeCategory = getContextFromBenefitV2(offer.category);
  const context = offer.isVelloraOffer ? THEME_CONTEXTS.VELLORA : themeCategory;
  return { themeCategory, themeOptions: { context }, darkThemeOptions: { context, mode: 'dark' } };
}

export const IMAGE_ASPECT_RATIOS = { emphasis: AspectRatios.BASE_EMPHASIS } as const;

export const getOfferImageAspectRatio = (kind?: keyof typeof IMAGE_ASPECT_RATIOS) =>
  kind ? IMAGE_ASPECT_RATIOS[kind] : undefined;

/** `width` is in layout units. The URL asks for device pixels, so the image service must not scale it again. */
export const generateSharpImgixUrl = (url: string, width: number, aspectRatio?: number) =>
  generateImgixUrl(url, { width: Math.round(width * PixelRatio.get()), aspectRatio, dpr: 1 }).url;
