/** @jest-environment node */
import type { CheckoutSettings } from '@core/features/bill-pay/types';
import type { VenmoLinkedAccount } from '@core/features/wallet/types';
import type { Cents } from '@core/services/format/money';
import { DAY_MS } from '../../kit/clock.ts';
import { World } from '../../kit/world.ts';
import { scheduledPaymentsOf } from '../account/scheduled-payments.ts';
import { runDueAutopays } from '../autopay/run.ts';
import { saveAutopay } from '../autopay/save.ts';
import { activityOf } from '../books/activity.ts';
import { booksOf, cardBalanceOf } from '../books/balances.ts';
import { banks } from '../books/transactions.ts';
import { answerRent } from '../concierge/answers/account.ts';
import type { Question } from '../concierge/answers/types.ts';
import { messages } from '../identity/messages.ts';
import { creditRoutes } from '../rent/credit-routes.ts';
import { advanceDebits } from '../rent/failed-debits.ts';
import type { LedgerEntry } from '../rent/ledger.ts';
import { checkRecordOf } from '../rent/mailed-checks.ts';
import { paymentHistory, trackingRoutes } from '../rent/tracking-routes.ts';
import { updateVirtualAccount, virtualAccountOf } from '../rent/virtual-account-routes.ts';
import { BIRCH_HOLLOW_UUID, homeOf, homesOf } from '../residence/homes.ts';
import { landlordRoutes } from '../residence/landlord-routes.ts';
import { removeHome } from '../residence/remove-home.ts';
import { connectHome, disconnectHome, withHome } from '../residence/switch-home.ts';
import { DEV_ID } from '../start/members.ts';
import { accountsOf } from '../wallet/accounts.ts';
import { factsOf } from '../wallet/records.ts';
import { payByCheck } from './check.ts';
import { billPayHomeOf, billPayHomeRoutes, type LenderLoan } from './homes.ts';
import { lenderRoutes, runDueLenderAutopays } from './lender.ts';
import { sendBillPayment } from './payments.ts';
import { portalRoutes } from './portal.ts';
import { portalPaymentRoutes } from './portal-payments.ts';
import { venmoBillPayRoutes } from './venmo.ts';
import { provisioningRoutes } from './virtual-account.ts';

const [CARD, BANK] = [2402, 3401];
let now: Date;
let world: World;

beforeEach(() => {
  now = new Date('2027-01-10T15:00:00.000Z');
  world = new World(() => now);
});

const payer = () => ({ world, memberId: DEV_ID, now: () => now });
const owed = () => cardBalanceOf(world, DEV_ID, CARD);

function cancelCheck(checkId: string) {
  const cancel = trackingRoutes.find(({ path }) => path === '/check/:checkId/cancellation');
  cancel?.handle({ ...payer(), params: { checkId }, query: new URLSearchParams() } as never);
}

function passDays(days: number) {
  now = new Date(now.getTime() + days * DAY_MS);
  runDueAutopays(world);
  runDueLenderAutopays(world);
}

test('points become a credit that is named after what the member pays for', () => {
  const buyCredit = () => {
    const purchase = creditRoutes.find(({ method }) => method === 'POST');
    purchase?.handle({ ...payer(), headers: {}, body: { points: 1000 } } as never);
  };
  buyCredit();
  withHome(world, DEV_ID, BIRCH_HOLLOW_UUID, buyCredit);
  const titles = activityOf(world, DEV_ID, ['CREDITS']).map(({ title }) => title);
  expect(titles.slice(0, 2)).toEqual(['Payment credit', 'Rent credit']);
});

