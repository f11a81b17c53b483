import {
  useIsBalanceLoading,
  usePaymentButtons,
  usePaymentDisabledSheet,
  usePaymentsPausedReason,
} from '@app/shared/home/use-payment-buttons';
import { useStartPayment } from '@app/shared/home/use-start-payment';
import {
  selectAcceptablePaymentMethods,
  selectLedger,
  selectOverPaymentAllowed,
  selectUnderPaymentAllowed,
} from '@core/features/pay-rent/selectors';
import { whenIdle } from '@core/services/navigation/lazy-screen';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Button } from '@kit/controls/buttons/Button';
import { ButtonLink } from '@kit/controls/buttons/ButtonLink';
import { TitledSheet } from '@kit/sheets/TitledSheet';
import { useIsFocused } from '@react-navigation/native';
import { useEffect, useEffectEvent, useState } from 'react';
import { StyleSheet } from 'react-native';
import { useSelector } from 'react-redux';
import { PointsToEarn } from './PointsToEarn';

/** The next screen's files come while the member looks at the balance. One that can't be loaded is told of over there. */
const loadCheckout = whenIdle(
  () => import('@app/teams/payments/features/pay-rent/screens/PaymentSummaryScreenWrapper'),
);

function PayByCheckLink() {
  const { navigateTo } = useZelkNavigation();
  if (!useSelector(selectAcceptablePaymentMethods).includes('CHECK')) return null;
  return (
    <ButtonLink
      content="Pay by check"
      size="small"
      behavior="fill"
      leftIcon="camera-regular"
      style={styles.link}
      onPress={() => navigateTo('PayByCheck')}
    />
  );
}

/** For a member who wants to pay a part of the balance, or more. */
function OtherAmountLink() {
  const { navigateTo } = useZelkNavigation();
  const takesMore = useSelector(selectOverPaymentAllowed);
  const takesLess = useSelector(selectUnderPaymentAllowed);
  if (!takesMore && !takesLess) return null;
  return (
    <ButtonLink
      content="Pay another amount"
      size="small"
      behavior="fill"
      leftIcon="pencil-simple-regular"
      style={styles.link}
      onPress={() => navigateTo('CheckoutV2CustomPaymentAmount')}
    />
  );
}

/** The way into a payment. A press that comes while the balance is read again counts once it is known. */
export function PaymentButtonsV2() {
  const state = usePaymentButtons();
  const { error, errorMessage } = useSelector(selectLedger);
  const isLoading = useIsBalanceLoading();
  const pausedReason = usePaymentsPausedReason();
  const { sheetRef, openSheet, closeSheet } = usePaymentDisabledSheet();
  const startPayment = useStartPayment();
  const isInFront = useIsFocused();
  const canPay = state.totalBalanceValue > 0 || state.shouldOpenEditAmountSheet;
  const canStart = !error && !state.paymentDisabled;
  const offer = state.shouldOpenEditAmountSheet ? 'Pay another amount' : 'Pay rent';
  const [asked, setAsked] = useState<string>();
  // Whoever has gone elsewhere meanwhile is not taken to the checkout from there.
  if (asked && !isInFront) setAsked(undefined);

  const start = useEffectEvent(() => {
    setAsked(undefined);
    // The balance says itself that it could not be read, or that the rent was paid elsewhere meanwhile.
    if (!error && canPay && asked === offer) startPayment(state);
  });
  useEffect(() => {
    if (asked && !isLoading) start();
  }, [asked, isLoading]);

  useEffect(() => {
    loadCheckout().catch(() => {});
  }, []);

  if (!canPay) return null;
  return (
    <>
      <Button
        content={offer}
        size="large"
        behavior="fill"
        color={state.paymentButtonColor}
        isLoading={asked !== undefined}
        offReason={error && (errorMessage || 'We couldn’t load your balance')}
        onPress={state.paymentDisabled ? openSheet : () => setAsked(offer)}
      />
      {canStart && !state.shouldOpenEditAmountSheet && <PointsToEarn amount={state.totalBalanceValue} />}
      {canStart && !state.shouldOpenEditAmountSheet && <OtherAmountLink />}
      {canStart && <PayByCheckLink />}
      <TitledSheet
        ref={sheetRef}
        title="Payments are paused"
        description={pausedReason}
        actions={<Button content="Close" size="large" behavior="fill" onPress={closeSheet} />}
      />
    </>
  );
}

const styles = StyleSheet.create({ link: { marginTop: -8 } });
