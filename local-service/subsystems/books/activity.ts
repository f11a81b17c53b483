import type { RewardsActivityEntry } from '@core/features/loyalty/types';
import type { World } from '../../kit/world.ts';
import { booksOf, isPending, isSettled } from './balances.ts';
import type { Amounts, Category, CreditKind, Entry } from './types.ts';

const CATEGORY_LOOKS: Record<Category, [name: string, icon: string, color: string, inverseColor: string]> = {
  RENT: ['Home', 'house-line-regular', '#1F5FBF', '#8DB8F5'],
  MORTGAGE: ['Home', 'house-line-regular', '#1F5FBF', '#8DB8F5'],
  DINING: ['Dining', 'fork-knife-regular', '#B3451E', '#F2A385'],
  GROCERY: ['Grocery', 'shopping-cart-regular', '#2E7D32', '#93D197'],
  FITNESS: ['Fitness', 'barbell-regular', '#6A3FB5', '#BFA3F0'],
  PHARMACY: ['Pharmacy', 'pill-regular', '#00757F', '#7CD3DB'],
  SHOPPING: ['Shopping', 'shopping-bag-regular', '#8A5A00', '#E8BE6A'],
  RIDESHARE: ['Rideshare', 'car-regular', '#B02A78', '#F09BCB'],
  TRAVEL: ['Travel', 'airplane-regular', '#0B6A9E', '#86C9EE'],
  EXPERIENCES: ['Experiences', 'ticket-regular', '#A3283C', '#F097A5'],
  PAYMENT: ['Other', 'bank-regular', '#686A6C', '#A4A6A8'],
  TRANSFER: ['Travel', 'airplane-regular', '#0B6A9E', '#86C9EE'],
  REWARDS: ['Other', 'sparkle-regular', '#686A6C', '#A4A6A8'],
};

const CREDIT_ICONS: Record<CreditKind, string> = {
  DINING: 'fork-knife-regular',
  FITNESS: 'barbell-regular',
  BLADE: 'helicopter-regular',
  COLLECTION: 'gift-regular',
  GIFT_CARD: 'gift-cards-regular',
  HOTEL: 'hotel-bed-regular',
  FLIGHT: 'airplane-regular',
  HOME_DELIVERY: 'shopping-cart-regular',
};

const creditCentsOf = ({ zelkCashCents = 0, rentCreditCents = 0, credit }: Amounts) =>
  zelkCashCents + rentCreditCents + (credit?.cents ?? 0);

const SOURCE_FILTERS = {
  POINTS: ({ points }: Amounts) => Boolean(points),
  CARD_TRANSACTIONS: ({ card }: Amounts) => Boolean(card),
  CREDITS: (amounts: Amounts) => creditCentsOf(amounts) > 0,
};

export type EntrySource = keyof typeof SOURCE_FILTERS;

function activityTypeOf({ refundOf, spent }: Entry): string {
  if (refundOf) return 'REFUND';
  return spent.points || creditCentsOf(spent) ? 'REDEEM' : 'EARN';
}

const EARNED = 'Zelk Cash earned';

/** The credits that an entry gave (+) or used (-). What a purchase earned doesn't hide what paid for it. */
function creditChangesOf({ spent, received, refundOf }: Entry) {
  const usedCents = spent.zelkCashCents ?? 0;
  const gainedCents = received.zelkCashCents ?? 0;
  const creditCents = ({ rentCreditCents = 0, credit }: Amounts) => rentCreditCents + (credit?.cents ?? 0);
  return [
    { name: 'Zelk Cash', cents: refundOf ? gainedCents : -usedCents },
    { name: EARNED, cents: refundOf ? -usedCents : gainedCents },
    { name: 'Credit', cents: creditCents(received) - creditCents(spent) },
  ].filter(({ cents }) => cents !== 0);
}

/** Where one amount stands for the entry: what it earned counts only if nothing else changed. */
function mainCreditCentsOf(entry: Entry): number {
  const changes = creditChangesOf(entry);
  const others = changes.filter(({ name }) => name !== EARNED);
  return (others.length > 0 ? others : changes).reduce((sum, { cents }) => sum + cents, 0);
}