test.each([
  { days: 0, pointAmount: 0, charged: 1669_95, left: 0 },
  { days: 2, pointAmount: 0, charged: 1669_95, left: 19_95 },
  { days: 2, pointAmount: 2000, charged: 1658_95, left: 19_95 },
])('a FedEx check that is canceled: %j', ({ days, pointAmount, charged, left }) => {
  Object.assign(homeOf(world, DEV_ID)?.landlord ?? {}, { checkMailType: 'FEDEX_TWO_DAY' });
  const request = { amount: 1650, requestId: 'request-1', creditCardId: CARD, pointAmount };
  const check = payByCheck(payer(), request);
  const { id: checkId } = check;
  payByCheck(payer(), request);
  expect(owed()).toBe(charged);

  const { funds } = accountsOf(world, DEV_ID);
  const held = funds[BANK] ?? 0;
  passDays(days);
  advanceDebits(world);
  expect([owed(), funds[BANK]]).toEqual(days === 0 ? [charged, held] : [0, held - charged]);
  if (days > 0) {
    // Which would charge the postage that was spent.
    banks(world).declinesNext = true;
    expect(() => cancelCheck(checkId)).toThrow('declined');
    expect([owed(), funds[BANK]]).toEqual([0, held - charged]);
  }
  for (const _ of [1, 2]) cancelCheck(checkId);
  expect([owed(), funds[BANK]]).toEqual([left, held]);
  expect(checkRecordOf(check, now).cancellation?.refundCents).toBe(charged - left);
});

test.each([
  { fundsAtRetry: 2000_00, expected: [0, 350_00], canceled: [0, 2000_00] },
  { fundsAtRetry: 10_00, expected: [1700_00, 10_00], canceled: [50_00, 10_00] },
])('a check that the bank doesn’t pay off at first is retried, and sent all the same', (retry) => {
  const { funds } = accountsOf(world, DEV_ID);
  funds[BANK] = 10_00;
  const { id } = payByCheck(payer(), { amount: 1650, requestId: 'request-1', creditCardId: CARD });
  const recordAfter = (days: number) => {
    passDays(days);
    advanceDebits(world);
    const query = new URLSearchParams();
    return paymentHistory({ ...payer(), params: {}, query }).payments.find((payment) => payment.id === id);
  };
  expect(recordAfter(1)).toMatchObject({ status: 'Action Required', retryCents: 1650_00 });
  funds[BANK] = retry.fundsAtRetry;
  expect(recordAfter(3)?.status).toBe('Sent');
  expect([owed(), funds[BANK]]).toEqual(retry.expected);
  cancelCheck(id);
  expect([recordAfter(3)?.status, owed(), funds[BANK]]).toEqual(['Reversed', ...retry.canceled]);
});

test('the same check again needs a yes until the first one has been delivered', () => {
  const mail = (requestId: string) => () => payByCheck(payer(), { amount: 1650, requestId, creditCardId: CARD });
  mail('request-1')();
  passDays(4);
  expect(mail('request-2')).toThrow('already on its way');
  passDays(1);
  expect(mail('request-2')).not.toThrow();
});

test('the same rent needs a yes, whichever ways the two payments take', () => {
  const mail = (requestId: string) => payByCheck(payer(), { amount: 1650, requestId, creditCardId: CARD });
  const send = (requestId: string, amountCents: number) =>
    sendBillPayment(payer(), {
      requestId,
      amountCents,
      description: 'Rent',
      cardId: CARD,
      useCredit: false,
      useZelkCash: false,
      flow: 'OUT_OF_NETWORK_VENMO',
      recipientName: 'Rosa',
    });
  mail('check-1');
  passDays(2);
  expect(() => send('venmo-1', 1650_00)).toThrow('A check for $1,650.00 is already on its way');
  send('venmo-2', 1700_00);
  expect(() => payByCheck(payer(), { amount: 1700, requestId: 'check-2', creditCardId: CARD })).toThrow(
    'A payment of $1,700.00 to Rosa is already on its way',
  );
});

test('owners pay their association by Venmo without a lease, and what they pay isn’t called rent', () => {
  factsOf(payer()).venmo = { username: 'dev' } as VenmoLinkedAccount;
  const pay = () => {
    const terms = { amountCents: 250_00, cardId: String(CARD), useZelkCash: false, useCredit: false };
    const body = { ...terms, recipientId: 'recipient-rosa', note: '' };
    const route = venmoBillPayRoutes.find(({ path }) => path === '/venmo/payments');
    return route?.handle({ ...payer(), params: {}, headers: { 'idempotency-key': 'key' }, body } as never);
  };
  expect(pay).toThrow('Upload your lease');
  homesOf(world, DEV_ID).currentUuid = BIRCH_HOLLOW_UUID;
  expect(pay()).toMatchObject({ description: 'Association dues' });
});

