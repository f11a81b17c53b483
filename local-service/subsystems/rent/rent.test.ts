/** @jest-environment node */

import type { RentPaymentRequest } from '@core/features/pay-rent/types';
import { RENT_CREDIT_QUERY } from '@core/features/rent-credits/content';
import { calculateZelkCardlessPoints } from '@core/features/zelk-cash/points';
import { DAY_MS } from '../../kit/clock.ts';
import { answerContent } from '../../kit/content.ts';
import { World } from '../../kit/world.ts';
import { availableCreditOf, balancesOf } from '../books/balances.ts';
import { award } from '../books/transactions.ts';
import { leaseDetailsOf, leasedHomesOf, leaseOffers } from '../leases/offers.ts';
import { listingOf } from '../residence/buildings.ts';
import { homeOf } from '../residence/homes.ts';
import { ADA_ID, BEN_ID } from '../start/members.ts';
import { accountsOf } from '../wallet/accounts.ts';
import { rentContent } from './content.ts';
import { feeScheduleFor } from './fees.ts';
import { historyOf, recordOf, tenantLedger } from './history.ts';
import { balanceOf, dueOf, openCharges, sumOf } from './ledger.ts';
import { payRent } from './pay.ts';
import { cancel, settle, settlement } from './settle.ts';
import { postMonthlyRent, postRentThrough, rentOf } from './world.ts';

let world: World;
let now: Date;
let turn = 0;

beforeEach(() => {
  world = new World(() => now);
  now = new Date('2026-12-27T15:00:00.000Z');
});

const account = (memberId = ADA_ID) => {
  const found = rentOf(world, memberId, now);
  if (!found) throw new Error('no rent');
  return found;
};
const pay = (body: Partial<RentPaymentRequest>, memberId = ADA_ID) => {
  turn += 1;
  return payRent({ world, memberId, now: () => now }, { amount: 100, requestId: `request-${turn}`, ...body });
};
const CHECKING = { accountId: 3101 };

test('Ada owes January, and the ledger adds up', () => {
  const ledger = tenantLedger(account(), now);
  expect(ledger).toMatchObject({ total: 2140, pendingPaymentsTotal: 0 });
  expect(ledger.charges).toEqual([
    expect.objectContaining({ description: 'Rent, January', amount: 2050, date: '2027-01-01' }),
    expect.objectContaining({ description: 'Water and parking', amount: 90 }),
  ]);
  expect(historyOf(account(), new URLSearchParams()).payments?.slice(0, 2)).toMatchObject([
    { description: 'December rent', amountCents: 214000, status: 'Completed' },
    { description: 'November rent' },
  ]);
  expect(tenantLedger(account(BEN_ID), now)).toMatchObject({ total: 1500, creditsTotal: 15 });
  expect(sumOf(openCharges(account(BEN_ID)))).toBe(balanceOf(account(BEN_ID)));
});

test('the last rent was paid more than a day ago, also on the day when the next one is due', () => {
  now = new Date('2027-01-01T05:00:00.000Z');
  const [newest] = historyOf(account(), new URLSearchParams()).payments ?? [];
  expect(now.getTime() - Date.parse(newest?.time ?? '')).toBeGreaterThan(DAY_MS);
});

test('a payment is pending, then posts once, moves the balance and earns its points', () => {
  const before = balancesOf(world, ADA_ID).points;
  const payment = pay({ ...CHECKING, amount: 2140 });
  expect(pay({ ...CHECKING, amount: 2140, requestId: payment.requestId })).toBe(payment);
  expect([balanceOf(account()), dueOf(account())]).toEqual([214000, 0]);
  expect(tenantLedger(account(), now).pendingPayments).toMatchObject([{ amount: 2140 }]);

  now = new Date(now.getTime() + 2 * DAY_MS);
  settle(world, now);
  settle(world, now);
  expect([balanceOf(account()), dueOf(account())]).toEqual([0, 0]);
  expect(balancesOf(world, ADA_ID).points).toBe(before + 250);
  expect(historyOf(account(), new URLSearchParams()).payments?.[0]).toMatchObject({
    status: 'Completed',
    description: 'January rent',
  });

  settlement(world).isAtOnce = true;
  expect(pay({ ...CHECKING, amount: 5 }).status).toBe('POSTED');
  expect(balanceOf(account())).toBe(-500);
});

test('a payment is for the oldest month that nothing on its way pays', () => {
  postRentThrough(account(), '2027-01-20');
  const made = [2140, 100].map((amount) => pay({ ...CHECKING, amount }).description);
  expect(made).toEqual(['January rent', 'February rent']);
});

