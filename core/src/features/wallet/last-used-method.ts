import { useGetPaymentHistoryQuery } from '@core/features/payment-history/requests';
import type { PaymentHistoryItem, PaymentMethodDetails } from '@core/features/payment-history/types';
import { checkIsBankAccount, checkIsWalletCreditCard, checkIsZelkCreditCard } from './item-tests';
import type { WalletAccount } from './types';
import type { WalletUseCase } from './use-wallet-constraints';
import { useWallet } from './WalletProvider';

const textOf = (digits?: string | number) => String(digits ?? '');

const MATCHES: Readonly<Record<string, (method: WalletAccount, details: PaymentMethodDetails) => boolean>> = {
  ZELK_CARD: checkIsZelkCreditCard,
  BANK_ACCOUNT: (method, { lastFour }) => checkIsBankAccount(method) && method.achAccount === textOf(lastFour),
  THIRD_PARTY_CARD: (method, { lastFour, name }) =>
    checkIsWalletCreditCard(method) && method.cardNumberLastFour === textOf(lastFour) && method.brand === name,
};

/** The account that a payment was made from, if it is still among these. */
export function getLastUsedPaymentMethod<Method extends WalletAccount>({
  paymentMethods,
  lastUsedPayment,
}: {
  paymentMethods: Method[];
  lastUsedPayment?: Pick<PaymentHistoryItem, 'paymentMethodDetails'>;
}): Method | undefined {
  const details = lastUsedPayment?.paymentMethodDetails;
  const matches = details && MATCHES[details.moneyAccountType ?? ''];
  return matches && paymentMethods.find((method) => matches(method, details));
}

/**
 * The method of the newest payment that was not made with points alone. An account that can't pay now is none, and a
 * bank account that happens to have the card's number is another one.
 */
export function useGetLastPaymentMethodUsed(useCase: WalletUseCase = 'rent', venmo?: WalletAccount) {
  const { data } = useGetPaymentHistoryQuery({});
  const { validPaymentAccounts } = useWallet(useCase);
  const last = data?.payments.find(
    ({ paymentMethodDetails: details }) => details?.moneyAccountType !== 'POINTS',
  )?.paymentMethodDetails;
  if (!last) return undefined;
  if (last.moneyAccountType === 'VENMO') return venmo;
  return validPaymentAccounts.find((account) =>
    last.moneyAccountType === 'BANK_ACCOUNT'
      ? checkIsBankAccount(account) && account.achAccount === textOf(last.lastFour)
      : checkIsWalletCreditCard(account) && last.cardId !== undefined && String(account.id) === String(last.cardId),
  );
}
