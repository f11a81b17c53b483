/**
 * The only way to move a member's points, Zelk Cash, credits, cards and bank accounts.
 *
 *   const entry = charge(world, memberId, {
 *     description: 'Form Pilates',
 *     category: 'FITNESS',
 *     totalCents: 38_00,
 *     tenders: { zelkCashCents: 10_00, card: { id: 2101, cents: 28_00 } },
 *     earn: { points: 28 },
 *   });
 *   refund(world, memberId, entry.id);
 */
import { randomUUID } from 'node:crypto';
import { formatCents } from '@core/services/format/money';
import { decline } from '../../kit/answer.ts';
import { DAY_MS, easternDayEnd } from '../../kit/clock.ts';
import { piece, type World } from '../../kit/world.ts';
import { freezeOf } from '../card/account.ts';
import { unsettledCharges } from '../card/state.ts';
import { redeemClaimedOffers, reopenClaimedOffers } from '../placements/claims.ts';
import { findMerchant } from '../town/merchants.ts';
import { accountsOf } from '../wallet/accounts.ts';
import { availableCreditOf, balancesOf, booksOf, creditsOf, isPending } from './balances.ts';
import { merchantPointsFor } from './earning.ts';
import type { AccountAmount, Amounts, Credit, Entry } from './types.ts';

const BALANCES = ['points', 'zelkCashCents', 'rentCreditCents'] as const;
const ACCOUNTS = ['credit', 'card', 'bank'] as const;

type Details = 'description' | 'category' | 'merchantId' | 'useCase' | 'postsAt' | 'paysOff';

export interface Purchase extends Pick<Entry, Details> {
  /** The price before any tender. Leave it out when nothing is bought, as in a transfer of points. */
  totalCents?: number;
  tenders: Amounts;
  /** Also what a redemption yields: rent credit for points, or a lower card balance for a bank payment. */
  earn?: Amounts;
}

/** Drops zero amounts. A negative or fractional one is a bug in the calling feature. */
function normalize(amounts: Amounts): Amounts {
  const kept = Object.entries(amounts).filter(([name, value]: [string, Amounts[keyof Amounts]]) => {
    const amount = typeof value === 'object' ? value.cents : (value ?? 0);
    if (!Number.isSafeInteger(amount) || amount < 0) throw new Error(`Invalid amount for ${name}: ${amount}`);
    return amount > 0;
  });
  return structuredClone(Object.fromEntries(kept));
}

function checkCredit(world: World, memberId: string, { id, cents }: AccountAmount<string>) {
  const credit = creditsOf(world, memberId).find((held) => held.id === id);
  if (!credit?.isAvailable) throw decline('CREDIT_NOT_FOUND', 'This credit is no longer available.', 404);
  if (!credit.coversWholeItem && cents > credit.valueCents) {
    throw decline('INSUFFICIENT_CREDIT', 'This credit doesn’t cover that amount.');
  }
}

const FROZEN_MESSAGES = {
  CARD: 'Your Zelk Card is frozen. Unfreeze it or try another payment method.',
  ACCOUNT: 'Your Zelk Card account is frozen over a missed payment. Try another payment method.',
};

/** Refuses a card that couldn't be charged. */
export function checkCard(world: World, memberId: string, { id, cents }: AccountAmount<number>) {
  const card = accountsOf(world, memberId).wallet.creditCards.find((held) => held.id === id);
  if (!card) throw decline('PAYMENT_METHOD_NOT_FOUND', 'This card is no longer in your wallet.', 404);
  const freeze = freezeOf(world, memberId, id);
  if (freeze) throw decline('CARD_DECLINED', FROZEN_MESSAGES[freeze], 402);
  if (card.isZelkCard && cents > availableCreditOf(world, memberId, id)) {
    throw decline(
      'CARD_DECLINED',
      'This is more than your Zelk Card’s available credit. Try another payment method.',
      402,
    );
  }
  if (card.thirdPartyCardType === 'DISABLED') {
    throw decline('CARD_DECLINED', 'Your card was declined. Try another payment method.', 402);
  }
}

function checkBank(world: World, memberId: string, { id, cents }: AccountAmount<number>) {
  const { wallet, funds } = accountsOf(world, memberId);
  const account = wallet.bankAccounts.find((held) => held.id === id);
  if (!account) throw decline('PAYMENT_METHOD_NOT_FOUND', 'This bank account is no longer in your wallet.', 404);
  if (account.verificationStatus !== 'VERIFIED') {
    throw decline('BANK_ACCOUNT_NOT_VERIFIED', 'Verify this bank account before you pay with it.');
  }
  if (cents > (funds[id] ?? 0)) throw decline('INSUFFICIENT_FUNDS', 'There isn’t enough money in this account.', 402);
}

