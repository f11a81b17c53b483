import { LoadingRows } from '@kit/screen/loading';
import { QueryView } from '@kit/screen/QueryView';
import { EmptyState } from '@kit/screen/states';
import { Box } from '@kit/styles/Box';
import type { Trip } from '@travel/trips/types';
import type { ReactNode } from 'react';
import { useTrip } from '../use-trip';

interface Props {
  tripId: string;
  children: (trip: Trip) => ReactNode;
}

/** Loads the trip of a screen. */
export function TripView({ tripId, children }: Props) {
  const { query, trip } = useTrip(tripId);
  if (trip) return children(trip);
  return (
    <Box px="padding-4xl" pt="padding-3xl">
      <QueryView query={query} errorTitle="We couldn’t load your trip" loading={<LoadingRows />}>
        {() => (
          <EmptyState
            icon="suitcase-rolling-regular"
            title="We couldn’t find this trip"
            text="It may have become part of another trip."
          />
        )}
      </QueryView>
    </Box>
  );
}
