import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Button } from '@kit/controls/buttons/Button';

/** On the page of a car service: books a ride with the program's own. */
export default function RideServiceButton() {
  const { navigateTo } = useZelkNavigation();
  return (
    <Button
      content="Book a ride"
      color="context"
      size="large"
      behavior="fill"
      onPress={() => navigateTo('RideShareCarServiceScreen')}
    />
  );
}
