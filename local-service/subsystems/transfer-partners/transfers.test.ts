/** @jest-environment node */
import type { TransferData, UpgradeOffer } from '@core/features/transfer-partners/types';
import { type AwardPricing, getRoundedAwardPricing } from '@travel/flights/award-pricing';
import { World } from '../../kit/world.ts';
import { award } from '../books/transactions.ts';
import { awardRoutes } from '../flights/award-routes.ts';
import { CORA_ID } from '../start/members.ts';
import { linkedAccount, partnerAccountsOf } from './accounts.ts';
import { bonusPeriodOf, FLYING_BLUE, partnerOf, VIRGIN } from './partners.ts';
import { transferRoutes } from './transfers.ts';

test('a bonus begins and ends with the month in New York, also in summer', () => {
  const period = { start: '2026-07-01T04:00:00.000Z', end: '2026-08-01T04:00:00.000Z' };
  expect(bonusPeriodOf(partnerOf(FLYING_BLUE), new Date('2026-07-01T04:10Z'))).toMatchObject(period);
  expect(bonusPeriodOf(partnerOf(FLYING_BLUE), new Date('2026-08-01T03:50Z'))).toMatchObject(period);
});

function startWithPoints() {
  const world = new World(() => new Date('2026-03-10T15:00:00Z'));
  award(world, CORA_ID, 'Bonus', { points: 100_000, zelkCashCents: 25_00 });
  partnerAccountsOf({ world, memberId: CORA_ID }).memberships[VIRGIN] = linkedAccount('Cora', 'Lindqvist', '550118');
  return (path: string, fields: object = {}, method?: string) =>
    [...transferRoutes, ...awardRoutes]
      .find((route) => route.path === path && (!method || route.method === method))
      ?.handle({ world, memberId: CORA_ID, params: { lpId: FLYING_BLUE }, headers: {}, ...fields } as never);
}

const UPGRADE = '/point-transfer/loyalty-partner/:lpId/upgrade';
const transferOf = (amount: number) => ({
  body: { lpId: FLYING_BLUE, partnerType: 'POINTS_DOT_COM', amount, configID: 0 },
});

test('a month’s bonus covers 50,000 points', () => {
  const call = startWithPoints();
  const previewOf = (amount: number) =>
    call('/point-transfer/loyalty-partner/:lpId/preview', { query: new URLSearchParams({ amount: String(amount) }) });
  const [before] = [previewOf(60_000)] as { transferredAmount: number; transferBonusDetails: { multiplier: number } }[];
  const bonus = (before?.transferBonusDetails.multiplier ?? 0) - 1;
  expect(bonus).toBeGreaterThan(0);
  expect(before?.transferredAmount).toBe(60_000 + 50_000 * bonus);

  call('/loyalty/wallet/exchange', transferOf(60_000));
  expect(previewOf(1000)).toMatchObject({
    transferredAmount: 1000,
    transferBonusDetails: { cumulativeAmountLimit: 50_000, userCurrentBonusUsage: 50_000 },
  });
});

test('next month’s bonus is foretold for the 50,000 points that it will cover, whatever was transferred before', () => {
  const call = startWithPoints();
  const params = { lpId: VIRGIN };
  const foretell = () =>
    call('/point-transfer/loyalty-partner/:lpId/preview', { params, query: new URLSearchParams({ amount: '90000' }) });
  const { previewTransferBonus: { multiplier = 1 } = {} } = foretell() as TransferData;
  const foretold = {
    transferredAmount: 90_000,
    previewTransferBonus: { transferAmount: 40_000 + 50_000 * multiplier },
  };
  expect(multiplier).toBeGreaterThan(1);
  expect(foretell()).toMatchObject(foretold);
  call('/loyalty/wallet/exchange', { body: { ...transferOf(50_000).body, lpId: VIRGIN } });
  expect(foretell()).toMatchObject(foretold);
});

test('award prices have the bonus that the next transfer gets', () => {
  const call = startWithPoints();
  const awardBonus = () => call('/travel/flights/award-pricing');
  const { upgradeData } = (call(UPGRADE) as { offer: UpgradeOffer }).offer;
  expect(awardBonus()).toMatchObject({ hasBonus: true, bonusMultiplierPercentage: upgradeData.percentageBonus - 25 });
  const { currentZelkCash, ...body } = upgradeData;
  call(UPGRADE, { body }, 'POST');
  expect(awardBonus()).toMatchObject({ hasBonus: true, bonusMultiplierPercentage: upgradeData.percentageBonus });
  call('/loyalty/wallet/exchange', transferOf(50_000));
  expect(awardBonus()).toMatchObject({ hasBonus: false });
});

test('a transfer of what an award is said to take pays for it, also for a family, whose points exceed the bonus', () => {
  const call = startWithPoints();
  const { bonusMultiplierPercentage, bonusPointsLeft } = call('/travel/flights/award-pricing') as AwardPricing;
  const price = getRoundedAwardPricing(90_000, bonusMultiplierPercentage, { bonusPointsLeft });
  const query = new URLSearchParams({ amount: String(price?.priceToDisplay) });
  const { transferredAmount } = call('/point-transfer/loyalty-partner/:lpId/preview', { query }) as TransferData;
  expect(price?.showDiscount).toBe(true);
  expect(transferredAmount).toBeGreaterThanOrEqual(90_000);
});

test('a bonus that is used up can’t be upgraded', () => {
  const call = startWithPoints();
  call('/loyalty/wallet/exchange', transferOf(50_000));
  expect(call(UPGRADE)).toEqual({ offer: null });
});
