import type { WalletCreditCard } from '@core/features/wallet/types';

/** For whose account a card earns dining rewards. Another one's wins, since a card earns only once. */
export function getEarning({
  enrollments = [],
}: Pick<WalletCreditCard, 'enrollments'>): 'here' | 'elsewhere' | undefined {
  const enrolled = enrollments.filter(({ status }) => status === 'ENROLLED');
  if (enrolled.length === 0) return undefined;
  return enrolled.every(({ active }) => active) ? 'here' : 'elsewhere';
}
