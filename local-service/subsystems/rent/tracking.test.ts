/** @jest-environment node */
import type { HousingInvoice } from '@core/features/invoices/types';
import { DAY_MS } from '../../kit/clock.ts';
import { World } from '../../kit/world.ts';
import { balancesOf, booksOf, cardBalanceOf } from '../books/balances.ts';
import { charge } from '../books/transactions.ts';
import { accountSummaryOf } from '../card/account.ts';
import { creditAccountsOf } from '../card/cards.ts';
import { billingOf, collect } from '../card/payments.ts';
import { transactionRoutes } from '../card/transactions.ts';
import { messages } from '../identity/messages.ts';
import { pointsForCents } from '../loyalty/rates.ts';
import { LISTINGS, type Listing, toResidentUnit } from '../residence/buildings.ts';
import { homeOf } from '../residence/homes.ts';
import { removeHome } from '../residence/remove-home.ts';
import { connectHome } from '../residence/switch-home.ts';
import { ADA_ID, BEN_ID, CORA_ID, DEV_ID } from '../start/members.ts';
import { accountsOf } from '../wallet/accounts.ts';
import { advanceDebits, failDebit } from './failed-debits.ts';
import type { RentPayment } from './ledger.ts';
import { trackedOf } from './past-payments.ts';
import { payRent } from './pay.ts';
import { rentRoutes } from './routes.ts';
import { paymentHistory } from './tracking-routes.ts';
import { rentOf } from './world.ts';

let now: Date;
let world: World;

beforeEach(() => {
  now = new Date('2026-12-27T15:00:00.000Z');
  world = new World(() => now);
});

function recordAfter(days: number, id: string, memberId = ADA_ID) {
  now = new Date(now.getTime() + days * DAY_MS);
  advanceDebits(world);
  const request = { world, memberId, params: {}, query: new URLSearchParams(), now: () => now };
  return paymentHistory(request).payments.find((payment) => payment.id === id);
}

const pay = (method: { accountId: number } | { creditCardId: number }) =>
  payRent({ world, memberId: ADA_ID, now: () => now }, { amount: 1000, requestId: 'request-1', ...method });

test('a mailed check moves along with the clock', () => {
  expect(recordAfter(0, 'check-8801', BEN_ID)?.status).toBe('Sent');
  expect(recordAfter(2, 'check-8801', BEN_ID)?.paymentProgress?.map(({ isReached }) => isReached)).toEqual([
    true,
    true,
    true,
    false,
  ]);
  expect(recordAfter(3, 'check-8801', BEN_ID)?.status).toBe('Completed');
});

test('the default bank account pays off what a card payment charged, and the card’s statement stays due', () => {
  const { funds } = accountsOf(world, ADA_ID);
  const [account] = creditAccountsOf(world, ADA_ID);
  if (!account) throw new Error('no card');
  const read = () => [
    funds[3101],
    cardBalanceOf(world, ADA_ID, 2101),
    accountSummaryOf(world, ADA_ID, account).remainingStatementBalance.amount,
  ];
  const [held = 0, owed, due] = read();
  const { id } = pay({ creditCardId: 2101 });
  expect(recordAfter(1, id)?.status).toBe('Completed');
  recordAfter(1, id);
  expect(read()).toEqual([held - 1000_00, owed, due]);

  // The bank may still return it.
  failDebit(world, ADA_ID, rentOf(world, ADA_ID, now)?.payments[0] as RentPayment, now.toISOString());
  expect(read()).toEqual([held, Number(owed) + 1000_00, due]);
});

test.each([
  { fundsAtRetry: 1500_00, fundsLeft: 500_00, onCard: 0, step: /succeeded/, lastEmail: /Resolve it/ },
  { fundsAtRetry: 10_00, fundsLeft: 10_00, onCard: 1050_00, step: /return fee/, lastEmail: /\$50 return fee/ },
])(
  'a card payment that the bank can’t cover is retried once, and leaves $onCard on the card',
  ({ fundsAtRetry, fundsLeft, onCard, step, lastEmail }) => {
    const { funds } = accountsOf(world, ADA_ID);
    const cardBefore = cardBalanceOf(world, ADA_ID, 2101);
    const { id } = pay({ creditCardId: 2101 });
    funds[3101] = 0;
    expect(recordAfter(1, id)).toMatchObject({ status: 'Action Required', retryAt: '2026-12-31T15:00:00.000Z' });

    funds[3101] = fundsAtRetry;
    recordAfter(3, id);
    // The property has its rent either way.
    const record = recordAfter(3, id);
    expect(record?.status).toBe('Completed');
    expect(record?.paymentProgress?.at(-1)?.name).toMatch(step);
    expect([funds[3101], cardBalanceOf(world, ADA_ID, 2101) - cardBefore]).toEqual([fundsLeft, onCard]);
    expect(messages(world).at(-1)?.text).toMatch(lastEmail);
  },
);

