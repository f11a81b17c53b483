import type { Exchange } from '../../kit/types.ts';
import { allRentAccounts } from '../rent/world.ts';
import { walletOf } from './records.ts';

type Asked = Pick<Exchange, 'world' | 'memberId'>;

const OPENING_BALANCE_CENTS = 212_50;

/** Follows from the payments for all homes, so a canceled one gives its money back. */
export function venmoBalanceCents({ world, memberId }: Asked): number {
  return allRentAccounts(world)
    .filter((known) => known.memberId === memberId)
    .flatMap(({ account }) => account.payments)
    .filter(({ status }) => status === 'PENDING' || status === 'POSTED')
    .reduce((left, { venmoBalanceCents = 0 }) => left - venmoBalanceCents, OPENING_BALANCE_CENTS);
}

/** Pays whatever the balance doesn't cover in full. */
export const venmoBackupAccount = (asked: Asked) =>
  walletOf(asked).bankAccounts.find(({ defaultAccount }) => defaultAccount);
