import type { Exchange } from '../../kit/types.ts';
import { booksOf } from '../books/balances.ts';
import type { Category } from '../books/types.ts';
import { trackedByHome } from '../rent/past-payments.ts';
import { rentOf } from '../rent/world.ts';
import { homesOf } from '../residence/homes.ts';
import { accountsOf } from '../wallet/accounts.ts';
import { accountOf } from './world.ts';

const HOUSING: Category[] = ['RENT', 'MORTGAGE'];

type Asked = Pick<Exchange, 'world' | 'memberId' | 'now'>;

const hasLinkedCards = ({ world, memberId }: Asked) =>
  accountsOf(world, memberId).wallet.creditCards.some(({ issuer }) => issuer === 'thirdparty');

/** By any way to pay that the program offers, for whichever home. */
function hasPaidForHome({ world, memberId, now }: Asked) {
  const { entries } = booksOf(world, memberId);
  const isRefunded = (id: string) => entries.some(({ refundOf }) => refundOf === id);
  return (
    entries.some(({ id, category, refundOf }) => HOUSING.includes(category) && !refundOf && !isRefunded(id)) ||
    (rentOf(world, memberId, now())?.payments ?? []).some(({ status }) => status !== 'CANCELED') ||
    trackedByHome(world, memberId).some(([, { checks }]) => checks.some(({ canceledAt }) => !canceledAt))
  );
}

const DONE: Record<string, (asked: Asked) => boolean> = { PAY_RENT: hasPaidForHome, CARD_LINKING: hasLinkedCards };

/** What a new member is led through. Steps that leave a trace are done as soon as it is there. */
export function firstSteps(asked: Asked) {
  const hasHome = homesOf(asked.world, asked.memberId).connected.length > 0;
  const actions = accountOf(asked.world, asked.memberId)
    .onboarding.map((step) => (DONE[step.actionType]?.(asked) ? { ...step, status: 'COMPLETE' } : step))
    // Whoever has paid for a home that they have left since is done too.
    .map((step) => ({ ...step, needsHome: step.actionType === 'PAY_RENT' && step.status !== 'COMPLETE' && !hasHome }));
  return { actions, completedAllSteps: actions.every(({ status }) => status === 'COMPLETE') };
}
