/** @jest-environment node */
import type { CardApplication } from '@core/features/zelk-card/application-types';
import type { CardTransaction, ZelkCard } from '@core/features/zelk-card/types';
import { isThisMonth } from '../../kit/clock.ts';
import { World } from '../../kit/world.ts';
import { disputes } from '../activity/disputes.ts';
import { activityOf } from '../books/activity.ts';
import { booksOf } from '../books/balances.ts';
import { banks, charge, refund, refundPart } from '../books/transactions.ts';
import { messages } from '../identity/messages.ts';
import { findMember, memberClaims } from '../identity/people.ts';
import { pointsForCents } from '../loyalty/rates.ts';
import { ADA_ID, ELI_ID, type Member } from '../start/members.ts';
import { accountSummaryOf, cardLinesOf, centsOfMoney, statementsOf } from './account.ts';
import { accountRoutes } from './account-routes.ts';
import { applicationRoutes, decideCardApplications } from './applications.ts';
import { creditAccountsOf, issueCard } from './cards.ts';
import { controlRoutes } from './controls.ts';
import { transactionRoutes } from './transactions.ts';

/**
 * The clock stands still at `now`. `summary` is a function, so a test can compare the figures
 * before and after a charge.
 */
function setUp(now: string) {
  const world = new World(() => new Date(now));
  const [account] = creditAccountsOf(world, ADA_ID);
  if (!account) throw new Error('Ada has no card');
  return { world, account, summary: () => accountSummaryOf(world, ADA_ID, account) };
}

// The first instant is 21:00 on 28 February in New York, so February is still the open month there
// although it is March in UTC.
test.each(['2026-03-01T02:00:00Z', '2026-03-10T15:00:00Z', '2026-12-28T15:00:00Z'])(
  'the account adds up on %s',
  (now) => {
    const { world, account, summary } = setUp(now);
    const [last] = statementsOf(world, ADA_ID, account);
    const since = cardLinesOf(world, ADA_ID, account).filter(({ entry }) => isThisMonth(new Date(now), entry.at));
    const { currentBalance, accountStatus } = summary();
    // Compares two separate sums: the last closed statement plus the lines since then, and the
    // balance that the books keep. Without a closed statement the sum starts from zero.
    expect(since.reduce((total, { cents }) => total + cents, last ? centsOfMoney(last.statementBalance) : 0)).toBe(
      centsOfMoney(currentBalance),
    );
    expect(accountStatus).toBe('ACTIVE');
  },
);

test('an evening purchase in New York is on the statement of its month', () => {
  let now = '2026-04-01T03:00:00Z';
  // The clock reads `now` at each call, so assigning the variable moves this world on.
  const world = new World(() => new Date(now));
  const account = issueCard(world, ELI_ID, { cardProduct: 'TOLVO' });
  const tenders = { card: { id: account.walletId, cents: 90_00 } };
  charge(world, ELI_ID, { description: 'Dinner', category: 'DINING', tenders });
  // It is 23:00 on 31 March in New York. The first month with a line is also the open one, so
  // `statementsOf` has no closed month to list.
  expect(statementsOf(world, ELI_ID, account)).toEqual([]);
  now = '2026-04-01T04:01:00Z';
  // One minute past midnight in New York closes March. Matching against an array also checks its
  // length, so there is exactly one statement.
  expect(statementsOf(world, ELI_ID, account)).toMatchObject([
    { statementId: '2026-03', endDate: '2026-03-31', statementBalance: { amount: 90 } },
  ]);
});

