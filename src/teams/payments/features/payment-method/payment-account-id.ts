import type { WalletAccount } from '@core/features/wallet/types';
import { checkIsVenmoPaymentMethod } from '@core/features/wallet/venmo';
import { useWallet } from '@core/features/wallet/WalletProvider';

/** The id under which payments outside the network name the account that pays: a card's `uuid`, a bank's `accountId`. */
export function paymentAccountIdOf(account?: WalletAccount | null): string | number {
  if (!account) return '';
  return account.uuid ?? ('accountId' in account ? account.accountId : undefined) ?? account.id;
}

export const useGetPaymentAccountId = paymentAccountIdOf;

export const findByAccountId = (accounts: WalletAccount[], paymentAccountId: string | number | undefined) =>
  accounts.find((account) => paymentAccountId && String(paymentAccountIdOf(account)) === String(paymentAccountId));

/** Whether the account has left the wallet, or can't pay any more. Nobody can tell while the wallet isn't fully known. */
export function useIsMethodGone(paymentAccountId: string | number | undefined) {
  const { creditCards, bankAccounts, loadingWallet, isIncomplete } = useWallet();
  if (!paymentAccountId || loadingWallet || isIncomplete) return false;
  return !findByAccountId([...creditCards, ...bankAccounts], paymentAccountId);
}

/** Why a payment waits at its review. */
export const METHOD_GONE = 'Choose another way to pay. This one can’t be used anymore';

/** The same of what the member has chosen for a payment. Venmo isn't in the wallet. */
export const useIsChosenMethodGone = (method?: WalletAccount) =>
  useIsMethodGone(method && !checkIsVenmoPaymentMethod(method) ? paymentAccountIdOf(method) : undefined);
