import { isNotFound } from '@core/services/errors/error-checks';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { type QueryResult, QueryView } from '@kit/screen/QueryView';
import { EmptyState } from '@kit/screen/states';
import type { ReactNode } from 'react';

/** For the query of a booking's own page: a partner or another phone may have changed it since it was last read. */
export const KEEPS_UP = { refetchOnMountOrArgChange: true, refetchOnFocus: true } as const;

interface Props<Booking> {
  query: QueryResult<Booking>;
  noun?: 'booking' | 'ride';
  /** The shape of what is coming. Rows by default. */
  loading?: ReactNode;
  /** Left out by a screen that draws the loaded booking itself. */
  children?: (booking: Booking) => ReactNode;
}

/** Shows a booking's loading, error or loaded state. One that doesn't exist offers no retry, which couldn't help. */
export function BookingView<Booking>({ query, noun = 'booking', loading, children }: Props<Booking>) {
  const { navigation } = useZelkNavigation();
  const { currentData, error } = query;
  // Kept while a screen that polls asks again.
  const hasFailed = query.isError || error !== undefined;
  if (currentData === undefined && isNotFound(error)) {
    return (
      <EmptyState
        icon="suitcase-rolling-regular"
        title={`We couldn’t find this ${noun}`}
        text="It may belong to another account."
        action={{ label: 'See your trips', onPress: () => navigation.replace('YourTrips') }}
      />
    );
  }
  return (
    <QueryView query={{ ...query, isError: hasFailed }} errorTitle={`We couldn’t load your ${noun}`} loading={loading}>
      {children}
    </QueryView>
  );
}
