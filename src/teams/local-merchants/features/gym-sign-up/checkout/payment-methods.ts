import { isVerified } from '@core/features/wallet/bank-accounts';
import { checkIsWalletCreditCard } from '@core/features/wallet/item-tests';
import type { WalletBankAccount, WalletCreditCard } from '@core/features/wallet/types';
import { useWallet } from '@core/features/wallet/WalletProvider';

export type PaymentMethod = WalletCreditCard | WalletBankAccount;

export interface PaymentMethodDisplay {
  displayName: string;
  lastFour: string;
  /** "BANK" for a bank account, else the card's brand in capitals. */
  cardBrand: string;
}

const UNKNOWN_DIGITS = '****';

export function getPaymentMethodDisplay(method: PaymentMethod): PaymentMethodDisplay {
  if (!checkIsWalletCreditCard(method)) {
    return { displayName: method.name, lastFour: method.achAccount?.slice(-4) || UNKNOWN_DIGITS, cardBrand: 'BANK' };
  }
  return {
    displayName: method.alias ?? '',
    lastFour: method.cardNumberLastFour ?? UNKNOWN_DIGITS,
    cardBrand: method.brand?.toUpperCase() ?? '',
  };
}

/** A card that the service has disabled, or a bank account that isn't verified yet, is shown but can't be chosen. */
export const canPayWith = (method: PaymentMethod): boolean =>
  checkIsWalletCreditCard(method) ? method.thirdPartyCardType !== 'DISABLED' : isVerified(method);

export function useAllPaymentMethods() {
  const { allCreditCards, bankAccounts, loadingWallet } = useWallet();
  return {
    allPaymentMethods: [...allCreditCards, ...bankAccounts],
    creditCards: allCreditCards,
    bankAccounts,
    isLoading: loadingWallet,
  };
}
