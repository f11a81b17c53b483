import { selectPaymentMethod } from '@core/features/payment-checkout/selectors';
import { isVerified } from '@core/features/wallet/bank-accounts';
import { checkIsBankAccount, checkIsZelkCardV2 } from '@core/features/wallet/item-tests';
import { bankAccountsSelector } from '@core/features/wallet/selectors';
import { useAddPaymentNavigation } from '@core/services/navigation/use-zelk-navigation';
import { toastPresenter } from '@kit/toasts/presenter';
import { useSelector } from 'react-redux';
import { type CheckoutStep, STOP } from '../run-checkout';

/** The bank account that the money comes from: the chosen one, or the one that pays off the program's card. */
export function useFundingBankAccount() {
  const method = useSelector(selectPaymentMethod);
  const accounts = useSelector(bankAccountsSelector);
  if (checkIsBankAccount(method)) return method;
  if (!checkIsZelkCardV2(method)) return undefined;
  // None is the default one before it is verified, so the first one to be verified will pay.
  return accounts.find(({ defaultAccount }) => defaultAccount) ?? (accounts.some(isVerified) ? undefined : accounts[0]);
}

/** An account that is not verified yet can't pay: the member is led to where it is. */
export function useVerifyBankStep(): { step: CheckoutStep } {
  const isPaying = checkIsBankAccount(useSelector(selectPaymentMethod));
  const account = useFundingBankAccount();
  const { navigateToBankAccountVerify } = useAddPaymentNavigation();

  async function step() {
    if (!account || isVerified(account)) return undefined;
    const reason = isPaying ? 'before you pay with it' : 'first: it pays off your Zelk Card';
    toastPresenter.show({ type: 'warning', title: `Verify ${account.name} ${reason}` });
    navigateToBankAccountVerify({ accountId: String(account.id), verificationStatus: account.verificationStatus });
    return STOP;
  }
  return { step };
}