test('a renewed lease sets the rent from its first month on', () => {
  account();
  const [offer] = leaseOffers(world).offers;
  const [option] = offer?.options ?? [];
  if (!offer || !option) throw new Error('no renewal');
  Object.assign(offer, { optionId: option.leaseRenewalEventId, decidedAt: now.getTime(), signedAt: now.getTime() });
  now = new Date('2027-04-05T15:00:00.000Z');
  postMonthlyRent(world);
  const rents = account().charges.filter(({ description }) => description.startsWith('Rent, '));
  expect([option.startDate, ...rents.slice(-4).map(({ amountCents }) => amountCents)]).toEqual([
    '2027-03-01',
    2050_00,
    2050_00,
    2110_00,
    2110_00,
  ]);
  const [home] = leasedHomesOf(world, ADA_ID);
  const listing = listingOf(home?.uuid);
  const lease = listing && leaseDetailsOf(world, offer.leaseId, listing);
  expect(lease).toMatchObject({ startDate: option.startDate, endDate: option.endDate, monthlyRentCents: 2110_00 });
  // The lease in force needs no more congratulations.
  expect(lease).not.toHaveProperty('leaseRenewalOffer');
});

test('a member who declined the renewal owes no rent for the months after the lease', () => {
  account();
  const [offer] = leaseOffers(world).offers;
  if (!offer) throw new Error('no renewal');
  offer.decidedAt = now.getTime();
  now = new Date('2027-04-05T15:00:00.000Z');
  postMonthlyRent(world);
  expect(account().charges.at(-1)?.date).toBe('2027-02-01');
});

test.each<[memberId: string, code: string, body: Partial<RentPaymentRequest>]>([
  [ADA_ID, 'AMOUNT_BELOW_MINIMUM', { ...CHECKING, amount: 0.99 }],
  [ADA_ID, 'AMOUNT_ABOVE_MAXIMUM', { ...CHECKING, amount: 100_000.01 }],
  [BEN_ID, 'AMOUNT_BELOW_MINIMUM', { accountId: 3201, amount: 499.99 }],
  [BEN_ID, 'OVERPAYMENT_NOT_ALLOWED', { accountId: 3201, amount: 1500.01 }],
  [BEN_ID, 'UNDERPAYMENT_NOT_ALLOWED', { accountId: 3201, amount: 1499.99 }],
  [ADA_ID, 'BANK_ACCOUNT_NOT_VERIFIED', { accountId: 3103 }],
  [ADA_ID, 'INSUFFICIENT_FUNDS', { accountId: 3102, amount: 2140 }],
  [ADA_ID, 'PAYMENT_METHOD_NOT_FOUND', { accountId: 3201 }],
  [ADA_ID, 'PAYMENT_METHOD_NOT_FOUND', {}],
  [ADA_ID, 'UNIT_NOT_CONNECTED', { ...CHECKING, desiredUnitUuid: 'another' }],
  [ADA_ID, 'INSUFFICIENT_POINTS', { ...CHECKING, pointAmount: 1_000_000 }],
  [ADA_ID, 'POINTS_EXCEED_PAYMENT', { ...CHECKING, amount: 20, pointAmount: 10_000 }],
])('for %s refuses with %s and touches nothing: %j', (memberId, code, body) => {
  const held = () => JSON.stringify([account(memberId), accountsOf(world, memberId), balancesOf(world, memberId)]);
  const before = held();
  expect(() => pay(body, memberId)).toThrow(expect.objectContaining({ refusal: expect.objectContaining({ code }) }));
  expect(held()).toBe(before);
});

test('a health card can’t pay rent, though the property takes debit cards', () => {
  const { creditCards } = accountsOf(world, ADA_ID).wallet;
  const debitCard = creditCards.find(({ thirdPartyCardType }) => thirdPartyCardType === 'DEBIT_CARD');
  if (!debitCard) throw new Error('no debit card');
  pay({ creditCardId: String(debitCard.id) });
  debitCard.thirdPartyCardType = 'HSA_OR_FSA_DEBIT_CARD';
  expect(() => pay({ creditCardId: String(debitCard.id), amount: 101 })).toThrow(
    expect.objectContaining({ refusal: expect.objectContaining({ code: 'PAYMENT_METHOD_NOT_ACCEPTED' }) }),
  );
});

test('a payment like one on its way needs a yes', () => {
  pay(CHECKING);
  expect(() => pay(CHECKING)).toThrow(
    expect.objectContaining({ refusal: expect.objectContaining({ code: 'PENDING_PAYMENT_EXISTS' }) }),
  );
  pay({ ...CHECKING, forcePaymentInitiation: true });
  expect(dueOf(account())).toBe(214000 - 20000);
});

