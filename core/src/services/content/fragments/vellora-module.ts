/*
 * Builds the GraphQL text that selects a Vellora module with its texts, dates, sheet and eligible
 * tiers. The icon fragment is pasted in three times, because each icon field needs a selection of
 * its own.
 */
import { ICON_FRAGMENT } from './icon';
import { SHEET_FRAGMENT } from './sheet';
import { STATUS_LEVEL_FRAGMENT } from './status-level';

export const VELLORA_MODULE_FRAGMENT = `
  ... on VelloraModuleRecord {
    _modelApiKey
    id
    title
    titleIcon { ${ICON_FRAGMENT} }
    termsText
    termsLink
    content
    backgroundIcon { ${ICON_FRAGMENT} }
    displayStartDate
    displayEndDate
    promoStartDate
    promoEndDate
    sheet { ${SHEET_FRAGMENT} }
    dvraBenefitsBadge
    dvraBenefitsBadgeIcon { ${ICON_FRAGMENT} }
    dvraBenefitsDescription
    dvraEligibleTiers { ${STATUS_LEVEL_FRAGMENT} }
  }
`;
