import type { BnplProvider } from '@core/features/payment-checkout/types';
import { usePaymentForm } from '@core/features/payment-checkout/use-payment-form';
import { convertCentsToDollar } from '@core/services/format/money';
import { toCurrencyString } from '@core/services/format/shared-formatters';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Divider } from '@kit/layout/Divider';
import { ReviewPage, ReviewTotal } from '@kit/screen/ReviewPage';
import { ItemRow } from '@kit/screen/rows';
import { Card } from '@kit/surfaces/cards/Card';
import { Label } from '@kit/typography/families';
import { StackActions } from '@react-navigation/native';
import { AfterpayCheckoutButton } from '../afterpay/AfterpayCheckoutButton';
import { AfterpaySchedule } from '../afterpay/AfterpaySchedule';
import { FlexCheckoutButton } from '../flex/FlexCheckoutButton';
import { LivbleCheckoutButton } from '../livble/LivbleCheckoutButton';
import { PARTNER_ICONS, PartnerBenefits } from '../parts/partner-rows';
import { getOfferTitle, PARTNER_NAMES } from '../providers';

const BUTTONS = { flex: FlexCheckoutButton, livble: LivbleCheckoutButton, afterpay: AfterpayCheckoutButton };

/** Review and pay when a partner pays the property. Points and credits don't apply. */
export function PayOverTimeReview({ provider }: { provider: BnplProvider }) {
  const { navigation } = useZelkNavigation();
  const { paymentAmountInCents } = usePaymentForm();
  const amount = convertCentsToDollar(paymentAmountInCents);
  const CheckoutButton = BUTTONS[provider];
  return (
    <ReviewPage
      testID="review-and-pay"
      title="Review and pay"
      total={<ReviewTotal label="Your property receives" amount={toCurrencyString(amount)} />}
      confirm={<CheckoutButton amountCents={paymentAmountInCents} />}
    >
      <Card layout="dense">
        <ItemRow
          icon={PARTNER_ICONS[provider]}
          title={getOfferTitle(provider, amount, 'review')}
          note={`Powered by ${PARTNER_NAMES[provider]}`}
          trailing={<Label.Sm color="action/foreground/content/primary">Change</Label.Sm>}
          onPress={() => navigation.dispatch(StackActions.popTo('CheckoutV2SelectPaymentMethod'))}
        />
        <Divider />
        {provider === 'afterpay' && <AfterpaySchedule amountCents={paymentAmountInCents} />}
        <PartnerBenefits provider={provider} />
      </Card>
    </ReviewPage>
  );
}
