/** @jest-environment node */
import { ALL_STATUS_LEVELS_WITH_BENEFITS } from '@core/features/status-tracking/graphql/all-status-levels-query';
import { answerContent } from '../../kit/content.ts';
import { World } from '../../kit/world.ts';
import { spendInsightsOf } from '../activity/insights.ts';
import { award, charge, grantCredit, refund } from '../books/transactions.ts';
import { ADA_ID, DEMO_MEMBERS } from '../start/members.ts';
import { loyaltyContent } from './content.ts';
import { loyaltyUserOf } from './record.ts';
import { loyaltyRoutes } from './routes.ts';

const now = () => new Date('2026-12-27T15:00:00.000Z');
let world: World;

beforeEach(() => {
  world = new World(now);
});

function request(url: string, more: object = {}) {
  const [path, query] = url.split('?');
  const route = loyaltyRoutes.find((candidate) => candidate.path === `/loyalty/${path}`);
  return route?.handle({ world, now, memberId: ADA_ID, query: new URLSearchParams(query), ...more } as never);
}

test('status follows from what each member has earned', () => {
  const records = DEMO_MEMBERS.map(({ id }) => loyaltyUserOf(world, id));
  expect(records.map((it) => [it.availablePoints, it.tierPoints, it.currentTierName])).toEqual([
    [24_180, 41_800, 'Silver Tier'],
    [1250, 1250, 'Blue Tier'],
    [61_340, 71_340, 'Gold Tier'],
    [6420, 6420, 'Blue Tier'],
    [0, 0, 'Blue Tier'],
  ]);

  award(world, ADA_ID, 'Bonus', { points: 60_000 });
  expect(loyaltyUserOf(world, ADA_ID)).toMatchObject({ currentTierName: 'Rodediza Tier', nextTierName: null });
  expect(request('points/activity?activitySource=TIERS')).toMatchObject({
    entries: [{ title: 'You reached Rodediza status' }, { title: 'You reached Silver status' }],
  });
});

test('what points or the bank pay off of the card still counts as spent, and what is refunded doesn’t', () => {
  const spent = () => loyaltyUserOf(world, ADA_ID).tierSpend;
  const before = spent();
  const card = { id: 2101, cents: 100_00 };
  const sofa = charge(world, ADA_ID, {
    description: 'Sofa',
    category: 'SHOPPING',
    totalCents: 100_00,
    tenders: { card },
  });
  charge(world, ADA_ID, { description: 'Covered', category: 'REWARDS', tenders: { points: 1000 }, earn: { card } });
  charge(world, ADA_ID, { description: 'Payment', category: 'PAYMENT', tenders: {}, earn: { card } });
  expect(spent() - before).toBe(100);
  refund(world, ADA_ID, sofa.id);
  expect(spent()).toBe(before);
});

test('a purchase that spent more points than it earned shows with what it adds toward status, as does its refund', () => {
  const tenders = { points: 1000, card: { id: 2101, cents: 50_00 } };
  const stay = { description: 'Stay', category: 'TRAVEL', totalCents: 62_50, tenders, earn: { points: 100 } } as const;
  refund(world, ADA_ID, charge(world, ADA_ID, stay).id);
  charge(world, ADA_ID, { ...stay, description: 'Trip', postsAt: '2099-01-01T00:00:00Z' });
  expect(request('points/activity?activitySource=POINTS&activitySource=TIERS')).toEqual({
    entries: expect.arrayContaining([
      expect.objectContaining({ title: 'Trip', totalPoints: 100, pointState: 'PENDING' }),
      expect.objectContaining({ title: 'Stay', totalPoints: 100 }),
      expect.objectContaining({ title: 'Refund: Stay', totalPoints: -100 }),
    ]),
  });
});

test('the top merchants include partners outside the town, and not the rent', () => {
  const { merchants } = spendInsightsOf(new World(now), ADA_ID, { months: 12, includeHousing: true });
  const names = merchants.map(({ merchantName }) => merchantName);
  expect(names).toEqual(expect.arrayContaining(['GoPuff', 'Walgreens']));
  expect(names.join()).not.toMatch(/rent|Refund/);
});

