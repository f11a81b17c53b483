import type { TierBenefitRow } from '@core/services/content/fragments/tier-benefit-table';
import type { StatusLevelRecord } from '@core/services/content/records';
import { toInstant } from '@core/services/time/date-time';

/** No row belongs to a member whose level isn't known. */
export const isRowOf = (level: StatusLevelRecord | undefined, row: TierBenefitRow) =>
  row.tier.displayName === level?.displayName;

/** When the row's tier gets access. Without a date it has had access all along. */
export function accessTimeOf({ content: [first] }: TierBenefitRow): number {
  const dateTime = first?.availability?.dateTime;
  return (dateTime && toInstant(dateTime)) || 0;
}

/** Latest access first; lower tiers first within one date. */
export const sortByAccess = (rows: TierBenefitRow[]) =>
  [...rows].sort((a, b) => accessTimeOf(b) - accessTimeOf(a) || a.tier.order - b.tier.order);
