import { Receipt } from '../../bill-pay-checkout/parts/Receipt';

export default function VenmoPaymentSuccessScreen() {
  return (
    <Receipt
      screen="VenmoPaymentSuccess"
      description="Your landlord should be able to see the deposit immediately. Please allow 24-48 hours for the payment to be processed and points to be deposited."
    />
  );
}
