import { useIsBalanceLoading, usePaymentButtons } from '@app/teams/payments/features/rent-home/use-payment-buttons';
import { CheckoutPage } from '@app/teams/payments/parts/CheckoutPage';
import { AmountLine, QUIET, takenOff } from '@app/teams/payments/parts/rows';
import { selectLedger } from '@core/features/pay-rent/selectors';
import { type PaymentReceipt, selectPaymentReceipt } from '@core/features/payment/state';
import { reset } from '@core/features/payment-checkout/actions';
import { usePaymentRTKQ } from '@core/features/payment-history/use-payment-rtkq';
import { useAppDispatch } from '@core/features/store/hooks';
import { formatNumber, toCurrencyString } from '@core/services/format/shared-formatters';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Button } from '@kit/controls/buttons/Button';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { Icon } from '@kit/icons/Icon';
import { Row } from '@kit/layout/Row';
import { Box } from '@kit/styles/Box';
import { Card } from '@kit/surfaces/cards/Card';
import { Amount } from '@kit/typography/Amount';
import { Heading, Label, Paragraph } from '@kit/typography/families';
import { triggerHaptic } from '@platform/haptics';
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { ConfettiAnimationComponent } from '../parts/ConfettiAnimationComponent';

/** What the payment earns: an estimate of the checkout, else what the service has noted for it. */
function usePointsOf({ estimatedPoints, paymentId = '' }: PaymentReceipt): number {
  const { getRentPaymentById } = usePaymentRTKQ();
  return estimatedPoints ?? getRentPaymentById(paymentId)?.pointsEarned ?? 0;
}

/** The balance is read again after each payment. */
function LeftToPay() {
  const { error } = useSelector(selectLedger);
  const isLoading = useIsBalanceLoading();
  const { totalBalanceValue } = usePaymentButtons();
  const isInCredit = !error && !isLoading && totalBalanceValue < 0;
  const amount = error ? 'Not known yet' : toCurrencyString(Math.abs(totalBalanceValue));
  return (
    <AmountLine
      label={isInCredit ? 'In credit' : 'Left to pay'}
      amount={isLoading ? <Skeleton width={64} height={14} /> : amount}
    />
  );
}

function Receipt({ receipt }: { receipt: PaymentReceipt }) {
  const { netPaymentAmount, feeAmount = 0, paymentAmount = netPaymentAmount } = receipt;
  const points = usePointsOf(receipt);
  const rewardsUsed = paymentAmount - netPaymentAmount;
  return (
    <>
      <View style={styles.head}>
        <Box bg="validation/background/success-container" radius="radius-max" style={styles.sign}>
          <Icon token="check-bold" size="icon-lg" color="validation/foreground/content/success" />
        </Box>
        <Heading.Md style={styles.centred}>Payment submitted</Heading.Md>
        <Amount>{toCurrencyString(netPaymentAmount + feeAmount)}</Amount>
        <Paragraph.Md color={QUIET} style={styles.centred}>
          It is on its way to your property and arrives within a few days.
        </Paragraph.Md>
      </View>
      <Card layout="dense">
        <View>
          <AmountLine label="Paid toward rent" amount={toCurrencyString(paymentAmount)} />
          {rewardsUsed > 0 && <AmountLine label="Rewards used" amount={takenOff(rewardsUsed)} />}
          {feeAmount > 0 && <AmountLine label="Transaction fee" amount={toCurrencyString(feeAmount)} />}
          <LeftToPay />
        </View>
        {points > 0 && (
          <Row style={styles.points}>
            <Icon token="zelk-points-fill" size="content-xs" color="visual/accent/accent-primary" />
            <Label.Sm style={styles.shrinks}>{`+${formatNumber(points)} Zelk Points once it has arrived`}</Label.Sm>
          </Row>
        )}
      </Card>
    </>
  );
}

/** The rent is paid. The amounts come from the payment itself, never from an address. */
export default function PaymentSuccess() {
  const dispatch = useAppDispatch();
  const { navigateTo } = useZelkNavigation();
  const receipt = useSelector(selectPaymentReceipt);
  const leave = () => navigateTo('RentHome');
  // Whoever goes back in their browser must not find the paid rent ready to be paid again.
  useEffect(() => {
    dispatch(reset());
  }, [dispatch]);
  useEffect(() => {
    if (receipt) triggerHaptic('notificationSuccess');
  }, [receipt]);

  return (
    <View style={styles.screen}>
      <CheckoutPage
        testID="payment-success"
        title=""
        closes
        onLeave={leave}
        footer={<Button content="Done" size="large" behavior="fill" onPress={leave} />}
      >
        {receipt ? (
          <Receipt receipt={receipt} />
        ) : (
          <Paragraph.Md style={styles.centred}>Your payments stand on the rent tab.</Paragraph.Md>
        )}
      </CheckoutPage>
      {receipt && <ConfettiAnimationComponent />}
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  head: { alignItems: 'center', gap: 8, paddingTop: 24, paddingBottom: 12 },
  sign: { width: 64, height: 64, alignItems: 'center', justifyContent: 'center', marginBottom: 4 },
  centred: { textAlign: 'center' },
  points: { gap: 8 },
  shrinks: { flexShrink: 1 },
});
