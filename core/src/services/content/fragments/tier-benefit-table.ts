import type { StatusLevelRecord } from '../records';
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

export interface TierBenefitRow {
  id: string;
  tier: StatusLevelRecord;
  /** Only the first item is shown. `availability` is when the tier gets access. */
  content: { text?: string | null; availability?: { dateTime?: string | null } | null }[];
}

/** What `TIER_BENEFIT_TABLE_FRAGMENT` selects. */
export interface TierBenefitTableRecord {
  id?: string;
  title?: string | null;
  /** "compact" or "early_access"; any other table is a list. */
  tableType?: string | null;
  isVelloraTheme?: boolean | null;
  tiers: TierBenefitRow[];
}
