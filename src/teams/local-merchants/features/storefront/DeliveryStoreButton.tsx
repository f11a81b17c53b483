import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Button } from '@kit/controls/buttons/Button';

/** On the page of the delivery partner: opens its store. */
export default function DeliveryStoreButton() {
  const { navigateTo } = useZelkNavigation();
  return (
    <Button
      content="Shop for delivery"
      color="context"
      size="large"
      behavior="fill"
      onPress={() => navigateTo('StorefrontHome')}
    />
  );
}
