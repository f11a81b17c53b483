import { useAuth } from '@core/features/auth/selectors';
import { useRefetchOnReturn } from '@core/services/navigation/use-refetch-on-return';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { sortBy } from '@core/services/utilities/sort-by';
import { ButtonLink } from '@kit/controls/buttons/ButtonLink';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { LoadingState } from '@kit/screen/loading';
import { LinkRow, RowGroup } from '@kit/screen/rows';
import { SectionHeading } from '@kit/screen/SectionHeading';
import { EmptyState, ErrorState } from '@kit/screen/states';
import { Box } from '@kit/styles/Box';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { tripPlannerStrings } from '@travel/texts/trips';
import { TripTabs } from '@travel/trips/types';
import { getTripName, TRIP_CARD_HEIGHT, TripBooking } from '../trips/parts/trip-cards';
import { useLostBookings } from '../trips/use-lost-bookings';
import { useTrips } from '../trips/use-trips';
import { CarouselStack } from './CarouselStack';

/** The others are in the list of all trips. */
const MAX_CARDS = 4;

interface AlertProps {
  tripId: string;
  destinationName?: string;
}

/** Opens the trip on the conversation with its advisor. */
export function TripMessageAlertItem({ tripId, destinationName }: AlertProps) {
  const { navigateTo } = useZelkNavigation();
  const { NEW_MESSAGE, NEW_MESSAGE_DESCRIPTION, NEW_MESSAGE_DESCRIPTION_PREFIXED } = tripPlannerStrings;
  return (
    <LinkRow
      icon="message-square-dot-fill"
      title={NEW_MESSAGE}
      note={destinationName ? `${NEW_MESSAGE_DESCRIPTION_PREFIXED} ${destinationName}.` : NEW_MESSAGE_DESCRIPTION}
      onPress={() => navigateTo('Trip', { tripId, initialTab: TripTabs.AdvisorTab })}
    />
  );
}

/** The member's next trips. */
export default function TripsSection() {
  const { isAuthenticated } = useAuth();
  const { navigateTo } = useZelkNavigation();
  const { upcomingTrips, pastTrips, isKnown, isIncomplete, isLoading, error, refetch } = useTrips({ isAuthenticated });
  // An airline, a hotel or a chauffeur may have canceled while the member was on another tab.
  useRefetchOnReturn(() => isAuthenticated && refetch());
  const findLost = useLostBookings();
  const shownTrips = upcomingTrips.filter((trip) => trip.status !== 'CANCELLED' || findLost(trip));
  // The card in front hides the others, and that a booking was lost is news.
  const trips = sortBy(shownTrips, (trip) => (findLost(trip) ? 0 : 1)).slice(0, MAX_CARDS);
  const withMessages = upcomingTrips.filter(({ hasNewAdvisorMessage }) => hasNewAdvisorMessage);
  const hasAny = upcomingTrips.length + pastTrips.length > 0;
  if (!isAuthenticated) return null;

  const content = () => {
    // After a failed reload, the trip that has just begun with a booking is missing.
    if (trips.length === 0 && (error || isIncomplete))
      return <ErrorState title="We couldn’t load your trips" onRetry={refetch} error={error} />;
    if (!isKnown && isLoading) {
      return (
        <LoadingState label="Loading your trips">
          <Skeleton height={TRIP_CARD_HEIGHT} borderRadius={16} />
        </LoadingState>
      );
    }
    return (
      <CarouselStack
        items={trips}
        keyExtractor={({ id }) => id}
        renderItem={({ item, isFront }) => <TripBooking trip={item} isPressable={isFront} />}
        height={TRIP_CARD_HEIGHT}
        nextLabel="next trip"
        getName={getTripName}
        emptyState={
          <EmptyState
            icon="suitcase-rolling-regular"
            title="No upcoming trips"
            text="Flights, stays and rides that you book come together here."
          />
        }
      />
    );
  };

  return (
    <ThemeProvider colorOptions={{ context: 'travel' }}>
      <Box gap="between-md">
        <SectionHeading
          title="Your trips"
          action={hasAny && <ButtonLink content="See all" onPress={() => navigateTo('YourTrips')} />}
        />
        {withMessages.length > 0 && (
          <RowGroup>
            {withMessages.map(({ id, destination }) => (
              <TripMessageAlertItem key={id} tripId={id} destinationName={destination?.name} />
            ))}
          </RowGroup>
        )}
        {content()}
      </Box>
    </ThemeProvider>
  );
}
