import { pluralizeUnit } from '@core/services/text/words';
import { formatCalendarDate } from '@core/services/time/calendar-date';
import { MINUTE_MS } from '@core/services/time/durations';
import { Badge } from '@kit/controls/badges/Badge';
import { ButtonLink } from '@kit/controls/buttons/ButtonLink';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { Icon } from '@kit/icons/Icon';
import type { IconToken } from '@kit/icons/icon-token';
import { LoadingState } from '@kit/screen/loading';
import { type QueryResult, QueryView } from '@kit/screen/QueryView';
import { SECONDARY_COLOR, Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { createThemedStyleSheet, useThemedStyles } from '@kit/styles/themed-style-sheet';
import { useTextColumn } from '@kit/typography/use-text-column';
import { formatAmount, formatPoints } from '@travel/amounts';
import type { BladeFlight, BladeReservation } from '@travel/blade/types';
import { TravelApiPattern } from '@travel/errors/codes';
import type { ReactElement } from 'react';
import { View } from 'react-native';
import { TravelErrorState } from '../../../parts/TravelErrorState';
import { getFlightDay, getFlightTimes, HelicopterPicture, Stations } from './flight';

const FEW_SEATS = 2;

/** One flight of a search. */
export function BladeResultCard({ flight, onPress }: { flight: BladeFlight; onPress: () => void }) {
  const styles = useThemedStyles(themedStyles);
  const column = useTextColumn();
  const { seatsLeft, aircraft, pricePerSeat, pointsPerSeat, departureDatetime, arrivalDatetime } = flight;
  const minutes = Math.round((Date.parse(arrivalDatetime) - Date.parse(departureDatetime)) / MINUTE_MS);
  return (
    <PressTarget role="button" onPress={onPress} style={styles.card} pressedStyle={styles.pressed}>
      <View style={styles.body}>
        <View style={[column, styles.flight]}>
          <Strong.Xs tabular>{getFlightTimes(flight)}</Strong.Xs>
          <Stations leg={flight} />
        </View>
        <View style={styles.price}>
          <Strong.Sm tabular>{formatAmount(pricePerSeat)}</Strong.Sm>
          {pointsPerSeat !== undefined && <Secondary.Xs tabular>or {formatPoints(pointsPerSeat)}</Secondary.Xs>}
          <Secondary.Xs>per seat</Secondary.Xs>
        </View>
      </View>
      <View style={styles.foot}>
        <HelicopterPicture size={40} />
        <Secondary.Xs style={column}>{[aircraft, `${minutes} min`].filter(Boolean).join(' • ')}</Secondary.Xs>
        {seatsLeft <= FEW_SEATS && (
          <Badge content={`${pluralizeUnit({ count: seatsLeft, singularUnitName: 'seat', showCount: true })} left`} />
        )}
      </View>
    </PressTarget>
  );
}

const Detail = ({ icon, text }: { icon: IconToken; text: string }) => (
  <Box flexDirection="row" alignItems="center" gap="between-2xs" flexShrink={1}>
    <Icon token={icon} size="content-xs" color={SECONDARY_COLOR} />
    <Secondary.Sm style={{ flexShrink: 1 }}>{text}</Secondary.Sm>
  </Box>
);

interface SummaryProps {
  date: string;
  passengers: number;
  action: { label: string; onPress: () => void };
}

/** What was searched for, and the way to change it. */
export function BladeSearchSummary({ date, passengers, action }: SummaryProps) {
  const styles = useThemedStyles(themedStyles);
  return (
    <View style={styles.summary}>
      <View style={styles.details}>
        <Detail icon="calendar-regular" text={formatCalendarDate(date, 'ddd, MMM D')} />
        <Detail
          icon="users-regular"
          text={pluralizeUnit({ count: passengers, singularUnitName: 'passenger', showCount: true })}
        />
      </View>
      <ButtonLink content={action.label} onPress={action.onPress} />
    </View>
  );
}

/** The booking that is being changed. */
export function BladeChangeBookingCard({ booking, fareName }: { booking: BladeReservation; fareName?: string }) {
  const styles = useThemedStyles(themedStyles);
  return (
    <View style={[styles.card, styles.booking]}>
      <View style={styles.header}>
        <Strong.Xxs>Your booking</Strong.Xxs>
        {fareName && <Secondary.Xs>{fareName} fare</Secondary.Xs>}
      </View>
      <Stations leg={booking} />
      <View style={styles.details}>
        <Detail icon="calendar-regular" text={getFlightDay(booking)} />
        <Detail icon="clock-regular" text={getFlightTimes(booking)} />
      </View>
    </View>
  );
}

const ResultsLoading = () => (
  <LoadingState label="Loading flights">
    {[0, 1, 2, 3].map((card) => (
      <Skeleton key={card} width="100%" height={148} borderRadius={16} />
    ))}
  </LoadingState>
);

interface NoResultsProps {
  query: QueryResult<readonly unknown[]>;
  /** Nothing flies then. */
  empty: ReactElement;
}

/** Takes the place of a search's flights while there are none. */
export function NoBladeResults({ query, empty }: NoResultsProps) {
  const { currentData, isError, isFetching, error, refetch } = query;
  const title = 'We couldn’t load flights';
  if (isError && currentData === undefined) {
    const retry = { onRetry: refetch, isRetrying: isFetching };
    return <TravelErrorState error={error} apiPattern={TravelApiPattern.BLADE} title={title} {...retry} />;
  }
  return <QueryView query={query} errorTitle={title} loading={<ResultsLoading />} empty={empty} />;
}

const themedStyles = createThemedStyleSheet({
  card: {
    borderWidth: 1,
    borderColor: 'theme:element/foreground/contour/divider',
    borderRadius: 16,
    overflow: 'hidden',
    backgroundColor: 'theme:element/background/surface',
  },
  pressed: { opacity: 0.8 },
  body: { flexDirection: 'row', flexWrap: 'wrap', gap: 12, padding: 16 },
  flight: { gap: 8 },
  price: { minWidth: 100, marginLeft: 'auto', alignItems: 'flex-end', justifyContent: 'center' },
  foot: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    gap: 10,
    paddingHorizontal: 16,
    paddingVertical: 6,
    borderTopWidth: 1,
    borderTopColor: 'theme:element/foreground/contour/divider',
    backgroundColor: 'theme:element/background/container-low',
  },
  summary: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'space-between',
    columnGap: 12,
  },
  details: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 16, rowGap: 4, flexShrink: 1 },
  booking: { gap: 12, padding: 16 },
  header: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', alignItems: 'center', gap: 12 },
});
