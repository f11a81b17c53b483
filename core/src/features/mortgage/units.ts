/*
 * Orders homes by connection time and picks the latest. Gaps in the list are filtered out first,
 * which also makes a copy, so the caller's array isn't reordered.
 */
import type { SwitcherUnit } from '@core/features/unit-connection/types';

type Entries = readonly (SwitcherUnit | null | undefined)[];

/**
 * An unreadable date parses to NaN, which would upset the sort; 0 puts it last.
 */
const connectedAt = ({ connectionCreateTime = '' }: SwitcherUnit) => Date.parse(connectionCreateTime) || 0;

/** Newest connection first, then by address. */
export const sortMortgageUnitsByRecency = (units: Entries): SwitcherUnit[] =>
  units
    .filter((unit) => unit !== null && unit !== undefined)
    .sort((a, b) => connectedAt(b) - connectedAt(a) || (a.address ?? '').localeCompare(b.address ?? ''));

export const getMostRecentMortgageHomeId = (units: Entries): string | null =>
  sortMortgageUnitsByRecency(units)[0]?.uuid || null;
