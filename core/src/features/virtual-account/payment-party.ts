import { checkIsBankAccount, checkIsThirdPartyCard } from '@core/features/wallet/item-tests';
import type { WalletAccount } from '@core/features/wallet/types';
import type { PaymentPartyType } from './requests';

export function getPaymentPartyTypeFromWalletAccount(account: WalletAccount): PaymentPartyType {
  if (checkIsBankAccount(account)) return 'BANK_ACCOUNT';
  return checkIsThirdPartyCard(account) ? 'THIRD_PARTY_CARD' : 'ZELK_CARD';
}
