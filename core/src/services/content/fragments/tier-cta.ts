import { ROUTE_FRAGMENT } from './route';
import { SHEET_FRAGMENT } from './sheet';
import { STATUS_LEVEL_FRAGMENT } from './status-level';

export const TIER_CTA_FRAGMENT = `
  ... on TierCtaRecord {
    cta {
      ${ROUTE_FRAGMENT}
      ${SHEET_FRAGMENT}
    }
    id
    tier { ${STATUS_LEVEL_FRAGMENT} }
  }
`;
