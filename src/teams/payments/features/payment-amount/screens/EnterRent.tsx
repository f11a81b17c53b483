import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { AmountEntry } from '../parts/AmountEntry';
import { useInitializeCheckoutV2PaymentForm } from '../use-initialize-payment-form';

/** The same from the home tab, when nothing is due. */
export default function EnterRent() {
  const { navigateTo } = useZelkNavigation();
  useInitializeCheckoutV2PaymentForm();
  return <AmountEntry goOn={() => navigateTo('PaymentSummary')} />;
}