test.each([
  { paidCents: 400_00, retryCents: 600_00, collected: 600_00 },
  { paidCents: 1000_00, retryCents: undefined, collected: 0 },
])('a retry collects only what a card payment of $paidCents cents has left', ({ paidCents, retryCents, collected }) => {
  const { funds } = accountsOf(world, ADA_ID);
  const [account] = creditAccountsOf(world, ADA_ID);
  if (!account) throw new Error('no card');
  const { id } = pay({ creditCardId: 2101 });
  funds[3101] = 0;
  recordAfter(1, id);
  funds[3101] = 5000_00;
  const billing = billingOf({ world, memberId: ADA_ID, account });
  const terms = { paymentId: 'by-hand', paymentType: 'ONE_TIME', amountType: 'FIXED_AMOUNT' } as const;
  const scheduledAt = now.toISOString();
  collect(world, billing, { ...terms, cents: paidCents, bankAccountId: '3101', scheduledAt, status: 'SCHEDULED' });
  expect(recordAfter(0, id)).toMatchObject({
    status: retryCents ? 'Action Required' : 'Completed',
    retryCents,
  });
  expect(recordAfter(4, id)?.status).toBe('Completed');
  expect(funds[3101]).toBe(5000_00 - paidCents - collected);
});

test('points that cover one charge on the card count for no other rent that the bank still has to pay', () => {
  const { funds } = accountsOf(world, ADA_ID);
  const [account] = creditAccountsOf(world, ADA_ID);
  const payer = { world, memberId: ADA_ID, now: () => now };
  const { id: olderId } = payRent(payer, { amount: 300, requestId: 'request-0', creditCardId: 2101 });
  const { id, entryId } = payRent(payer, { amount: 60, requestId: 'request-1', creditCardId: 2101 });
  const dinner = charge(world, ADA_ID, {
    description: 'Dinner',
    category: 'DINING',
    totalCents: 40_00,
    tenders: { card: { id: 2101, cents: 40_00 } },
  });
  funds[3101] = 0;
  expect(recordAfter(2, id)?.status).toBe('Action Required');
  funds[3101] = 500_00;
  for (const [useCaseIdentifier, cents] of [
    [entryId, 60_00],
    [dinner.id, 40_00],
  ] as const) {
    const pointAmount = pointsForCents(cents, 'STATEMENT_CREDIT');
    const body = { pointAmount, idempotencyKey: `${cents}`, useCase: 'TRANSACTION_PWP', useCaseIdentifier };
    const params = { cardId: account?.cards[0]?.cardId };
    transactionRoutes
      .find(({ method, path }) => method === 'POST' && path.endsWith('/statement-credits'))
      ?.handle({ world, memberId: ADA_ID, now: () => now, params, body } as never);
  }
  expect([id, olderId].map((paid) => recordAfter(0, paid)?.status)).toEqual(['Completed', 'Action Required']);
  recordAfter(4, id);
  expect(funds[3101]).toBe(200_00);
});

test.each([{ accountId: 3101 }, { creditCardId: 2101 }])(
  'what happens after a payment has arrived can’t undo it: %j',
  (method) => {
    const { wallet, funds } = accountsOf(world, ADA_ID);
    const { id } = pay(method);
    now = new Date(now.getTime() + 2 * DAY_MS);
    advanceDebits(world);
    funds[3102] = 0;
    wallet.bankAccounts = wallet.bankAccounts.filter((account) => account.id !== 3101);
    for (const account of wallet.bankAccounts) account.defaultAccount = account.id === 3102;
    expect(recordAfter(9, id)?.status).toBe('Completed');
  },
);

test('a bank payment from an account that is gone is returned and invoiced once', () => {
  const { wallet, funds } = accountsOf(world, ADA_ID);
  const before = funds[3101];
  const { id } = pay({ accountId: 3101 });
  wallet.bankAccounts = wallet.bankAccounts.filter((account) => account.id !== 3101);
  recordAfter(2, id);
  expect(recordAfter(1, id)).toMatchObject({ status: 'Returned', pointsEarned: 0 });
  expect(booksOf(world, ADA_ID).entries.at(-1)?.description).toMatch(/^Returned: /);
  expect(funds[3101]).toBe(before);
  expect(trackedOf(world, ADA_ID).invoices.filter(({ status }) => status === 'open')).toMatchObject([
    { invoiceType: 'INN_RENT', amountRemainingCents: 1025_00 },
  ]);
  expect(messages(world).map(({ text }) => text)).toEqual([
    expect.stringContaining('returned a housing payment of $1,000.00'),
  ]);
});

/** Returns the way back. */
function switchHome(memberId: string) {
  const former = homeOf(world, memberId);
  const listing = LISTINGS.find(({ apartment }) => apartment.name === '3A') as Listing;
  connectHome(world, memberId, toResidentUnit(listing));
  return () => former && connectHome(world, memberId, former);
}

test.each([
  { kind: 'a check in the mail', memberId: BEN_ID, id: 'check-8801' },
  { kind: 'a declined debit', memberId: CORA_ID, id: 'dues-1' },
])('$kind shows whichever home is selected', ({ memberId, id }) => {
  switchHome(memberId);
  expect(recordAfter(0, id, memberId)).toBeDefined();
});

