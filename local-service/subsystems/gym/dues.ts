/** What the gym charges after the sign-up: a month's dues on each first. */
import type { Cents } from '@core/services/format/money';
import { RefusalError } from '../../kit/answer.ts';
import { type World, worldAt } from '../../kit/world.ts';
import { dayInMonth } from '../autopay/world.ts';
import { buy } from '../books/transactions.ts';
import { sendMessage } from '../identity/messages.ts';
import { findMember } from '../identity/people.ts';
import { getMerchant } from '../town/merchants.ts';
import { type GymAccount, gymAccounts } from './membership.ts';
import { duesCentsOf, paidMonthsAtSignup } from './plans.ts';

export const firstDuesOf = (startDate: string, paysWith: 'card' | 'bank', accountId: number) => ({
  paysWith,
  accountId,
  nextDate: dayInMonth(startDate, paidMonthsAtSignup(startDate), 1),
});

/** The next charge to a membership that was bought here; the gym has other members' payment methods itself. */
export function nextDuesOf({ membershipStatus, clubId, planId, dues }: GymAccount) {
  if (!dues || !clubId || !planId || membershipStatus !== 'ACTIVE') return undefined;
  const club = getMerchant(clubId);
  return { ...dues, club, cents: duesCentsOf(club, planId) as Cents };
}

function chargeNext(world: World, memberId: string, account: GymAccount): boolean {
  const next = nextDuesOf(account);
  const at = `${next?.nextDate}T12:00:00.000Z`;
  if (!next || !account.dues || new Date(at) > world.now()) return false;
  const { club, cents, paysWith, accountId, nextDate } = next;
  account.dues.nextDate = dayInMonth(nextDate, 1, 1);
  try {
    buy(worldAt(world, at), memberId, {
      description: `${club.name} dues`,
      category: 'FITNESS',
      merchantId: club.id,
      totalCents: cents,
      tenders: { [paysWith]: { id: accountId, cents } },
    });
  } catch (error) {
    if (!(error instanceof RefusalError)) throw error;
    const to = findMember(world, memberId)?.email ?? '';
    sendMessage(world, { channel: 'EMAIL', to, text: `Your ${club.name} dues weren’t paid. ${error.message}` });
  }
  return true;
}

export function chargeGymDues(world: World) {
  for (const [memberId, account] of Object.entries(gymAccounts(world))) {
    while (chargeNext(world, memberId, account));
  }
}
