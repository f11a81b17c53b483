/*
 * Makes up the past of the demo members: ledger entries and credits, dated backwards from the
 * world's clock. Handwritten events and credit grants are dated first and joined by generated card
 * purchases. The monthly card payments are then derived from that activity, and rent payments are
 * added. An opening entry makes up the difference to the wanted points balance, so it has to be
 * computed last. Amounts and picks come from arithmetic on positions and card ids instead of
 * random numbers, which keeps them repeatable.
 */
import { DAY_MS } from '../../kit/clock.ts';
import type { World } from '../../kit/world.ts';
import { DEMO_PURCHASES, entryOf } from '../pharmacy/purchases.ts';
import { rentOf } from '../rent/world.ts';
import { ADA_ID, BEN_ID, CORA_ID, DEV_ID } from '../start/members.ts';
import { pastOrderEntries } from '../storefront/past-orders.ts';
import { getMerchant } from '../town/merchants.ts';
import { clockToInstant } from '../town/open-days.ts';
import { accountsOf } from '../wallet/accounts.ts';
import { cardPointsFor, merchantPointsFor } from './earning.ts';
import { REGULARS } from './regulars.ts';
import type { Amounts, Books, Category, Credit, Entry } from './types.ts';

/** Without an id, an entry is numbered by its place in the history, which changes with the date. */
type Draft = Omit<Entry, 'id'> & { id?: string };

/**
 * Both dates are relative here. `seedBooks` strips them and puts a real `expiresAt` on the credit.
 */
interface SeedCredit extends Omit<Credit, 'expiresAt'> {
  grantedDaysAgo: number;
  /** Expires at the end of the month this many months from now. */
  expiresInMonths: number;
}

interface History {
  /** Today's balance. The opening entry makes the history add up to it. */
  points: number;
  /**
   * How far back the generated purchases reach. The opening entry lies a week earlier, so events
   * should be more recent than that.
   */
  days: number;
  /** Card purchases at the member's regular places, one every so many days. */
  daysBetweenPurchases?: number;
  events?: (Omit<Draft, 'at'> & { daysAgo: number })[];
  /**
   * Each one also yields a ledger entry on the day it was granted.
   */
  credits?: SeedCredit[];
}

const event = (daysAgo: number, description: string, category: Category, fields: Partial<Draft>) => ({
  daysAgo,
  description,
  category,
  totalCents: 0,
  spent: {},
  received: {},
  ...fields,
});

const bonus = (daysAgo: number, description: string, received: Amounts) =>
  event(daysAgo, description, 'REWARDS', { received });

/**
 * The pair reads days since the grant, then months until expiry: `[58, 0]` lasts until the end of
 * this month, and `[180, -2]` ran out two months ago.
 */
const credit = (
  id: string,
  kind: Credit['kind'],
  description: string,
  valueCents: number,
  [grantedDaysAgo, expiresInMonths]: [grantedDaysAgo: number, expiresInMonths: number],
  terms: Partial<Credit> = {},
): SeedCredit => ({ id, kind, description, valueCents, grantedDaysAgo, expiresInMonths, ...terms });

/** Comes with the card every year. */
export const CARD_HOTEL_CREDIT = 'card-hotel';

/**
 * `id` and `daysAgo` are kept from `entryOf` and set after its fields, so the entry has the
 * purchase's own id and not one from its place in the history.
 */
const pharmacyPurchases = (memberId: string) =>
  (DEMO_PURCHASES[memberId] ?? []).map(({ id, daysAgo, cardId, ...basket }) => ({
    ...entryOf(basket, cardId),
    id,
    daysAgo,
  }));

/** Ada buys her groceries with her debit card, about every three weeks. */
const groceries = Array.from({ length: 17 }, (_, trip) => {
  // Varies the bill between 41.20 and 80.19 without randomness: trip 0 costs 41.20, trip 1 58.53,
  // and trip 3 wraps around to 54.19.
  const cents = 41_20 + ((trip * 1733) % 3900);
  return event(8 + trip * 21, getMerchant('linas-pantry').name, 'GROCERY', {
    merchantId: 'linas-pantry',
    totalCents: cents,
    spent: { card: { id: 2102, cents } },
    received: { points: cardPointsFor({ isZelkCard: false }, 'GROCERY', cents, getMerchant('linas-pantry')) },
  });
});

/**
 * With this flag, `checkCredit` doesn't compare the price with the credit's value, and a purchase
 * leaves no remainder to split off.
 */
const FREE_CLASS = { coversWholeItem: true };

/**
 * Ids have to agree within a history: the event 45 days ago spends `class-1`, which was granted 58
 * days ago. A spending event must be more recent than its grant.
 */
