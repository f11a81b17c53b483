import { usePaymentForm } from '@core/features/payment-checkout/use-payment-form';
import type { WalletUseCase } from '@core/features/wallet/use-wallet-constraints';
import type { Cents } from '@core/services/format/money';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { useChangeAmount } from '../payment-amount/use-change-amount';
import { PAYMENT_SELECTOR_FLOW_CONFIG, type PaymentSelectorFlow } from '../payment-method/housing-sheet/flows';
import { useHousingMethods } from '../payment-method/housing-sheet/use-housing-methods';

export function useUsableMethods(constraint: WalletUseCase) {
  const { accounts, getPaymentMethodStatus } = useHousingMethods(constraint);
  return accounts.filter((account) => !getPaymentMethodStatus(account).isDisabled);
}

/** Takes the amount and opens the flow's checkout; the method selector comes first unless there is nothing to choose. */
export function useGoToCheckout(flow: PaymentSelectorFlow) {
  const { walletConstraint, navigate } = PAYMENT_SELECTOR_FLOW_CONFIG[flow];
  const { navigateTo } = useZelkNavigation();
  const { setPaymentMethod } = usePaymentForm();
  const changeAmount = useChangeAmount();
  const usable = useUsableMethods(walletConstraint);

  return (amountCents: Cents) => {
    changeAmount(amountCents);
    const [method] = usable;
    if (!method || usable.length > 1) return navigateTo('PaymentSelector', { flow });
    setPaymentMethod(method);
    navigate(navigateTo, method);
  };
}
