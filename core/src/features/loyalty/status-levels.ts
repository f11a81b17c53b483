import { type TierType, UserTierDisplayNames, UserTierNames } from '@core/features/loyalty/types';
import type { StatusLevelRecord } from '@core/services/content/records';

const level = (id: string, order: number, tier: TierType, statusThreshold: number): StatusLevelRecord => ({
  _modelApiKey: 'status_level',
  id,
  order,
  position: order,
  statusName: UserTierNames[tier],
  displayName: UserTierDisplayNames[tier],
  statusThreshold,
  statusThresholdSpend: 0,
  benefits: [],
});

const BLUE = level('57024459', 1, 'BLUE', 0);
const RODEDIZA = level('57024465', 4, 'RODEDIZA', 100_000);

/** Used until the content service answers. */
export const initialStatusLevels: StatusLevelRecord[] = [
  BLUE,
  level('57024460', 2, 'SILVER', 25_000),
  level('57024461', 3, 'GOLD', 50_000),
  RODEDIZA,
];

/** Vantor ranks above every level, so without a level of its own it gets the highest. Unknown tiers get the lowest. */
export function findStatusLevel(levels: StatusLevelRecord[], tierName?: string): StatusLevelRecord {
  const match = [...levels, ...initialStatusLevels].find(({ statusName }) => statusName === tierName);
  if (match) return match;
  if (tierName === UserTierNames.VANTOR) return levels.at(-1) ?? RODEDIZA;
  return levels[0] ?? BLUE;
}
