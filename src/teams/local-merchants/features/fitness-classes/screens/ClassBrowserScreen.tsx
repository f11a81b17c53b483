import { UnknownBookings } from '@app/shared/notices/UnknownBookings';
import { getCategoriesByBrand, toFitnessClassItem } from '@core/features/fitness/class-records';
import { useFitnessClassStates } from '@core/features/fitness/class-state';
import { useBookedClasses } from '@core/features/fitness/partner-classes';
import type { FitnessClassRecord } from '@core/features/fitness/types';
import { useFitnessPartners } from '@core/features/fitness/use-fitness-partner';
import { lazyPart } from '@core/services/navigation/lazy-screen';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { formatCalendarDate } from '@core/services/time/calendar-date';
import { ButtonIcon } from '@kit/controls/buttons/ButtonIcon';
import { ChipSelect } from '@kit/controls/chips/ChipSelect';
import { ButtonSegmented } from '@kit/controls/switches/ButtonSegmented';
import { HorizontalScroller } from '@kit/layout/HorizontalScroller';
import { PageFrame } from '@kit/screen/Page';
import { PageList } from '@kit/screen/PageList';
import { QueryView } from '@kit/screen/QueryView';
import { ScreenLoading } from '@kit/screen/ScreenLoading';
import { SearchCount } from '@kit/screen/SearchCount';
import { EmptyState } from '@kit/screen/states';
import { Box } from '@kit/styles/Box';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { Suspense, useLayoutEffect, useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { WithinEquinoxFlow } from '../../gym/flow/EquinoxFlowProvider';
import { type FitnessStudio, groupFitnessClassesByStudio } from '../feed/studios';
import { ClassRow } from '../parts/ClassRow';
import { DatePicker, useDaysForPicker } from '../parts/DatePicker';
import { StudioCard } from '../parts/StudioCard';
import { FitnessClassSectionCardListSkeleton, FitnessStudioSectionCardListSkeleton } from '../parts/skeletons';
import { useClassDay } from '../use-class-day';
import { useClassSearch } from '../use-class-search';

const DAYS_OFFERED = 14;
const VIEWS = ['By time', 'By studio', 'Equinox'];

const EquinoxFitnessTab = lazyPart(() => import('../../gym/landing/EquinoxFitnessTab'));

type Row = { key: string; item: FitnessClassRecord } | { key: string; studio: FitnessStudio };

const toRows = (classes: FitnessClassRecord[], isByStudio: boolean): Row[] =>
  isByStudio
    ? groupFitnessClassesByStudio(classes).map((studio) => ({ key: studio.zelkLocationId, studio }))
    : classes.map((item) => ({ key: item.zelkClassId, item }));

/** The classes near the member, by day and kind. */
export default function ClassBrowserScreen({ route: { params } }: ScreenProps<'FitnessFlow'>) {
  const { days } = useDaysForPicker({ daysToRender: DAYS_OFFERED });
  const asked = days.find(({ value }) => value === params?.day)?.value;
  const { day, chosenDay, setDay, skipToday } = useClassDay(asked);
  const [category, setCategory] = useState<string>();
  const [onlyFavorites, setOnlyFavorites] = useState(false);
  const [view, setView] = useState(0);
  const isByStudio = view === 1;

  const { query, args } = useClassSearch({ day, category, onlyFavorites });
  const states = useFitnessClassStates();
  const { findPartner } = useFitnessPartners();
  const classes = query.currentData;
  const rows = useMemo(() => classes && toRows(classes, isByStudio), [classes, isByStudio]);

  const { navigateTo } = useZelkNavigation();
  const hasBookings = useBookedClasses().length > 0;
  const bookingsButton = (
    <ButtonIcon
      icon="calendar-check-regular"
      color="secondary"
      treatment="ghost"
      accessibilityLabel="Your upcoming classes"
      onPress={() => navigateTo('FitnessUpcomingClasses')}
    />
  );

  const search = JSON.stringify([chosenDay, category, onlyFavorites]);
  const isFiltered = Boolean(category || onlyFavorites);
  useLayoutEffect(() => {
    if (classes?.length === 0 && !isFiltered) skipToday();
  });
  const clearFilters = () => {
    setCategory(undefined);
    setOnlyFavorites(false);
  };

  function renderRow(row: Row) {
    if ('studio' in row) {
      const partner = findPartner(row.studio.brand);
      return <StudioCard studio={row.studio} {...{ partner, states, args, day }} />;
    }
    const { item } = row;
    const state = states.getState(toFitnessClassItem(item));
    return <ClassRow item={item} state={state} booking={states.findBooking(item.zelkClassId)} />;
  }

  return (
    <ThemeProvider colorOptions={{ context: 'fitness' }}>
      <WithinEquinoxFlow mountManageSheet={false}>
        <PageFrame title="Classes near you" action={hasBookings && bookingsButton}>
          <View style={styles.tabs}>
            <ButtonSegmented choices={3} position={view} onPositionChange={setView} segmentContent={VIEWS} />
          </View>
          {view === 2 ? (
            <Suspense fallback={<ScreenLoading />}>
              <EquinoxFitnessTab />
            </Suspense>
          ) : (
            <>
              <Box gap="between-md" pb="padding-xl">
                <DatePicker selectedDate={day} onSelect={setDay} daysToRender={DAYS_OFFERED} />
                <HorizontalScroller role="group" aria-label="Filters" contentContainerStyle={styles.chips}>
                  <ChipSelect
                    content="Favorites"
                    leadingIcon={onlyFavorites ? 'heart-fill' : 'heart-regular'}
                    isSelected={onlyFavorites}
                    onPress={() => setOnlyFavorites(!onlyFavorites)}
                  />
                  {getCategoriesByBrand().map(({ value, label }) => (
                    <ChipSelect
                      key={value}
                      content={label}
                      isSelected={value === category}
                      onPress={() => setCategory(value === category ? undefined : value)}
                    />
                  ))}
                </HorizontalScroller>
                <SearchCount search={search} count={classes?.length} />
                {states.retryBookings && (
                  <Box px="padding-4xl">
                    <UnknownBookings onRetry={states.retryBookings} />
                  </Box>
                )}
              </Box>
              <PageList
                contentKey={`${search} ${view}`}
                data={rows}
                extraData={states}
                keyExtractor={({ key }) => key}
                getItemType={(row) => ('studio' in row ? 'studio' : 'class')}
                renderItem={({ item }) => renderRow(item)}
                onRefresh={query.refetch}
                ListEmptyComponent={
                  <QueryView
                    query={query}
                    errorTitle="We couldn’t load these classes"
                    loading={
                      isByStudio ? <FitnessStudioSectionCardListSkeleton /> : <FitnessClassSectionCardListSkeleton />
                    }
                    empty={
                      <EmptyState
                        icon={onlyFavorites ? 'heart-regular' : 'calendar-regular'}
                        title={`No classes on ${formatCalendarDate(day, 'dddd')}`}
                        text={
                          onlyFavorites && !category
                            ? 'Tap the heart next to a studio under “By studio” to see its classes here.'
                            : 'Try another day or another kind of class.'
                        }
                        action={isFiltered ? { label: 'Show all classes', onPress: clearFilters } : undefined}
                      />
                    }
                  />
                }
              />
            </>
          )}
        </PageFrame>
      </WithinEquinoxFlow>
    </ThemeProvider>
  );
}

const styles = StyleSheet.create({
  chips: { gap: 8, paddingHorizontal: 20 },
  tabs: { paddingHorizontal: 20, paddingBottom: 12 },
});