/** What the members' banks do next. A person or a test sets it. */
export const banks = piece('banks', () => ({ declinesNext: false }));

function checkApproval(world: World) {
  if (!banks(world).declinesNext) return;
  banks(world).declinesNext = false;
  throw decline('PAYMENT_DECLINED', 'Your bank declined this payment. Try another payment method.', 402);
}

function checkTenders(world: World, memberId: string, tenders: Amounts) {
  const { points = 0, zelkCashCents = 0, rentCreditCents = 0, credit, card, bank } = tenders;
  const held = balancesOf(world, memberId);
  if (points > held.points) throw decline('INSUFFICIENT_POINTS', 'You don’t have enough points.');
  if (zelkCashCents > held.zelkCashCents) {
    throw decline('INSUFFICIENT_ZELK_CASH_BALANCE', 'You don’t have enough Zelk Cash.');
  }
  if (rentCreditCents > held.rentCreditCents)
    throw decline('INSUFFICIENT_CREDIT', 'You don’t have enough rent credit.');
  if (credit) checkCredit(world, memberId, credit);
  if (card) checkCard(world, memberId, card);
  if (bank) checkBank(world, memberId, bank);
  if (card || bank) checkApproval(world);
}

function append(world: World, memberId: string, fields: Omit<Entry, 'id' | 'at'>): Entry {
  const entry = { id: randomUUID(), at: world.now().toISOString(), ...fields };
  booksOf(world, memberId).entries.push(entry);
  // A bank's balance also changes outside these books, so it is stored and not summed from entries.
  const { funds } = accountsOf(world, memberId);
  const [debit, deposit] = [entry.spent.bank, entry.received.bank];
  if (debit) funds[debit.id] = (funds[debit.id] ?? 0) - debit.cents;
  if (deposit) funds[deposit.id] = (funds[deposit.id] ?? 0) + deposit.cents;
  return entry;
}

const describeCredit = (description: string, cents: number) =>
  description.replace(/^\$\d[\d,.]*/, formatCents(cents).replace('.00', ''));

const originalOf = ({ id, partOf = id }: Credit) => partOf;

/** Puts what the member holds of a credit back together, since most checkouts take only one. */
function joinCredit(world: World, memberId: string, id?: string) {
  const books = booksOf(world, memberId);
  const joined = books.credits.find((credit) => credit.id === id);
  if (!joined) return;
  const heldIds = creditsOf(world, memberId).flatMap((held) => (held.isAvailable ? held.id : []));
  const [first, ...others] = books.credits.filter(
    (credit) =>
      heldIds.includes(credit.id) && originalOf(credit) === originalOf(joined) && credit.expiresAt === joined.expiresAt,
  );
  if (!first || others.length === 0) return;
  const valueCents = others.reduce((sum, part) => sum + part.valueCents, first.valueCents);
  Object.assign(first, { valueCents, description: describeCredit(first.description, valueCents) });
  books.credits = books.credits.filter((credit) => !others.includes(credit));
}

/** Makes part of a credit a credit of its own: what a purchase leaves of it, or no longer takes after a partial refund. */
export function splitCredit(world: World, memberId: string, { id, cents }: AccountAmount<string>) {
  const { credits } = booksOf(world, memberId);
  const credit = credits.find((held) => held.id === id);
  if (!credit) return;
  const terms = (valueCents: number) => ({ valueCents, description: describeCredit(credit.description, valueCents) });
  const part = { ...credit, id: randomUUID(), partOf: originalOf(credit), ...terms(cents) };
  credits.push(part);
  Object.assign(credit, terms(credit.valueCents - cents));
  joinCredit(world, memberId, part.id);
}

function keepRestOfCredit(world: World, memberId: string, { id, cents }: AccountAmount<string>) {
  const credit = booksOf(world, memberId).credits.find((held) => held.id === id);
  if (!credit || credit.coversWholeItem || credit.valueCents <= cents) return;
  splitCredit(world, memberId, { id, cents: credit.valueCents - cents });
}

/** Whoever pays a merchant with a linked card gets the Zelk Cash that they claimed there. */
function applyClaimedOffers(world: World, memberId: string, entry: Entry) {
  const merchant = entry.spent.card && findMerchant(entry.merchantId ?? '');
  if (!merchant) return;
  const { offerIds, cents } = redeemClaimedOffers({ world, memberId }, merchant);
  if (offerIds.length === 0) return;
  entry.offerIds = offerIds;
  entry.received.zelkCashCents = (entry.received.zelkCashCents ?? 0) + cents;
}