test('a payment lowers what is due and frees credit', () => {
  const { world, account, summary } = setUp('2026-03-10T15:00:00Z');
  const before = summary();
  // `tenders` says where the money comes from and `earn.card` which card it is credited to.
  // Without `earn` the card's balance wouldn't change.
  charge(world, ADA_ID, {
    description: 'Payment',
    category: 'PAYMENT',
    tenders: { bank: { id: 3101, cents: 20_00 } },
    earn: { card: { id: account.walletId, cents: 20_00 } },
  });
  // Negative when the figure went down. Working in cents avoids comparing fractions of a dollar.
  const change = (name: 'remainingStatementBalance' | 'minimumPaymentDue' | 'availableCredit') =>
    centsOfMoney(summary()[name]) - centsOfMoney(before[name]);
  // The minimum falls by the full 20.00 too, since `leftOf` subtracts the month's credits from
  // either figure. This holds as long as both were at least 20.00 before, because neither goes
  // below zero.
  expect([change('remainingStatementBalance'), change('minimumPaymentDue'), change('availableCredit')]).toEqual([
    -20_00, -20_00, 20_00,
  ]);
});

test('what the bank pays off of a month’s rent doesn’t stand for that month’s minimum payment', () => {
  let now = '2026-02-10T15:00:00Z';
  const world = new World(() => new Date(now));
  const account = issueCard(world, ELI_ID, { cardProduct: 'TOLVO' });
  const card = { id: account.walletId, cents: 500_00 };
  // February closes at 500.00. Two percent of that is 10.00, so the floor of 35.00 becomes the
  // minimum payment that March has to bring in.
  charge(world, ELI_ID, { description: 'Sofa', category: 'SHOPPING', tenders: { card } });
  now = '2026-03-10T15:00:00Z';
  const { id: paysOff } = charge(world, ELI_ID, { description: 'Rent', category: 'RENT', tenders: { card } });
  // Linked to the rent by `paysOff`. Both are in March, so `towardStatements` drops this credit
  // and nothing counts toward February's 35.00.
  charge(world, ELI_ID, { description: 'Payoff', category: 'PAYMENT', tenders: {}, earn: { card }, paysOff });
  now = '2026-04-02T15:00:00Z';
  // By April, March is the last statement and February the one before. 35.00 is missed and nothing
  // has cleared since, so the account is delinquent although 500.00 was credited in March.
  expect(accountSummaryOf(world, ELI_ID, account).accountStatus).toBe('DELINQUENT');
});

test('what is refunded in the month of its purchase leaves the last statement due', () => {
  const { world, account, summary } = setUp('2026-03-10T15:00:00Z');
  // Asks for a new summary each time, so the two results can be compared.
  const due = () => [summary().remainingStatementBalance, summary().minimumPaymentDue];
  const before = due();
  const tenders = { card: { id: account.walletId, cents: 100_00 } };
  const sofa = charge(world, ADA_ID, { description: 'Sofa', category: 'SHOPPING', totalCents: 100_00, tenders });
  refund(world, ADA_ID, sofa.id);
  // The refund and its purchase fall in the same month, so the 100.00 credit isn't counted as a
  // payment. The balance is also back where it started, so the cap on what is left doesn't move
  // either.
  expect(due()).toEqual(before);
});

