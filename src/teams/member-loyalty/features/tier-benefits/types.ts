import type { StatusLevelRecord } from '@core/services/content/records';

export interface TierBenefitRow {
  id: string;
  tier: StatusLevelRecord;
  /** Only the first item is shown. `availability` is when the tier gets access. */
  content: { text?: string | null; availability?: { dateTime?: string | null } | null }[];
}

/** What `TIER_BENEFIT_TABLE_FRAGMENT` selects. */
export interface TierBenefitTableRecord {
  title?: string | null;
  /** "compact" or "early_access"; any other table is a list. */
  tableType?: string | null;
  isVelloraTheme?: boolean | null;
  tiers: TierBenefitRow[];
}