/** Takes every tender or none: when one falls short, it throws a refusal written for the member. */
export function charge(world: World, memberId: string, purchase: Purchase): Entry {
  checkTenders(world, memberId, normalize(purchase.tenders));
  return chargeUnasked(world, memberId, purchase);
}

/** For what a card's issuer puts on the card by itself: nobody has to approve it. */
export function chargeUnasked(world: World, memberId: string, purchase: Purchase): Entry {
  const { tenders, earn = {}, totalCents = 0, ...details } = purchase;
  const [spent, received] = [normalize(tenders), normalize(earn)];
  const entry = append(world, memberId, { ...details, totalCents, spent, received });
  applyClaimedOffers(world, memberId, entry);
  if (spent.credit) keepRestOfCredit(world, memberId, spent.credit);
  if (spent.card) unsettledCharges(world).push({ memberId, entryId: entry.id });
  return entry;
}

/** Charges a purchase that earns the usual points of the card among its tenders. */
export function buy(world: World, memberId: string, purchase: Omit<Purchase, 'earn'>): Entry {
  const { tenders, category, merchantId } = purchase;
  const card = accountsOf(world, memberId).wallet.creditCards.find(({ id }) => id === tenders.card?.id);
  const paid = { category, merchantId, cents: tenders.card?.cents ?? 0 };
  const points = card ? merchantPointsFor({ world, memberId }, card, paid) : 0;
  return charge(world, memberId, { ...purchase, earn: { points } });
}

/** A bonus that costs the member nothing. */
export const award = (world: World, memberId: string, description: string, earn: Amounts): Entry =>
  charge(world, memberId, { description, category: 'REWARDS', tenders: {}, earn });

/** Members read the last day of a credit, so it is good until that day ends. */
const lastMomentOf = (time: string | number) => easternDayEnd(new Date(time)).toISOString();

/** Issues a credit, as a gift or in exchange for `tenders`. */
export function grantCredit(world: World, memberId: string, terms: Omit<Credit, 'id'>, tenders: Amounts = {}): Credit {
  const credit = { ...terms, id: randomUUID(), expiresAt: lastMomentOf(terms.expiresAt) };
  const earn = { credit: { id: credit.id, cents: credit.valueCents } };
  charge(world, memberId, { description: credit.description, category: 'REWARDS', tenders, earn });
  booksOf(world, memberId).credits.push(credit);
  return credit;
}

function purchaseOf(world: World, memberId: string, entryId: string): Entry {
  const entry = booksOf(world, memberId).entries.find(({ id, refundOf }) => id === entryId && !refundOf);
  if (!entry) throw decline('TRANSACTION_NOT_FOUND', 'We couldn’t find this transaction.', 404);
  return entry;
}

/** Posts a pending entry ahead of its `postsAt`. */
export function post(world: World, memberId: string, entryId: string) {
  purchaseOf(world, memberId, entryId).postsAt = world.now().toISOString();
}

function subtract(amounts: Amounts, part: Amounts): Amounts {
  const tooMuch = () => decline('REFUND_EXCEEDS_PURCHASE', 'That’s more than the refundable amount.', 409);
  const left = structuredClone(amounts);
  for (const name of [...BALANCES, 'venmoCents'] as const) {
    left[name] = (left[name] ?? 0) - (part[name] ?? 0);
    if (left[name] < 0) throw tooMuch();
  }
  for (const name of ACCOUNTS) {
    const [paid, refunded] = [left[name], part[name]];
    if (!refunded) continue;
    if (paid?.id !== refunded.id || paid.cents < refunded.cents) throw tooMuch();
    paid.cents -= refunded.cents;
  }
  return normalize(left);
}

const refundsOf = (world: World, memberId: string, { id }: Entry) =>
  booksOf(world, memberId).entries.filter(({ refundOf }) => refundOf === id);

const unrefundedTenders = (purchase: Entry, refunds: Entry[]) =>
  refunds.reduce((left, { received }) => subtract(left, received), purchase.spent);

const refundDetails = ({ id, description, category, merchantId, paysOff }: Entry) => ({
  description: `${paysOff ? 'Returned' : 'Refund'}: ${description}`,
  category,
  merchantId,
  refundOf: id,
});

