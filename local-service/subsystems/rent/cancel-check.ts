import { decline } from '../../kit/answer.ts';
import type { World } from '../../kit/world.ts';
import { charge, refund } from '../books/transactions.ts';
import { freezeOf } from '../card/account.ts';
import { returnPayoff } from './card-payoffs.ts';
import { type MailedCheck, refundCentsOf, spentPostageOf } from './mailed-checks.ts';

/** Gives back what the check took. Postage that was already spent stays charged. */
export function cancelCheck(world: World, memberId: string, check: MailedCheck) {
  const cents = refundCentsOf(check, world.now());
  const postage = spentPostageOf(check, world.now());
  // The postage is charged anew, and a frozen card would decline it.
  if (check.charge && postage > 0 && freezeOf(world, memberId, check.bank.id)) {
    throw decline('CARD_FROZEN', 'You can’t cancel this check while your Zelk Card is frozen.', 409);
  }
  if (check.charge) {
    const tenders = { card: { id: check.bank.id, cents: postage } };
    // First: if the card declines it, the check stays as it is.
    if (postage > 0)
      charge(world, memberId, { description: 'Check shipping', category: 'RENT', totalCents: postage, tenders });
    refund(world, memberId, check.charge.entryId);
    returnPayoff(world, memberId, check.charge.entryId);
  } else {
    const earn = check.refundMethod === 'DIGITAL_CHECK' ? {} : { bank: { id: check.bank.id, cents } };
    const description = `Refund: ${check.description}`;
    charge(world, memberId, { description, category: 'RENT', totalCents: -cents, tenders: {}, earn });
  }
  check.canceledAt = world.now().toISOString();
}
