import { getPaymentMethodType, type WalletMethodType } from '@core/features/wallet/item-tests';
import type { WalletAccount } from '@core/features/wallet/types';

export interface RentMethodArgs {
  paymentMethodType: WalletMethodType;
  accountId?: number;
  creditCardId?: number;
}

/** How the payment service names a wallet item. The current card is paid off from the default bank account. */
export function deriveRentPaymentMethodArgs(
  method: WalletAccount | null | undefined,
  defaultBankAccountId?: number,
): RentMethodArgs | undefined {
  if (!method) return undefined;
  const paymentMethodType = getPaymentMethodType(method);
  switch (paymentMethodType) {
    case 'VENMO':
      return { paymentMethodType };
    case 'BANK_ACCOUNT':
      return { paymentMethodType, accountId: method.id };
    case 'ZELK_MASTERCARD_V2':
      return {
        paymentMethodType,
        creditCardId: method.id,
        ...(defaultBankAccountId === undefined ? {} : { accountId: defaultBankAccountId }),
      };
    case 'ZELK_MASTERCARD':
    case 'THIRD_PARTY_CARD':
      return { paymentMethodType, creditCardId: method.id };
  }
}
