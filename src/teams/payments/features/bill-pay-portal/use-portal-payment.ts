import { useTask } from '@app/shared/tasks/use-task';
import { useIsRentReported } from '@app/teams/payments/parts/use-member-facts';
import { useAiPaymentForm } from '@core/features/payment-checkout/use-payment-form';
import { getStore } from '@core/features/store/current-store';
import { useAppDispatch } from '@core/features/store/hooks';
import { checkIsSameErrorCode } from '@core/services/errors/error-checks';
import { asCents, toCents } from '@core/services/format/money';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { showErrorBanner } from '@kit/toasts/banners';
import { paymentTermsOf, SELECT_METHOD_TOAST } from '../bill-pay-checkout/rules';
import { useBillPayCheckout } from '../bill-pay-checkout/use-bill-pay-checkout';
import { chargeOf, useSubmitBill } from '../bill-pay-checkout/use-submit-bill';
import type { StepResults } from '../housing-checkout/engine/run-checkout';
import { useUpdateVirtualAccountRTKQ } from '../housing-checkout/engine/use-update-virtual-account';
import { usePayRentProgress } from '../housing-checkout/progress';
import { handlePaymentError } from '../housing-checkout/submission/handle-payment-error';
import { refreshBalances } from '../housing-checkout/submission/rent-submission';
import type { RentPaymentQuote } from '../housing-checkout/submission/use-rent-payment-quote';
import { earnsRewards, expectedPoints } from '../payment-method/use-earning-points';
import { buildVAccountParams, getVAccountEditParams } from '../virtual-account/rules';
import { useVaccountFundingMethod, useVirtualAccountQuery } from '../virtual-account/use-virtual-account';
import { FRESH_READ, portalApi, useGetUserConnectionInfoQuery } from './requests';
import { describeBalance, getPaymentToastTitle } from './rules';
import type { PortalBalance, PortalPayment } from './types';

function handleToastError(failure: Parameters<typeof getPaymentToastTitle>[0] = {}) {
  const title = getPaymentToastTitle(failure);
  if (title) showErrorBanner(title);
}

const readBalance = (fetchedAt: string): Promise<PortalBalance> =>
  getStore().dispatch(portalApi.endpoints.getPortalBalance.initiate({ fetchedAt }, FRESH_READ)).unwrap();

/** Another window, or the portal itself, may have taken a payment since the review opened. */
const describeChange = (reviewed: PortalBalance, latest: PortalBalance) =>
  latest.balanceCents === reviewed.balanceCents
    ? undefined
    : `Your balance due changed from ${describeBalance(reviewed)} to ${describeBalance(latest)}.`;

/** `balance` is the one on screen. */
export function usePortalPayment(balance: PortalBalance) {
  const dispatch = useAppDispatch();
  const { navigateTo, navigation } = useZelkNavigation();
  const submitting = useTask();
  const checkout = useBillPayCheckout(submitting.isRunning);
  const { paymentMethod, metadata } = useAiPaymentForm();
  const { portalUrl = '' } = metadata.billPayAiConfig ?? {};
  const fetchedAt = useGetUserConnectionInfoQuery().currentData?.lastFetchedBalanceTime ?? '';
  const { account, hasVAccount, vAccountZelkCashEnabled } = useVirtualAccountQuery();
  const vAccountFundingMethod = useVaccountFundingMethod();
  const { fundPayment } = useUpdateVirtualAccountRTKQ();
  const submitBill = useSubmitBill({ screen: 'oon-ai' });
  const isRentReported = useIsRentReported();
  const { currentStep, goToStep, resetSteps } = usePayRentProgress({
    netPaymentAmount: checkout.shownQuote?.netPaymentAmount ?? 0,
    feeAmount: checkout.shownQuote?.feeAmount ?? 0,
  });

  async function send(quote: RentPaymentQuote, consent: StepResults) {
    const { amountCents, useCredit } = paymentTermsOf(quote);
    const { method } = quote;
    const chargeCents = chargeOf(quote);
    // The portal's authorization may have been renewed since the review opened.
    let { accessToken = '' } = balance;
    async function recheck() {
      const latest = await readBalance(fetchedAt);
      accessToken = latest.accessToken ?? accessToken;
      return describeChange(balance, latest);
    }
    const payment = await submitBill(
      quote,
      {
        recheck,
        send: (payment: PortalPayment, { headers }) =>
          dispatch(
            portalApi.endpoints.payThroughPortal.initiate({ ...payment, accessToken, headers }, { track: false }),
          ).unwrap(),
      },
      {
        paymentAmount: amountCents,
        zelkCashCents: toCents(quote.zelkCashAmount),
        useCredit,
        chargeCents,
        paymentPartyId: method.id,
        ...consent,
      },
    );
    return {
      screen: 'AiPaymentSuccess' as const,
      amountCents: asCents(amountCents + (payment?.feeCents ?? toCents(quote.feeAmount))),
      chargedCents: payment?.chargedCents ?? chargeCents,
      recipient: portalUrl,
      paymentMethod: method,
      earnsPoints: expectedPoints(quote) > 0,
    };
  }

  async function runSteps(quote: RentPaymentQuote, consent: StepResults) {
    const receipt = await goToStep('processing-payment', () => send(quote, consent));
    if (earnsRewards(quote)) await goToStep('issuing-rewards');
    if (isRentReported) await goToStep('processing-credit-boost');
    checkout.showReceipt(receipt);
    // Whoever has left may come back to this checkout.
    resetSteps();
  }

  function onError({ amount, points }: RentPaymentQuote, e: unknown) {
    resetSteps();
    if (checkIsSameErrorCode(e, 'TOTAL_CHANGED')) refreshBalances();
    // Without an `account`, which would lead to a screen that pays in-network rent from another one.
    handlePaymentError({ e, amount, pointAmount: points, navigateTo, navigation, dispatch });
    return true;
  }

  async function pay(quote: RentPaymentQuote) {
    const { method } = quote;
    const { accountZelkCash } = checkout;
    const change = getVAccountEditParams({
      hasVAccount,
      currentPaymentMethod: method,
      currentZelkCashEnabled: accountZelkCash ?? vAccountZelkCashEnabled,
      vAccountPaymentMethod: vAccountFundingMethod,
      vAccountZelkCashEnabled,
    });
    if (change) await fundPayment(account, change);
    await checkout.submitPayment((consent) => runSteps(quote, consent), {
      ...buildVAccountParams(method, accountZelkCash),
      onError: (error) => onError(quote, error),
    });
  }

  async function handlePayNow() {
    if (!paymentMethod) return handleToastError({ customErrorMessage: SELECT_METHOD_TOAST });
    if (!balance.accessToken) return handleToastError();
    const { quote } = checkout;
    if (quote) await submitting.run(() => pay(quote).catch((error) => handleToastError({ error })));
  }

  return {
    checkout,
    handlePayNow,
    currentStep,
    underWay: currentStep.key === 'not-initiated' ? undefined : checkout.shownQuote,
  };
}