test('points that cover a purchase of this month leave the last statement due, up to what the card owes', () => {
  let now = '2026-03-01T15:00:00Z';
  const world = new World(() => new Date(now));
  const [account] = creditAccountsOf(world, ADA_ID);
  if (!account) throw new Error('no card');
  const due = () => accountSummaryOf(world, ADA_ID, account).remainingStatementBalance;
  const before = due();
  const tenders = { card: { id: account.walletId, cents: 100_00 } };
  const lamp = charge(world, ADA_ID, { description: 'Lamp', category: 'SHOPPING', totalCents: 100_00, tenders });
  now = '2026-03-03T15:00:00Z';
  const params = { cardId: account.cards[0]?.cardId, transactionId: lamp.id };
  // Picks the route by the end of its path and calls `handle` directly. `as never` lets the
  // partial exchange past the type checker.
  const call = (method: string, end: string, body = {}) =>
    transactionRoutes
      .find((route) => route.method === method && route.path.endsWith(end))
      ?.handle({ world, memberId: ADA_ID, now: world.now, params, body } as never);
  const points = { pointAmount: pointsForCents(100_00, 'STATEMENT_CREDIT'), idempotencyKey: 'key' };
  // A function, since it runs twice: `toThrow` has to call it itself, and later it must succeed.
  // Both attempts use the same idempotency key, so the refused one mustn't use the key up.
  const cover = () =>
    call('POST', '/statement-credits', { ...points, useCase: 'TRANSACTION_PWP', useCaseIdentifier: lamp.id });
  // An open dispute blocks the cover. Once it is deleted, the same request goes through.
  disputes(world)[lamp.id] = 'The amount is wrong';
  expect(cover).toThrow('can no longer be covered');
  delete disputes(world)[lamp.id];
  cover();
  expect(call('GET', '/transactions/:transactionId')).toMatchObject({
    isCoveredWithPoints: true,
    pointsPaymentEligible: false,
  });
  // The points pay for a purchase of this month, so their credit leaves the last statement's
  // remainder alone.
  expect(due()).toEqual(before);
  refund(world, ADA_ID, lamp.id);
  // Points and a refund have now both given back the lamp's 100.00. What is left of the statement
  // can't exceed what the card owes, so `leftOf` answers with the current balance.
  expect(due()).toEqual(accountSummaryOf(world, ADA_ID, account).currentBalance);
});

test('an owner sees which cards and purchases are their authorized user’s, whatever they open first', () => {
  const { world, account } = setUp('2026-03-10T15:00:00Z');
  const exchange = { world, memberId: ADA_ID, params: { cardId: account.cards[0]?.cardId } };
  // `endsWith` keeps longer paths out: `/transactions` doesn't match
  // `/transactions/:transactionId`. The `Answer` type is the caller's claim and isn't checked when
  // the test runs.
  function ask<Answer>(routes: typeof accountRoutes, end: string, query = '') {
    const route = routes.find(({ method, path }) => method === 'GET' && path.endsWith(end));
    return route?.handle({ ...exchange, query: new URLSearchParams(query) } as never) as Answer;
  }
  // Without the scope the answer would stop at the first card of the account, and Luca's would be
  // missing.
  const cards = ask<ZelkCard[]>(accountRoutes, '/zelk-card/cards', 'scope=ACCOUNT');
  expect(cards.map(({ nameOnCard }) => nameOnCard)).toEqual(['Ada Moreno', 'Luca Ferraro']);
  const { transactions } = ask<{ transactions: CardTransaction[] }>(transactionRoutes, '/transactions');
  const nameOf = (description: string) =>
    transactions.find((transaction) => transaction.description === description)?.card?.nameOnCard;
  // The authorized user's purchase names their card. The owner's carries no card name, hence
  // `undefined`.
  expect([nameOf('Corner Cup'), nameOf('Osteria Lina')]).toEqual(['Luca Ferraro', undefined]);
});

// The second instant is 10:00 on 1 January in New York, when the December statement has closed. A
// purchase on it can't be pending any more, however recent it is.
test.each([
  ['2026-12-31T15:00:00Z', ['PENDING']],
  ['2027-01-01T15:00:00Z', []],
])('on %s no purchase of a closed statement is pending', (now, pending) => {
  const { world, account } = setUp(now);
  const route = transactionRoutes.find(({ path }) => path.endsWith('/transactions'));
  const exchange = { params: { cardId: account.cards[0]?.cardId }, query: new URLSearchParams() };
  const answer = route?.handle({ ...exchange, world, memberId: ADA_ID, now: world.now } as never);
  const { transactions } = answer as { transactions: CardTransaction[] };
  // Drops the settled ones, so the expected list also says how many are pending.
  expect(transactions.map(({ status }) => status).filter((status) => status === 'PENDING')).toEqual(pending);
});

