import { selectBlockPaymentsMessage, selectLedger } from '@core/features/pay-rent/selectors';
import { whenIdle } from '@core/services/navigation/lazy-screen';
import { Button } from '@kit/controls/buttons/Button';
import { CoreSheet } from '@kit/sheets/older/CoreSheet';
import { useIsFocused } from '@react-navigation/native';
import { useEffect, useEffectEvent, useState } from 'react';
import { useSelector } from 'react-redux';
import { useIsBalanceLoading, usePaymentButtons, usePaymentDisabledSheet } from '../use-payment-buttons';
import { useStartPayment } from '../use-start-payment';
import { PointsToEarn } from './PointsToEarn';

/** The next screen's files come while the member looks at the balance. One that can't be loaded is told of over there. */
const loadCheckout = whenIdle(
  () => import('@app/teams/payments/features/method-selector/screens/PaymentSummaryScreenWrapper'),
);

const NOT_POSSIBLE = 'Your property doesn’t take payments through the app right now. Please ask your property manager.';

/** The way into a payment. A press that comes while the balance is read again counts once it is known. */
export function PaymentButtonsV2() {
  const state = usePaymentButtons();
  const { error } = useSelector(selectLedger);
  const isLoading = useIsBalanceLoading();
  const blockedMessage = useSelector(selectBlockPaymentsMessage);
  const { sheetRef, openSheet, closeSheet } = usePaymentDisabledSheet();
  const startPayment = useStartPayment();
  const isInFront = useIsFocused();
  const [isAsked, setAsked] = useState(false);
  // Whoever has gone elsewhere meanwhile is not taken to the checkout from there.
  if (isAsked && !isInFront) setAsked(false);

  const start = useEffectEvent(() => {
    setAsked(false);
    // The failure stands beside the balance, with its own way on.
    if (!error) startPayment(state);
  });
  useEffect(() => {
    if (isAsked && !isLoading) start();
  }, [isAsked, isLoading]);

  useEffect(() => {
    loadCheckout().catch(() => {});
  }, []);

  const canPay = state.totalBalanceValue > 0 || state.shouldOpenEditAmountSheet;
  if (!canPay) return null;
  return (
    <>
      <Button
        content={state.shouldOpenEditAmountSheet ? 'Pay another amount' : 'Pay rent'}
        size="large"
        behavior="fill"
        color={state.paymentButtonColor}
        isLoading={isAsked}
        isDisabled={error}
        onPress={state.paymentDisabled ? openSheet : () => setAsked(true)}
      />
      {!state.shouldOpenEditAmountSheet && <PointsToEarn amount={state.totalBalanceValue} />}
      <CoreSheet
        ref={sheetRef}
        title="Payments are paused"
        description={blockedMessage || NOT_POSSIBLE}
        primaryBtnProps={{ label: 'Close', onPress: closeSheet }}
      />
    </>
  );
}
