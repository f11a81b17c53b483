import { Receipt } from '../parts/Receipt';

export default function AiPaymentSuccessScreen() {
  return (
    <Receipt
      screen="AiPaymentSuccess"
      recipientLabel="Property portal"
      description="Please allow 24-48 hours for the payment to be processed and points to be deposited."
    />
  );
}