test('check autopay mails one check a month', () => {
  saveAutopay(world, DEV_ID, { method: 'ZELK_CARD', paymentDayOfMonth: 20, amount: 1650 });
  const owedAfter = [9, 1, 1, 31].map((days) => {
    passDays(days);
    return owed();
  });
  expect(owedAfter).toEqual([0, 1650_00, 1650_00, 3300_00]);
  expect(messages(world).at(-1)?.text).toMatch(/^Autopay sent your check to Rosa Petrakis\./);
});

test('a check that autopay can’t pay for shows with the payments to that landlord', () => {
  saveAutopay(world, DEV_ID, { method: 'ZELK_CARD', paymentDayOfMonth: 20, amount: 1650 });
  accountsOf(world, DEV_ID).wallet.creditCards = [];
  passDays(10);
  const { payments } = paymentHistory({ ...payer(), params: {}, query: new URLSearchParams() });
  expect(payments[0]).toMatchObject({
    status: 'Failed',
    paymentFlowType: 'OUT_OF_NETWORK_CARDLESS_PHYSICAL_CHECK',
    recipientName: homeOf(world, DEV_ID)?.landlord?.name,
  });
});

function turnOnLenderAutopay() {
  const [loan] = billPayHomeOf(world, DEV_ID, BIRCH_HOLLOW_UUID).loans as [LenderLoan];
  loan.autopay = {
    id: 'autopay',
    loanId: loan.id,
    amountCents: 6000_00 as Cents,
    paymentMethodId: accountsOf(world, DEV_ID).wallet.creditCards.find(({ id }) => id === CARD)?.uuid ?? '',
    scheduleDay: 31,
    useZelkCash: false,
    nextPaymentDate: '2027-01-31',
  };
  return loan.autopay;
}

function changeKind(method: 'DELETE' | 'PUT', kind: string, body = {}) {
  const route = billPayHomeRoutes.find((known) => known.method === method && known.path.endsWith(':kind'));
  return route?.handle({ ...payer(), params: { kind }, body } as never);
}

test('a home has a mortgage from when its lender gets the account numbers until they are disconnected', () => {
  const changes = [
    changeKind('PUT', 'VACCOUNT', { unitType: 'RENT' }),
    changeKind('PUT', 'VACCOUNT', { unitType: 'MORTGAGE' }),
    // For the association's dues.
    changeKind('PUT', 'VACCOUNT', { unitType: 'RENT' }),
    changeKind('DELETE', 'VACCOUNT'),
  ] as CheckoutSettings[];
  expect(changes.map(({ unitType }) => unitType)).toEqual(['RENT', 'MORTGAGE', 'MORTGAGE', 'RENT']);
});

test('only account numbers that the member has had go on drawing money, not those behind a portal', () => {
  const listed = () => scheduledPaymentsOf(world, DEV_ID).filter(({ title }) => title.endsWith('account numbers'));
  updateVirtualAccount(world, DEV_ID, { accountNumber: '7712345678', paymentPartyType: 'BANK_ACCOUNT' });
  changeKind('PUT', 'AI');
  expect(listed()).toHaveLength(0);
  changeKind('PUT', 'VACCOUNT');
  changeKind('DELETE', 'VACCOUNT');
  expect(listed()).toHaveLength(1);
});

test('a home’s record names the check as long as its rent is paid by check', () => {
  const readMethod = () => homeOf(world, DEV_ID)?.propertyManagerPaymentMethod;
  const initial = readMethod();
  changeKind('DELETE', 'CHECK');
  const disconnected = readMethod();
  changeKind('PUT', 'CHECK');
  expect([initial, disconnected, readMethod()]).toEqual(['PHYSICAL_CHECK', undefined, 'PHYSICAL_CHECK']);
});

test('a home’s first landlord is paid by check, and a later change doesn’t bring back checks that were disconnected', () => {
  homesOf(world, DEV_ID).currentUuid = BIRCH_HOLLOW_UUID;
  const [route] = landlordRoutes;
  const kindsAfter = (name: string) => {
    route?.handle({ ...payer(), params: {}, body: { name, paymentMethod: 'PHYSICAL_CHECK' } } as never);
    return billPayHomeOf(world, DEV_ID, BIRCH_HOLLOW_UUID).kinds;
  };
  expect(kindsAfter('Birch Hollow HOA')).toEqual(['RPPS', 'CHECK']);
  changeKind('DELETE', 'CHECK');
  expect(kindsAfter('Birch Hollow Association')).toEqual(['RPPS']);
});

