import { paysWholeBalance } from '@core/features/payment-checkout/choices';
import type { BnplProvider } from '@core/features/payment-checkout/types';
import { usePaymentForm } from '@core/features/payment-checkout/use-payment-form';
import { convertCentsToDollar } from '@core/services/format/money';
import { toCurrencyString } from '@core/services/format/shared-formatters';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { ButtonLink } from '@kit/controls/buttons/ButtonLink';
import { Divider } from '@kit/layout/Divider';
import { ReviewPage, ReviewTotal } from '@kit/screen/ReviewPage';
import { ValueLine } from '@kit/screen/rows';
import { Card } from '@kit/surfaces/cards/Card';
import { StackActions } from '@react-navigation/native';
import { View } from 'react-native';
import { HomeLine } from '../../../parts/HomeLine';
import { AutopayAfterNote } from '../../autopay/use-autopay-after';
import { CheckoutAmountSheetV2, useCheckoutAmountSheet } from '../../payment-amount/parts/CheckoutAmountSheetV2';
import { AfterpayCheckoutButton } from '../afterpay/AfterpayCheckoutButton';
import { AfterpaySchedule } from '../afterpay/AfterpaySchedule';
import { FlexCheckoutButton } from '../flex/FlexCheckoutButton';
import { LivbleCheckoutButton } from '../livble/LivbleCheckoutButton';
import { PartnerBenefits } from '../parts/partner-rows';
import { AfterpaySelectedReviewCard, FlexSelectedReviewCard, LivbleSelectedReviewCard } from '../parts/review-cards';

const BUTTONS = { flex: FlexCheckoutButton, livble: LivbleCheckoutButton, afterpay: AfterpayCheckoutButton };
const CARDS = { flex: FlexSelectedReviewCard, livble: LivbleSelectedReviewCard, afterpay: AfterpaySelectedReviewCard };

/** Review and pay when a partner pays the property. Points and credits don't apply. */
export function PayOverTimeReview({ provider }: { provider: BnplProvider }) {
  const { navigation } = useZelkNavigation();
  const { paymentAmountInCents } = usePaymentForm();
  const amount = convertCentsToDollar(paymentAmountInCents);
  const CheckoutButton = BUTTONS[provider];
  const SelectedCard = CARDS[provider];
  const amountSheet = useCheckoutAmountSheet();
  return (
    <ReviewPage
      testID="review-and-pay"
      title="Review and pay"
      total={<ReviewTotal label="Your property receives" amount={toCurrencyString(amount)} />}
      confirm={<CheckoutButton amountCents={paymentAmountInCents} />}
    >
      <Card layout="dense">
        <SelectedCard
          rentAmount={amount}
          onPress={() => navigation.dispatch(StackActions.popTo('CheckoutV2SelectPaymentMethod'))}
        />
        <Divider />
        <View>
          <HomeLine />
          <ValueLine label="Rent and charges" value={toCurrencyString(amount)} />
          {provider === 'afterpay' && <AfterpaySchedule amountCents={paymentAmountInCents} />}
          {!paysWholeBalance(provider) && (
            <ButtonLink size="small" content="Change amount" onPress={amountSheet.open} />
          )}
        </View>
        <Divider />
        <PartnerBenefits provider={provider} rentAmount={amount} />
      </Card>
      <AutopayAfterNote amount={amount} />
      <CheckoutAmountSheetV2 ref={amountSheet.ref} onSaved={amountSheet.close} />
    </ReviewPage>
  );
}
