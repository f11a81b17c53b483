import { useNothingToPay } from '@app/teams/payments/features/payment-amount/use-nothing-to-pay';
import { useNavigationGoBack } from '@core/services/navigation/use-zelk-navigation';
import { AmountEntry } from '../parts/AmountEntry';

/** Another amount for the payment under way; it goes back to where it was opened. */
export default function EditPaymentAmount() {
  const goBack = useNavigationGoBack();
  if (useNothingToPay()) return null;
  return <AmountEntry isEditing goOn={goBack} />;
}
