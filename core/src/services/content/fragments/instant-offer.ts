import { COLOR_THEME_FRAGMENT } from './color-theme';
import { ROUTE_FRAGMENT } from './route';

/** The fields that begin with "active" describe the offer once the member has activated it. */
const TIERED_CTA = `
  ... on TieredCtaRecord {
    activeDescription
    activeIcon { name iconPreview { customData } }
    activeText
    activeTitle
    ctaActivatedText
    ctaRedirectText
    ctaText
    description
    icon { name iconPreview { customData } }
    iconTheme { ${COLOR_THEME_FRAGMENT} }
    isEligible
    minimumAppVersion
    redirectLink { ${ROUTE_FRAGMENT} }
    tiers { displayName id statusName }
    title
  }
`;

export const INSTANT_OFFER_FRAGMENT = `
  ... on InstantOfferRecord {
    activeTime
    offerId
    offerType
    tieredCtaGroup {
      ... on TieredCtaGroupRecord {
        baseCta { ${TIERED_CTA} }
        ctaOverrides { ${TIERED_CTA} }
      }
    }
  }
`;
