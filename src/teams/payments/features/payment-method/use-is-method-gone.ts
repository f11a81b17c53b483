import { checkIsBankAccount } from '@core/features/wallet/item-tests';
import type { WalletAccount } from '@core/features/wallet/types';
import { checkIsVenmoPaymentMethod } from '@core/features/wallet/venmo';
import { useWallet } from '@core/features/wallet/WalletProvider';

/** Why a payment waits at its review. */
export const METHOD_GONE = 'Choose another way to pay. This one is no longer in your wallet';

/** Whether the chosen account was removed meanwhile, as on another phone. Venmo isn't in the wallet. */
export function useIsMethodGone(method?: WalletAccount): boolean {
  const { bankAccounts, allCreditCards, loadingWallet, isIncomplete } = useWallet();
  if (!method || checkIsVenmoPaymentMethod(method) || loadingWallet || isIncomplete) return false;
  const accounts: WalletAccount[] = checkIsBankAccount(method) ? bankAccounts : allCreditCards;
  return !accounts.some(({ id }) => id === method.id);
}
