import { getPaymentPartyTypeFromWalletAccount } from '@core/features/virtual-account/payment-party';
import type { PaymentPartyType, VirtualAccount } from '@core/features/virtual-account/requests';
import type { WalletAccount } from '@core/features/wallet/types';
import type { PaymentParty } from '../housing-checkout/engine/steps/use-vaccount-step';

export const HIDDEN_NUMBER = '************';

export function buildVAccountParams(account: WalletAccount, useZelkCash?: boolean): PaymentParty {
  const paymentPartyType = getPaymentPartyTypeFromWalletAccount(account);
  return { paymentPartyId: account.id, paymentPartyType, ...(paymentPartyType === 'ZELK_CARD' && { useZelkCash }) };
}

/** A card and a bank account can have the same id, so the kind has to match too. */
export const findPaymentParty = (accounts: WalletAccount[], id?: number | string, type?: PaymentPartyType) =>
  accounts.find(
    (account) => String(account.id) === String(id) && getPaymentPartyTypeFromWalletAccount(account) === type,
  );

interface Funding {
  hasVAccount: boolean;
  currentPaymentMethod?: WalletAccount;
  currentZelkCashEnabled?: boolean;
  vAccountPaymentMethod?: WalletAccount;
  vAccountZelkCashEnabled?: boolean;
}

/** What has to change on an existing virtual account before it can pay with the chosen method. */
export function getVAccountEditParams({
  hasVAccount,
  currentPaymentMethod: method,
  currentZelkCashEnabled: useZelkCash = false,
  vAccountPaymentMethod,
  vAccountZelkCashEnabled = false,
}: Funding): VirtualAccount | undefined {
  if (!hasVAccount || !method) return undefined;
  const paymentPartyType = getPaymentPartyTypeFromWalletAccount(method);
  const methodChanged = !findPaymentParty(
    vAccountPaymentMethod ? [vAccountPaymentMethod] : [],
    method.id,
    paymentPartyType,
  );
  const cashChanged = paymentPartyType === 'ZELK_CARD' && useZelkCash !== vAccountZelkCashEnabled;
  if (!methodChanged && !cashChanged) return undefined;
  return { ...(methodChanged && { paymentPartyId: method.id, paymentPartyType }), ...(cashChanged && { useZelkCash }) };
}
