import { usePaymentButtons } from '@app/shared/home/use-payment-buttons';
import { trackPaymentEvent } from '@app/shared/wallet/payment-events';
import { useIsRentReported } from '@app/teams/payments/parts/use-member-facts';
import { VenmoEvents } from '@core/constants/analytics-events/payments-housing-events';
import { selectOneTimePaymentForm } from '@core/features/pay-rent/selectors';
import { usePaymentForm } from '@core/features/payment-checkout/use-payment-form';
import { usePaymentRTKQ } from '@core/features/payment-history/use-payment-rtkq';
import { useAppDispatch } from '@core/features/store/hooks';
import { isCardholderSelector } from '@core/features/user/selectors';
import { checkIsBankAccount, checkIsZelkCreditCard, selectZelkV2Card } from '@core/features/wallet/item-tests';
import { checkIsVenmoPaymentMethod } from '@core/features/wallet/venmo';
import { ZelkEventType } from '@core/services/analytics/product-analytics';
import { toCents } from '@core/services/format/money';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { useClock } from '@core/services/time/use-time';
import { useGuardedFlag } from '@core/services/utilities/use-guarded-flag';
import { useZelkSheet } from '@kit/sheets/use-sheet-controller';
import { showErrorBanner } from '@kit/toasts/banners';
import { useState } from 'react';
import { useSelector } from 'react-redux';
import { useAutopayAfter } from '../autopay/use-autopay-after';
import { useAutopayNotice } from '../bill-pay-checkout/use-autopay-notice';
import { checkIsDuplicatePayment } from '../housing-checkout/duplicate-payments';
import { useHousingCheckout } from '../housing-checkout/engine/HousingCheckoutProvider';
import { usePayRentProgress } from '../housing-checkout/progress';
import { PendingPaymentExistsError } from '../housing-checkout/submission/errors';
import { handlePaymentError } from '../housing-checkout/submission/handle-payment-error';
import { useRentReceipt } from '../housing-checkout/submission/leave-checkout';
import type { RentPaymentQuote } from '../housing-checkout/submission/use-rent-payment-quote';
import { useSubmitRentPayment } from '../housing-checkout/submission/use-submit-payment';
import { useDuplicatePaymentDetection } from '../housing-checkout/use-duplicate-payment-detection';
import { earnsRewards } from '../payment-method/use-earning-points';
import { useRentMethods } from '../payment-method/use-rent-methods';
import { useZelkCardOffer } from '../payment-method/use-zelk-card-offer';
import { getVenmoEstimatedPoints } from '../venmo/rules';

/** In dollars. From here on the member confirms the amount, even when it is what is due. */
const HIGH_PAYMENT = 10_000;

/** What about this payment is unusual enough to ask once more. */
function useUnusual(amount: number) {
  const { paymentHistoryData } = usePaymentRTKQ();
  const { totalBalanceValue } = usePaymentButtons();
  const { netPaymentAmountInCents } = usePaymentForm();
  const balanceDue = Math.max(totalBalanceValue, 0);
  const isOverpayment = amount > balanceDue;
  const zelkCards = useRentMethods()
    .filter(({ account, isDisabled }) => !isDisabled && checkIsZelkCreditCard(account))
    .map(({ account }) => account);
  const currentCard = zelkCards.find((card) => selectZelkV2Card(card));
  const offer = useZelkCardOffer(currentCard);
  return {
    amount,
    balanceDue,
    isOverpayment,
    isHighPayment: amount >= HIGH_PAYMENT,
    isDuplicatePayment: useClock(() => checkIsDuplicatePayment({ rentPayments: paymentHistoryData, amount })),
    // Where points and credit pay everything, the bank account pays and earns nothing.
    isDirectAch: useSelector(selectOneTimePaymentForm).isDirectAch && netPaymentAmountInCents > 0,
    // Nobody is sent back for a card that can't pay this rent, or has no Zelk Cash to turn into points.
    isCardholder:
      useSelector(isCardholderSelector) &&
      zelkCards.length > 0 &&
      !offer.obstacle &&
      (!currentCard || offer.points > 0),
    hasCurrentCard: currentCard !== undefined,
  };
}

