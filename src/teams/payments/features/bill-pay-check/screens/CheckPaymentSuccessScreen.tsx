import { Receipt } from '../../bill-pay-checkout/parts/Receipt';

export default function CheckPaymentSuccessScreen() {
  return (
    <Receipt
      screen="CheckPaymentSuccess"
      description="We’ll mail your check within one business day. You can track it in your payment history."
    />
  );
}
