import type { FeatureType } from '@core/features/user-agreement/requests';
import { graphql } from '@core/services/content/graphql';

/** What the program says about a feature that can be switched off. The longer ones are Markdown. */
export interface FeatureToggleTexts {
  key: FeatureType;
  title: string;
  description?: string;
  expandedDescription?: string;
  disableDescription?: string;
  disableDisclaimers?: string;
  enableDisclaimers?: string;
}

export const ALL_FEATURE_TOGGLES_QUERY = graphql<{ allFeatureToggles?: FeatureToggleTexts[] }>(`
  query GetAllFeatureToggles {
    allFeatureToggles {
      title
      key
      description
      expandedDescription
      disableDescription
      disableDisclaimers
      enableDisclaimers
    }
  }
`);

/** Nobody is kept from switching a feature off because its explanation didn't come. */
export const NAMES: Record<FeatureType, string> = {
  INSTANT_LINK: 'Instant Link',
  CREDIT_EDUCATION: 'Credit education',
  NEIGHBORHOOD_BENEFITS: 'Neighborhood benefits',
};
