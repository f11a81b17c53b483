import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { CoreButton } from '@kit/controls/older/CoreButton';

/** Closes a success screen. */
export function FinishBenefitsButtonContainer() {
  const { navigateTo } = useZelkNavigation();
  return <CoreButton label="Done" type="pharmacy" size="large" onPress={() => navigateTo('NeighborhoodHome')} />;
}
