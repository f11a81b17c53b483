import { useCheckoutSettings } from '@core/features/bill-pay/use-checkout-settings';
import { Receipt } from '../../bill-pay-checkout/parts/Receipt';

export default function VenmoPaymentSuccessScreen() {
  const payee = useCheckoutSettings().isRental ? 'Your landlord' : 'Your recipient';
  return (
    <Receipt
      screen="VenmoPaymentSuccess"
      description={`${payee} should be able to see the deposit immediately.`}
      hasProcessingNote
    />
  );
}
