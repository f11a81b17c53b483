import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Button } from '@kit/controls/buttons/Button';
import { useParkingAccount } from './use-parking';

/** On the page of a garage: leads to the member's parking account. */
export default function ParkingButton() {
  const { navigateTo } = useZelkNavigation();
  const { account } = useParkingAccount();
  const known = account ? 'View parking account' : 'Set up parking';
  return (
    <Button
      content={account === undefined ? 'Parking account' : known}
      color="context"
      size="large"
      behavior="fill"
      onPress={() => navigateTo('Parking')}
    />
  );
}