test('disconnecting a way to pay stops its autopay, and connecting it again doesn’t restart it', () => {
  function reconnect(kind: string) {
    changeKind('DELETE', kind);
    changeKind('PUT', kind);
  }
  saveAutopay(world, DEV_ID, { method: 'ZELK_CARD', paymentDayOfMonth: 20, amount: 1650 });
  turnOnLenderAutopay();
  reconnect('CHECK');
  withHome(world, DEV_ID, BIRCH_HOLLOW_UUID, () => reconnect('RPPS'));
  passDays(31);
  expect(owed()).toBe(0);
});

test('removing a home ends its lender autopay for good', () => {
  turnOnLenderAutopay();
  const { connected } = homesOf(world, DEV_ID);
  const home = connected.find(({ uuid }) => uuid === BIRCH_HOLLOW_UUID);
  if (!home) throw new Error('no home');
  disconnectHome(world, DEV_ID, BIRCH_HOLLOW_UUID);
  passDays(60);
  homesOf(world, DEV_ID).connected.push(home);
  passDays(31);
  expect(owed()).toBe(0);
});

test('lender autopay can be turned off while another home is selected', () => {
  const { loanId } = turnOnLenderAutopay();
  const turnOff = lenderRoutes.find(({ method, path }) => method === 'DELETE' && path.endsWith('/autopay'));
  turnOff?.handle({ ...payer(), params: { loanId } } as never);
  passDays(60);
  expect(owed()).toBe(0);
});

test('a like payment to the same lender needs a yes, and autopay needs none', () => {
  const autopay = turnOnLenderAutopay();
  autopay.amountCents = 1184_50 as Cents;
  const route = lenderRoutes.find(({ path }) => path === '/rpps/payments');
  const send = (key: string, terms: object = {}) =>
    withHome(world, DEV_ID, BIRCH_HOLLOW_UUID, () => {
      const body = {
        loanId: autopay.loanId,
        amountCents: 1184_50,
        creditCardId: CARD,
        useZelkCash: false,
        useCredit: false,
      };
      return route?.handle({
        ...payer(),
        params: {},
        headers: { 'idempotency-key': key },
        body: { ...body, ...terms },
      } as never);
    });
  send('key-1');
  send('key-1');
  expect(() => send('key-2')).toThrow(
    expect.objectContaining({ refusal: expect.objectContaining({ code: 'PENDING_PAYMENT_EXISTS' }) }),
  );
  send('key-2', { amountCents: 200_00 });
  send('key-3', { forcePaymentInitiation: true });
  expect(owed()).toBe(2 * 1184_50 + 200_00);
  now = new Date('2027-01-31T15:00:00.000Z');
  send('key-4');
  runDueLenderAutopays(world);
  expect(owed()).toBe(4 * 1184_50 + 200_00);
});

test('lender autopay runs for a home that isn’t selected, and records a decline without charging', () => {
  const autopay = turnOnLenderAutopay();
  passDays(21);
  passDays(1);
  expect([owed(), autopay.nextPaymentDate]).toEqual([6000_00, '2027-02-28']);
  // The second payment is over the card's limit.
  passDays(27);
  expect([owed(), autopay.lastFailure?.date]).toEqual([6000_00, '2027-02-28']);
  const history = withHome(world, DEV_ID, BIRCH_HOLLOW_UUID, () =>
    paymentHistory({ ...payer(), params: {}, query: new URLSearchParams() }),
  );
  expect(history?.payments.slice(0, 2)).toMatchObject([
    { status: 'Failed', description: 'Mortgage payment ••••7358' },
    { status: 'Completed', description: 'Mortgage payment ••••7358' },
  ]);
  // The card's transactions name the category.
  expect(booksOf(world, DEV_ID).entries.at(-1)).toMatchObject({ category: 'MORTGAGE' });
  expect(messages(world).at(-1)?.text).toMatch(/^Your autopay to Keystone Loan Servicing didn’t go through/);
  expect(homeOf(world, DEV_ID)?.lineOne).toBe('163 Mill Street');
});

