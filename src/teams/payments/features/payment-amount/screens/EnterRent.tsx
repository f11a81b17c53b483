import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { AmountEntry } from '../parts/AmountEntry';
import { useInitializeCheckoutV2PaymentForm } from '../use-initialize-payment-form';
import { useCannotStartPayment } from '../use-nothing-to-pay';

/** The same from the home tab, when nothing is due. */
export default function EnterRent() {
  const { navigateTo } = useZelkNavigation();
  useInitializeCheckoutV2PaymentForm();
  if (useCannotStartPayment()) return null;
  return <AmountEntry goOn={() => navigateTo('PaymentSummary')} />;
}
