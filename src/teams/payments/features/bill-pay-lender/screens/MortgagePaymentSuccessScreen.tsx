import { Receipt } from '../../bill-pay-checkout/parts/Receipt';

export default function MortgagePaymentSuccessScreen() {
  return (
    <Receipt screen="MortgagePaymentSuccess" description="Your lender will receive the funds within 3 business days." />
  );
}
