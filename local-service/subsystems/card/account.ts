/**
 * The credit account as sums over the books. A statement covers a calendar month in New York and is due on the 25th of the
 * next. To pay the card, `charge` with `earn: { card: { id: account.walletId, cents } }`.
 */

import type { CardAccount, CardMoney, CardStatement } from '@core/features/zelk-card/types';
import { toCents } from '@core/services/format/money';
import { DAY_MS, easternDayOf, easternMonthStart } from '../../kit/clock.ts';
import type { World } from '../../kit/world.ts';
import { dayInMonth, todayOf } from '../autopay/world.ts';
import { availableCreditOf, booksOf, cardBalanceOf, isPending } from '../books/balances.ts';
import type { Entry } from '../books/types.ts';
import { type CreditAccount, creditAccounts } from './state.ts';

export const DUE_DAY = 25;
const USUAL_APR_PCT = 24.49;
const LEAST_PAYMENT_CENTS = 35_00;
const MINIMUM_PAYMENT_SHARE = 0.02;
const GRACE_PERIOD_MS = 30 * DAY_MS;

export const purchaseAprOf = ({ purchaseAprPct = USUAL_APR_PCT }: CreditAccount) => purchaseAprPct;

export const money = (cents: number): CardMoney => ({ amount: cents / 100, currencyCode: 'USD' });
export const centsOfMoney = ({ amount }: CardMoney) => toCents(amount);

export interface CardLine {
  entry: Entry;
  /** Positive for a charge, negative for a payment or a credit. */
  cents: number;
}

/** Oldest first. */
export function cardLinesOf(world: World, memberId: string, { walletId }: CreditAccount): CardLine[] {
  return booksOf(world, memberId).entries.flatMap((entry) => {
    const { spent, received } = entry;
    const charged = spent.card?.id === walletId ? spent.card.cents : 0;
    // A payment counts once it has posted, as in `cardBalanceOf`.
    const credited = received.card?.id === walletId && !isPending(world, entry) ? received.card.cents : 0;
    return charged === credited ? [] : [{ entry, cents: charged - credited }];
  });
}

const charges = (lines: CardLine[]) => lines.reduce((total, { cents }) => total + Math.max(cents, 0), 0);
const credits = (lines: CardLine[]) => lines.reduce((total, { cents }) => total + Math.max(-cents, 0), 0);

/** Leaves out what gives back or pays off a charge of the same month, and what is taken back: neither pays a statement. */
function towardStatements(month: CardLine[]): CardLine[] {
  const ids = new Set(month.map(({ entry }) => entry.id));
  const undoneIds = new Set(month.map(({ entry }) => entry.refundOf));
  return month.filter(
    ({ entry: { id, refundOf, paysOff } }) => !ids.has(refundOf ?? paysOff ?? '') && !undoneIds.has(id),
  );
}

/** The lines of a month, YYYY-MM. */
export function linesIn(month: string, lines: CardLine[]): CardLine[] {
  const midMonth = new Date(`${month}-15`);
  const start = easternMonthStart(midMonth).toISOString();
  const end = easternMonthStart(midMonth, 1).toISOString();
  return lines.filter(({ entry }) => entry.at >= start && entry.at < end);
}

const minimumOf = (balance: number) =>
  Math.max(0, Math.min(balance, Math.max(LEAST_PAYMENT_CENTS, Math.ceil(balance * MINIMUM_PAYMENT_SHARE))));

/** The closed statements, newest first. A statement's id is its month, YYYY-MM. */
export function statementsOf(world: World, memberId: string, account: CreditAccount): CardStatement[] {
  const lines = cardLinesOf(world, memberId, account);
  const firstDay = easternDayOf(new Date(lines[0]?.entry.at ?? world.now()));
  const openMonth = dayInMonth(todayOf(world), 0, 1);
  const statements: CardStatement[] = [];
  let balance = 0;
  for (let startDate = dayInMonth(firstDay, 0, 1); startDate < openMonth; startDate = dayInMonth(startDate, 1, 1)) {
    const statementId = startDate.slice(0, 7);
    const own = linesIn(statementId, lines);
    const previous = balance;
    balance += charges(own) - credits(own);
    statements.unshift({
      statementId,
      startDate,
      endDate: dayInMonth(startDate, 0, 31),
      dueDate: dayInMonth(startDate, 1, DUE_DAY),
      previousBalance: money(previous),
      purchases: money(charges(own)),
      paymentsAndCredits: money(credits(own)),
      statementBalance: money(balance),
      minimumPayment: money(minimumOf(balance)),
    });
  }
  return statements;
}

export function accountSummaryOf(
  world: World,
  memberId: string,
  account: CreditAccount,
): CardAccount & { availableCredit: CardMoney } {
  const now = world.now();
  const today = todayOf(world);
  const [last, beforeLast] = statementsOf(world, memberId, account);
  const stated = last ? centsOfMoney(last.statementBalance) : 0;
  const lines = cardLinesOf(world, memberId, account);
  const thisMonth = towardStatements(linesIn(today.slice(0, 7), lines));
  const paid = credits(thisMonth);
  // A minimum that is still unpaid when the next statement closes freezes the account, until a day after it is paid.
  const lastMonth = last ? towardStatements(linesIn(last.statementId, lines)) : [];
  const missed = beforeLast ? centsOfMoney(beforeLast.minimumPayment) - credits(lastMonth) : 0;
  const cleared = credits(thisMonth.filter(({ entry }) => Date.parse(entry.at) <= now.getTime() - DAY_MS));
  const pastDue = last && today > last.dueDate ? minimumOf(stated) : missed;
  const balance = cardBalanceOf(world, memberId, account.walletId);
  /** Never more than the card owes: a purchase that points have covered may be refunded, too. */
  const leftOf = (cents: number) => money(Math.max(0, Math.min(cents - paid, balance)));
  const available = availableCreditOf(world, memberId, account.walletId);
  return {
    accountId: account.accountId,
    accountStatus: missed > cleared ? 'DELINQUENT' : 'ACTIVE',
    currentBalance: money(balance),
    creditLimit: money(balance + available),
    availableCredit: money(available),
    statementBalance: money(stated),
    remainingStatementBalance: leftOf(stated),
    minimumPaymentDue: leftOf(minimumOf(stated)),
    overdueAmount: leftOf(pastDue),
    purchaseAprPct: purchaseAprOf(account),
    paymentDueDate: last?.dueDate,
    nextStatementDate: dayInMonth(today, 0, 31),
    isInGracePeriod: now.getTime() - Date.parse(account.openedAt) < GRACE_PERIOD_MS,
  };
}

/** Whether a card was frozen, or its account for a missed payment. Neither can be charged. */
export function cardFreezeOf(
  world: World,
  memberId: string,
  account: CreditAccount,
  card = account.cards[0],
): 'CARD' | 'ACCOUNT' | undefined {
  if (card?.cardStatus === 'FROZEN') return 'CARD';
  return accountSummaryOf(world, memberId, account).accountStatus === 'DELINQUENT' ? 'ACCOUNT' : undefined;
}

/** The same for a card of the wallet. */
export function freezeOf(world: World, memberId: string, walletId: number) {
  const account = creditAccounts(world)[memberId]?.find((held) => held.walletId === walletId);
  return account && cardFreezeOf(world, memberId, account);
}
