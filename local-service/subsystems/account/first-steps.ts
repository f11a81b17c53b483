import type { Exchange } from '../../kit/types.ts';
import { rentOf } from '../rent/world.ts';
import { homeOf } from '../residence/homes.ts';
import { accountsOf } from '../wallet/accounts.ts';
import { accountOf } from './world.ts';

type Asked = Pick<Exchange, 'world' | 'memberId' | 'now'>;

const hasLinkedCards = ({ world, memberId }: Asked) =>
  accountsOf(world, memberId).wallet.creditCards.some(({ issuer }) => issuer === 'thirdparty');

const hasPaidRent = ({ world, memberId, now }: Asked) =>
  (rentOf(world, memberId, now())?.payments ?? []).some(({ status }) => status !== 'CANCELED');

const DONE: Record<string, (asked: Asked) => boolean> = { PAY_RENT: hasPaidRent, CARD_LINKING: hasLinkedCards };

/** What a new member is led through. Steps that leave a trace are done as soon as it is there. */
export function firstSteps(asked: Asked) {
  const needsHome = !homeOf(asked.world, asked.memberId);
  const actions = accountOf(asked.world, asked.memberId)
    .onboarding.map((step) => (step.actionType === 'PAY_RENT' ? { ...step, needsHome } : step))
    .map((step) => (DONE[step.actionType]?.(asked) ? { ...step, status: 'COMPLETE' } : step));
  return { actions, completedAllSteps: actions.every(({ status }) => status === 'COMPLETE') };
}
