import { Receipt } from '../parts/Receipt';

export default function AiPaymentSuccessScreen() {
  return <Receipt screen="AiPaymentSuccess" recipientLabel="Property portal" hasProcessingNote />;
}
