import { reportError } from '@core/services/errors/report-error';
import { renderHook, waitFor } from '@testing-library/react';
import { getEarnItems, getMilestoneProgress, isBenefitEligible, type ZelkCard } from './rules';
import { usePromoCode } from './use-promo-code';

const mockGetRedemptions = jest.fn();
jest.mock('./requests', () => ({
  useLazyGetGrubHubRedemptionsQuery: () => [() => ({ unwrap: mockGetRedemptions }), {}],
}));
jest.mock('@core/services/errors/report-error', () => ({ reportError: jest.fn() }));

test.each([
  [{ eligibility: { eligible: false }, eligible: true }, false],
  [{ eligibility: {}, eligible: true }, true],
  [{}, false],
])('%j is eligible: %s', (benefit, isEligible) => {
  expect(isBenefitEligible(benefit)).toBe(isEligible);
});

const PRODUCT = 'ZELK_MC_CARDLESS_SAPREL' as const;
const items = [
  { name: 'Product', cardProduct: PRODUCT, cardholdersOnly: true },
  { name: '{cardAlias}, {cardAlias}', cardholdersOnly: true },
  { name: 'Anyone{cardAlias}' },
].map((item) => ({ ...item, description: '', icon: '' }));

test.each<[ZelkCard[], string[]]>([
  [[], ['Anyone']],
  [[{ issuer: 'other', cardProduct: PRODUCT, alias: 'Old' }], ['Product', 'Anyone']],
  [[{ issuer: 'cardless', alias: '$& Card' }], ['$& Card, {cardAlias}', 'Anyone$& Card']],
])('with the cards %j the ways to earn are %j', (cards, names) => {
  expect(getEarnItems(items, cards).map(({ name }) => name)).toEqual(names);
});

test.each([
  [41_800, 0.418, 8200, 0],
  [50_000, 0.5, 25_000, 1],
  [140_000, 1, undefined, 3],
])('milestones at %d points', (points, progress, pointsToNext, passed) => {
  const { ticks, ...milestones } = getMilestoneProgress(points);
  expect([milestones, ticks.filter(({ isPassed }) => isPassed).length]).toEqual([{ progress, pointsToNext }, passed]);
});

test('a missing earlier promo code is reported once and no code is shown', async () => {
  mockGetRedemptions.mockResolvedValue([]);
  const { result, rerender } = renderHook(() => usePromoCode(true));
  await waitFor(() => expect(reportError).toHaveBeenCalled());
  rerender();
  expect(mockGetRedemptions).toHaveBeenCalledTimes(1);
  expect(reportError).toHaveBeenCalledWith(
    new Error('GrubHub redemptions endpoint returned empty array for REDEEMED user'),
    { tags: { feature: 'grubhub-promo-code' } },
  );
  expect(result.current.promoCode).toBeUndefined();
});
