import type { TierBenefitTableRecord } from '@core/services/content/fragments/tier-benefit-table';
import { TIER_BENEFIT_TABLE_FRAGMENT } from '@core/services/content/fragments/tier-benefit-table';
import { graphql } from '@core/services/content/graphql';
import { useContentQuery } from '@core/services/content/use-content-query';

type Text = string | null;

export interface RideshareTabRecord {
  callARideButtonLabel: Text;
  callRideLink: Text;
  promoBannerTitle: Text;
  promoBannerCaption: Text;
  promoTermsApplyCopy: Text;
  promoTermsApplyLink: Text;
  promoBottomSheetTitle: Text;
  promoBottomSheetCaption: Text;
  memberBenefitsTitle: Text;
  memberBenefitsCaption: Text;
  memberBenefitsButtonLabel: Text;
  linkedLyftAccountCaption: Text;
  pointsValueCaption: Text;
  pointsMultiplierCaption: Text;
  pointsMultiplier: Text;
  defaultPointsMultiplierCopy: Text;
  blueCardPointsMultiplierCopy: Text;
  vantorCardPointsMultiplierCopy: Text;
  morvaneCardPointsMultiplierCopy: Text;
  zmcMemberPointsMultiplierCopy: Text;
  lyftZelkTermsLink: Text;
  lyftZelkTermsLabel: Text;
  lyftBannerTitle: Text;
  lyftBannerSubtitle: Text;
  tiertable?: TierBenefitTableRecord | null;
}

interface RideshareBenefitRecord {
  id: string;
  icon: { id: string; name: string } | null;
  title: Text;
  description: Text;
}

interface RideshareCollection {
  rideshareTab: RideshareTabRecord | null;
  allRideshareBenefits?: RideshareBenefitRecord[];
}

export const BENEFIT_ITEMS_QUERY = graphql<RideshareCollection>(`
  query rideshareCollection {
    rideshareTab {
      callARideButtonLabel
      callRideLink
      promoBannerTitle
      promoBannerCaption
      promoTermsApplyCopy
      promoTermsApplyLink
      promoBottomSheetTitle
      promoBottomSheetCaption
      memberBenefitsTitle
      memberBenefitsCaption
      memberBenefitsButtonLabel
      linkedLyftAccountCaption
      pointsValueCaption
      pointsMultiplierCaption
      pointsMultiplier
      defaultPointsMultiplierCopy
      blueCardPointsMultiplierCopy
      vantorCardPointsMultiplierCopy
      morvaneCardPointsMultiplierCopy
      zmcMemberPointsMultiplierCopy
      lyftZelkTermsLink
      lyftZelkTermsLabel
      lyftBannerTitle
      lyftBannerSubtitle
      tiertable { ${TIER_BENEFIT_TABLE_FRAGMENT} }
      vellorabonus
      expiration
    }
    allBottomSheetContents { buttonLabel uniqueIdentifier title description caption }
    allRideshareBenefits { id icon { id name } title description }
  }
`);

export function useRideshareTabData() {
  const { data, loading, error, refetch } = useContentQuery(BENEFIT_ITEMS_QUERY, { useCache: true });
  return { data, loading, error, refetch };
}
