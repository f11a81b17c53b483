import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { PageFrame } from '@kit/screen/Page';
import { MissingRecord } from '@kit/screen/QueryView';
import { EmptyState, ErrorState } from '@kit/screen/states';
import { Box } from '@kit/styles/Box';
import { lacksTrips } from '@travel/trips/rules';
import type { Trip } from '@travel/trips/types';
import { Fragment, type ReactNode } from 'react';
import { useTrip } from '../use-trip';

const errorTitle = 'We couldn’t load your trip';

interface Props {
  tripId: string;
  /** The page's title until the trip is there. The children bring a page of their own. */
  title: string;
  children: (trip: Trip) => ReactNode;
}

/** Loads the trip of a screen. */
export function TripView({ tripId, title, children }: Props) {
  const { navigateTo } = useZelkNavigation();
  const { query, trip } = useTrip(tripId);
  // A link to another trip reuses the screen, and what was said or chosen for the former one must go.
  if (trip) return <Fragment key={trip.id}>{children(trip)}</Fragment>;
  return (
    <PageFrame title={title}>
      <Box px="padding-4xl" pt="padding-3xl">
        <MissingRecord
          query={query}
          errorTitle={errorTitle}
          empty={
            query.currentData && lacksTrips(query.currentData) ? (
              <ErrorState title={errorTitle} onRetry={query.refetch} error={undefined} />
            ) : (
              <EmptyState
                icon="suitcase-rolling-regular"
                title="We couldn’t find this trip"
                text="It may have been removed."
                action={{ label: 'See your trips', onPress: () => navigateTo('YourTrips') }}
              />
            )
          }
        />
      </Box>
    </PageFrame>
  );
}
