import { checkIsBankAccount, checkIsWalletCreditCard } from '@core/features/wallet/item-tests';
import type { WalletAccount } from '@core/features/wallet/types';
import { checkIsVenmoPaymentMethod } from '@core/features/wallet/venmo';
import type { PaymentMethodType } from './constants';

export interface RentMethodArgs {
  paymentMethodType: PaymentMethodType | 'VENMO';
  accountId?: number;
  creditCardId?: number;
}

/** How the payment service names a wallet item. The current card is paid off from the default bank account. */
export function deriveRentPaymentMethodArgs(
  method: WalletAccount | null | undefined,
  defaultBankAccountId?: number,
): RentMethodArgs | undefined {
  if (checkIsVenmoPaymentMethod(method)) return { paymentMethodType: 'VENMO' };
  if (checkIsBankAccount(method)) return { paymentMethodType: 'BANK_ACCOUNT', accountId: method.id };
  if (!checkIsWalletCreditCard(method)) return undefined;
  if (method.issuer === 'cardless') {
    return {
      paymentMethodType: 'ZELK_MASTERCARD_V2',
      creditCardId: method.id,
      ...(defaultBankAccountId === undefined ? {} : { accountId: defaultBankAccountId }),
    };
  }
  return { paymentMethodType: method.isZelkCard ? 'ZELK_MASTERCARD' : 'THIRD_PARTY_CARD', creditCardId: method.id };
}
