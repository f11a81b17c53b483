import { initialStatusLevels } from '@core/features/loyalty/status-levels';
import type { StatusLevelRecord } from '@core/services/content/records';
import { render } from '@testing-library/react';
import { sortByAccess } from './rules';
import { TierBenefitTable } from './TierBenefitTable';

const [BLUE, SILVER, GOLD, RODEDIZA] = initialStatusLevels as [
  StatusLevelRecord,
  StatusLevelRecord,
  StatusLevelRecord,
  StatusLevelRecord,
];
const mockTier = {
  currentTier: SILVER,
  ownTier: SILVER as StatusLevelRecord | undefined,
  loyaltyUserError: undefined as unknown,
};
let mockNow = 0;
jest.mock('@core/features/loyalty/use-tier', () => ({ useTier: () => mockTier }));
jest.mock('@core/services/time/use-time', () => ({ useTimestamp: () => mockNow }));

const row = (tier: StatusLevelRecord, dateTime?: string) => ({
  id: tier.id,
  tier,
  content: [{ text: `${tier.order}X`, availability: { dateTime } }],
});
const at = (hour: number) => `2027-01-01T${hour}:00:00Z`;
const tiers = [row(BLUE, at(18)), row(SILVER, at(16)), row(GOLD, at(14))];

test('early access lists the latest date first, ties by tier, and a row without a date last', () => {
  const sorted = sortByAccess([row(RODEDIZA), row(GOLD, at(14)), row(SILVER, at(14)), row(BLUE, at(18))]);
  expect(sorted.map(({ tier }) => tier)).toEqual([BLUE, SILVER, GOLD, RODEDIZA]);
});

test.each([
  [13, /^Unlocks in 3hStarts .+Gold Early AccessStarts .+3X$/],
  [15, /^Unlocks in 1hStarts [^G]+Gold Early Access3X$/],
  [16, /^You have early access2X$/],
  [18, /^Open to all members/],
])('at %d:00 a Silver member reads %s', (hour, text) => {
  mockNow = Date.parse(at(hour));
  expect(render(<TierBenefitTable tableType="early_access" tiers={tiers} />).container.textContent).toMatch(text);
});

test('only the member’s own tier is marked, and none when it isn’t known', () => {
  const table = () => render(<TierBenefitTable tableType="compact" tiers={tiers} />).container;
  expect([...table().querySelectorAll('[aria-current]')].map((tile) => tile.textContent)).toEqual(['Silver2X']);
  expect(render(<TierBenefitTable tiers={tiers} />).container.textContent).toBe('Blue1XSilver2XYour tierGold3X');
  mockTier.ownTier = undefined;
  for (const error of [undefined, new Error('Unavailable')]) {
    mockTier.loyaltyUserError = error;
    expect(render(<TierBenefitTable tiers={tiers} />).container.textContent).toBe('Blue1XSilver2XGold3X');
    expect(table().textContent).toBe('Blue1XSilver2XGold3X');
    expect(table().querySelector('[aria-current]')).toBeNull();
  }
});
