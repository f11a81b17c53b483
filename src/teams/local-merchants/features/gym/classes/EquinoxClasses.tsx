import { useFitnessClassesV2 } from '@core/features/fitness/class-lists';
import { EQUINOX_BRAND } from '@core/features/fitness/constants';
import { getTimeIntervalForDate } from '@core/features/fitness/search-window';
import { HOUR_MS } from '@core/services/time/durations';
import { useTimestamp } from '@core/services/time/use-time';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Icon } from '@kit/icons/Icon';
import { SearchCount } from '@kit/screen/SearchCount';
import { SectionHeading } from '@kit/screen/SectionHeading';
import { useZelkSheet } from '@kit/sheets/use-sheet-controller';
import { Box } from '@kit/styles/Box';
import { Heading } from '@kit/typography/families';
import { useLayoutEffect, useState } from 'react';
import { useClassDay } from '../../fitness-classes/use-class-day';
import { useEffectiveCoordinates } from '../clubs';
import { FilterSheet, FitnessFilterRow, type GymClassFilters } from './ClassFilters';
import { FitnessClassListSkeleton, FitnessClassRowList } from './ClassRows';

export function useBookingBannerDismiss() {
  const [isDismissed, setDismissed] = useState(false);
  return { isDismissed, dismiss: () => setDismissed(true), reset: () => setDismissed(false) };
}

export const EquinoxClassBookingBanner = ({ onDismiss }: { onDismiss: () => void }) => (
  <Box
    flexDirection="row"
    alignItems="center"
    gap="between-md"
    p="padding-3xl"
    radius="radius-md"
    bg="element/background/container"
  >
    <Icon token="calendar-regular" size="content-md" />
    <Box flex={1}>
      <Heading.Xs isHeading={false}>Classes can be booked 26 hours in advance</Heading.Xs>
    </Box>
    <PressTarget role="button" accessibilityLabel="Dismiss" reach={8} onPress={onDismiss}>
      <Icon token="x-bold" size="content-sm" />
    </PressTarget>
  </Box>
);

/** Another range is another request, and the list starts anew. */
const REFRESH_MS = HOUR_MS;

/** Farther clubs would fill the list with classes that nobody travels to. */
const NEAREST_CLUBS = 5;

/** The partner's classes near the member. */
export function EquinoxClasses() {
  const { day, chosenDay, setDay, skipToday } = useClassDay();
  const [wanted, setWanted] = useState<Omit<GymClassFilters, 'day'>>({});
  const now = useTimestamp({ every: REFRESH_MS });
  const { effectiveCoords } = useEffectiveCoordinates();
  const { knownClasses, isLoadingClasses, isQueryError, queryError, handleRetry } = useFitnessClassesV2({
    brand: EQUINOX_BRAND,
    ...effectiveCoords,
    ...getTimeIntervalForDate(day, now),
    locationsLimit: NEAREST_CLUBS,
    ...wanted,
  });
  const banner = useBookingBannerDismiss();
  const sheet = useZelkSheet();

  const filters = { ...wanted, day };

  function change({ day: nextDay, ...next }: GymClassFilters) {
    setDay(nextDay);
    setWanted(next);
  }

  // In the evening, today has no classes left.
  const hasNoClasses = knownClasses?.length === 0;
  useLayoutEffect(() => {
    if (hasNoClasses) skipToday();
  });

  return (
    <Box gap="between-lg">
      <SectionHeading title="Classes" />
      {!banner.isDismissed && <EquinoxClassBookingBanner onDismiss={banner.dismiss} />}
      <FitnessFilterRow filters={filters} onChange={change} onOpenFilters={sheet.open} />
      <SearchCount
        search={JSON.stringify([chosenDay, wanted])}
        count={isLoadingClasses ? undefined : knownClasses?.length}
      />
      {isLoadingClasses && !knownClasses?.length ? (
        <FitnessClassListSkeleton />
      ) : (
        <FitnessClassRowList
          key={JSON.stringify(filters)}
          classes={knownClasses ?? []}
          hasFailed={isQueryError}
          error={queryError}
          onRetry={handleRetry}
        />
      )}
      <FilterSheet sheet={sheet} filters={filters} onChange={change} />
    </Box>
  );
}