const HISTORIES: Record<string, History> = {
  [ADA_ID]: {
    points: 24_180,
    days: 365,
    daysBetweenPurchases: 3,
    events: [
      ...groceries,
      ...pharmacyPurchases(ADA_ID),
      ...pastOrderEntries(ADA_ID),
      bonus(290, 'Referral bonus', { points: 2500 }),
      event(204, 'Transfer to an airline partner', 'TRANSFER', { spent: { points: 15_000 } }),
      bonus(150, 'Silver status reward', { zelkCashCents: 25_00 }),
      event(96, 'Zelk Collection', 'SHOPPING', { totalCents: 14_41, spent: { points: 2620 } }),
      event(74, 'Osteria Lina', 'DINING', {
        merchantId: 'osteria-lina',
        totalCents: 68_50,
        useCase: 'DINING',
        spent: { zelkCashCents: 20_00, card: { id: 2101, cents: 48_50 } },
        received: { points: 145 },
      }),
      event(45, 'Form Pilates', 'FITNESS', {
        merchantId: 'form-pilates',
        totalCents: 38_00,
        spent: { credit: { id: 'class-1', cents: 38_00 } },
      }),
      bonus(12, 'Neighborhood dining reward', { zelkCashCents: 10_00 }),
    ],
    credits: [
      credit('dining-15', 'DINING', '$15 dining credit', 15_00, [9, 3]),
      credit('dining-5', 'DINING', '$5 dining credit', 5_00, [33, 1]),
      credit('class-1', 'FITNESS', 'Free fitness class', 38_00, [58, 0], FREE_CLASS),
      credit('class-2', 'FITNESS', 'Free fitness class', 38_00, [27, 1], FREE_CLASS),
      credit('hotel-100', 'HOTEL', '$100 hotel credit', 100_00, [120, 6]),
      credit('collection-25', 'COLLECTION', '$25 Collection credit', 25_00, [66, 4]),
      credit('home-delivery-10', 'HOME_DELIVERY', '$10 home delivery credit', 10_00, [52, 1]),
      credit('gift-card-10', 'GIFT_CARD', '$10 gift card credit', 10_00, [180, -2]),
    ],
  },
  [BEN_ID]: { points: 1250, days: 120, events: pharmacyPurchases(BEN_ID) },
  [CORA_ID]: {
    points: 61_340,
    days: 365,
    daysBetweenPurchases: 2,
    events: [
      event(230, 'Transfer to a hotel partner', 'TRANSFER', { spent: { points: 10_000 } }),
      bonus(140, 'Milestone Reward', { zelkCashCents: 100_00 }),
      bonus(21, 'Neighborhood dining reward', { zelkCashCents: 20_00 }),
    ],
    credits: [
      credit('hotel-200', 'HOTEL', '$200 hotel credit', 200_00, [80, 6]),
      credit('flight-75', 'FLIGHT', '$75 flight credit', 75_00, [40, 7]),
      credit('class-3', 'FITNESS', 'Free fitness class', 38_00, [18, 1], FREE_CLASS),
      credit('blade-1', 'BLADE', 'Free BLADE flight', 195_00, [140, 5], { coversWholeItem: true }),
      credit('gift-card-25', 'GIFT_CARD', '$25 gift card credit', 25_00, [16, 2]),
    ],
  },
  [DEV_ID]: {
    points: 6420,
    days: 180,
    daysBetweenPurchases: 6,
    credits: [credit(CARD_HOTEL_CREDIT, 'HOTEL', '$150 hotel credit', 150_00, [60, 9])],
  },
};

const daysBefore = (now: Date, days: number) => new Date(now.getTime() - days * DAY_MS);

/** A time between noon and evening in New York, on a past day. */
function timeOn(now: Date, daysAgo: number): string {
  const time = daysBefore(now, daysAgo);
  // The hour stays between 17 and 23 UTC, so the UTC date doesn't shift. For 45 days ago this
  // gives 20:45 UTC, which is afternoon in New York in summer and winter.
  time.setUTCHours(17 + (daysAgo % 7), (daysAgo * 17) % 60, 0, 0);
  return time.toISOString();
}

/** The last second of a month in New York, so it reads as the same day across the country. */
function endOfMonth(now: Date, monthsLater: number) {
  // Day 0 of a month is the last day of the one before. From October, 6 months later asks for day
  // 0 of May and gets April 30; `Date.UTC` carries the extra months into the next year.
  const lastDay = new Date(Date.UTC(now.getUTCFullYear(), now.getUTCMonth() + monthsLater + 1, 0));
  const clock = `${lastDay.toISOString().slice(0, 10)}T23:59:59`;
  return clockToInstant({ timeZone: 'America/New_York' }, clock).toISOString();
}

/**
 * Uses the first card in the wallet, whether or not it is a Zelk Card.
 */
