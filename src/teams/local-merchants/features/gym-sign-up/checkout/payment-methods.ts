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

/** Every method of the wallet. Those that can't pay for a membership or a treatment are shown but can't be chosen. */
export function useAllPaymentMethods() {
  const { allCreditCards, bankAccounts, loadingWallet, validPaymentAccounts } = useWallet('gym');
  return {
    allPaymentMethods: [...allCreditCards, ...bankAccounts],
    creditCards: allCreditCards,
    bankAccounts,
    isLoading: loadingWallet,
    canPay: (method: PaymentMethod) => validPaymentAccounts.includes(method),
  };
}