// The statuses follow the order of the two charges: first the one with the default wait, then the
// one that posts after a minute.
test.each([
  ['an hour later', 1, ['PENDING', 'SETTLED']],
  ['two days later', 48, ['SETTLED', 'SETTLED']],
])('%s the activity and the card’s transactions say the same about what was bought', (_, hours, statuses) => {
  let now = Date.parse('2026-03-10T15:00:00Z');
  const world = new World(() => new Date(now));
  const [account] = creditAccountsOf(world, ADA_ID);
  const card = { id: account?.walletId ?? 0, cents: 40_00 };
  const purchase = { description: 'Lamps', category: 'SHOPPING', totalCents: 40_00, tenders: { card } } as const;
  // 60,000 ms after the purchase. An hour later this one is settled while its twin still waits,
  // and after 48 hours both are.
  const postsAt = new Date(now + 60_000).toISOString();
  const ids = [charge(world, ADA_ID, purchase), charge(world, ADA_ID, { ...purchase, postsAt })].map(({ id }) => id);
  now += hours * 3_600_000;

  const route = transactionRoutes.find(({ path }) => path.endsWith('/transactions/:transactionId'));
  // Looks up one purchase through the card's own route, to set against what the activity list says
  // of the same id.
  const onCard = (transactionId: string) => {
    const params = { cardId: account?.cards[0]?.cardId, transactionId };
    const transaction = route?.handle({ params, world, memberId: ADA_ID, now: world.now } as never);
    return (transaction as CardTransaction | undefined)?.status;
  };
  const activity = activityOf(world, ADA_ID, ['CARD_TRANSACTIONS']);
  // The ids are mapped in the order of the charges, and both views are held to the same array. If
  // either one worked out pending by its own rule, one of the two checks would fail.
  expect(ids.map((id) => activity.find(({ uuid }) => uuid === id)?.viewState)).toEqual(statuses);
  expect(ids.map(onCard)).toEqual(statuses);
});

test('a purchase of which a part was refunded lists the points that it still earns', () => {
  const { world, account } = setUp('2026-03-10T15:00:00Z');
  const card = { id: account.walletId, cents: 100_00 };
  const purchase = { description: 'Lamps', category: 'SHOPPING', totalCents: 100_00, tenders: { card } } as const;
  const { id: transactionId } = charge(world, ADA_ID, { ...purchase, earn: { points: 100 } });
  // Gives back 60.00 of the 100.00, on the card that paid.
  refundPart(world, ADA_ID, transactionId, { totalCents: 60_00, tenders: { card: { ...card, cents: 60_00 } } });
  const params = { cardId: account.cards[0]?.cardId, transactionId };
  const route = transactionRoutes.find(({ path }) => path.endsWith('/transactions/:transactionId'));
  const shown = route?.handle({ world, memberId: ADA_ID, now: world.now, params } as never);
  // The purchase earned 100 points, and 40.00 of its 100.00 still stands, so 40 points remain.
  expect(shown).toMatchObject({ benefits: [{ name: 'Points earned', amount: 40 }] });
});

test('a payoff that the bank takes back leaves the statement due', () => {
  let now = '2026-02-28T15:00:00Z';
  const world = new World(() => new Date(now));
  const [account] = creditAccountsOf(world, ADA_ID);
  if (!account) throw new Error('no card');
  const card = { id: account.walletId, cents: 500_00 };
  // Charged on 28 February, so the rent is part of the statement that is due in March.
  const { id: paysOff } = charge(world, ADA_ID, { description: 'Rent', category: 'RENT', tenders: { card } });
  now = '2026-03-01T15:00:00Z';
  const due = () => centsOfMoney(accountSummaryOf(world, ADA_ID, account).remainingStatementBalance);
  const before = due();
  const payoff = { tenders: { bank: { id: 3101, cents: 500_00 } }, earn: { card }, paysOff };
  const { id } = charge(world, ADA_ID, { description: 'Payoff', category: 'PAYMENT', ...payoff });
  // The payoff comes a month after the rent it pays off. `towardStatements` doesn't find the rent
  // among March's entries, so the full 500.00 counts toward the statement.
  expect(due()).toBe(before - 500_00);
  refund(world, ADA_ID, id);
  // The payoff and its reversal are both left out of March's credits: the one because its id was
  // undone, the other because it refunds an entry of the month.
  expect(due()).toBe(before);
});

