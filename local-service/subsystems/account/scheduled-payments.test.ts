/** @jest-environment node */
import type { ClosureSummary } from '@core/features/account/types';
import { canStop } from '@core/features/payment-schedule/rules';
import type { Cents } from '@core/services/format/money';
import { World } from '../../kit/world.ts';
import { runDueAutopays } from '../autopay/run.ts';
import { saveAutopay as saveRentAutopay } from '../autopay/save.ts';
import { billPayHomeOf, type LenderLoan } from '../bill-pay/homes.ts';
import { runDueLenderAutopays } from '../bill-pay/lender.ts';
import { booksOf, cardBalanceOf } from '../books/balances.ts';
import { charge, refund } from '../books/transactions.ts';
import { creditAccountsOf } from '../card/cards.ts';
import { controlRoutes } from '../card/controls.ts';
import { billingOf, runDueCardPayments } from '../card/payments.ts';
import { saveAutopay as saveMortgageAutopay } from '../mortgage/autopay.ts';
import { loanOf } from '../mortgage/loan.ts';
import { serviceLoans } from '../mortgage/run.ts';
import { addPharmacyCredit } from '../pharmacy/credit.ts';
import { advanceDebits } from '../rent/failed-debits.ts';
import { payRent } from '../rent/pay.ts';
import { postMonthlyRent, rentOf } from '../rent/world.ts';
import { BIRCH_HOLLOW_UUID, homeOf, homesOf } from '../residence/homes.ts';
import { removeHome } from '../residence/remove-home.ts';
import { ADA_ID, CORA_ID, DEV_ID } from '../start/members.ts';
import { accountsOf } from '../wallet/accounts.ts';
import { firstSteps } from './first-steps.ts';
import { accountAreaRoutes } from './routes.ts';
import { scheduledPaymentsOf } from './scheduled-payments.ts';

/**
 * World gets a closure that reads this variable, so assigning a new date moves the clock of a
 * world that already exists. Both are set anew before each test, which keeps payments made in one
 * test out of the next.
 */
let now: Date;
let world: World;

beforeEach(() => {
  now = new Date('2027-03-10T15:00:00Z');
  world = new World(() => now);
});

/** Ada has booked a stay that she pays at the hotel. */
const STAY = 'Stay at Canal & Sand';
/** What nobody draws by itself, and closing the account doesn't settle. */
const [ADA_OWES, CORA_OWES] = ['Zelk Card ••••0087 balance', 'Zelk Card ••••4412 balance'];
const DEV_OWES = 'Invoice for Garage rent';

/**
 * Gives Ada one entry of each kind that she can stop: a card autopay, a one-time card payment and
 * a rent autopay. The card records are written straight into her billing, while the rent autopay
 * goes through its own save function.
 */
function scheduleForAda() {
  const [account] = creditAccountsOf(world, ADA_ID);
  if (!account) throw new Error('no card');
  charge(world, ADA_ID, {
    description: 'Sofa',
    category: 'SHOPPING',
    tenders: { card: { id: account.walletId, cents: 900_00 } },
  });
  const billing = billingOf({ world, memberId: ADA_ID, account });
  // The account is a string here, as billing keeps it, while the expected list has the number
  // 3101, because cardPayments converts it.
  const terms = { bankAccountId: '3101', amountType: 'FIXED_AMOUNT', cents: 50_00 } as const;
  billing.autopay = { ...terms, daysBeforeDue: 0, dueDate: '2027-03-25' };
  const scheduledAt = '2027-03-20T12:00:00.000Z';
  billing.payments.push({ ...terms, paymentId: 'one', paymentType: 'ONE_TIME', scheduledAt, status: 'SCHEDULED' });
  saveRentAutopay(world, ADA_ID, { method: 'ACH', paymentDayOfMonth: 1, percentageOfBalance: 60 });
}

/**
 * The default is worked out at each call, so it reads the wallet of the current world. The test
 * about a replaced card passes a card's id instead, which makes the same mortgage autopay draw on
 * a card.
 */
function scheduleForCora(paymentAccountId = accountsOf(world, CORA_ID).wallet.bankAccounts[0]?.accountId ?? '') {
  const loan = loanOf(world, CORA_ID, homeOf(world, CORA_ID)?.loanUuid);
  // This one is only noted on the loan. It is listed without a stop, so it has to outlast both the
  // closing of the account and the removal of the home.
  loan.externalAutopay = { recurrence: 'MONTHLY', nextPaymentDate: '2027-04-01' };
  const recurringPayment = { escrowPayment: { totalAmount: 681.26 } };
  saveMortgageAutopay(world, loan, { paymentAccountId, paymentDate: '2027-04-05', recurringPayment }, 'key');
}

