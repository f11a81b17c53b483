import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Button } from '@kit/controls/buttons/Button';

/** The way on from a screen that shows what status gives. */
export function EarnPointsButton() {
  const { navigateTo } = useZelkNavigation();
  return <Button content="Earn points on rent" size="large" behavior="fill" onPress={() => navigateTo('RentHome')} />;
}
