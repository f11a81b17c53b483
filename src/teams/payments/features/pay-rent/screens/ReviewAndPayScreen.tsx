import { CheckoutPartnerCardFlowManager } from '@app/shared/partner-cards/CheckoutPartnerCardFlowManager';
import { useNetPaymentAmount } from '@app/teams/payments/features/fees/use-fee-amount';
import { getPaymentSummaryCopy } from '@app/teams/payments/features/pay-rent/payment-summary-copy';
import { AvailableRewards } from '@app/teams/payments/features/pay-with-points/parts/AvailableRewards';
import { usePaymentForm } from '@core/features/payment-checkout/use-payment-form';
import {
  checkIsBankAccount,
  checkIsWalletCreditCard,
  checkIsZelkCardV2,
  checkIsZelkCreditCard,
  selectDebitCard,
} from '@core/features/wallet/item-tests';
import { checkIsVenmoBalanceTooLow, checkIsVenmoPaymentMethod } from '@core/features/wallet/venmo';
import { convertCentsToDollar } from '@core/services/format/money';
import { toCurrencyString } from '@core/services/format/shared-formatters';
import { useNavigationGoBack } from '@core/services/navigation/use-zelk-navigation';
import { ConfirmButton, ReviewPage, ReviewTotal } from '@kit/screen/ReviewPage';
import { Secondary } from '@kit/screen/text';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useFreshAutopay } from '../../autopay/use-fresh-autopay';
import { BeneathLoader, CheckoutLoader } from '../../housing-checkout/parts/CheckoutLoader';
import { CALCULATING, MissingNotice, PRICE_FAILED } from '../../housing-checkout/parts/MissingNotice';
import { ConfirmationSheet, DuplicatePaymentSheet } from '../../housing-checkout/parts/PaymentSheets';
import { PayoffNote } from '../../housing-checkout/parts/PayoffNote';
import { VENMO_TOO_LOW } from '../../housing-checkout/submission/recheck';
import { type RentPaymentQuote, useRentPaymentQuote } from '../../housing-checkout/submission/use-rent-payment-quote';
import { METHOD_GONE, useIsChosenMethodGone } from '../../payment-method/payment-account-id';
import { expectedPoints } from '../../payment-method/use-earning-points';
import { useFreshVenmoBalance } from '../../venmo/use-venmo-method';
import { LegalText } from '../parts/LegalText';
import { PaymentSummaryCard } from '../parts/PaymentSummaryCard';
import { usePay } from '../use-pay';

interface Total {
  amount: number;
  /** The last known fee on points that are still moving, say. Nobody pays it. */
  isEstimate: boolean;
}

function useTotal(quote: RentPaymentQuote | undefined, movingPointsValue: number | undefined): Total | undefined {
  const { netPaymentAmount, breakdown } = useNetPaymentAmount();
  const [lastFee, setLastFee] = useState<number>();
  if (quote && quote.feeAmount !== lastFee) setLastFee(quote.feeAmount);
  if (quote && movingPointsValue === undefined) {
    return { amount: quote.netPaymentAmount + quote.feeAmount, isEstimate: false };
  }
  if (lastFee === undefined) return undefined;
  const { pointsCashValue } = breakdown;
  const net = netPaymentAmount + pointsCashValue - (movingPointsValue ?? pointsCashValue);
  return { amount: Math.max(net, 0) + lastFee, isEstimate: true };
}

/** The last step of paying rent: everything that counts, and the button that pays it. */
export function ReviewAndPayScreen() {
  const goBack = useNavigationGoBack();
  const { paymentMethod: method, paymentAmountInCents } = usePaymentForm();
  const [movingPointsValue, setMovingPointsValue] = useState<number>();
  const payment = useRentPaymentQuote();
  // What autopay will take counts for whoever pays by hand. A failed read doesn't keep them from it.
  const isReady = useFreshAutopay().status !== 'loading' && movingPointsValue === undefined;
  const quote = isReady ? payment.quote : undefined;
  const pay = usePay(quote, convertCentsToDollar(paymentAmountInCents));
  useFreshVenmoBalance();

  const total = useTotal(payment.quote, movingPointsValue);
  const isMethodGone = useIsChosenMethodGone(method);
  const isCard = checkIsWalletCreditCard(method);
  const copy = getPaymentSummaryCopy({
    amount: convertCentsToDollar(paymentAmountInCents),
    netRent: total?.amount ?? 0,
    paymentMethodId: method?.id,
    isDirectAch: checkIsBankAccount(method),
    creditCardId: isCard ? method.id : undefined,
    hasMastercardExtraRentCredit: (quote?.rentCreditAmount ?? 0) > 0,
  });
  const waitingLabel = payment.hasFailed ? 'Pay' : CALCULATING;
  const waitingReason = payment.hasFailed ? PRICE_FAILED : CALCULATING;
  const isVenmoTooLow =
    quote !== undefined &&
    checkIsVenmoPaymentMethod(quote.method) &&
    checkIsVenmoBalanceTooLow(quote.method, quote.netPaymentAmount);
  const offReason = quote ? (isMethodGone && METHOD_GONE) || (isVenmoTooLow && VENMO_TOO_LOW) : waitingReason;
  const { underWay } = pay;
  return (
    <View style={styles.screen}>
      <BeneathLoader isCovered={underWay !== undefined}>
        <ReviewPage
          testID="review-and-pay"
          title="Review and pay"
          total={
            <ReviewTotal
              label={total?.isEstimate && !payment.hasFailed ? 'Estimated total' : 'You pay'}
              amount={total && toCurrencyString(total.amount)}
              isEstimate={total?.isEstimate}
              unavailableText={payment.hasFailed ? 'Unavailable' : undefined}
            />
          }
          terms={
            <>
              <PayoffNote method={method} />
              {checkIsZelkCardV2(method) && (
                <Secondary.Xs>Rent paid with your Zelk Card can’t be canceled.</Secondary.Xs>
              )}
              <LegalText
                payButtonLabel={copy.submitBtnTxt}
                hasRentCredit={(payment.quote?.rentCreditAmount ?? 0) > 0}
                disclaimer={copy.disclaimerTxt}
                isCreditCard={isCard && !selectDebitCard(method) && !checkIsZelkCreditCard(method)}
              />
            </>
          }
          confirm={
            <ConfirmButton
              content={copy.canSubmit && !quote ? waitingLabel : copy.submitBtnTxt}
              offReason={copy.canSubmit ? offReason : copy.submitBtnTxt}
              error={pay.error}
              isLoading={pay.isSubmitting}
              onPress={pay.handlePay}
            />
          }
        >
          {payment.hasFailed && <MissingNotice {...payment} />}
          {method && <PaymentSummaryCard method={method} onChangeMethod={goBack} />}
          <AvailableRewards isPaying={pay.isSubmitting} onMove={setMovingPointsValue} />
        </ReviewPage>
      </BeneathLoader>
      {pay.autopayNotice}
      <ConfirmationSheet {...pay.confirmSheet} payment={pay.unusual} />
      <DuplicatePaymentSheet {...pay.duplicateSheet} />
      <CheckoutPartnerCardFlowManager selectedCard={method} constraint="rent" />
      {underWay && (
        <CheckoutLoader
          netPaymentAmount={underWay.netPaymentAmount}
          feeAmount={underWay.feeAmount}
          paymentMethodId={underWay.method.id}
          currentStep={pay.currentStep}
          estimatedPoints={expectedPoints(underWay)}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
});
