import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { AmountEntry } from '../parts/AmountEntry';

/** The same from the home tab, when nothing is due. */
export default function EnterRent() {
  const { navigateTo } = useZelkNavigation();
  return <AmountEntry goOn={() => navigateTo('PaymentSummary')} />;
}
