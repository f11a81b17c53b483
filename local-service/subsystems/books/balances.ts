import { randomUUID } from 'node:crypto';
import { DAY_MS, easternDayOf, easternMonthStart, isThisMonth } from '../../kit/clock.ts';
import { piece, type World } from '../../kit/world.ts';
import { seedBooks } from './seed.ts';
import type { Amounts, Books, Credit, Entry } from './types.ts';

export const ZELK_CARD_LIMIT_CENTS = 10_000_00;

const allBooks = piece('books', (): Record<string, Books> => ({}));

export const isPending = (world: World, { postsAt }: Entry) => postsAt !== undefined && new Date(postsAt) > world.now();

export const SETTLES_AFTER_MS = 1.5 * DAY_MS;

/** Whether a card's charge is final. One that doesn't say when it posts takes the usual time, or less if its statement closes. */
export function isSettled(world: World, entry: Entry) {
  if (entry.postsAt) return !isPending(world, entry);
  const now = world.now();
  if (now.getTime() - Date.parse(entry.at) >= SETTLES_AFTER_MS) return true;
  return entry.at < easternMonthStart(now).toISOString();
}

type Reader = (amounts: Amounts) => number | undefined;

const sum = (entries: Entry[], side: 'spent' | 'received', read: Reader) =>
  entries.reduce((total, entry) => total + (read(entry[side]) ?? 0), 0);

function balance(world: World, entries: Entry[], read: Reader): number {
  const posted = entries.filter((entry) => !isPending(world, entry));
  return sum(posted, 'received', read) - sum(entries, 'spent', read);
}

const readZelkCash: Reader = ({ zelkCashCents }) => zelkCashCents;

/** New Year's midnight in New York. */
const startOfYear = (now: Date) => `${easternDayOf(now).slice(0, 4)}-01-01T05:00:00.000Z`;

export const ZELK_CASH_EXPIRED = 'Zelk Cash expired';

/**
 * Zelk Cash can be spent until December 31. What a later refund gives back counts for the new year: whoever cancels a
 * payment loses nothing, as with an expired credit.
 */
function expireZelkCash(world: World, books: Books) {
  const at = startOfYear(world.now());
  if (books.openedAt >= at || books.zelkCashExpiredAt === at) return;
  books.zelkCashExpiredAt = at;
  const zelkCashCents = balance(world, books.entries, readZelkCash);
  if (zelkCashCents <= 0) return;
  const details = { description: ZELK_CASH_EXPIRED, category: 'REWARDS', totalCents: 0 } as const;
  books.entries.push({ ...details, id: randomUUID(), at, spent: { zelkCashCents }, received: {} });
}

/** Read-only outside this folder: features write through `transactions.ts`. */
export function booksOf(world: World, memberId: string): Books {
  const all = allBooks(world);
  all[memberId] ??= { ...seedBooks(world, memberId), openedAt: world.now().toISOString() };
  expireZelkCash(world, all[memberId]);
  return all[memberId];
}

export const membersWithBooks = (world: World) => Object.keys(allBooks(world));

const readPoints: Reader = ({ points }) => points;

export function balancesOf(world: World, memberId: string) {
  const { entries } = booksOf(world, memberId);
  const pending = entries.filter((entry) => isPending(world, entry));
  return {
    points: balance(world, entries, readPoints),
    pendingPoints: sum(pending, 'received', readPoints),
    zelkCashCents: balance(world, entries, readZelkCash),
    rentCreditCents: balance(world, entries, ({ rentCreditCents }) => rentCreditCents),
  };
}

/** Points that an entry adds toward status once they have posted: what a purchase earned, or minus what its refund took back. */
export const statusPointsOf = ({ refundOf, spent, received }: Entry) =>
  refundOf ? 0 - (spent.points ?? 0) : (received.points ?? 0);

export const earnedPointsOf = (world: World, entry: Entry) => (isPending(world, entry) ? 0 : statusPointsOf(entry));

/** What the member owes on a card. */
export function cardBalanceOf(world: World, memberId: string, cardId: number): number {
  const { entries } = booksOf(world, memberId);
  return 0 - balance(world, entries, ({ card }) => (card?.id === cardId ? card.cents : 0));
}

/** For a Zelk Card only; other issuers' limits aren't known. */
export const availableCreditOf = (world: World, memberId: string, cardId: number) =>
  ZELK_CARD_LIMIT_CENTS - cardBalanceOf(world, memberId, cardId);

/** Zelk Cash that went to one use case in the current calendar month, net of refunds. */
export function zelkCashUsedThisMonth(world: World, memberId: string, useCase: string): number {
  const { entries } = booksOf(world, memberId);
  const purchases = entries.filter((entry) => entry.useCase === useCase && isThisMonth(world.now(), entry.at));
  const refunds = entries.filter(({ refundOf }) => purchases.some(({ id }) => id === refundOf));
  return sum(purchases, 'spent', readZelkCash) - sum(refunds, 'received', readZelkCash);
}

export interface HeldCredit extends Credit {
  redeemedAt?: string;
  isAvailable: boolean;
}

/** Every credit the member was ever granted. A credit whose use was refunded in full is available again. */
export function creditsOf(world: World, memberId: string): HeldCredit[] {
  const { entries, credits } = booksOf(world, memberId);
  const refunds = entries.filter(({ refundOf }) => refundOf);
  return credits.map((credit) => {
    const read: Reader = (amounts) => (amounts.credit?.id === credit.id ? amounts.credit.cents : 0);
    const isRedeemed = sum(entries, 'spent', read) > sum(refunds, 'received', read);
    const redeemedAt = isRedeemed ? entries.findLast(({ spent }) => read(spent))?.at : undefined;
    return { ...credit, redeemedAt, isAvailable: !isRedeemed && new Date(credit.expiresAt) >= world.now() };
  });
}

export const availableCreditsOf = (world: World, memberId: string, kind: Credit['kind']) =>
  creditsOf(world, memberId).filter((credit) => credit.isAvailable && credit.kind === kind);
