import { useIsBalanceLoading, usePaymentButtons } from '@app/shared/home/use-payment-buttons';
import { formatDeduction } from '@app/teams/payments/parts/format-deduction';
import { selectLedger } from '@core/features/pay-rent/selectors';
import { type PaymentReceipt, selectPaymentReceipt } from '@core/features/payment/state';
import { reset } from '@core/features/payment-checkout/actions';
import { BNPL_PROVIDERS } from '@core/features/payment-checkout/types';
import { useGetPaymentHistoryQuery } from '@core/features/payment-history/requests';
import { usePaymentRTKQ } from '@core/features/payment-history/use-payment-rtkq';
import { useAppDispatch } from '@core/features/store/hooks';
import { formatNumber, toCurrencyString } from '@core/services/format/shared-formatters';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { formatDate } from '@core/services/time/date-pattern';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { Icon } from '@kit/icons/Icon';
import { Row } from '@kit/layout/Row';
import { Page } from '@kit/screen/Page';
import { ResultPage } from '@kit/screen/ResultPage';
import { ValueLine } from '@kit/screen/rows';
import { EmptyState } from '@kit/screen/states';
import { Card } from '@kit/surfaces/cards/Card';
import { Label } from '@kit/typography/families';
import { triggerHaptic } from '@platform/haptics';
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { PartnerSuccess } from '../../pay-over-time/parts/PartnerSuccess';
import { ConfettiAnimationComponent } from '../parts/ConfettiAnimationComponent';

/** What the payment earns: an estimate of the checkout, else what the service has noted for it. */
function usePointsOf({ estimatedPoints, paymentId = '' }: PaymentReceipt): number {
  const { getRentPaymentById } = usePaymentRTKQ();
  return estimatedPoints ?? getRentPaymentById(paymentId)?.pointsEarned ?? 0;
}

/** The balance is read again after each payment. Many ledgers don't know of the payment yet, but its history does. */
function LeftToPay() {
  const { isError } = useGetPaymentHistoryQuery({});
  const error = useSelector(selectLedger).error || isError;
  const isLoading = useIsBalanceLoading();
  const { totalBalanceValue } = usePaymentButtons();
  const isInCredit = !error && !isLoading && totalBalanceValue < 0;
  const amount = error ? 'Unavailable' : toCurrencyString(Math.abs(totalBalanceValue));
  return (
    <ValueLine
      label={isInCredit ? 'Account credit' : 'Remaining balance'}
      value={isLoading ? <Skeleton width={64} height={14} /> : amount}
    />
  );
}

function Receipt({ receipt }: { receipt: PaymentReceipt }) {
  const { netPaymentAmount, feeAmount = 0, paymentAmount = netPaymentAmount, paidWith, paidAt } = receipt;
  const points = usePointsOf(receipt);
  const rewardsUsed = paymentAmount - netPaymentAmount;
  return (
    <Card layout="dense">
      <View>
        <ValueLine label="Paid toward rent" value={toCurrencyString(paymentAmount)} />
        {rewardsUsed > 0 && <ValueLine label="Rewards used" value={formatDeduction(rewardsUsed)} />}
        {feeAmount > 0 && <ValueLine label="Transaction fee" value={toCurrencyString(feeAmount)} />}
        {paidWith && <ValueLine label="Paid with" value={paidWith} mask />}
        {paidAt && <ValueLine label="Payment date" value={formatDate(new Date(paidAt), 'MMMM D, YYYY')} />}
        <LeftToPay />
      </View>
      {points > 0 && (
        <Row style={styles.points}>
          <Icon token="zelk-points-fill" size="content-xs" color="visual/accent/accent-primary" />
          <Label.Sm style={styles.shrinks}>{`+${formatNumber(points)} Zelk Points once it arrives`}</Label.Sm>
        </Row>
      )}
    </Card>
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

  if (!receipt) {
    return (
      <Page testID="payment-success" title="Payment" leave="close" onLeave={leave}>
        <EmptyState
          icon="receipt-regular"
          title="Looking for a receipt?"
          text="You can find your payments on the Rent tab."
          action={{ label: 'Go to Rent', onPress: leave }}
        />
      </Page>
    );
  }
  const provider = BNPL_PROVIDERS.find((id) => id === receipt.paymentOption);
  if (provider) return <PartnerSuccess provider={provider} receipt={receipt} onDone={leave} />;
  const { netPaymentAmount, feeAmount = 0, paymentAmount = 0 } = receipt;
  const charged = netPaymentAmount + feeAmount;
  return (
    <View style={styles.screen}>
      <ResultPage
        testID="payment-success"
        status="success"
        title="Payment submitted"
        // Nothing is charged for what rewards pay in full.
        amount={toCurrencyString(charged || paymentAmount)}
        text="It’s on its way to your property and should arrive in a few days."
        onDone={leave}
      >
        <Receipt receipt={receipt} />
      </ResultPage>
      <ConfettiAnimationComponent />
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  points: { gap: 8 },
  shrinks: { flexShrink: 1 },
});
