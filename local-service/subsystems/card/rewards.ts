/** What a card earns on top of its points per dollar: by its earn option, and during a spend boost. */
import type { SpendBoostStatus } from '@core/features/zelk-card/types';
import { z } from 'zod';
import { decline } from '../../kit/answer.ts';
import { DAY_MS, easternDayOf, easternMonthStart } from '../../kit/clock.ts';
import type { Route } from '../../kit/types.ts';
import type { World } from '../../kit/world.ts';
import { booksOf, isSettled, SETTLES_AFTER_MS } from '../books/balances.ts';
import type { Category, Entry } from '../books/types.ts';
import { accountSummaryOf, cardFreezeOf, cardLinesOf } from './account.ts';
import { type CardExchange, cardRoute } from './card-route.ts';
import { creditAccountsOf } from './cards.ts';
import { type CreditAccount, creditAccounts, unsettledCharges } from './state.ts';

const EARN_OPTION = 'rewards.earn_option';
const ZELK_CASH_SHARE = 0.04;
const HOUSING_POINTS_PER_DOLLAR = 1.25;
const HOUSING_WINDOW_MS = 30 * DAY_MS;
const BOOST_MS = 30 * DAY_MS;
const BOOSTS_PER_YEAR = 2;

const HOUSING: Category[] = ['RENT', 'MORTGAGE'];
const isHousing = ({ category }: Entry) => HOUSING.includes(category);
const isEveryday = (entry: Entry) => !isHousing(entry) && entry.category !== 'PAYMENT' && entry.category !== 'REWARDS';

const earnOptionAt = ({ settings, nextEarnOption }: CreditAccount, at: string) =>
  nextEarnOption && at >= nextEarnOption.startsAt ? nextEarnOption.value : settings[EARN_OPTION];

const isBoostedAt = ({ boosts = [] }: CreditAccount, at: string) =>
  boosts.some((start) => at >= start && Date.parse(at) < Date.parse(start) + BOOST_MS);

/** The card's charges, less their refunds. */
function netChargesOf(world: World, memberId: string, account: CreditAccount) {
  const lines = cardLinesOf(world, memberId, account);
  const refunded = new Map<string | undefined, number>();
  for (const { entry, cents } of lines) refunded.set(entry.refundOf, (refunded.get(entry.refundOf) ?? 0) + cents);
  return lines
    .filter(({ cents }) => cents > 0)
    .map(({ entry, cents }) => ({ entry, cents: cents + (refunded.get(entry.id) ?? 0) }));
}

type Charges = ReturnType<typeof netChargesOf>;

const sumOf = (charges: Charges, isCounted: (entry: Entry) => boolean) =>
  charges.reduce((total, { entry, cents }) => total + (isCounted(entry) ? cents : 0), 0);

/** A housing payment earns on as much as the member spent on everyday purchases in the 30 days before it. */
function housingPointsFor(charges: Charges, { entry, cents }: Charges[number]) {
  const before = charges
    .slice(
      0,
      charges.findIndex((charge) => charge.entry === entry),
    )
    .filter((charge) => Date.parse(entry.at) - Date.parse(charge.entry.at) <= HOUSING_WINDOW_MS);
  const unmatched = Math.max(0, sumOf(before, isEveryday) - sumOf(before, isHousing));
  return Math.floor((Math.min(cents, unmatched) * HOUSING_POINTS_PER_DOLLAR) / 100);
}

/** Added to the purchase itself, so that a later refund takes it back. */
function reward(account: CreditAccount, charges: Charges, charge: Charges[number]) {
  const { entry, cents } = charge;
  const { received } = entry;
  const isHousingOnly = earnOptionAt(account, entry.at) === 'HOUSING_ONLY';
  const housingPoints = isHousingOnly && isHousing(entry) ? housingPointsFor(charges, charge) : 0;
  const boostPoints = isEveryday(entry) && isBoostedAt(account, entry.at) ? Math.floor(cents / 100) : 0;
  const cashCents = isEveryday(entry) && !isHousingOnly ? Math.floor(cents * ZELK_CASH_SHARE) : 0;
  if (housingPoints + boostPoints > 0) received.points = (received.points ?? 0) + housingPoints + boostPoints;
  if (cashCents > 0) received.zelkCashCents = (received.zelkCashCents ?? 0) + cashCents;
}