/** An entry that both spent and earned points, or its refund, takes two rows: one sum would match neither. */
export function rowsOf(entry: Entry): Entry[] {
  const { points, ...received } = entry.received;
  if (!points || !entry.spent.points) return [entry];
  return [
    { ...entry, received },
    { ...entry, id: `${entry.id}-points`, totalCents: 0, spent: {}, received: { points } },
  ];
}

/** What a purchase cost in money, as the card's or the bank's statement shows it; negative for a refund or a credit. */
export function paidCentsOf({ totalCents, spent, received, refundOf }: Entry): number {
  // A statement credit buys nothing, but the card gets money.
  if (totalCents === 0) return (spent.card?.cents ?? 0) - (received.card?.cents ?? 0);
  const { card, bank, venmoCents = 0 } = refundOf ? received : spent;
  const cents = (card?.cents ?? 0) + (bank?.cents ?? 0) + venmoCents;
  return refundOf ? 0 - cents : cents;
}

/** One of an entry's rows, as the activity lists draw it. */
export function toActivityEntry(world: World, entry: Entry): RewardsActivityEntry {
  const { id, at, description, category, merchantId, spent, received } = entry;
  const [name, categoryIcon, contentColor, contentColorInverse] = CATEGORY_LOOKS[category];
  const pointState = isPending(world, entry) ? 'PENDING' : 'SETTLED';
  const isWaiting = spent.card ? !isSettled(world, entry) : pointState === 'PENDING';
  const benefits = creditChangesOf(entry).map(({ name, cents }) => ({ name, amount: cents / 100 }));
  const cardId = (spent.card ?? received.card)?.id;
  return {
    uuid: id,
    activity: activityTypeOf(entry),
    transactionAmount: paidCentsOf(entry) / 100,
    rawTitle: description.toUpperCase(),
    title: description,
    category,
    categoryIcon,
    categoryTheme: { name: `Category/Content/${name}`, contentColor, contentColorInverse },
    totalPoints: (received.points ?? 0) - (spent.points ?? 0),
    viewState: isWaiting ? 'PENDING' : 'SETTLED',
    pointState,
    benefits,
    displayBenefits: benefits.length > 0,
    datetime: at,
    merchantId,
    ...(cardId ? { cardId, transactionId: id } : {}),
  };
}

/** Newest first. In a list of credits alone, an entry's amount is the credit it gave (+) or used (-). */
export function activityOf(world: World, memberId: string, sources: EntrySource[]): RewardsActivityEntry[] {
  const filters = sources.map((source) => SOURCE_FILTERS[source]);
  const isCreditsOnly = sources.every((source) => source === 'CREDITS');
  const { entries, credits } = booksOf(world, memberId);
  return entries
    .flatMap(rowsOf)
    .filter(({ spent, received }) => filters.some((moves) => moves(spent) || moves(received)))
    .reverse()
    .map((entry) => {
      const row = toActivityEntry(world, entry);
      if (!isCreditsOnly) return row;
      // A refund gives credits back, too.
      const granted = entry.totalCents === 0 && credits.find(({ id }) => id === entry.received.credit?.id);
      return {
        ...row,
        categoryIcon: granted ? CREDIT_ICONS[granted.kind] : row.categoryIcon,
        transactionAmount: mainCreditCentsOf(entry) / 100,
      };
    });
}

/** One card's charges (+), and its refunds and payments (-), newest first. */
export function cardEntriesOf(world: World, memberId: string, cardId: number): (Entry & { cardCents: number })[] {
  const onCard = ({ card }: Amounts) => (card?.id === cardId ? card.cents : 0);
  return booksOf(world, memberId)
    .entries.map((entry) => ({ ...entry, cardCents: onCard(entry.spent) - onCard(entry.received) }))
    .filter(({ cardCents }) => cardCents !== 0)
    .reverse();
}