function cardPurchases(world: World, memberId: string, { days, daysBetweenPurchases }: History): Draft[] {
  const [card] = accountsOf(world, memberId).wallet.creditCards;
  if (!card || !daysBetweenPurchases) return [];
  // 365 days at one purchase every 3 days makes 121, the oldest 361 days ago, so none falls
  // outside the history.
  return Array.from({ length: Math.floor(days / daysBetweenPurchases) }).flatMap((_, index) => {
    // Steps of 3 through 8 merchants reach each of them, and the extra step after every fifth
    // purchase breaks up the pattern. A card with id 2101 starts at position 5, then goes to 0.
    const regular = REGULARS[(index * 3 + Math.floor(index / 5) + card.id) % REGULARS.length];
    if (!regular) return [];
    const { typicalCents, ...place } = regular;
    // Between 70% and 130% of the usual bill, the same in every run.
    const cents = Math.round((typicalCents * (70 + ((index * 37 + card.id) % 61))) / 100);
    // Index 0 is yesterday, so these ids count back from the present.
    return {
      ...place,
      id: `${memberId.slice(0, 8)}-purchase-${index + 1}`,
      at: timeOn(world.now(), 1 + index * daysBetweenPurchases),
      totalCents: cents,
      spent: { card: { id: card.id, cents } },
      received: { points: merchantPointsFor({ world, memberId }, card, { ...place, cents }) },
    };
  });
}

/** Each month's Zelk Card purchases are paid in full on the 20th of the next. */
function cardPayments(world: World, memberId: string, purchases: Draft[]): Draft[] {
  const { creditCards, bankAccounts } = accountsOf(world, memberId).wallet;
  // Without both a Zelk Card and a bank account, there are no payments.
  const [card, bank] = [creditCards.find(({ isZelkCard }) => isZelkCard), bankAccounts[0]];
  if (!card || !bank) return [];
  // Keyed by the ISO string, because two `Date` objects for the same moment would be different
  // keys.
  const dueByDate = new Map<string, number>();
  for (const { at, spent } of purchases) {
    if (spent.card?.id !== card.id) continue;
    const made = new Date(at);
    // Purchases on March 3 and March 28 both fall due on April 20 and add up to one payment.
    // December rolls over into January.
    const due = new Date(Date.UTC(made.getUTCFullYear(), made.getUTCMonth() + 1, 20, 14));
    // A payment that isn't due yet is left out, so recent purchases remain unpaid on the card.
    if (due > world.now()) continue;
    dueByDate.set(due.toISOString(), (dueByDate.get(due.toISOString()) ?? 0) + spent.card.cents);
  }
  // Seeded entries don't pass through `append`, so these payments leave the stored bank funds
  // untouched.
  return [...dueByDate].map(([at, cents]) => ({
    at,
    description: 'Zelk Card payment',
    category: 'PAYMENT',
    totalCents: cents,
    spent: { bank: { id: bank.id, cents } },
    received: { card: { id: card.id, cents } },
  }));
}

function rentPayments(world: World, memberId: string): Draft[] {
  const payments = rentOf(world, memberId, world.now())?.payments ?? [];
  return payments.map(({ madeAt, description, amountCents, bankAccountId, pointsEarned }) => ({
    at: madeAt,
    description,
    category: 'RENT',
    totalCents: amountCents,
    spent: bankAccountId ? { bank: { id: bankAccountId, cents: amountCents } } : {},
    received: { points: pointsEarned },
  }));
}

/** The first rent of a member's past was paid some days before it was due. */
const DAYS_BEFORE_HISTORY = 7;

/** A demo member's past, dated relative to the service's clock. Anyone else starts with empty books. */
export function seedBooks(world: World, memberId: string): Omit<Books, 'openedAt'> {
  const history = HISTORIES[memberId];
  if (!history) return { entries: [], credits: [] };
  const now = world.now();
  // Copied so that the seeded books share no objects with the constants, which serve every world
  // in the process.
  const { events = [], credits = [] } = structuredClone(history);
  const dated = ({ daysAgo, ...draft }: ReturnType<typeof event>): Draft => ({ ...draft, at: timeOn(now, daysAgo) });

  // Grant entry and credit share an id, which ties the ledger to the credit list.
  const grants = credits.map(({ id, description, valueCents, grantedDaysAgo }) =>
    bonus(grantedDaysAgo, description, { credit: { id, cents: valueCents } }),
  );
  const activity = [...[...events, ...grants].map(dated), ...cardPurchases(world, memberId, history)];
  const drafts = [...activity, ...cardPayments(world, memberId, activity), ...rentPayments(world, memberId)];
  // Has to cover all drafts, rent included. If they net 1000 points and the balance should be
  // 6420, the opening entry carries 5420.
  const net = drafts.reduce((total, { spent, received }) => total + (received.points ?? 0) - (spent.points ?? 0), 0);
  const opening = dated(
    bonus(history.days + DAYS_BEFORE_HISTORY, 'Points carried over', { points: history.points - net }),
  );

  // ISO times in one format sort correctly as text. A draft's own id replaces the numbered one,
  // but its place still counts.
  return {
    entries: [opening, ...drafts]
      .sort((a, b) => a.at.localeCompare(b.at))
      .map((draft, index) => ({ id: `${memberId.slice(0, 8)}-${index + 1}`, ...draft })),
    credits: credits.map(({ grantedDaysAgo, expiresInMonths, ...terms }) => ({
      ...terms,
      expiresAt: endOfMonth(now, expiresInMonths),
    })),
  };
}
