/*
 * Finds the ride that belongs to an order and shows it, or explains why there is none. A ride that
 * is already known, current or former, wins over all the other states. Without one, the outcome of
 * the search decides between loading, an error with a retry, and the empty state, while signed-out
 * users are invited to sign in.
 */
import { Invitation } from '@app/shared/tabs/Invitation';
import { isAuthenticatedSelector } from '@core/features/auth/selectors';
import { useCheckRide, useRestoredRide } from '@core/features/rides/check-ride';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { useGoBack } from '@kit/controls/navigation-buttons/use-go-back';
import { LoadingRows } from '@kit/screen/loading';
import { Page } from '@kit/screen/Page';
import { EmptyState, ErrorState } from '@kit/screen/states';
import { useSelector } from 'react-redux';
import { RideAfterMeal } from '../parts/RideHome';

/** A ride that was booked with a check, after its receipt was closed. */
export default function DiningRide({ route }: ScreenProps<'DiningRide'>) {
  const { orderId } = route.params;
  const { ride, formerRides } = useCheckRide(orderId);
  const isAuthenticated = useSelector(isAuthenticatedSelector);
  // Members also pay checks by their number, as a guest does, and the ride with them.
  const isOfGuest = ride?.isPaid === false;
  // As long as no ride is known, isOfGuest is false and a signed-in user searches as a member. A
  // ride whose isPaid is false switches that off.
  const search = useRestoredRide(orderId, { isMember: isAuthenticated && !isOfGuest });
  const goBack = useGoBack();
  // Former rides count as well, so an order without a current ride doesn't end in the empty state.
  const hasRide = ride !== undefined || formerRides.length > 0;
  return (
    <Page title={ride?.rideDetails.origin.mainText ?? 'Your ride'}>
      {hasRide && <RideAfterMeal orderId={orderId} />}
      {!hasRide && !isAuthenticated && (
        <Invitation title="You don’t have a ride here" text="If you booked one with your account, sign in to see it." />
      )}
      {!hasRide && search.isSearching && <LoadingRows />}
      {!hasRide && search.error !== undefined && (
        <ErrorState title="We couldn’t load your ride" onRetry={search.retry} error={search.error} />
      )}
      {!hasRide && isAuthenticated && !search.isSearching && search.error === undefined && (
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