function settleCharges(world: World, memberId: string, entryIds: Set<string>) {
  const waiting = new Set<string>();
  const entries = booksOf(world, memberId).entries.filter(({ id }) => entryIds.has(id));
  for (const entry of entries) if (!isSettled(world, entry)) waiting.add(entry.id);
  if (waiting.size === entries.length) return waiting;
  for (const account of creditAccountsOf(world, memberId)) {
    const charges = netChargesOf(world, memberId, account);
    for (const charge of charges) {
      const { id } = charge.entry;
      if (entryIds.has(id) && !waiting.has(id) && charge.cents > 0) reward(account, charges, charge);
    }
  }
  return waiting;
}

export function settleCardRewards(world: World) {
  const queue = unsettledCharges(world);
  const queued = queue.splice(0);
  for (const memberId of new Set(queued.map((charge) => charge.memberId))) {
    const entryIds = new Set(queued.filter((charge) => charge.memberId === memberId).map(({ entryId }) => entryId));
    for (const entryId of settleCharges(world, memberId, entryIds)) queue.push({ memberId, entryId });
  }
  // Purchases of the old period keep the old option until they have settled.
  for (const account of Object.values(creditAccounts(world)).flat()) {
    const next = account.nextEarnOption;
    if (!next || world.now().getTime() < Date.parse(next.startsAt) + SETTLES_AFTER_MS) continue;
    account.settings[EARN_OPTION] = next.value;
    account.nextEarnOption = undefined;
  }
}

function settingsOf({ account, now }: CardExchange) {
  const current = earnOptionAt(account, now().toISOString());
  const next = account.nextEarnOption?.value;
  const waiting = next && next !== current ? { 'rewards.next_earn_option': next } : {};
  return Object.entries({ ...account.settings, [EARN_OPTION]: current, ...waiting }).map(([key, value]) => ({
    key,
    value,
  }));
}

const settings = z.strictObject({
  [EARN_OPTION]: z.enum(['FLEXIBLE', 'HOUSING_ONLY']).optional(),
  'rewards.3x_category': z.enum(['DINING', 'GROCERY']).optional(),
});

/** After the grace period, a new earn option starts with the next statement period. */
export function chooseEarnOption(world: World, memberId: string, account: CreditAccount, value: string) {
  const now = world.now();
  const nextPeriod = easternMonthStart(now, 1);
  const { isInGracePeriod } = accountSummaryOf(world, memberId, account);
  account.settings[EARN_OPTION] = earnOptionAt(account, now.toISOString()) ?? value;
  account.nextEarnOption = { value, startsAt: (isInGracePeriod ? now : nextPeriod).toISOString() };
}

function saveSettings({ world, memberId, account, body }: CardExchange<z.infer<typeof settings>>) {
  const { [EARN_OPTION]: earnOption, ...others } = body;
  Object.assign(account.settings, others);
  if (earnOption) chooseEarnOption(world, memberId, account, earnOption);
}

function spendBoostOf({ world, memberId, account, card, now }: CardExchange): Required<SpendBoostStatus> {
  const year = easternDayOf(now()).slice(0, 4);
  const isThisYear = (at: string) => easternDayOf(new Date(at)).startsWith(year);
  const isBoosted = (entry: Entry) => isThisYear(entry.at) && isEveryday(entry) && isBoostedAt(account, entry.at);
  const running = cardFreezeOf(world, memberId, account, card) ? 'PAUSED' : 'ACTIVE';
  return {
    status: isBoostedAt(account, now().toISOString()) ? running : 'AVAILABLE',
    eligibleCardIds: account.cards.map(({ cardId }) => cardId),
    totalDollarsSpent: Math.floor(sumOf(netChargesOf(world, memberId, account), isBoosted) / 100),
    redemptionsUsedThisPeriod: (account.boosts ?? []).filter(isThisYear).length,
    maxRedemptionsPerPeriod: BOOSTS_PER_YEAR,
  };
}

/** While a boost runs, asking again changes nothing. */
function startSpendBoost(exchange: CardExchange) {
  const { account, now } = exchange;
  const { status, redemptionsUsedThisPeriod } = spendBoostOf(exchange);
  if (status !== 'AVAILABLE') return;
  if (redemptionsUsedThisPeriod >= BOOSTS_PER_YEAR) throw decline('NO_BOOSTS_LEFT', 'You’ve used this year’s boosts.');
  account.boosts = [...(account.boosts ?? []), now().toISOString()];
}

export const rewardRoutes: Route[] = [
  cardRoute('GET', '/account/settings', settingsOf),
  cardRoute('PATCH', '/account/settings', saveSettings, settings),
  cardRoute('GET', '/account/spend-boost', spendBoostOf),
  cardRoute('POST', '/account/spend-boost', startSpendBoost, z.strictObject({})),
];