test('the Zelk Card earns as many points as the app promises for the cash', () => {
  const { funding, pointsEarned } = pay({ amount: 393, creditCardId: 2101, useZelkCash: true });
  expect([funding.cashCents, pointsEarned]).toEqual([1179, calculateZelkCardlessPoints(1179)]);
});

test('a United card earns miles, not points, as the app says before the payment', () => {
  const { creditCards } = accountsOf(world, ADA_ID).wallet;
  const card = creditCards.find(({ id }) => id === 2102);
  Object.assign(card ?? {}, { thirdPartyCardType: 'CREDIT_CARD' });
  expect(pay({ amount: 100, creditCardId: 2102 }).pointsEarned).toBe(50);
  Object.assign(card ?? {}, { cardProduct: 'UNITED_CARD' });
  expect(pay({ amount: 200, creditCardId: 2102 }).pointsEarned).toBe(0);
});

test('points, credit and cash pay before the method, and a canceled payment gives all of it back', () => {
  award(world, ADA_ID, 'Rent credit', { rentCreditCents: 2500 });
  const held = () =>
    JSON.stringify([balancesOf(world, ADA_ID), accountsOf(world, ADA_ID), availableCreditOf(world, ADA_ID, 2101)]);
  const before = held();
  const payment = pay({ amount: 1000, pointAmount: 18_180, creditCardId: 2101, useZelkCash: true });
  expect(payment.funding).toEqual({ pointsCents: 9999, creditCents: 2500, cashCents: 1500, methodCents: 86001 });
  expect(payment.pointsEarned).toBe(500);
  cancel(world, ADA_ID, payment);
  expect(held()).toBe(before);

  const byBank = pay({ ...CHECKING, amount: 50 });
  cancel(world, ADA_ID, byBank);
  expect([dueOf(account()), accountsOf(world, ADA_ID).funds[3101]]).toEqual([214000, 984216]);
});

test('Zelk Cash pays no more than is left of the month’s limit', () => {
  now = new Date('2026-11-27T15:00:00.000Z');
  award(world, ADA_ID, 'Zelk Cash', { zelkCashCents: 500_00 });
  const byCard = { creditCardId: 2101, useZelkCash: true };
  const cash = [1960, 1500, 800].map((amount) => pay({ ...byCard, amount }).funding.cashCents);
  expect(cash).toEqual([58_80, 41_20, 0]);
  now = new Date('2026-12-02T15:00:00.000Z');
  expect(pay({ ...byCard, amount: 1500 }).funding.cashCents).toBe(45_00);
});

test('what the member can still do about a payment', () => {
  const own = pay({ amount: 1000, creditCardId: 2101 });
  const byBank = pay({ ...CHECKING, amount: 50 });
  const allowed = (payment: typeof own) => recordOf(payment).allowedActions;
  // The checkout says that a charge to the program's card is final.
  expect([own, byBank].map(allowed)).toEqual([['REPORT'], ['CANCEL', 'REPORT']]);
  settlement(world).isAtOnce = true;
  settle(world, now);
  expect(allowed(byBank)).toEqual(['REPORT']);
  byBank.reportedAt = now.toISOString();
  expect(allowed(byBank)).toEqual([]);
});

test('fees for each account, with the least fee', () => {
  const fees = (memberId: string, cents: number) =>
    feeScheduleFor(account(memberId).fees, accountsOf(world, memberId).wallet, cents).walletFeeSchedule;
  expect(fees(ADA_ID, 100_000)).toMatchObject([
    { bankAccountId: 3101, netFeeAmount: 0 },
    {},
    {},
    { cardId: 2101, netFeeAmount: 0, grossFeeAmount: 30 },
    { cardId: 2102, netFeeAmount: 3 },
  ]);
  expect(fees(BEN_ID, 5000).at(-1)).toMatchObject({ cardId: 2201, netFeeAmount: 3 });
  expect(homeOf(world, BEN_ID)?.overPaymentAllowed).toBe(false);
});

test('the words of the rent credit come with all that the app asks for', () => {
  const { data, unknown } = answerContent(rentContent, { query: RENT_CREDIT_QUERY }, { world, now: () => now });
  expect(unknown).toEqual([]);
  expect(JSON.parse(JSON.stringify(data))).toMatchObject({
    rentCredit: { infoSheet: { content: [{ text: expect.any(String) }] }, options: [{ min: 1000 }, {}, {}] },
  });
});
