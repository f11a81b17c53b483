import { BENEFIT_FRAGMENT } from '@core/services/content/fragments/benefit';
import { EDITORIAL_TEXT_RECORD_FRAGMENT } from '@core/services/content/fragments/editorial-text';
import { HERO_IMAGE_FRAGMENT } from '@core/services/content/fragments/hero-image';
import { ICON_LIST_ITEM_BLOCK_FRAGMENT } from '@core/services/content/fragments/icon-list-item-block';
import { IMAGE_GRID_WEB } from '@core/services/content/fragments/image-grid-web';
import { TIER_AVAILABILITY_FRAGMENT } from '@core/services/content/fragments/tier-availability';
import {
  TIER_BENEFIT_TABLE_FRAGMENT,
  type TierBenefitTableRecord,
} from '@core/services/content/fragments/tier-benefit-table';
import { graphql } from '@core/services/content/graphql';
import { SOUL_CYCLE_ID } from './constants';

/** The cycling partner's id in the content service. */
export const SOULCYCLE_ID = SOUL_CYCLE_ID;

type Text = string | null;

interface Picture {
  url: string;
  responsiveImage?: { src: string } | null;
}

export interface FitnessPartnerBenefit {
  id: string;
  title: Text;
  description: Text;
  icon: { derizName: Text } | null;
}

/** A partner's editorial record, with the fields that screens read. Any of them may be missing. */
export interface FitnessPartnerV3Record {
  id: string;
  lpid: string;
  name: string;
  heroImage?: Picture | null;
  vectorLogo?: { url: string } | null;
  logoV2?: Picture | null;
  instructorFallbackImage?: { url: string } | null;
  coverBadgeText?: Text;
  loyaltyMultiplier?: number | null;
  additionalClassDetailDescription?: Text;
  cancellationText?: Text;
  cancellationLateText?: Text;
  benefits?: FitnessPartnerBenefit[] | null;
  /** What each status gets there. */
  content?: TierBenefitTableRecord[] | null;
}

export const FITNESS_PARTNER_V3_CORE_FRAGMENT = `
  ... on FitnessPartnerV3Record {
    id
    _modelApiKey
    lpid
  }
`;

/** What a partner's own page shows. */
export const FITNESS_PARTNER_V3_DRILL_IN = `
  ... on FitnessPartnerV3Record {
    id
    _modelApiKey
    name
    lpid
    primaryTitle
    classPreviewCount
    studioPreviewCount
    titleVellora
    headerDescription
    descriptionVellora
    headerBackground { ${HERO_IMAGE_FRAGMENT} }
    headerBackgroundVellora { url responsiveImage { src } }
    heroImage { ${HERO_IMAGE_FRAGMENT} }
    heroImageVellora { ${HERO_IMAGE_FRAGMENT} }
    instructorFallbackImage { url }
    logo { url responsiveImage(imgixParams: { fm: png, w: 200, h: 100, fit: clip }) { src } }
    logoV2 { url responsiveImage(imgixParams: { fm: png, w: 200, h: 100, fit: clip }) { src } }
    vectorLogo { url }
    defaultLocation { latitude longitude }
    velloraCardText
    termsVellora
    termsRegular
    cancellationText
    cancellationLateText
    checkoutCancellationText
    loyaltyMultiplier
    defaultClassPrice
    integration
    additionalClassDetailDescription
    coverBadgeText
    modal {
      id
      title
      content { ${EDITORIAL_TEXT_RECORD_FRAGMENT} ${ICON_LIST_ITEM_BLOCK_FRAGMENT} }
      ctaStyle
      ctaText
      headerImage { responsiveImage(imgixParams: { w: 600, fm: png, h: 256, fit: crop }) { src } }
    }
    content { ${TIER_BENEFIT_TABLE_FRAGMENT} }
  }
`;

export const EXPERIENCE_COLLECTION_GROUP_FRAGMENT_BASIC = `
  ... on ExperienceCollectionGroupRecord {
    id
    _modelApiKey
    experienceGroup { identifier }
    title
    place
    description
    subtitle
    coverTitle
    coverSubtitle
    coverImage { ${IMAGE_GRID_WEB} url(imgixParams: { fm: webp, w: 800, fit: crop }) }
    experienceCollectionItems {
      ... on ExperiencesCollectionItemRecord {
        id
        variantTypeLabel
        variantSizeLabel
        variantTitle
        variants { variantMin variantMax variantIdentifier externalBookingUrl }
        availableQuantity
        identifier
        cancelDateTime
        closeDateTime
        lastCancelDateTime
      }
    }
    map { latitude longitude }
    applicableRadiusMi
    groupTitle
    groupSubtitle
    shortDescription
    tieredAvailability { ${TIER_AVAILABILITY_FRAGMENT} }
  }
`;

/** A partner's card, for a list that may hold experience groups too. */
export const FITNESS_PARTNER_V3_FRAGMENT = `
  ... on FitnessPartnerV3Record {
    id
    _modelApiKey
    lpid
    name
    loyaltyMultiplier
    classPreviewCount
    additionalClassDetailDescription
    heroImage {
      url(imgixParams: { fm: webp, w: 900, h: 500, fit: crop })
      responsiveImage(imgixParams: { w: 900, h: 500, fm: png, fit: crop }) { src }
    }
    instructorFallbackImage { url }
    heroImageVellora { ${HERO_IMAGE_FRAGMENT} }
    heroDescription
    vectorLogo { url }
    logo {
      url(imgixParams: { fm: webp, w: 200, h: 100, fit: clip })
      responsiveImage(imgixParams: { fm: png, w: 200, h: 100, fit: clip }) { src }
    }
    logoV2 {
      url(imgixParams: { fm: webp, w: 200, h: 100, fit: clip })
      responsiveImage(imgixParams: { fm: png, w: 200, h: 100, fit: clip }) { src }
    }
    benefits { ${BENEFIT_FRAGMENT} }
    defaultLocation { latitude longitude }
  }
  ${EXPERIENCE_COLLECTION_GROUP_FRAGMENT_BASIC}
`;

export const FITNESS_PARTNER_V3_FRAGMENT_EXPERIENCE = `
${FITNESS_PARTNER_V3_FRAGMENT}
`;

export const FITNESS_PARTNER_QUERY_V3 = graphql<{ fitnessPartnerV3: FitnessPartnerV3Record | null }>(`
  query FitnessPartnerV3($lpid: String) {
    fitnessPartnerV3(filter: { lpid: { eq: $lpid } }) {
      ${FITNESS_PARTNER_V3_DRILL_IN}
      ... on FitnessPartnerV3Record { benefits { ${BENEFIT_FRAGMENT} } }
    }
  }
`);

/** One request for every partner, for lists that mix them. */
export const FITNESS_PARTNERS_QUERY = graphql<{ allFitnessPartnerV3s: FitnessPartnerV3Record[] }>(`
  query FitnessPartners {
    allFitnessPartnerV3s(first: 100) {
      id
      lpid
      name
      loyaltyMultiplier
      coverBadgeText
      instructorFallbackImage { url }
      heroImage { url responsiveImage(imgixParams: { w: 900, h: 500, fm: png, fit: crop }) { src } }
      logoV2 { url responsiveImage(imgixParams: { fm: png, w: 200, h: 100, fit: clip }) { src } }
      vectorLogo { url }
    }
  }
`);

export const EQUINOX_BENEFITS_QUERY = graphql<{ equinox: { benefits: FitnessPartnerBenefit[] | null } | null }>(`
  query EquinoxBenefits {
    equinox { benefits { ${BENEFIT_FRAGMENT} } }
  }
`);
