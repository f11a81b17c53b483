import { useCheckRide } from '@core/features/rides/check-ride';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { useGoBack } from '@kit/controls/navigation-buttons/use-go-back';
import { Page } from '@kit/screen/Page';
import { EmptyState } from '@kit/screen/states';
import { RideAfterMeal } from '../parts/RideHome';

/** A ride that was booked with a check, after its receipt was closed. */
export default function DiningRide({ route }: ScreenProps<'DiningRide'>) {
  const { orderId } = route.params;
  const { ride, formerRides } = useCheckRide(orderId);
  const goBack = useGoBack();
  return (
    <Page title={ride?.rideDetails.origin.mainText ?? 'Your ride'}>
      {ride || formerRides.length > 0 ? (
        <RideAfterMeal orderId={orderId} />
      ) : (
        <EmptyState
          icon="car-front-regular"
          title="You don’t have a ride"
          text="A ride that you book with a restaurant’s check will show up here."
          action={{ label: 'Go back', onPress: goBack }}
        />
      )}
    </Page>
  );
}
