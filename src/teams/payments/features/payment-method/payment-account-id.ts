import type { WalletAccount } from '@core/features/wallet/types';

/** Some bank accounts carry the id of their own service instead of a wallet-wide one. */
type PayingAccount = WalletAccount & { accountId?: string | number };

/** The id under which payments outside the network name the account that pays. */
export function useGetPaymentAccountId(account?: PayingAccount | null): string | number {
  if (!account) return '';
  return account.uuid ?? account.accountId ?? '';
}
