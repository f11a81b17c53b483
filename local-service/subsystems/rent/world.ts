import type { PaymentRecord } from '@core/features/payment-history/types';
import type { AcceptedPaymentMethod } from '@core/features/wallet/vocabulary';
import { easternDayOf } from '../../kit/clock.ts';
import { piece, type World } from '../../kit/world.ts';
import { dayInMonth, todayOf } from '../autopay/world.ts';
import { type LeaseDecision, leaseDecisionOf } from '../leases/offers.ts';
import { ADA_ID, BEN_ID } from '../start/members.ts';
import type { FeeRule } from './fees.ts';
import { type LedgerEntry, type RentLedger, type RentPayment, sumOf } from './ledger.ts';
import { daysAfter } from './mailed-checks.ts';

/** A member's rent: what the property asks for, and the ledger. */
export interface RentAccount extends RentLedger {
  minimumCents: number;
  accepts: AcceptedPaymentMethod[];
  fees: FeeRule[];
  /** Some properties hear of a payment only when it arrives; until then the payment service alone knows of it. */
  hearsOfPending: boolean;
  /** Payments to a former home, which no ledger here counts. */
  formerPayments: PaymentRecord[];
}

const isoDay = (date: Date) => date.toISOString().slice(0, 10);
const monthName = (date: Date) => date.toLocaleString('en-US', { month: 'long', timeZone: 'UTC' });

/** The first of a month, counted from the month after `date`'s (YYYY-MM-DD): that is when the next rent is due. */
const dueDay = (date: string, monthsLater: number) => new Date(`${dayInMonth(date, 1 + monthsLater, 1)}T14:00:00Z`);

function monthOf(due: Date, rentCents: number, extras: [description: string, cents: number][]): LedgerEntry[] {
  const entries: [string, number][] = [[`Rent, ${monthName(due)}`, rentCents], ...extras];
  return entries.map(([description, amountCents], index) => ({
    id: `charge-${isoDay(due)}-${index + 1}`,
    description,
    amountCents,
    date: isoDay(due),
  }));
}

const DAYS_PAID_EARLY = 3;

/** Paid some days early: on the due day, too, the last payment lies further back than a repeated one would. */
function paidMonth(due: Date, amountCents: number, bank: { id: number; name: string; lastFour: string }): RentPayment {
  const id = `payment-${isoDay(due)}`;
  const paidAt = daysAfter(due, -DAYS_PAID_EARLY);
  return {
    id,
    requestId: id,
    description: `${monthName(due)} rent`,
    amountCents,
    feeCents: 0,
    funding: { pointsCents: 0, creditCents: 0, cashCents: 0, methodCents: amountCents },
    pointsUsed: 0,
    pointsEarned: 250,
    bankAccountId: bank.id,
    method: { moneyAccountType: 'BANK_ACCOUNT', name: bank.name, lastFour: bank.lastFour },
    flow: 'IN_NETWORK_ACH',
    madeAt: paidAt,
    settlesAt: paidAt,
    status: 'POSTED',
  };
}

const fixed = (paymentMethod: string, paymentMethodReadable: string, feeValue: number): FeeRule => ({
  paymentMethod,
  paymentMethodReadable,
  chargeType: 'FIXED_AMOUNT',
  feeValue,
  feeSource: 'ZELK_PLATFORM',
});

const percentage = (paymentMethod: string, paymentMethodReadable: string, feeValue: number): FeeRule => ({
  paymentMethod,
  paymentMethodReadable,
  chargeType: 'PERCENTAGE',
  feeValue,
  minimumFeeValue: 3,
  feeSource: 'ZELK_PLATFORM',
});

const OWN_CARD = fixed('ZELK_MASTERCARD', 'Zelk Card', 0);

/** A year at Alder Court, newest month first. */
const PAST_WATER_AND_PARKING_CENTS = [9000, 9000, 9415, 10280, 10635, 9870, 9340, 8825, 8610, 8490, 8755, 8900];

function atAlderCourt(today: string): RentAccount {
  const month = (later: number, extraCents = 90_00) =>
    monthOf(dueDay(today, later), 2050_00, [['Water and parking', extraCents]]);
  const past = PAST_WATER_AND_PARKING_CENTS.map((extraCents, index) => ({ later: -1 - index, extraCents }));
  const checking = { id: 3101, name: 'Checking', lastFour: '4321' };
  const firstMonth = month(-past.length, past.at(-1)?.extraCents);
  return {
    charges: [...past.toReversed().flatMap(({ later, extraCents }) => month(later, extraCents)), ...month(0)],
    // Outside the app, so rent reporting asks about it.
    credits: [
      {
        ...(firstMonth[0] as LedgerEntry),
        id: 'credit-1',
        description: 'Paid at lease signing',
        amountCents: sumOf(firstMonth),
      },
    ],
    payments: past
      .slice(0, -1)
      .map(({ later, extraCents }) => paidMonth(dueDay(today, later), 2050_00 + extraCents, checking)),
    minimumCents: 0,
    accepts: [
      'ACH',
      'THIRD_PARTY_DEBIT_CARD',
      'THIRD_PARTY_CREDIT_CARD',
      'ZELK_PROTECT_ON',
      'ZELK_PROTECT_OFF',
      'VENMO',
      'CHECK',
    ],
    fees: [
      percentage('THIRD_PARTY_CREDIT_CARD', 'Credit card', 3),
      fixed('THIRD_PARTY_DEBIT_CARD', 'Debit card', 3),
      fixed('ACH', 'Bank account', 0),
      OWN_CARD,
    ],
    hearsOfPending: true,
    formerPayments: [],
  };
}