test.each([
  { whose: 'the member’s own', role: 'OWNER', becomes: 'ACTIVE' },
  { whose: 'an authorized user’s', role: 'PARTNER', becomes: 'FROZEN' },
])('$whose frozen card is $becomes once it is replaced for a fee', ({ role, becomes }) => {
  const { world, account } = setUp('2026-03-10T15:00:00Z');
  const [own] = account.cards;
  if (!own) throw new Error('no card');
  // The spread makes a separate object, so the two cards have their own status from here on.
  if (role !== 'OWNER') account.cards.push({ ...own, cardId: 'theirs', role: 'PARTNER' });
  // The last card is the one just added or, with nothing added, the owner's. The owner's case
  // relies on the account holding a single card at this point.
  const card = account.cards.at(-1) ?? own;
  // Frozen in both cases, so the second also shows that the replacement goes through while the
  // owner's card is frozen.
  own.cardStatus = 'FROZEN';
  card.cardStatus = 'FROZEN';
  const route = controlRoutes.find(({ method, path }) => method === 'POST' && path.endsWith('/replace'));
  const body = { reason: 'LOST', cardDesign: 'STANDARD_PACKAGING', shippingSpeed: 'PRIORITY', idempotencyKey: 'key' };
  route?.handle({ world, memberId: ADA_ID, now: world.now, params: { cardId: card.cardId }, body } as never);
  // Whatever the status becomes, the replacement has to be activated again.
  expect(card).toMatchObject({ cardStatus: becomes, isActivated: false });
});

/** Applies for Eli and waits for the decision. */
function applyForCard(cardProduct: string, { income = 90_000, housing = 1000 } = {}) {
  // The defaults are finances that get approved. The clock is a variable because the decision is
  // taken at a later time than the application.
  let now = new Date('2026-03-10T15:00:00Z');
  const world = new World(() => now);
  const member = findMember(world, ELI_ID) as Member;
  // As after the sign-up.
  member.dateOfBirth = undefined;
  function ask(method: string, end: string, body: object, params = {}) {
    const route = applicationRoutes.find((known) => known.method === method && known.path.endsWith(end));
    return route?.handle({ world, memberId: ELI_ID, now: world.now, params, body } as never) as CardApplication;
  }
  // The id that comes back goes into the params of the later steps, which run in this order:
  // details, finances, then the submission with its agreements.
  const { id: applicationId } = ask('POST', '/applications', { cardProduct });
  const financialInfo = {
    totalAnnualIncome: { amount: income },
    monthlyMortgageOrRentPayment: { amount: housing },
    incomeSource: 'EMPLOYED',
    last4Digits: '1234',
  };
  const currentAddress = { streetAddress: '27 Linden Place', city: 'Brooklyn', state: 'NY', zipCode: '11201' };
  ask('PATCH', '/personal-info', { currentAddress, dateOfBirth: '1999-05-04' }, { applicationId });
  ask('PUT', '/financial-info', { financialInfo }, { applicationId });
  const agreements = ['ELECTRONIC_COMMUNICATIONS', 'CREDIT_TERMS'];
  ask('POST', '/submit', { agreements }, { applicationId });
  now = new Date('2026-03-10T16:00:00Z');
  decideCardApplications(world);
  // The application is decided here but no offer accepted, so no card exists until a test posts to
  // `/accept`.
  return { world, member, applicationId, ask };
}