/** Pays the quote that is on screen: asks where it has to, shows how far it is, and ends on another screen. */
export function usePay(quote: RentPaymentQuote | undefined, amount: number) {
  const dispatch = useAppDispatch();
  const { navigation, navigateTo } = useZelkNavigation();
  const { submitPayment, error } = useHousingCheckout();
  const { navigateAndResetToPaymentConfirmation } = useRentReceipt();
  const submitRent = useSubmitRentPayment();
  const isRentReported = useIsRentReported();
  const submitting = useGuardedFlag();
  const confirmSheet = useZelkSheet();
  const duplicateSheet = useZelkSheet();
  const [paid, setPaid] = useState<RentPaymentQuote>();
  const unusual = useUnusual(amount);
  const duplicates = useDuplicatePaymentDetection({
    openWarningSheet: duplicateSheet.open,
    setSubmitting: (isSubmitting) => {
      if (!isSubmitting) submitting.lower();
    },
  });
  const progress = usePayRentProgress({
    netPaymentAmount: paid?.netPaymentAmount ?? 0,
    feeAmount: paid?.feeAmount ?? 0,
  });

  function fail(payment: RentPaymentQuote, error: unknown): true {
    progress.resetSteps();
    if (error instanceof PendingPaymentExistsError) {
      duplicates.handleDuplicatePaymentError(error);
      return true;
    }
    handlePaymentError({
      e: error,
      amount: payment.amount,
      account: checkIsBankAccount(payment.method) ? payment.method : undefined,
      pointAmount: payment.points > 0 ? payment.points : undefined,
      netPaymentAmount: payment.netPaymentAmount,
      isRentCreditLeftOut: payment.isRentCreditLeftOut,
      navigateTo,
      navigation,
      dispatch,
      resetNavigationForNoFunds: true,
    });
    return true;
  }

  async function proceedWithPayment() {
    if (submitting.isRaised()) return;
    // Consumed even if there is no quote yet: the confirmation was for this press only.
    const forcePaymentInitiation = duplicates.consumeForcePaymentInitiation();
    if (!quote || !submitting.raise()) return;
    setPaid(quote);
    const pay = async () => {
      const receipt = await submitRent(quote, {
        forcePaymentInitiation,
        withProgress: (request) => progress.goToStep('processing-payment', request),
      });
      if (checkIsVenmoPaymentMethod(quote.method)) {
        trackPaymentEvent(ZelkEventType.SUCCESS, { code: VenmoEvents.VENMO_INN_PAYMENT_SUBMITTED });
      }
      // Whoever has left sees no steps, and hears of the payment at once.
      if (navigation.isFocused() && earnsRewards(quote)) await progress.goToStep('issuing-rewards');
      if (navigation.isFocused() && isRentReported) await progress.goToStep('processing-credit-boost');
      const estimate = checkIsVenmoPaymentMethod(quote.method) && {
        estimatedPoints: getVenmoEstimatedPoints(quote.method, quote.netPaymentAmount),
      };
      navigateAndResetToPaymentConfirmation({ ...receipt, ...estimate });
      // Whoever has left may come back to this checkout, which would go on saying that it is paying.
      progress.resetSteps();
    };
    const feeCents = toCents(quote.feeAmount);
    await submitPayment(pay, { feeCents, onError: (error) => fail(quote, error) }).finally(submitting.lower);
  }

  function confirmUnusual() {
    const { isOverpayment, isHighPayment, isDuplicatePayment, isDirectAch, isCardholder } = unusual;
    if (isOverpayment || isHighPayment || isDuplicatePayment || (isDirectAch && isCardholder)) confirmSheet.open();
    else void proceedWithPayment();
  }
  // Whoever pays only a part is asked, if autopay will take some of the rest.
  const autopay = useAutopayNotice(useAutopayAfter(amount), confirmUnusual);

  function handlePay() {
    if (amount < 1) showErrorBanner('Invalid amount. Payment must be at least $1.00');
    else autopay.payAfterNotice();
  }

  return {
    handlePay,
    autopayNotice: autopay.noticeSheet,
    unusual,
    isSubmitting: submitting.isShown,
    error,
    /** The payment under way, as it was when the member pressed pay. */
    underWay: progress.currentStepKey === 'not-initiated' ? undefined : paid,
    currentStep: progress.currentStep,
    confirmSheet: {
      ref: confirmSheet.ref,
      close: confirmSheet.close,
      confirm() {
        if (submitting.isRaised()) return;
        confirmSheet.close();
        void proceedWithPayment();
      },
    },
    duplicateSheet: {
      ref: duplicateSheet.ref,
      message: duplicates.backendDupeOverride,
      cancel() {
        duplicateSheet.close();
        duplicates.clearDupeOverride();
      },
      confirm() {
        // A double press would leave the flag armed for the next payment.
        if (submitting.isRaised()) return;
        duplicateSheet.close();
        duplicates.prepareForceRetry();
        void proceedWithPayment();
      },
    },
  };
}
