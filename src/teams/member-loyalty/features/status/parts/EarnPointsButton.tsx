import { useIsRental } from '@core/features/residence/use-is-rental';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Button } from '@kit/controls/buttons/Button';

/** The way on from a screen that shows what status gives. */
export function EarnPointsButton() {
  const { navigateTo } = useZelkNavigation();
  const isRental = useIsRental();
  return (
    <Button
      content={isRental ? 'Earn points on rent' : 'Earn points on your mortgage'}
      size="large"
      behavior="fill"
      onPress={() => navigateTo('RentHome')}
    />
  );
}