/**
 * The lender's autopay names its card by uuid, so the uuid of wallet card 2402 is looked up first.
 * The list translates it back, which is why the test expects 2402 as the source.
 */
function scheduleForDev() {
  const [loan] = billPayHomeOf(world, DEV_ID, BIRCH_HOLLOW_UUID).loans as [LenderLoan];
  const paymentMethodId = accountsOf(world, DEV_ID).wallet.creditCards.find(({ id }) => id === 2402)?.uuid ?? '';
  const terms = { id: 'autopay', loanId: loan.id, amountCents: 1184_50 as Cents, paymentMethodId, useZelkCash: false };
  loan.autopay = { ...terms, scheduleDay: 31, nextPaymentDate: '2027-03-31' };
}

// Titles stand in the order in which the sources are joined, and each place in from belongs to the
// title at the same place. An undefined there means that the entry names neither a bank account
// nor a card. What goesOn lists is both what canStop refuses and what is left after closing.
test.each([
  {
    memberId: ADA_ID,
    schedule: scheduleForAda,
    titles: ['Rent autopay', 'Zelk Card autopay', 'Zelk Card payment', STAY, ADA_OWES],
    from: [3101, 3101, 3101, 2101, undefined],
    goesOn: [STAY, ADA_OWES],
  },
  {
    memberId: CORA_ID,
    schedule: scheduleForCora,
    titles: ['Mortgage autopay', 'Autopay set up with UWM', 'Retry of HOA dues', CORA_OWES],
    from: [3301, undefined, 3301, undefined],
    goesOn: ['Autopay set up with UWM', 'Retry of HOA dues', CORA_OWES],
  },
  {
    memberId: DEV_ID,
    schedule: scheduleForDev,
    titles: ['Mortgage autopay', DEV_OWES],
    from: [2402, undefined],
    goesOn: [DEV_OWES],
  },
])('closing an account ends what it names: $titles', ({ memberId, schedule, titles, from, goesOn }) => {
  schedule();
  const listed = scheduledPaymentsOf(world, memberId);
  expect(listed.map(({ title }) => title)).toEqual(titles);
  // An entry names a bank account or a card, so one column can hold either id.
  expect(listed.map(({ bankAccountId, cardId }) => bankAccountId ?? cardId)).toEqual(from);
  const autopays = listed.filter(({ isAutopay }) => isAutopay);
  // The space before the word matters: 'Autopay set up with UWM' doesn't end in ' autopay', and it
  // isn't flagged as one either.
  expect(autopays.map(({ title }) => title)).toEqual(titles.filter((title) => title.endsWith(' autopay')));
  expect(listed.filter((payment) => !canStop(payment)).map(({ title }) => title)).toEqual(goesOn);

  // The handler is called directly, with just the fields this test gives it. If the route weren't
  // found, nothing would be stopped and the next expectation would fail.
  const close = accountAreaRoutes.find(({ method, path }) => method === 'POST' && path === '/user/account/closure');
  close?.handle({ world, memberId, now: () => now } as never);
  expect(scheduledPaymentsOf(world, memberId).map(({ title }) => title)).toEqual(goesOn);

  // Counted after closing, so that entries made by the closing itself don't matter. Three months
  // later the four runs must not have added a single one.
  const entries = booksOf(world, memberId).entries.length;
  now = new Date('2027-06-10T15:00:00Z');
  for (const run of [runDueCardPayments, runDueAutopays, runDueLenderAutopays, serviceLoans]) run(world);
  expect(booksOf(world, memberId).entries).toHaveLength(entries);
});

// Entries without a unitUuid, such as Ada's card payments, aren't tied to a home and go on. Dev's
// row names the home to remove, while the other two fall back to the one that homeOf gives.
test.each([
  { memberId: ADA_ID, schedule: scheduleForAda, goesOn: ['Zelk Card autopay', 'Zelk Card payment', STAY, ADA_OWES] },
  {
    memberId: CORA_ID,
    schedule: scheduleForCora,
    goesOn: ['Autopay set up with UWM', 'Retry of HOA dues', CORA_OWES],
  },
  { memberId: DEV_ID, schedule: scheduleForDev, unitUuid: BIRCH_HOLLOW_UUID, goesOn: [DEV_OWES] },
])('removing a home ends what is paid for it: $goesOn go on', ({ memberId, schedule, unitUuid, goesOn }) => {
  schedule();
  removeHome(world, memberId, unitUuid ?? homeOf(world, memberId)?.uuid ?? '');
  expect(scheduledPaymentsOf(world, memberId).map(({ title }) => title)).toEqual(goesOn);
});