/** A stricter house: no more and no less than what is due, and its own processor sets the fees. */
function atHarborLane(today: string): RentAccount {
  const month = (later: number) => monthOf(dueDay(today, later), 1480_00, [['Storage', 35_00]]);
  return {
    charges: [...month(-1), ...month(0)],
    credits: [{ id: 'credit-1', description: 'Door repair', amountCents: 15_00, date: isoDay(dueDay(today, 0)) }],
    payments: [paidMonth(dueDay(today, -1), 1515_00, { id: 3201, name: 'Everyday', lastFour: '2207' })],
    minimumCents: 500_00,
    accepts: ['ACH', 'THIRD_PARTY_DEBIT_CARD', 'THIRD_PARTY_CREDIT_CARD', 'CASH'],
    fees: [
      { ...percentage('THIRD_PARTY_CREDIT_CARD', 'Credit card', 2.95), feeSource: 'PARTNER' },
      { ...fixed('THIRD_PARTY_DEBIT_CARD', 'Debit card', 4.95), feeSource: 'PARTNER' },
      { ...fixed('ACH', 'Bank account', 1.95), feeSource: 'PARTNER' },
      OWN_CARD,
    ],
    hearsOfPending: false,
    formerPayments: [],
  };
}

const MAKERS: Record<string, (today: string) => RentAccount> = { [ADA_ID]: atAlderCourt, [BEN_ID]: atHarborLane };

export const rent = piece('rent', (): Record<string, RentAccount> => ({}));

/** The months stand around the day on which the member is first seen. */
export function rentOf(world: World, memberId: string, now: Date): RentAccount | undefined {
  const all = rent(world);
  const make = MAKERS[memberId];
  if (!all[memberId] && make) all[memberId] = make(easternDayOf(now));
  return all[memberId];
}

/** The day of the month on which a property posts the following month's rent. */
const POSTING_DAY = 20;

/**
 * Repeats the latest month's charges for every month that has been posted by `date` (YYYY-MM-DD). From its first month on,
 * a renewed lease sets the rent. None is posted for the time after a member has moved out.
 */
export function postRentThrough({ charges }: RentAccount, date: string, { renewed, movesOutOn }: LeaseDecision = {}) {
  const monthly = charges.filter(({ id }) => id.startsWith('charge-'));
  const [latestRent, ...extras] = monthly.filter((charge) => charge.date === monthly.at(-1)?.date);
  if (!latestRent) return;
  const lastDue = dueDay(date, Number(date.slice(8)) >= POSTING_DAY ? 0 : -1);
  const extraCents = extras.map(({ description, amountCents }): [string, number] => [description, amountCents]);
  for (let due = dueDay(latestRent.date, 0); due <= lastDue; due = dueDay(isoDay(due), 0)) {
    if (movesOutOn && isoDay(due) > movesOutOn) return;
    const renewedCents = renewed?.startDate && renewed.startDate <= isoDay(due) ? renewed.monthlyRentCents : undefined;
    charges.push(...monthOf(due, renewedCents ?? latestRent.amountCents, extraCents));
  }
}

export function postMonthlyRent(world: World) {
  for (const [memberId, account] of Object.entries(rent(world))) {
    postRentThrough(account, todayOf(world), leaseDecisionOf(world, memberId));
  }
}

/** The accounts of a member's other homes; `rent` holds that of the current one. */
export const parkedRent = piece(
  'parked-rent',
  (): { memberId: string; unitUuid: string; account: RentAccount }[] => [],
);

/** The accounts of all homes. One without a `unitUuid` is that of the member's current home. */
export const allRentAccounts = (world: World): { memberId: string; unitUuid?: string; account: RentAccount }[] => [
  ...Object.entries(rent(world)).map(([memberId, account]) => ({ memberId, account })),
  ...parkedRent(world),
];

/** The account of a newly connected home. Outside the network no rent is on record, so nothing is charged. */
export function openRentAccount(now: Date, rentCents?: number): RentAccount {
  const today = easternDayOf(now);
  const charges = rentCents ? monthOf(dueDay(today, 0), rentCents, []) : [];
  const { fees: partnerFees, ...account } = atAlderCourt(today);
  const withBankFee = (rule: FeeRule) => (rule.paymentMethod === 'ACH' ? { ...rule, feeValue: 1.95 } : rule);
  const fees = rentCents ? partnerFees : partnerFees.map(withBankFee);
  return { ...account, fees, charges, credits: [], payments: [], formerPayments: [] };
}