test('what is settled stays with its home', () => {
  recordAfter(0, 'check-8801', BEN_ID);
  const switchBack = switchHome(BEN_ID);
  expect(recordAfter(5, 'check-8801', BEN_ID)).toBeUndefined();
  switchBack();
  expect(recordAfter(0, 'check-8801', BEN_ID)?.status).toBe('Completed');
});

const call = (memberId: string, wanted: string, params: Record<string, string>, body = {}) => {
  const route = rentRoutes.find(({ method, path }) => `${method} ${path}` === wanted);
  return route?.handle({
    world,
    memberId,
    params,
    body,
    query: new URLSearchParams('status=open'),
    now: () => now,
  } as never);
};

test('what the bank declined for a removed home can still be canceled, and shows with the next home', () => {
  const owed = cardBalanceOf(world, ADA_ID, 2101);
  const { id } = pay({ creditCardId: 2101 });
  accountsOf(world, ADA_ID).funds[3101] = 0;
  recordAfter(1, id);
  removeHome(world, ADA_ID, homeOf(world, ADA_ID)?.uuid ?? '');
  expect(recordAfter(0, id)).toMatchObject({ status: 'Action Required', recipientName: 'Alder Court' });
  switchHome(ADA_ID);
  call(ADA_ID, 'POST /payment/:paymentId/reversal', { paymentId: id });
  expect(recordAfter(0, id)?.status).toBe('Reversed');
  expect(cardBalanceOf(world, ADA_ID, 2101)).toBe(owed);
});

test.each(['kept', 'switched', 'removed'])('the invoice for a home that was %s can be paid', (change) => {
  if (change === 'switched') switchHome(DEV_ID);
  if (change === 'removed') removeHome(world, DEV_ID, homeOf(world, DEV_ID)?.uuid ?? '');
  const { invoices } = call(DEV_ID, 'GET /invoices', {}) as { invoices: HousingInvoice[] };
  const [invoice] = invoices;
  const bankAccountId = accountsOf(world, DEV_ID).wallet.bankAccounts[0]?.accountId;
  const body = { paymentMethodType: 'ach', bankAccountId, amountCents: invoice?.amountRemainingCents };
  call(DEV_ID, 'POST /invoices/:invoiceId/payment', { invoiceId: invoice?.id ?? '' }, body);
  expect(call(DEV_ID, 'GET /invoices', {})).toEqual({ invoices: [] });
  if (change === 'kept') expect(recordAfter(0, 'venmo-parking', DEV_ID)?.statusMessage).toMatch(/paid the invoice/);
});

test('a payment on its way to a removed home can still be canceled', () => {
  const before = accountsOf(world, ADA_ID).funds[3101];
  const { id } = pay({ accountId: 3101 });
  removeHome(world, ADA_ID, homeOf(world, ADA_ID)?.uuid ?? '');
  expect(recordAfter(0, id)).toMatchObject({ recipientName: 'Alder Court', allowedActions: ['CANCEL', 'REPORT'] });
  call(ADA_ID, 'POST /payment/:paymentId/cancellation', { paymentId: id });
  expect(accountsOf(world, ADA_ID).funds[3101]).toBe(before);
  expect(recordAfter(0, id)?.status).toBe('Cancelled');
});

test('a check for a removed home can still be stopped', () => {
  removeHome(world, BEN_ID, homeOf(world, BEN_ID)?.uuid ?? '');
  call(BEN_ID, 'POST /check/:checkId/cancellation', { checkId: 'check-8801' });
  expect(accountsOf(world, BEN_ID).funds[3201]).toBe(4_120_75 + 960_00);
  expect(recordAfter(1, 'check-8801', BEN_ID)?.status).toBe('Cancelled');
  expect(recordAfter(1, 'check-8801', BEN_ID)).toBeUndefined();
});

test('a card payment that fails for good is invoiced as a whole, since its points go back too', () => {
  const { wallet, funds } = accountsOf(world, ADA_ID);
  const points = () => balancesOf(world, ADA_ID).points;
  const before = points();
  const payer = { world, memberId: ADA_ID, now: () => now };
  const { id } = payRent(payer, { amount: 1000, requestId: 'request-1', creditCardId: 2101, pointAmount: 10_000 });
  funds[3101] = 0;
  recordAfter(1, id);
  wallet.creditCards = wallet.creditCards.filter((card) => card.id !== 2101);
  recordAfter(3, id);
  expect(points()).toBe(before);
  expect(trackedOf(world, ADA_ID).invoices[0]).toMatchObject({ status: 'open', amountRemainingCents: 1025_00 });
});

test('a failed debit is retried on time while another home is selected', () => {
  const { funds } = accountsOf(world, CORA_ID);
  recordAfter(0, 'dues-1', CORA_ID);
  switchHome(CORA_ID);
  recordAfter(3, 'dues-1', CORA_ID);
  expect(funds[3301]).toBe(18_406_52 - 640_00);
});