test('rent that is late is owed, but not what is on its way or has yet to fall due', () => {
  const payer = { world, memberId: ADA_ID, now: () => now };
  // Looks for the exact title 'Rent', which the autopay doesn't have.
  const lateRent = () => scheduledPaymentsOf(world, ADA_ID).find(({ title }) => title === 'Rent');
  rentOf(world, ADA_ID, now);
  expect(lateRent()).toBeUndefined();
  now = new Date('2027-04-21T15:00:00Z');
  postMonthlyRent(world);
  // The amount is in dollars and the list is in cents. These 500 are still pending, so the
  // expected 1640_00 is what remains of the late rent without them.
  payRent(payer, { amount: 500, requestId: 'request-1', accountId: 3101 });
  expect(lateRent()).toMatchObject({ payee: 'Alder Court', amountCents: 1640_00, date: '2027-04-01', isOwed: true });
});

test('a mortgage payment that is late is owed, too', () => {
  // The result isn't used. The list goes through the loans that the world already holds and
  // doesn't look one up from a home, so this has to come first.
  loanOf(world, CORA_ID, homeOf(world, CORA_ID)?.loanUuid);
  const owed = () => scheduledPaymentsOf(world, CORA_ID).find(({ payee }) => payee === 'UWM');
  expect(owed()).toBeUndefined();
  // Due on 1 April, the payment counts as late from 2 April, because the due day must lie before
  // today.
  now = new Date('2027-04-02T15:00:00Z');
  expect(owed()).toMatchObject({ amountCents: 3184_62, date: '2027-04-01', isOwed: true });
});

test('an owner’s autopays name the loan, and who gets the dues, which aren’t called rent', () => {
  scheduleForDev();
  // The rent autopay is saved without naming a home, so Birch Hollow is made the current one
  // first.
  homesOf(world, DEV_ID).currentUuid = BIRCH_HOLLOW_UUID;
  Object.assign(homeOf(world, DEV_ID) ?? {}, { landlord: { name: 'Birch Hollow HOA' } });
  billPayHomeOf(world, DEV_ID, BIRCH_HOLLOW_UUID).kinds.push('CHECK');
  saveRentAutopay(world, DEV_ID, { method: 'ZELK_CARD', paymentDayOfMonth: 20, amount: 250 });
  // Rent autopays come first among the sources and lender autopays after them, so the first two
  // entries are the two set up here.
  expect(scheduledPaymentsOf(world, DEV_ID).slice(0, 2)).toMatchObject([
    { title: 'Check autopay', payee: 'Birch Hollow HOA' },
    { title: 'Mortgage autopay', payee: 'Keystone Loan Servicing ••••7358' },
  ]);
});

test('a bank payment on its way is named until it arrives, also after its home is removed', () => {
  // Still the 10th in New York, whose days count.
  now = new Date('2027-03-11T02:00:00Z');
  const payer = { world, memberId: ADA_ID, now: () => now };
  // Account 3102 is used here, so the entry has to name the account that was paid from, not just
  // the first of the wallet.
  payRent(payer, { amount: 300, requestId: 'request-1', accountId: 3102 });
  const unitUuid = homeOf(world, ADA_ID)?.uuid ?? '';
  removeHome(world, ADA_ID, unitUuid);
  const debits = () => scheduledPaymentsOf(world, ADA_ID).filter(({ isAlreadyMade }) => isAlreadyMade);
  expect(debits()).toEqual([
    expect.objectContaining({
      isAlreadyMade: true,
      unitUuid,
      amountCents: 300_00,
      date: '2027-03-12',
      bankAccountId: 3102,
    }),
  ]);
  // 02:00 UTC on the 13th is 21:00 on the 12th in New York, the very day the debit is dated. Once
  // advanceDebits has run on that day, the entry has to be gone.
  now = new Date('2027-03-13T02:00:00Z');
  advanceDebits(world);
  expect(debits()).toEqual([]);
});

test('what the bank is about to pay off of a card isn’t owed as well', () => {
  const owed = () => scheduledPaymentsOf(world, ADA_ID).find(({ title }) => title === ADA_OWES)?.amountCents;
  const before = owed();
  // Rent paid with the card puts 300_00 on it, and a bank debit of the same amount is to pay it
  // off the next day. The balance and the debit cancel out, so what is owed stays as before.
  payRent({ world, memberId: ADA_ID, now: () => now }, { amount: 300, requestId: 'request-1', creditCardId: 2101 });
  const [payoff] = scheduledPaymentsOf(world, ADA_ID).filter(({ isAlreadyMade }) => isAlreadyMade);
  expect(payoff).toMatchObject({ amountCents: 300_00, date: '2027-03-11', bankAccountId: 3101 });
  expect(owed()).toBe(before);

  // The payoff now meets an empty account. What is owed still doesn't change after the debits have
  // advanced, so the 300_00 must still be counted as the bank's to collect.
  accountsOf(world, ADA_ID).funds[3101] = 0;
  now = new Date('2027-03-12T15:00:00Z');
  advanceDebits(world);
  expect(owed()).toBe(before);
  // Without a bank account nothing is left to collect from, so the 300_00 becomes part of what the
  // member owes on the card.
  accountsOf(world, ADA_ID).wallet.bankAccounts = [];
  expect(owed()).toBe(Number(before) + 300_00);
});

