import { STATUS_LEVEL_FRAGMENT } from './status-level';

export const TIER_BENEFIT_TABLE_FRAGMENT = `
  ... on TierBenefitTableRecord {
    _modelApiKey
    id
    title
    tableType
    isVelloraTheme
    tiers {
      id
      tier { ${STATUS_LEVEL_FRAGMENT} }
      content { text availability { dateTime } }
    }
  }
`;
