import type { WalletAccount } from '@core/features/wallet/types';

/** The id under which payments outside the network name the account that pays: a card's `uuid`, a bank's `accountId`. */
export function paymentAccountIdOf(account?: WalletAccount | null): string | number {
  if (!account) return '';
  return account.uuid ?? ('accountId' in account ? account.accountId : undefined) ?? account.id;
}

export const useGetPaymentAccountId = paymentAccountIdOf;
