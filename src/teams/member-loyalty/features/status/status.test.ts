import { initialLoyaltyUser } from '@core/features/loyalty/defaults';
import { getNextTier } from '@core/features/loyalty/next-tier';
import { initialStatusLevels } from '@core/features/loyalty/status-levels';
import type { LoyaltyUser, RewardsActivityEntry } from '@core/features/loyalty/types';
import type { StatusLevelRecord } from '@core/services/content/records';
import { globalTheme } from '@kit/theme/theme-object';
import type { FastTrackEntry, FastTrackRecord, FastTrackSectionRecord } from './content';
import { countsTowardStatus, getFastTrackItems, getTrackerFill, groupByDay } from './rules';
import { describeDistance, describeGoodThrough, describeSpendAlternative, describeThreshold } from './texts';
import { getTierColors } from './tier-colors';

const silver = {
  ...initialLoyaltyUser,
  nextTierName: 'Gold Tier',
  nextTierPointThreshold: 50_000,
  nextTierSpendThreshold: 25_000,
};

test.each<[Partial<LoyaltyUser>, (string | undefined)[] | undefined]>([
  [{ tierPoints: 41_800, tierSpend: 4930.75 }, ['8,200 points to Gold', 'Or $20,070 more in card spend']],
  [{ tierPoints: 49_999, nextTierSpendThreshold: 0 }, ['1 point to Gold', undefined]],
  [{ tierPoints: 50_200, nextTierSpendThreshold: null }, ['0 points to Gold', undefined]],
  [{ tierSpend: 24_999.99, nextTierPointThreshold: null }, ['$1 to Gold', undefined]],
  [{ nextTierName: null }, undefined],
])('the way to the next tier for %j', (change, texts) => {
  const next = getNextTier({ ...silver, ...change });
  expect(next && [describeDistance(next), describeSpendAlternative(next)]).toEqual(texts);
});

test('a tier that outlasts its year, until the program has reviewed it, says nothing of its end', () => {
  const end = '2026-12-31';
  expect(describeGoodThrough(end, '2026-12-31')).toBe('Good through Dec 31, 2026');
  expect(describeGoodThrough(end, '2027-01-01')).toBeUndefined();
});

test.each<[number, number | null, number | null, string]>([
  [1, 0, 0, 'Free for every member'],
  [2, 25_000, 10_000, '25,000 points or $10,000 card spend'],
  [5, null, null, 'By invitation only'],
])('what level %i takes with %p points and %p dollars', (order, statusThreshold, statusThresholdSpend, text) => {
  const level = { ...initialStatusLevels[0], order, statusThreshold, statusThresholdSpend } as StatusLevelRecord;
  expect(describeThreshold(level)).toBe(text);
});

test.each([
  [0, 0, 0],
  [1, 37_500, 0.5],
  // A tier earned by spend: the bar still reaches its marker.
  [2, 1000, 2 / 3],
  [3, 100_000, 1],
])('at level index %d with %d points the tracker is %d full', (index, points, fill) => {
  expect(getTrackerFill(initialStatusLevels, index, points)).toBeCloseTo(fill);
});

test.each([
  ['EARN', 120, true],
  ['REDEEM', -15_000, false],
  ['REFUND', -120, true],
  ['REFUND', 2000, false],
  ['TIER', 0, true],
])('%s of %d points counts toward status: %s', (activity, totalPoints, counts) => {
  expect(countsTowardStatus({ activity, totalPoints } as RewardsActivityEntry)).toBe(counts);
});

const carousel = (id: string): FastTrackEntry => ({ _modelApiKey: 'carousel', fastTrack: [{ id } as FastTrackRecord] });

test.each<[Partial<FastTrackSectionRecord>, boolean, string[]]>([
  [{ content: [{}, carousel('first'), carousel('second')], cardholderContent: [carousel('card')] }, false, ['first']],
  [{ content: [carousel('first')], cardholderContent: [carousel('card')] }, true, ['card']],
  [{ content: [carousel('first')], cardholderContent: [] }, true, ['first']],
  [{ content: [{ _modelApiKey: 'carousel' }] }, false, []],
  [{ content: 'text' as never }, false, []],
])('fast track case %#', (section, isCardholder, ids) => {
  expect(getFastTrackItems({ title: null, ...section }, isCardholder).map(({ id }) => id)).toEqual(ids);
});

test('a tier is gray until it is known, and a level beyond the palette still has colors', () => {
  const currentTheme = globalTheme.dark;
  const { backgroundTertiary, contentSecondary } = currentTheme;
  const gold = getTierColors({ tier: 3, currentTheme });
  const unknown = { colorGradient: [backgroundTertiary, backgroundTertiary], fontColor: contentSecondary };
  expect(getTierColors({ tier: 3, currentTheme, loadingLoyaltyUser: true })).toEqual({
    ...unknown,
    labelColor: gold.labelColor,
  });
  expect(getTierColors({ tier: 3, currentTheme, loyaltyUserError: {} })).toEqual({
    ...unknown,
    labelColor: contentSecondary,
  });
  expect(Object.values(getTierColors({ tier: 7, currentTheme })).flat()).toEqual(
    Array(4).fill(expect.stringMatching(/^#/)),
  );
});

test('a tier falls on its day, wherever the service lists it', () => {
  const entries = ['2026-05-03T12:00', '2026-05-01T12:00', '2026-05-03T18:00'].map((datetime) => ({ datetime }));
  const days = groupByDay(entries as RewardsActivityEntry[]);
  expect(days.map(({ date, entries: listed }) => [date, listed.length])).toEqual([
    ['2026-05-03', 2],
    ['2026-05-01', 1],
  ]);
});
