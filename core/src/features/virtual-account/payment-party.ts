import { getPaymentMethodType, type WalletMethodType } from '@core/features/wallet/item-tests';
import type { WalletAccount } from '@core/features/wallet/types';
import type { PaymentPartyType } from './requests';

const PARTY_TYPES: Record<WalletMethodType, PaymentPartyType> = {
  BANK_ACCOUNT: 'BANK_ACCOUNT',
  ZELK_MASTERCARD: 'ZELK_CARD',
  ZELK_MASTERCARD_V2: 'ZELK_CARD',
  THIRD_PARTY_CARD: 'THIRD_PARTY_CARD',
  // A virtual account can't draw on Venmo, which is offered for rent alone.
  VENMO: 'THIRD_PARTY_CARD',
};

export const getPaymentPartyTypeFromWalletAccount = (account: WalletAccount) =>
  PARTY_TYPES[getPaymentMethodType(account)];