test('what is refunded in a later month was spent in neither', () => {
  let today = '2026-12-27T15:00:00.000Z';
  const later = new World(() => new Date(today));
  const historyOf = () => spendInsightsOf(later, ADA_ID, { months: 2, includeHousing: false }).history;
  const before = historyOf().at(-1);
  const card = { id: 2101, cents: 900_00 };
  const stay = { description: 'Stay', category: 'TRAVEL', totalCents: 900_00, tenders: { card } } as const;
  const { id } = charge(later, ADA_ID, { ...stay, earn: { points: 900 } });
  today = '2027-01-04T15:00:00.000Z';
  refund(later, ADA_ID, id);
  expect(historyOf()).toEqual([before, { month: '2027-01-01', spend: 0, pointsEarned: 0 }]);
});

test('a dinner on the last evening of a month counts toward that month', () => {
  const evening = new World(() => new Date('2027-02-01T01:00:00.000Z'));
  const card = { id: 2101, cents: 80_00 };
  charge(evening, ADA_ID, { description: 'Dinner', category: 'DINING', totalCents: 80_00, tenders: { card } });
  const { history } = spendInsightsOf(evening, ADA_ID, { months: 1, includeHousing: false });
  expect(history).toMatchObject([{ month: '2027-01-01' }]);
  expect(history[0]?.spend).toBeGreaterThanOrEqual(80);
});

test.each([
  ['conversion?useCase=RENT_CREDIT&pointAmount=18181', { pointsValue: 99.99 }],
  ['conversion?useCase=RENT_CREDIT&dollarAmount=55', { pointsAmount: 10_000 }],
  ['conversion?useCase=TRAVEL_PORTAL&dollarAmount=0.07', { pointsAmount: 6 }],
  ['additional-earn?useCase=HOTELS&dollarAmount=99.9', { additionalPointsEarned: 199 }],
])('%s is %j', (url, response) => {
  expect(request(`points/${url}`)).toMatchObject(response);
});

test.each([
  'useCase=TRAVEL&pointAmount=1',
  'useCase=RENT',
  'useCase=RENT&pointAmount=1&dollarAmount=1',
  'useCase=RENT&pointAmount=-1',
])('a conversion of %s is refused', (query) => {
  expect(() => request(`points/conversion?${query}`)).toThrow(
    expect.objectContaining({ refusal: expect.objectContaining({ status: 400 }) }),
  );
});

test('credits are listed, filtered by their conditions and summed', () => {
  expect(request('credits/instances?category=1')).toMatchObject({ instances: [{ id: 'class-2' }] });
  // A class checkout reads the credit's own value, and the lists that of its type.
  expect(request('credits/instances?category=9')).toMatchObject({
    instances: [{ id: 'hotel-100', redemptionDetail: '100', typeDetails: { redemptionDetail: '100' } }],
  });
  expect(request('credits/instances?category=1&includeNotValid=true')).toMatchObject({
    instances: [{ redeemedDate: expect.any(String) }, { redeemedDate: undefined }],
  });
  expect(request('credits/bank/type/:typeId', { params: { typeId: 'STOREFRONT' } })).toMatchObject({
    balanceCents: 25_00,
  });

  const terms = { kind: 'BLADE', description: 'Flight', valueCents: 1, expiresAt: '2030-01-01' } as const;
  const { id } = grantCredit(world, ADA_ID, { ...terms, conditions: [{ type: 1, values: ['a'] }] });
  const filter = (value: string) =>
    request('credits/instances/filter', { body: { category: 2, attributes: [{ type: 1, value }] } });
  expect(['a', '', 'b'].map(filter)).toMatchObject([
    { validInstances: [{ id }] },
    { potentiallyValidInstances: [{ id }] },
    { invalidInstances: [{ id }] },
  ]);
});

test('the status levels answer the app’s query', () => {
  const { data } = answerContent(loyaltyContent, { query: ALL_STATUS_LEVELS_WITH_BENEFITS }, { world, now });
  const benefit = { sheet: { content: [{ text: expect.any(String) }] } };
  expect(data.allStatusLevels).toMatchObject([
    { benefits: [benefit, benefit, benefit] },
    { statusThreshold: 25_000 },
    {},
    {},
  ]);
});
