import { useFitnessClassesV2 } from '@core/features/fitness/class-lists';
import { EQUINOX_BRAND } from '@core/features/fitness/constants';
import { getTimeIntervalForDate } from '@core/features/fitness/search-window';
import { toCalendarDate } from '@core/services/time/calendar-date';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Icon } from '@kit/icons/Icon';
import { SectionHeading } from '@kit/screen/SectionHeading';
import { useZelkSheet } from '@kit/sheets/use-sheet-controller';
import { Box } from '@kit/styles/Box';
import { Heading } from '@kit/typography/families';
import { useState } from 'react';
import { useEffectiveCoordinates } from '../clubs';
import { FilterSheet, FitnessFilterRow, type GymClassFilters, getFitnessDateOptions } from './ClassFilters';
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

/** The range is fixed when a day is chosen: it starts at the current minute, and another range is another request. */
const withRange = (filters: GymClassFilters) => ({ filters, range: getTimeIntervalForDate(filters.day) });

/** Farther clubs would fill the list with classes that nobody travels to. */
const NEAREST_CLUBS = 5;

/** The partner's classes near the member. */
export function EquinoxClasses() {
  const [hasChosen, setHasChosen] = useState(false);
  const [{ filters, range }, setShown] = useState(() => withRange({ day: toCalendarDate(new Date()) }));
  const { effectiveCoords } = useEffectiveCoordinates();
  const { day: _day, ...wanted } = filters;
  const { fitnessClasses, isLoadingClasses, isQueryError } = useFitnessClassesV2({
    brand: EQUINOX_BRAND,
    ...effectiveCoords,
    ...range,
    locationsLimit: NEAREST_CLUBS,
    ...wanted,
  });
  const banner = useBookingBannerDismiss();
  const sheet = useZelkSheet();

  function change(next: GymClassFilters) {
    setHasChosen(true);
    setShown(withRange(next));
  }

  // In the evening, today has no classes left.
  const [today, tomorrow] = getFitnessDateOptions();
  if (!hasChosen && fitnessClasses?.length === 0 && tomorrow && filters.day === today?.day) {
    setShown(withRange({ day: tomorrow.day }));
  }

  return (
    <Box gap="between-lg">
      <SectionHeading title="Classes" />
      {!banner.isDismissed && <EquinoxClassBookingBanner onDismiss={banner.dismiss} />}
      <FitnessFilterRow filters={filters} onChange={change} onOpenFilters={sheet.open} />
      {isLoadingClasses ? (
        <FitnessClassListSkeleton />
      ) : (
        <FitnessClassRowList
          key={JSON.stringify(filters)}
          classes={fitnessClasses ?? []}
          hasFailed={isQueryError}
          onRetry={() => change(filters)}
        />
      )}
      <FilterSheet sheet={sheet} filters={filters} onChange={change} />
    </Box>
  );
}
