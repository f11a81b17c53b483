import { ICON_RECORD } from '@core/services/content/fragments/icon';
import { graphql } from '@core/services/content/graphql';

export interface ArchivedCampaign {
  title: string | null;
  badgeTitle: string | null;
  description: string | null;
  ctaText: string | null;
  featuredInlineBenefitTitle: string | null;
  featuredInlineBenefitDescription: string | null;
  badgeIconName: string | null;
  heroImageUrl: string | null;
  coverImageUrl: string | null;
  disclaimers: string | null;
}

export interface ExperienceSection {
  _modelApiKey: string;
  id: string;
  launchDateTime: string | null;
  icon: { name: string | null; derizName: string | null } | null;
  header: string | null;
  description: string | null;
  /** Read it with `mapVariantToCategory`. */
  variant: string | null;
  benefitCoverId: string | null;
  drillIn: { id: string; slug: string } | null;
  fallbackCampaigns: ArchivedCampaign[];
}

export const ARCHIVED_CAMPAIGN_FRAGMENT = `
  ... on ArchivedCampaignRecord {
    title
    badgeTitle
    description
    ctaText
    featuredInlineBenefitTitle
    featuredInlineBenefitDescription
    badgeIconName
    heroImageUrl
    coverImageUrl
    disclaimers
  }
`;

export const EXPERIENCE_SECTION_BLOCK_FRAGMENT = `
  ... on ExperienceSectionBlockRecord {
    _modelApiKey
    id
    launchDateTime
    icon { ${ICON_RECORD} }
    header
    description
    variant
    benefitCoverId
    drillIn { id slug }
    fallbackCampaigns { ${ARCHIVED_CAMPAIGN_FRAGMENT} }
  }
`;

export const EXPERIENCE_TAB_QUERY = graphql<{ experiencesTab: { id: string; sections: ExperienceSection[] } | null }>(`
  query ExperienceTabQuery {
    experiencesTab {
      id
      sections { ${EXPERIENCE_SECTION_BLOCK_FRAGMENT} }
    }
  }
`);
