/*
 * Turns a quote into the arguments of a V2 payment and sends it. The first hook returns a function
 * that takes the quote as an argument, so later changes to the form don't alter what is paid; the
 * second builds such a quote from the form for a method that its caller names, and hands it to the
 * first. Neither catches a failure or navigates: the caller gets the receipt or the rejection.
 */
import { usePaymentButtons } from '@app/shared/home/use-payment-buttons';
import { getSeonFingerprint } from '@app/teams/platform/features/security/fingerprint';
import { deriveRentPaymentMethodArgs } from '@core/features/pay-rent/method-args';
import { pointsApplied } from '@core/features/payment-checkout/actions';
import { usePaymentForm } from '@core/features/payment-checkout/use-payment-form';
import { selectUnitUuid } from '@core/features/residence/selectors';
import { useAppDispatch } from '@core/features/store/hooks';
import type { RootState } from '@core/features/store/slices';
import { bankAccountsSelector } from '@core/features/wallet/selectors';
import type { WalletAccount } from '@core/features/wallet/types';
import { checkIsVenmoPaymentMethod, getVenmoFundingSourceForPayment } from '@core/features/wallet/venmo';
import { asDollars, asPoints, convertCentsToDollarTyped } from '@core/services/format/money';
import { useSelector } from 'react-redux';
import { useFeeAmount } from '../../fees/use-fee-amount';
import { type ExecuteOptions, useRentPaymentV2 } from './execute-payment';
import type { RentPaymentQuote } from './use-rent-payment-quote';

interface Options extends Pick<ExecuteOptions, 'withProgress' | 'delivery'> {
  /** Take it from `consumeForcePaymentInitiation`. */
  forcePaymentInitiation?: boolean;
}

/**
 * Leaves out the breakdown into points value, rent credit and Zelk Cash, which the submission
 * doesn't read, so the check payment needn't supply it.
 */
type Quote = Omit<RentPaymentQuote, 'pointsCashValue' | 'rentCreditAmount' | 'zelkCashAmount'>;

/**
 * Gives the first account marked as default, or undefined when none is.
 */
const selectDefaultBankAccountId = (state: RootState) =>
  bankAccountsSelector(state).find(({ defaultAccount }) => defaultAccount)?.id;

/** Pays the quote that was on screen when the member pressed pay. */
export function useSubmitRentPayment() {
  const dispatch = useAppDispatch();
  const defaultBankAccountId = useSelector(selectDefaultBankAccountId);
  const { totalBalanceValue: balanceDue } = usePaymentButtons();
  const { executeV2Payment } = useRentPaymentV2();

  // Only the balance due and the default bank account come from the last render; the amounts,
  // method and residence are the quote's own.
  return async (quote: Quote, { forcePaymentInitiation, withProgress, delivery }: Options = {}) => {
    const { method, points, netPaymentAmount, feeAmount } = quote;
    const methodArgs = deriveRentPaymentMethodArgs(method, defaultBankAccountId);
    // The fields below the spread win over those of the same name in `methodArgs`. That may be
    // undefined, in which case the spread adds nothing and the method type is undefined. The
    // fingerprint is awaited while the arguments are built, so the payment doesn't start before it
    // has come.
    return executeV2Payment(
      {
        amount: quote.amount,
        payWithPoints: points > 0,
        usedPoints: points,
        zelkCashEnabled: quote.zelkCashEnabled,
        isRentCreditLeftOut: quote.isRentCreditLeftOut,
        desiredUnitUuid: quote.unitUuid,
        ...methodArgs,
        paymentMethodType: methodArgs?.paymentMethodType,
        selectedPaymentMethod: method,
        isZelkCardV2Selected: methodArgs?.paymentMethodType === 'ZELK_MASTERCARD_V2',
        // Without a backup the balance is all there is, and the service says that it's too little.
        venmoFundingSource: checkIsVenmoPaymentMethod(method)
          ? (getVenmoFundingSourceForPayment(method, netPaymentAmount) ?? 'VENMO_BALANCE')
          : undefined,
        forcePaymentInitiation,
        seonFingerprint: await getSeonFingerprint(),
        review: { netPaymentAmount, feeAmount, balanceDue },
      },
      {
        withProgress,
        delivery,
        // Puts the changed points and their cash value into the checkout's state, while the quote
        // being paid stays as it was.
        onPriceChange: (price) =>
          dispatch(pointsApplied({ points: asPoints(price.points), cashValue: asDollars(price.pointsCashValue) })),
      },
    );
  };
}

/** Pays what the payment form holds with the given method; used for rent by mailed check. */
export function useSubmitCheckPayment() {
  const submitRent = useSubmitRentPayment();
  const form = usePaymentForm();
  const { netFeeAmount = 0 } = useFeeAmount();
  const unitUuid = useSelector(selectUnitUuid);
  const isRentCreditLeftOut = useSelector((state: RootState) => state.paymentCheckout.isRentCreditLeftOut);
  // The form holds cents and a quote holds dollars, so a rent of 100,000 goes in as 1000. A fee
  // that isn't known yet goes into the review as 0.
  return (method: WalletAccount, options?: Options) =>
    submitRent(
      {
        amount: convertCentsToDollarTyped(form.paymentAmountInCents),
        points: form.payWithPoints,
        netPaymentAmount: convertCentsToDollarTyped(form.netPaymentAmountInCents),
        feeAmount: netFeeAmount,
        method,
        zelkCashEnabled: form.zelkCashEnabled,
        isRentCreditLeftOut,
        unitUuid,
      },
      options,
    );
}
