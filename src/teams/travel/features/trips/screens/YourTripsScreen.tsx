import { useAuth } from '@core/features/auth/selectors';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { ChipFilter } from '@kit/controls/chips/ChipFilter';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { HorizontalScroller } from '@kit/layout/HorizontalScroller';
import { LoadingState } from '@kit/screen/loading';
import { Page } from '@kit/screen/Page';
import { LinkRow, RowGroup } from '@kit/screen/rows';
import { SearchCount } from '@kit/screen/SearchCount';
import { SectionHeading } from '@kit/screen/SectionHeading';
import { ErrorState } from '@kit/screen/states';
import { Box } from '@kit/styles/Box';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { countOpenChoices } from '@travel/trips/recommendations-groups';
import { TripFilter } from '@travel/trips/types';
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { NoTrips } from '../parts/NoTrips';
import { PastTripBooking, TRIP_CARD_HEIGHT, TripBooking } from '../parts/trip-cards';
import { useActiveAndCancelledTrips } from '../use-trips';

const FILTERS = [
  { id: TripFilter.ACTIVE, label: 'Active' },
  { id: TripFilter.PROPOSALS, label: 'Proposals' },
  { id: TripFilter.CANCELLED, label: 'Canceled' },
];

const LoadingTrips = () => (
  <LoadingState label="Loading your trips">
    {[1, 2, 3].map((card) => (
      <Skeleton key={card} height={TRIP_CARD_HEIGHT} borderRadius={16} />
    ))}
  </LoadingState>
);

/** All of the member's trips: those ahead as cards, then the past and the canceled ones. */
export default function YourTripsScreen() {
  const { isAuthenticated } = useAuth();
  const { navigateTo } = useZelkNavigation();
  const trips = useActiveAndCancelledTrips({ isAuthenticated });
  const { activeUpcomingTrips, activePastTrips, cancelledTrips, isKnown, isLoading, error, refetch } = trips;
  const [chosenFilter, setFilter] = useState<TripFilter>();
  const proposals = activeUpcomingTrips.filter((trip) => countOpenChoices(trip) > 0);
  const counts = {
    [TripFilter.ACTIVE]: activeUpcomingTrips.length + activePastTrips.length,
    [TripFilter.PROPOSALS]: proposals.length,
    [TripFilter.CANCELLED]: cancelledTrips.length,
  };
  const filters = FILTERS.filter(({ id }) => counts[id] > 0);
  const hasTrips = filters.length > 0;
  // Without any trips left, a filter has no chip to switch it off.
  const filter = chosenFilter && counts[chosenFilter] > 0 ? chosenFilter : undefined;
  const shows = (group: TripFilter) => filter === undefined || filter === group;
  const upcoming = filter === TripFilter.PROPOSALS ? proposals : activeUpcomingTrips;

  const content = () => {
    // Once it is known that there are none, the form for a first one stays, with what was typed.
    if (!isKnown && isLoading) return <LoadingTrips />;
    if (!isKnown && error) {
      return (
        <ErrorState
          title="We couldn’t load your trips"
          text="Please try again in a moment."
          onRetry={refetch}
          error={error}
        />
      );
    }
    if (!hasTrips) return <NoTrips />;
    return (
      <>
        {filter !== TripFilter.CANCELLED && upcoming.length > 0 && (
          <Box gap="between-md">
            <SectionHeading title="Upcoming" />
            {upcoming.map((trip) => (
              <TripBooking key={trip.id} trip={trip} />
            ))}
          </Box>
        )}
        {shows(TripFilter.ACTIVE) && activePastTrips.length > 0 && (
          <RowGroup title="Past">
            {activePastTrips.map((trip) => (
              <PastTripBooking key={trip.id} trip={trip} />
            ))}
          </RowGroup>
        )}
        {shows(TripFilter.CANCELLED) && cancelledTrips.length > 0 && (
          <RowGroup title="Canceled">
            {cancelledTrips.map((trip) => (
              <PastTripBooking key={trip.id} trip={trip} isCancelled />
            ))}
          </RowGroup>
        )}
        {filter === undefined && (
          <RowGroup>
            <LinkRow
              icon="ticket-regular"
              title="All your flights and stays"
              onPress={() => navigateTo('AllBookings')}
            />
          </RowGroup>
        )}
      </>
    );
  };

  return (
    <ThemeProvider colorOptions={{ context: 'travel' }}>
      <Page heading="Your trips" onRefresh={refetch} testID="your-trips">
        {filters.length > 1 && (
          <HorizontalScroller contentContainerStyle={styles.filters}>
            {filters.map(({ id, label }) => (
              <ChipFilter
                key={id}
                content={label}
                isSelected={filter === id}
                onPress={() => setFilter(filter === id ? undefined : id)}
              />
            ))}
          </HorizontalScroller>
        )}
        <SearchCount
          search={filter ?? ''}
          count={filter ? counts[filter] : counts[TripFilter.ACTIVE] + counts[TripFilter.CANCELLED]}
        />
        {content()}
      </Page>
    </ThemeProvider>
  );
}

const styles = StyleSheet.create({ filters: { flexDirection: 'row', gap: 8 } });
