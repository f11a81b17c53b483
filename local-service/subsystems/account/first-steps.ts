import type { Exchange } from '../../kit/types.ts';
import { booksOf } from '../books/balances.ts';
import type { Category, Entry } from '../books/types.ts';
import { trackedByHome } from '../rent/past-payments.ts';
import { rentOf } from '../rent/world.ts';
import { homesOf } from '../residence/homes.ts';
import { accountsOf } from '../wallet/accounts.ts';
import { accountOf } from './world.ts';

const HOUSING: Category[] = ['RENT', 'MORTGAGE'];
const NEARBY: Category[] = ['DINING', 'FITNESS', 'PHARMACY', 'GROCERY', 'EXPERIENCES'];

type Asked = Pick<Exchange, 'world' | 'memberId' | 'now'>;

const hasLinkedCards = ({ world, memberId }: Asked) =>
  accountsOf(world, memberId).wallet.creditCards.some(({ issuer }) => issuer === 'thirdparty');

/** What the member has bought and not given back. */
function purchasesOf({ world, memberId }: Asked): Entry[] {
  const { entries } = booksOf(world, memberId);
  const refunded = new Set(entries.map(({ refundOf }) => refundOf));
  return entries.filter(({ id, refundOf }) => !refundOf && !refunded.has(id));
}

/** The demo members' past, which their books begin with, is no reason to spare them a step. */
const hasBought = (isMeant: (entry: Entry) => boolean) => (asked: Asked) => {
  const { openedAt } = booksOf(asked.world, asked.memberId);
  return purchasesOf(asked).some((entry) => entry.at >= openedAt && isMeant(entry));
};

/** By any way to pay that the program offers, for whichever home. */
function hasPaidForHome(asked: Asked) {
  const { world, memberId, now } = asked;
  return (
    purchasesOf(asked).some(({ category }) => HOUSING.includes(category)) ||
    (rentOf(world, memberId, now())?.payments ?? []).some(({ status }) => status !== 'CANCELED') ||
    trackedByHome(world, memberId).some(([, { checks }]) => checks.some(({ canceledAt }) => !canceledAt))
  );
}

const DONE: Record<string, (asked: Asked) => boolean> = {
  PAY_RENT: hasPaidForHome,
  CARD_LINKING: hasLinkedCards,
  BENEFITS: hasBought(({ category }) => NEARBY.includes(category)),
  REWARDS: hasBought(({ spent }) => Boolean(spent.points)),
};

/** What a new member is led through. Steps that leave a trace are done as soon as it is there. */
export function firstSteps(asked: Asked) {
  const hasHome = homesOf(asked.world, asked.memberId).connected.length > 0;
  const actions = accountOf(asked.world, asked.memberId)
    .onboarding.map((step) => (DONE[step.actionType]?.(asked) ? { ...step, status: 'COMPLETE' } : step))
    // Whoever has paid for a home that they have left since is done too.
    .map((step) => ({ ...step, needsHome: step.actionType === 'PAY_RENT' && step.status !== 'COMPLETE' && !hasHome }));
  return { actions, completedAllSteps: actions.every(({ status }) => status === 'COMPLETE') };
}
