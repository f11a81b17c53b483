import { STATUS_LEVEL_FRAGMENT } from './status-level';

export const TIER_TEXT_FRAGMENT = `
  ... on TierTextRecord {
    id
    text
    tier { ${STATUS_LEVEL_FRAGMENT} }
  }
`;