// Cora's schedule takes the card's id, while Dev's ignores the argument and finds card 2402
// itself.
test.each([
  { memberId: CORA_ID, cents: 3184_62, schedule: (card: string) => scheduleForCora(card) },
  { memberId: DEV_ID, cents: 1184_50, schedule: scheduleForDev },
])('a mortgage autopay of $cents cents goes on with the card that replaces a lost one', (autopay) => {
  const { memberId, cents, schedule } = autopay;
  const [account] = creditAccountsOf(world, memberId);
  const [card] = account?.cards ?? [];
  if (!account || !card) throw new Error('no card');
  schedule(card.cardId);
  const replace = controlRoutes.find(({ method, path }) => method === 'POST' && path.endsWith('/replace'));
  const body = { reason: 'LOST', cardDesign: 'STANDARD_PACKAGING', idempotencyKey: 'key' };
  replace?.handle({ world, memberId, now: () => now, params: { cardId: card.cardId }, body } as never);
  // The mortgage autopay is the first entry for both members. Its cardId is found by uuid, so it
  // would be undefined if the autopay still named the lost card.
  expect(scheduledPaymentsOf(world, memberId)[0]).toMatchObject({ cardId: account.walletId });

  // An unpaid minimum would freeze the account in April.
  const minimum = { card: { id: account.walletId, cents: 50_00 } };
  charge(world, memberId, { description: 'Payment', category: 'PAYMENT', tenders: {}, earn: minimum });
  // Read after the minimum is paid and before the runs, so that the difference below is the
  // mortgage payment alone.
  const owed = cardBalanceOf(world, memberId, account.walletId);
  // This lies after both payment dates, 31 March for Dev and 5 April for Cora. Both runs are
  // called for either member, and together they must charge the amount exactly once.
  now = new Date('2027-04-06T15:00:00Z');
  runDueLenderAutopays(world);
  serviceLoans(world);
  expect(cardBalanceOf(world, memberId, account.walletId) - owed).toBe(cents);
});

test('whoever closes the account reads what they hold, and pays for their home by check as a first step', () => {
  const ask = (memberId: string, wanted: string) =>
    accountAreaRoutes
      .find(({ method, path }) => method === 'GET' && path === wanted)
      ?.handle({ world, memberId, now: () => now } as never);
  // These 10_00 cents are expected below as the '$10' credit, second to last in the list.
  addPharmacyCredit(world, CORA_ID, 10_00);
  const { declinedBenefits } = ask(CORA_ID, '/user/account/closure') as ClosureSummary;
  expect(declinedBenefits.map(({ benefit }) => benefit.ctaText)).toEqual([
    '$200 hotel credit',
    '$75 flight credit',
    'Free fitness class',
    'Free BLADE flight',
    '$25 gift card credit',
    '$10 Walgreens credit',
    '$50 Harvest Row Market gift card',
  ]);
  // With no home connected, the step about paying rent still has to come first, be complete and
  // not ask for a home.
  homesOf(world, DEV_ID).connected = [];
  const { actions } = ask(DEV_ID, '/user-onboarding') as { actions: object[] };
  expect(actions[0]).toMatchObject({ actionType: 'PAY_RENT', status: 'COMPLETE', needsHome: false });
});

test('the first steps are done by doing them, and then make way', () => {
  const stepsOf = () => firstSteps({ world, memberId: ADA_ID, now: () => now });
  const isDone = () => stepsOf().actions.map(({ status }) => status === 'COMPLETE');
  expect(isDone()).toEqual([true, true, false, false]);
  const dinner = { description: 'Osteria Lina', category: 'DINING', totalCents: 40_00 } as const;
  const spend = (points: number) => charge(world, ADA_ID, { ...dinner, tenders: { points } });
  // Dinner paid with points and then refunded counts for neither of the last two steps.
  refund(world, ADA_ID, spend(500).id);
  expect(isDone()).toEqual([true, true, false, false]);
  // A dinner without points completes the third step only. The next one, with 500 points,
  // completes the fourth, and with it all of them.
  spend(0);
  expect(isDone()).toEqual([true, true, true, false]);
  spend(500);
  expect(stepsOf().completedAllSteps).toBe(true);
});