test('a new card keeps the offered APR and the birth date, and its fee is charged also while banks decline payments', () => {
  const { world, member, applicationId, ask } = applyForCard('TOLVO');
  const { offer } = ask('GET', '/:applicationId', {}, { applicationId });

  // Set before accepting, so a fee that was taken by bank payment would be declined. The 95.00 has
  // to be in the books all the same.
  banks(world).declinesNext = true;
  ask('POST', '/accept', { offerId: offer?.offerId }, { applicationId });
  expect(booksOf(world, ELI_ID).entries.at(-1)).toMatchObject({ description: 'Annual fee', totalCents: 95_00 });
  // `applyForCard` cleared the member's own date, so this one can only come from the application.
  expect(memberClaims(world, member).dateOfBirth).toBe('1999-05-04');
  const [account] = creditAccountsOf(world, ELI_ID);
  // `purchaseAprOf` falls back to 24.49 for an account without a rate. An offer at any other rate
  // passes only if accepting it stored that rate on the account.
  expect(account && accountSummaryOf(world, ELI_ID, account).purchaseAprPct).toBe(offer?.purchaseApr);
});

test.each([
  ['ELBRIN', 'APPROVED_PENDING_COUNTEROFFER_ACCEPTANCE'],
  ['TOLVO', 'APPROVED_PENDING_ACCEPTANCE'],
  ['SAPREL', 'DRAFT'],
])('who was offered a Vantor in place of a Morvane and asks for %s finds it %s', (cardProduct, status) => {
  const { ask } = applyForCard('ELBRIN', { income: 50_000 });
  // An income of 50,000 turned the ELBRIN application into a counteroffer of TOLVO. Asking for
  // ELBRIN again finds that counteroffer, asking for TOLVO finds it as a plain approval, and
  // SAPREL starts a new draft.
  expect(ask('POST', '/applications', { cardProduct })).toMatchObject({
    status,
    cardProduct: cardProduct === 'SAPREL' ? 'SAPREL' : 'TOLVO',
  });
});

// The first applicant has no housing costs, so the income alone decides. For the second, twelve
// months at 2,000 take 24,000 of the 30,000. The second column completes the test's name and is
// also the text sought in the message.
test.each([
  [{ income: 9000, housing: 0 }, 'too low for the card.'],
  [{ income: 30_000, housing: 2000 }, 'too low for your housing costs.'],
])('a declined applicant with %j reads that the income is %s, and isn’t offered the card again', (finances, reason) => {
  const { world } = applyForCard('SAPREL', finances);
  expect(messages(world).at(-1)?.text).toContain(reason);
  const attributes = accountRoutes.find(({ path }) => path.endsWith('/account/attributes'));
  // The declined hold makes `attributesOf` return early. Without it Eli, who has no Zelk card,
  // would get an offer in the wallet.
  expect(attributes?.handle({ world, memberId: ELI_ID } as never)).toEqual({
    isActiveCardholder: false,
    wallet: {},
    upsellPlacements: [],
  });
});

test('a frozen card declines purchases', () => {
  const { world, account } = setUp('2026-03-10T15:00:00Z');
  // The charge names the wallet's id, not a card, so all cards of the account are frozen.
  for (const card of account.cards) card.cardStatus = 'FROZEN';
  const tenders = { card: { id: account.walletId, cents: 5_00 } };
  expect(() => charge(world, ADA_ID, { description: 'Coffee', category: 'DINING', tenders })).toThrow('frozen');
});

test('whoever gets their first card counts as a cardholder', () => {
  const { world } = setUp('2026-03-10T15:00:00Z');
  // Finds the member and builds the claims anew, so the second check sees the card issued in
  // between.
  const groups = () => memberClaims(world, findMember(world, ELI_ID) as Member).groups;
  expect(groups()).not.toContain('Cardholders');
  issueCard(world, ELI_ID, { cardProduct: 'TOLVO' });
  // Compares the order as well, and shows that the loyalty group isn't lost.
  expect(groups()).toEqual(['Cardholders', 'Loyalty Members']);
});
