import type { Exchange } from '../../kit/types.ts';
import { booksOf } from '../books/balances.ts';
import { walletOf } from './records.ts';

type Asked = Pick<Exchange, 'world' | 'memberId'>;

const OPENING_BALANCE_CENTS = 212_50;

/** Follows from the books, for all homes, so a canceled payment gives its money back. */
export const venmoBalanceCents = ({ world, memberId }: Asked): number =>
  booksOf(world, memberId).entries.reduce(
    (left, { spent, received }) => left - (spent.venmoCents ?? 0) + (received.venmoCents ?? 0),
    OPENING_BALANCE_CENTS,
  );

/** Pays whatever the balance doesn't cover in full. */
export const venmoBackupAccount = (asked: Asked) =>
  walletOf(asked).bankAccounts.find(({ defaultAccount }) => defaultAccount);