/** What a purchase has earned and no refund has taken back. */
const unreclaimedEarnings = (purchase: Entry, refunds: Entry[]) =>
  refunds.reduce((left, { spent }) => subtract(left, spent), purchase.received);

const unrefundedCents = (purchase: Entry, refunds: Entry[]) =>
  refunds.reduce((left, { totalCents }) => left + totalCents, purchase.totalCents);

/** Earnings that the member has already spent stay spent: no balance goes below zero. */
function earningsToReclaim(world: World, memberId: string, earned: Amounts, returned: Amounts): Amounts {
  const held = balancesOf(world, memberId);
  const credit = creditsOf(world, memberId).find(({ id, isAvailable }) => id === earned.credit?.id && isAvailable);
  const reclaimed: Amounts = { card: earned.card, credit: credit && earned.credit };
  for (const name of BALANCES) reclaimed[name] = Math.min(earned[name] ?? 0, held[name] + (returned[name] ?? 0));
  return normalize(reclaimed);
}

const RETURNED_CREDIT_LIFETIME_MS = 30 * DAY_MS;

/** A credit that comes back after its last day can be spent for another while. */
function renewCredit(world: World, memberId: string, { credit }: Amounts) {
  const held = booksOf(world, memberId).credits.find(({ id }) => id === credit?.id);
  const now = world.now().getTime();
  if (held && Date.parse(held.expiresAt) < now) {
    held.expiresAt = lastMomentOf(now + RETURNED_CREDIT_LIFETIME_MS);
  }
}

/** Returns all that hasn't been refunded yet to its tenders, and takes back what the purchase earned. Works once. */
export function refund(world: World, memberId: string, entryId: string): Entry {
  const purchase = purchaseOf(world, memberId, entryId);
  const refunds = refundsOf(world, memberId, purchase);
  const received = unrefundedTenders(purchase, refunds);
  if (Object.keys(received).length === 0) throw decline('ALREADY_REFUNDED', 'There is nothing left to refund.', 409);

  renewCredit(world, memberId, received);
  // Pending earnings never arrive, so there is nothing to take back.
  if (isPending(world, purchase)) Object.assign(purchase, { received: {}, postsAt: world.now().toISOString() });
  const earned = unreclaimedEarnings(purchase, refunds);
  const entry = append(world, memberId, {
    ...refundDetails(purchase),
    totalCents: 0 - unrefundedCents(purchase, refunds),
    spent: earningsToReclaim(world, memberId, earned, received),
    received,
  });
  joinCredit(world, memberId, received.credit?.id);
  // Whoever has already spent the Zelk Cash of an offer keeps it, and the offer stays used.
  if (entry.spent.zelkCashCents === earned.zelkCashCents) {
    reopenClaimedOffers({ world, memberId }, purchase.offerIds ?? []);
  }
  return entry;
}

/** Takes back what the returned part of the card payment has earned: nothing else that pays earns points or Zelk Cash. */
function reclaimShare(world: World, memberId: string, purchase: Entry, returned: Amounts): Amounts {
  const refunds = refundsOf(world, memberId, purchase);
  const earned = unreclaimedEarnings(purchase, refunds);
  const paidByCard = unrefundedTenders(purchase, refunds).card?.cents ?? 0;
  const share = (returned.card?.cents ?? 0) / Math.max(1, paidByCard);
  const part = {
    points: Math.floor((earned.points ?? 0) * share),
    zelkCashCents: Math.floor((earned.zelkCashCents ?? 0) * share),
  };
  if (!isPending(world, purchase)) return earningsToReclaim(world, memberId, part, returned);
  purchase.received = subtract(purchase.received, part);
  return {};
}

/**
 * Returns part of a purchase, worth `totalCents`, to the named tenders, and takes back what that part earned. A member who
 * is reimbursed by somebody else, as by a health account, `keepsEarnings`.
 */
export function refundPart(
  world: World,
  memberId: string,
  entryId: string,
  { totalCents, tenders, keepsEarnings }: { totalCents: number; tenders: Amounts; keepsEarnings?: boolean },
): Entry {
  const purchase = purchaseOf(world, memberId, entryId);
  const received = normalize(tenders);
  // Throws when this is more than the purchase has left.
  subtract(unrefundedTenders(purchase, refundsOf(world, memberId, purchase)), received);
  renewCredit(world, memberId, received);
  const spent = keepsEarnings ? {} : reclaimShare(world, memberId, purchase, received);
  return append(world, memberId, { ...refundDetails(purchase), totalCents: -totalCents, spent, received });
}
