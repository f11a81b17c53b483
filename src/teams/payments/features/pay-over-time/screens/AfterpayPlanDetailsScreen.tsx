import { usePaymentForm } from '@core/features/payment-checkout/use-payment-form';
import { selectResidentUnit } from '@core/features/residence/selectors';
import { formatCents } from '@core/services/format/money';
import { toCurrencyString } from '@core/services/format/shared-formatters';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Button } from '@kit/controls/buttons/Button';
import { Row } from '@kit/layout/Row';
import { Page } from '@kit/screen/Page';
import { ReviewTotal } from '@kit/screen/ReviewPage';
import { Secondary } from '@kit/screen/text';
import { Card } from '@kit/surfaces/cards/Card';
import { useTextColumn } from '@kit/typography/use-text-column';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { AfterpaySchedule, afterpayPartsOf } from '../afterpay/AfterpaySchedule';
import { PartnerBenefits } from '../parts/partner-rows';

export function AfterpayPlanDetailsScreen() {
  const { navigateTo } = useZelkNavigation();
  const { paymentAmountInCents } = usePaymentForm();
  const property = useSelector(selectResidentUnit)?.propertyName ?? 'your property';
  return (
    <Page
      title="Afterpay plan details"
      footer={
        <Row style={styles.footer}>
          <View style={useTextColumn()}>
            <Secondary.Sm>Nothing is charged until you confirm.</Secondary.Sm>
          </View>
          <Button content="Continue" size="large" onPress={() => navigateTo('CheckoutV2ReviewAndPay')} />
        </Row>
      }
    >
      <ReviewTotal label="Due today*" amount={toCurrencyString(afterpayPartsOf(paymentAmountInCents).today)} />
      <Card layout="dense">
        <AfterpaySchedule amountCents={paymentAmountInCents} />
        <Secondary.Sm>{`Afterpay sends ${property} the full ${formatCents(paymentAmountInCents)}.`}</Secondary.Sm>
      </Card>
      <PartnerBenefits provider="afterpay" rentAmount={paymentAmountInCents / 100} />
    </Page>
  );
}

const styles = StyleSheet.create({ footer: { flexWrap: 'wrap', justifyContent: 'flex-end', gap: 16 } });