test('what a landlord draws counts for the home that he was given the numbers for and is paid as chosen there, until it is removed', () => {
  const millStreet = homeOf(world, DEV_ID)?.uuid ?? '';
  updateVirtualAccount(world, DEV_ID, {
    paymentPartyId: 3401,
    paymentPartyType: 'BANK_ACCOUNT',
    accountNumber: '771',
  });
  const cabin = homesOf(world, DEV_ID).connected.find(({ uuid }) => uuid === BIRCH_HOLLOW_UUID);
  if (!cabin) throw new Error('no home');
  connectHome(world, DEV_ID, cabin);
  expect(virtualAccountOf(world, DEV_ID)).toBeUndefined();
  updateVirtualAccount(world, DEV_ID, { paymentPartyId: CARD, paymentPartyType: 'ZELK_CARD' });

  const route = provisioningRoutes.find(({ path }) => path === '/bank/debits');
  const draw = (amountCents: number) => () =>
    route?.handle({ ...payer(), body: { accountNumber: '771', amountCents, payee: 'Rosa Petrakis' } } as never);
  const historyAt = (unitUuid: string) =>
    withHome(
      world,
      DEV_ID,
      unitUuid,
      () => paymentHistory({ ...payer(), params: {}, query: new URLSearchParams('startDate=2027-01-10') }).payments,
    );
  const owedBefore = owed();
  draw(1500_00)();
  expect(draw(90_000_00)).toThrow('There isn’t enough money in this account.');
  expect(owed()).toBe(owedBefore);
  expect(historyAt(millStreet)).toMatchObject([
    { status: 'Processing', amountCents: 1500_00 },
    { status: 'Failed', amountCents: 90_000_00 },
  ]);
  expect(historyAt(BIRCH_HOLLOW_UUID)).toEqual([]);
  expect(messages(world).at(-1)?.text).toMatch(/^Rosa Petrakis couldn’t collect \$90,000.00/);

  removeHome(world, DEV_ID, millStreet);
  expect(draw(100_00)).toThrow('There is no such account.');
});

test('a portal bills each month after the first until it is paid, the oldest first', () => {
  const ask = (method: string, path: string, body: object = {}) =>
    [...portalRoutes, ...portalPaymentRoutes]
      .find((route) => route.method === method && route.path === `/bill-pay/connection${path}`)
      ?.handle({ ...payer(), params: {}, headers: {}, body } as never);
  const passSeconds = (seconds: number) => {
    now = new Date(now.getTime() + seconds * 1000);
    ask('GET', '');
  };
  const seeBalance = () => {
    passSeconds(5);
    const { balanceCents, charges } = ask('GET', '/balance') as { balanceCents: number; charges: LedgerEntry[] };
    return [balanceCents, charges.flatMap(({ id, description }) => (id.startsWith('rent') ? description : []))];
  };
  // The evening of January 31 in New York.
  now = new Date('2027-02-01T01:00:00.000Z');
  const logIn = (host: string) => {
    ask('POST', '', { url: `https://${host}.porchlight.example`, username: 'dev', address: '', password: 'password' });
    passSeconds(5);
    ask('POST', '/code', { code: messages(world).findLast(({ code }) => code)?.code });
  };
  logIn('residents');
  expect(seeBalance()).toEqual([1712_40, ['Rent, February']]);

  now = new Date('2027-02-03T15:00:00.000Z');
  ask('POST', '/refresh');
  expect(seeBalance()).toEqual([2 * 1712_40, ['Rent, February', 'Rent, March']]);
  const terms = { useCredit: false, useZelkCash: false, flow: 'OUT_OF_NETWORK_PORTAL', bankAccountId: 3401 };
  sendBillPayment(payer(), { ...terms, requestId: 'portal', description: 'February rent', amountCents: 1712_40 });
  expect(seeBalance()).toEqual([1712_40, ['Rent, March']]);

  now = new Date('2027-03-03T15:00:00.000Z');
  logIn('hoa');
  expect(seeBalance()).toEqual([2 * 1712_40, ['Dues, March', 'Dues, April']]);

  const askConcierge = () => answerRent(payer() as Question).text;
  expect(askConcierge()).toContain('Your property portal shows a balance of **$3,424.80**.');
  sendBillPayment(payer(), { ...terms, requestId: 'both', description: 'Rent', amountCents: 2 * 1712_40 });
  expect(askConcierge()).toContain('There’s **nothing due** in your property portal.');
});
