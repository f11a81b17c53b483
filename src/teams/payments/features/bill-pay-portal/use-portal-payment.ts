import { formatCents } from '@app/teams/payments/parts/format-cents';
import { displayMethod } from '@app/teams/payments/parts/method-display';
import { useIsRentReported } from '@app/teams/payments/parts/use-member-facts';
import { useShowConfirmation } from '@app/teams/payments/parts/use-return-to-rent';
import { useAiPaymentForm } from '@core/features/payment-checkout/use-payment-form';
import { getRentCreditTotal } from '@core/features/rent-credits/requests';
import { useAppDispatch } from '@core/features/store/hooks';
import { checkIsBankAccount } from '@core/features/wallet/item-tests';
import type { WalletAccount } from '@core/features/wallet/types';
import { checkIsSameErrorCode } from '@core/services/errors/error-checks';
import { asCents, type Cents, convertCentsToDollar } from '@core/services/format/money';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { useSubmission } from '@core/services/submission/use-submission';
import { useState } from 'react';
import { getPaymentPartyTypeFromWalletAccount } from '../bill-pay-checkout/payment-party';
import { useHousingCheckout } from '../pay-rent/engine/HousingCheckoutProvider';
import type { StepResults } from '../pay-rent/engine/run-checkout';
import { useGuardedFlag } from '../pay-rent/engine/use-guarded-flag';
import { useUpdateVirtualAccountRTKQ } from '../pay-rent/engine/use-update-virtual-account';
import { usePayRentProgress } from '../pay-rent/progress';
import { PaymentMayBeProcessingError, PaymentNotSentError } from '../pay-rent/submission/errors';
import { handlePaymentError } from '../pay-rent/submission/handle-payment-error';
import { rentSubmission } from '../pay-rent/submission/rent-submission';
import { useRentCreditPurchase } from '../pay-with-points/use-rent-credit-purchase';
import { getVAccountEditParams } from '../virtual-account/rules';
import {
  SELECT_A_METHOD,
  showFailureToast,
  useVaccountFundingMethod,
  useVirtualAccountQuery,
} from '../virtual-account/use-virtual-account';
import { portalApi } from './requests';
import { getPaymentToastTitle } from './rules';
import type { PortalPayment } from './types';

function handleToastError(failure: Parameters<typeof getPaymentToastTitle>[0] = {}) {
  const title = getPaymentToastTitle(failure);
  if (title) showFailureToast(title);
}

/** The total as it stood at the press. */
export interface Pressed {
  method: WalletAccount;
  netCents: Cents;
  feeCents: Cents;
  zelkCashCents: Cents;
}

const dollars = (cents = 0) => convertCentsToDollar(cents);

/** `feeCents` is absent while the total isn't known, and nothing is paid then. */
export function usePortalPayment(feeCents: Cents | undefined) {
  const dispatch = useAppDispatch();
  const { navigateTo, navigation } = useZelkNavigation();
  const showConfirmation = useShowConfirmation();
  const form = useAiPaymentForm();
  const { paymentMethod: method, paymentAmountInCents, payWithPoints, zelkCashEnabled } = form;
  const accessToken = form.metadata.billPayAiConfig?.accessToken ?? '';
  const { hasVAccount, vAccountZelkCashEnabled } = useVirtualAccountQuery();
  const vAccountFundingMethod = useVaccountFundingMethod();
  const { updateVaccount } = useUpdateVirtualAccountRTKQ();
  const { submitPayment } = useHousingCheckout();
  const { purchaseCredits } = useRentCreditPurchase({ screen: 'oon-ai' });
  const isRentReported = useIsRentReported();
  const submitting = useGuardedFlag();
  const [pressed, setPressed] = useState<Pressed>();
  const { currentStep, goToStep, resetSteps } = usePayRentProgress({
    netPaymentAmount: dollars(pressed?.netCents),
    feeAmount: dollars(pressed?.feeCents),
  });

  // Shares the rent's submission, so the Rent tab looks up a payment whose answer was lost.
  const { submit } = useSubmission({
    ...rentSubmission,
    hasOwnUnknownMessage: true,
    send: (payment: PortalPayment, { headers }) =>
      dispatch(
        portalApi.endpoints.payThroughPortal.initiate({ ...payment, accessToken, headers }, { track: false }),
      ).unwrap(),
    describe: ({ chargeCents }) => `${formatCents(chargeCents)} with ${method ? displayMethod(method).title : 'Zelk'}`,
  });

  async function send(total: Pressed, consent: StepResults) {
    await purchaseCredits(payWithPoints);
    const outcome = await submit({
      paymentAmount: paymentAmountInCents,
      zelkCashCents: total.zelkCashCents,
      chargeCents: asCents(total.netCents + total.feeCents),
      paymentPartyId: total.method.id,
      ...consent,
    });
    if (outcome.kind === 'accepted') return outcome.answer;
    if (outcome.kind === 'refused') throw outcome.error;
    throw outcome.kind === 'unknown' ? new PaymentMayBeProcessingError(outcome.error) : new PaymentNotSentError();
  }

  async function runSteps(total: Pressed, consent: StepResults) {
    const payment = await goToStep('processing-payment', () => send(total, consent));
    await goToStep('issuing-rewards');
    if (isRentReported) await goToStep('processing-credit-boost');
    showConfirmation('AiPaymentSuccess', { feeCents: payment?.feeCents ?? total.feeCents });
  }

  function onError(e: unknown) {
    resetSteps();
    if (checkIsSameErrorCode(e, 'TOTAL_CHANGED')) void dispatch(getRentCreditTotal());
    const account = checkIsBankAccount(method) ? method : undefined;
    const amount = dollars(paymentAmountInCents);
    handlePaymentError({ e, amount, account, pointAmount: payWithPoints, navigateTo, navigation, dispatch });
    return true;
  }

  async function pay(total: Pressed) {
    const change = getVAccountEditParams({
      hasVAccount,
      currentPaymentMethod: total.method,
      currentZelkCashEnabled: zelkCashEnabled,
      vAccountPaymentMethod: vAccountFundingMethod,
      vAccountZelkCashEnabled,
    });
    if (change) await updateVaccount(change);
    await submitPayment((consent) => runSteps(total, consent), {
      paymentPartyId: total.method.id,
      paymentPartyType: getPaymentPartyTypeFromWalletAccount(total.method),
      useZelkCash: zelkCashEnabled,
      onError,
    });
  }

  async function handlePayNow() {
    if (!method) return handleToastError({ customErrorMessage: SELECT_A_METHOD });
    if (!accessToken) return handleToastError();
    if (feeCents === undefined || !submitting.raise()) return;
    const total = {
      method,
      feeCents,
      netCents: form.netPaymentAmountInCents,
      zelkCashCents: form.zelkCashAmountInCents,
    };
    setPressed(total);
    await pay(total).catch((error) => handleToastError({ error }));
    submitting.lower();
  }

  return {
    handlePayNow,
    isSubmitting: submitting.isShown,
    currentStep,
    underWay: currentStep.key === 'not-initiated' ? undefined : pressed,
  };
}
