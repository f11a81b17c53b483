import { easternDayOf } from '../../kit/clock.ts';
import type { World } from '../../kit/world.ts';
import { dayInMonth } from '../autopay/world.ts';
import { booksOf, earnedPointsOf } from '../books/balances.ts';
import type { Category, Entry } from '../books/types.ts';
import { findProperty } from '../hotels/directory.ts';
import { findMerchant, logoUrlOf } from '../town/merchants.ts';
import { isRedemption } from '../zelk-cash/benefits.ts';

/** Card payments, transfers and redemptions aren't spending. */
const NOT_SPENDING: Category[] = ['PAYMENT', 'TRANSFER', 'REWARDS'];
const RENAMED: Partial<Record<Category, string>> = { RENT: 'HOME', MORTGAGE: 'HOME', EXPERIENCES: 'OTHER' };

const categoryOf = ({ category }: Entry) => RENAMED[category] ?? category;
const spendOf = (entries: Entry[]) =>
  Math.max(
    0,
    entries.reduce((sum, { totalCents }) => sum + totalCents, 0),
  ) / 100;

/** The rent and trips are described by their month or route, not by who sold them. */
const NAMES_NO_SELLER: Category[] = ['RENT', 'MORTGAGE', 'TRAVEL'];

/** Partners that aren't merchants of the town, such as the delivery store, are named by the description. */
function sellerOf({ merchantId, category, description }: Entry): Parameters<typeof logoUrlOf>[0] | undefined {
  if (merchantId) return findMerchant(merchantId) ?? findProperty(merchantId);
  return NAMES_NO_SELLER.includes(category)
    ? undefined
    : { name: description.replace(/^(Refund|HSA\/FSA claim): /, '') };
}

function ranked(entries: Entry[], keyOf: (entry: Entry) => string) {
  return [...new Set(entries.map(keyOf))]
    .map((key) => ({ key, spend: spendOf(entries.filter((entry) => keyOf(entry) === key)) }))
    .filter(({ key, spend }) => key && spend > 0)
    .sort((a, b) => b.spend - a.spend);
}

export function spendInsightsOf(
  world: World,
  memberId: string,
  { months, includeHousing }: { months: number; includeHousing: boolean },
) {
  const today = easternDayOf(world.now());
  const periods = Array.from({ length: months }, (_, index) => dayInMonth(today, index - months + 1, 1));
  const byMonth = new Map(periods.map((month): [string, Entry[]] => [month, []]));
  const { entries: all } = booksOf(world, memberId);
  const boughtAt = new Map(all.map(({ id, at }) => [id, at]));
  for (const entry of all) {
    if (NOT_SPENDING.includes(entry.category) || isRedemption(world, memberId, entry)) continue;
    if (!includeHousing && categoryOf(entry) === 'HOME') continue;
    // A refund lowers what was spent in the month of its purchase, not in its own.
    const at = boughtAt.get(entry.refundOf ?? '') ?? entry.at;
    byMonth.get(dayInMonth(easternDayOf(new Date(at)), 0, 1))?.push(entry);
  }
  const purchases = [...byMonth.values()].flat();
  const categories = ranked(purchases, categoryOf);
  const total = categories.reduce((sum, { spend }) => sum + spend, 0);
  return {
    history: [...byMonth].map(([month, entries]) => {
      const points = entries.reduce((sum, entry) => sum + earnedPointsOf(world, entry), 0);
      return { month, spend: spendOf(entries), pointsEarned: Math.max(0, points) };
    }),
    categories: categories.map(({ key, spend }) => ({ category: key, spend, percentage: (100 * spend) / total })),
    merchants: ranked(purchases, (entry) => sellerOf(entry)?.name ?? '')
      .slice(0, 8)
      .map(({ key, spend }) => {
        const seller = purchases.map(sellerOf).find((one) => one?.name === key);
        return { merchantName: key, logoUrl: seller && logoUrlOf(seller), spend };
      }),
  };
}
