import { useStartAndEndDate } from '@app/shared/loyalty/member-day-timing';
import { useContentQuery } from '@core/services/content/use-content-query';
import {
  GIFT_CARD_REDEMPTION_INSTRUCTIONS_QUERY,
  GIFT_CARDS_OPTIONS_QUERY,
  GIFT_CARDS_PAGE_QUERY,
  type GiftCardBrandContent,
  type GiftCardContentBrand,
  type GiftCardPageRecord,
} from './content';
import { getDefaultOption, getEligibleSuggestions } from './rules';
import type { GiftCardBrandItem } from './types';

export { giftCardBarcodeTypeToBcid } from './rules';

const usePage = () => useContentQuery(GIFT_CARDS_PAGE_QUERY, { useCache: true });

export function sortSections(page: GiftCardPageRecord | null | undefined) {
  const sections = page?.sections;
  const promotionSection = sections?.filter(({ sectionType }) => sectionType === 'PROMOTED');
  const firstPromotedSection = promotionSection?.[0];
  const featuredSection = sections?.find(({ sectionType }) => sectionType === 'FEATURED');
  const bonusSections = sections?.filter(({ sectionType }) => sectionType !== 'PROMOTED') ?? [];
  return {
    promotionSection,
    firstPromotedSection,
    promotedBrandId: firstPromotedSection?.brands[0]?.identifier,
    featuredSection,
    featuredBrands: featuredSection?.brands,
    regularSections: bonusSections.filter(({ sectionType }) => sectionType !== 'BANNER'),
    bonusSections,
  };
}

/** The gift card home as the editors arranged it. */
export function useCmsGiftCardData() {
  const { data, loading, error, refetch } = usePage();
  const page = data?.giftCardPage ?? undefined;
  return {
    giftCardPage: page,
    categories: page?.categories,
    velloraModule: page?.velloraModule,
    isBonusHeadingLive: page?.isBonusHeadingLive ?? false,
    ...sortSections(page),
    giftCardHeaderContent: {
      heroTitleEyebrowText: page?.heroTitleEyebrowText,
      line1WithPoints: page?.heroTitlePointsLine1,
      line2WithPoints: page?.heroTitlePointsLine2,
      line1WithCredit: page?.heroTitleCreditsLine1,
      line2WithCredit: page?.heroTitleCreditsLine2,
      heroTitleLeftText: page?.heroTitleLeftText,
    },
    loading,
    error,
    refetch,
  };
}

/** How a brand's cards are used. */
export function readInstructions(brand: GiftCardBrandContent = {}) {
  const hasInstructions =
    brand.redemptionInstructionsOnline ??
    brand.redemptionInstructionsStore ??
    brand.redemptionInstructionsRestaurant ??
    brand.redemptionInstructionsApp ??
    undefined;
  return {
    giftCardBrandData: brand,
    hasInstructions,
    showContent: Boolean(hasInstructions || brand.terms || brand.redemptionDisclaimer),
  };
}

export function useGiftCardRedemptionInstructions({ brandId }: { brandId: string }) {
  const { data } = useContentQuery(GIFT_CARD_REDEMPTION_INSTRUCTIONS_QUERY, { variables: { brandId }, useCache: true });
  return readInstructions(data?.giftCardBrand ?? undefined);
}

export function useRedemptionSuggestions({ minAmount, maxAmount }: { minAmount: number; maxAmount: number }) {
  const { data, loading } = useContentQuery(GIFT_CARDS_OPTIONS_QUERY, { useCache: true });
  const options = data?.giftCardPage?.redemptionOptions ?? [];
  const redeemSuggestions = getEligibleSuggestions({ options, minAmount, maxAmount });
  return { isLoading: loading, redeemSuggestions, defaultOption: getDefaultOption({ options: redeemSuggestions }) };
}

/** Whether to warn members that points spent now will be missed on the member day. */
export function useGiftCardVelloraCheckoutWarning() {
  const { velloraWarningStart, velloraWarningEnd, velloraWarningSheet } = usePage().data?.giftCardPage ?? {};
  const { isBeforeStartDate, isAfterEndDate } = useStartAndEndDate({
    startDate: velloraWarningStart,
    endDate: velloraWarningEnd,
  });
  const hasWindow = Boolean(velloraWarningStart && velloraWarningEnd);
  return { isWithinVelloraWarningPeriod: hasWindow && !isBeforeStartDate && !isAfterEndDate, velloraWarningSheet };
}

export const toContentBrandItem = (brand: GiftCardContentBrand): GiftCardBrandItem => ({
  id: brand.identifier,
  name: brand.name,
  imageUrl: brand.image?.url ?? '',
  minAmount: brand.minAmount,
  maxAmount: brand.maxAmount,
  isSoldOut: brand.isEnabled === false,
});
