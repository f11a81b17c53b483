import { toGoal } from '@core/features/loyalty/next-tier';
import type { RewardsActivityEntry } from '@core/features/loyalty/types';
import type { StatusLevelRecord } from '@core/services/content/records';
import { formatDate } from '@core/services/time/date-pattern';
import { sortBy } from '@core/services/utilities/sort-by';
import type { FastTrackRecord, FastTrackSectionRecord } from './content';

/** Each level lists all of its benefits; these are the ones that `lower` doesn't have. */
export const getAddedBenefits = ({ benefits = [] }: StatusLevelRecord, lower: StatusLevelRecord) =>
  benefits.filter(({ id }) => !lower.benefits?.some((benefit) => benefit.id === id));

/** The items of the section's first carousel. Cardholders get their own content when there is any. */
export function getFastTrackItems(
  section: FastTrackSectionRecord | undefined,
  isCardholder: boolean,
): FastTrackRecord[] {
  const content = isCardholder && section?.cardholderContent?.length ? section.cardholderContent : section?.content;
  if (!Array.isArray(content)) return [];
  return content.find(({ _modelApiKey }) => _modelApiKey === 'carousel')?.fastTrack ?? [];
}

/** Everybody starts at the lowest level. Any other one without a threshold is by invitation. */
export const canBeEarned = ({ order, statusThreshold, statusThresholdSpend }: StatusLevelRecord) =>
  order <= 1 || Boolean(statusThreshold || statusThresholdSpend);

/** How full the tracker's bar is, from 0 to 1. The levels are evenly spaced along it, whatever their thresholds. */
export function getTrackerFill(levels: StatusLevelRecord[], currentIndex: number, tierPoints: number): number {
  const [current, next] = [levels[currentIndex], levels[currentIndex + 1]];
  if (!current || !next) return 1;
  const start = current.statusThreshold ?? 0;
  const toNext = toGoal(tierPoints - start, (next.statusThreshold ?? 0) - start);
  return (currentIndex + (toNext?.progress ?? 0)) / (levels.length - 1);
}

export const isTierEntry = ({ activity }: RewardsActivityEntry) => activity === 'TIER';

/** Spending points doesn't lower status and getting them back doesn't raise it, but a refund takes back its earnings. */
export function countsTowardStatus(entry: RewardsActivityEntry): boolean {
  if (isTierEntry(entry)) return true;
  return entry.activity === 'REFUND' ? entry.totalPoints < 0 : entry.totalPoints > 0;
}

export interface ActivitySection {
  /** A calendar date. */
  date: string;
  entries: RewardsActivityEntry[];
}

/** One section for each of the device's days, newest first. The service may list points and tiers one after the other. */
export function groupByDay(entries: RewardsActivityEntry[]): ActivitySection[] {
  const sections: ActivitySection[] = [];
  for (const entry of sortBy(entries, ({ datetime }) => -Date.parse(datetime))) {
    const date = formatDate(new Date(entry.datetime), 'YYYY-MM-DD');
    const last = sections.at(-1);
    if (last?.date === date) last.entries.push(entry);
    else sections.push({ date, entries: [entry] });
  }
  return sections;
}
