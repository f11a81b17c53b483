import { PlxPlacementRenderer } from '@app/teams/member-rewards/features/placements/PlxPlacementRenderer';
import { benefitsApi, benefitsCategoriesSelector, benefitsSelector } from '@core/features/placements/benefit-campaigns';
import {
  camelToUpperSnake,
  getPromoTarget,
  getTimeRemaining,
  normalizeBenefitsToOffers,
} from '@core/features/placements/benefits';
import { transformOffers } from '@core/features/placements/offer-transforms';
import type { PlxPlacement } from '@core/features/placements/records';
import type { PlxOffer } from '@core/features/placements/types';
import { useTimestamp } from '@core/services/time/use-time';
import { useSelector } from 'react-redux';

const PLACEMENT: PlxPlacement = {
  id: 'benefit-campaigns',
  blockType: { blockName: 'CARD_BASE' },
  blockDisplayMobile: { blockDisplayType: 'HORIZONTAL_SCROLL' },
  blockVariant: { blockVariantName: 'BENEFIT' },
};

/** Each category's benefit on the next promotion day, marked with the category's name. */
export function useCampaignOffers(wanted?: string) {
  // The page may stay open until the next month's benefits are out.
  const { isLoading } = benefitsApi.useGetBenefitsCampaignsQuery(undefined, { refetchOnFocus: true });
  benefitsApi.useGetBenefitsCategoriesQuery();
  const { campaigns } = useSelector(benefitsSelector);
  const { categories } = useSelector(benefitsCategoriesSelector);
  const shown = campaigns.filter(({ category }) => !wanted || category === camelToUpperSnake(wanted));
  const offers = normalizeBenefitsToOffers(shown).map(({ displayConfig, ...offer }) => {
    const badgeTitle = categories.find(({ category }) => category === offer.zelkCategory)?.label;
    return { ...offer, displayConfig: { ...displayConfig, badgeTitle } };
  });
  return { offers: transformOffers(undefined, offers), isLoading };
}

/** They are an extra, so nothing shows while they load or can't be loaded. */
export function BenefitCampaigns({ offers }: { offers: PlxOffer[] }) {
  const now = new Date(useTimestamp({ every: 60_000 }));
  if (offers.length === 0) return null;
  const heading = `Benefits on ${getPromoTarget(now).label}`;
  const timeLeft = getTimeRemaining(now);
  const end = timeLeft === '0h' ? 'Ends in less than an hour' : `Ends in ${timeLeft}`;
  const description = now.getDate() === 1 ? end : 'One day only';
  return <PlxPlacementRenderer item={{ ...PLACEMENT, heading, description }} offers={offers} />;
}
