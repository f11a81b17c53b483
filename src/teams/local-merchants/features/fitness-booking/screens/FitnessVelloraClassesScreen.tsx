import { MemberDayGlow } from '@app/shared/loyalty/MemberDayGlow';
import { StatusBadge } from '@app/shared/loyalty/StatusBadge';
import { UnknownBookings } from '@app/shared/notices/UnknownBookings';
import { useVelloraFitnessClasses } from '@core/features/fitness/class-lists';
import { toFitnessClassItem } from '@core/features/fitness/class-records';
import { useFitnessClassStates, useFitnessVelloraBookabilityTime } from '@core/features/fitness/class-state';
import { EQUINOX_BRAND } from '@core/features/fitness/constants';
import { useFitnessClassNavigation, useFitnessNavigation } from '@core/features/fitness/navigation';
import type { FitnessClassItem } from '@core/features/fitness/types';
import { useFitnessPartners } from '@core/features/fitness/use-fitness-partner';
import { useEffectiveLocation } from '@core/features/location/use-effective-location';
import { useSearchPlace } from '@core/features/location/use-search-place';
import { useGetVelloraPeriodQuery } from '@core/features/member-day/requests';
import { formatCalendarDate } from '@core/services/time/calendar-date';
import { toInstant } from '@core/services/time/date-time';
import { sortBy } from '@core/services/utilities/sort-by';
import { ModalSelect } from '@kit/controls/older/ModalSelect';
import { CoreImage } from '@kit/images/CoreImage';
import { QueryView } from '@kit/screen/QueryView';
import { SearchCount } from '@kit/screen/SearchCount';
import { EmptyState } from '@kit/screen/states';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { ParallaxHeaderScrollView } from '@kit/surfaces/headers/ParallaxHeader';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { Body, Heading } from '@kit/typography/families';
import { ScreenTitleContext } from '@kit/typography/screen-title';
import { type ComponentProps, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useMemberDay } from '../../../parts/use-member-day';
import { WithinEquinoxFlow } from '../../gym/flow/EquinoxFlowProvider';
import { VelloraClassCard } from '../vellora/VelloraClassCard';

const TITLE = 'Free member-day classes';

interface CardProps extends Omit<ComponentProps<typeof VelloraClassCard>, 'onBook'> {
  item: FitnessClassItem;
}

function BookableClassCard({ item, ...props }: CardProps) {
  const { bookClass } = useFitnessClassNavigation();
  return <VelloraClassCard {...props} onBook={() => bookClass(item, props.bookingStatus, true)} />;
}

/** The classes with free spots on the next member day. */
export default function FitnessVelloraClassesScreen() {
  const { effectiveLocationCoordinates: position, isLocating } = useEffectiveLocation();
  const place = useSearchPlace(position);
  const { bookabilityStartTime: startDateTime, bookabilityEndTime: endDateTime } = useFitnessVelloraBookabilityTime();
  const [selectedRegionId, setSelectedRegionId] = useState<string>();
  const { knownClasses, isLoadingClasses, isQueryError, queryError, handleRetry, regionsList, effectiveRegionId } =
    useVelloraFitnessClasses(
      { ...place, startDateTime, endDateTime, selectedRegionId },
      // The member starts with the nearest area.
      { skip: !startDateTime || isLocating },
    );
  const { getState, lockedReason, retryBookings, isLoading: areBookingsLoading } = useFitnessClassStates();
  // Until the bookings are known, a class that the member has booked would be offered to them again.
  const classes = areBookingsLoading ? undefined : knownClasses;
  const offered =
    classes &&
    sortBy(
      classes.filter(({ availability }) => availability?.availableVelloraSpots),
      ({ startDateTime: start = '' }) => toInstant(start),
    );
  const period = useGetVelloraPeriodQuery();
  const { findPartner } = useFitnessPartners();
  const { goToFitnessClass } = useFitnessNavigation();
  const memberDay = useMemberDay();
  const day = memberDay && formatCalendarDate(memberDay.date, 'dddd, MMMM D');
  const query = {
    // Without a member day there are no classes to ask for.
    currentData: period.isSuccess && !startDateTime ? [] : offered,
    isError: isQueryError || (!startDateTime && period.isError),
    error: queryError ?? period.error,
    isFetching: isLoadingClasses || period.isFetching,
    refetch: startDateTime ? handleRetry : period.refetch,
  };
  const picture = knownClasses?.[0]?.locationImageUrl;

  return (
    <ThemeProvider colorOptions={{ context: 'vellora' }}>
      <ParallaxHeaderScrollView
        title={TITLE}
        list={{
          data: query.currentData,
          keyExtractor: ({ zelkClassId }) => zelkClassId,
          renderItem({ item: fitnessClass }) {
            const { brand, zelkClassId } = fitnessClass;
            const item = toFitnessClassItem(fitnessClass);
            const card = (
              <BookableClassCard
                item={item}
                fitnessClass={fitnessClass}
                logo={findPartner(brand)?.vectorLogo}
                bookingStatus={getState(item)}
                lockedReason={lockedReason}
                onOpen={() => goToFitnessClass({ zelkClassId })}
              />
            );
            if (brand !== EQUINOX_BRAND) return card;
            return <WithinEquinoxFlow mountManageSheet={false}>{card}</WithinEquinoxFlow>;
          },
          ListEmptyComponent: (
            <Box px="padding-4xl">
              <QueryView
                query={query}
                errorTitle="We couldn’t load the classes"
                empty={
                  <EmptyState
                    icon="calendar-blank-regular"
                    title={memberDay?.isOpen ? 'No free classes left' : 'No free classes yet'}
                    text={`Studios add them shortly before ${memberDay?.isOpen ? 'the next ' : ''}member day.`}
                  />
                }
              />
            </Box>
          ),
        }}
        hero={
          <Box flex={1}>
            <MemberDayGlow />
            {picture && <CoreImage source={{ uri: picture }} style={StyleSheet.absoluteFill} />}
            {day && (
              <View style={styles.badge}>
                <StatusBadge>
                  <Body.Sm color="visual/fixed/neutral/neutral-fixed-white">{day}</Body.Sm>
                </StatusBadge>
              </View>
            )}
          </Box>
        }
      >
        <Box gap="between-xl">
          <Box gap="between-xs">
            <ScreenTitleContext value={true}>
              <Heading.Xl>{TITLE}</Heading.Xl>
            </ScreenTitleContext>
            <Secondary.Md>{memberDay?.text ?? 'Every member gets one free spot on member day.'}</Secondary.Md>
          </Box>
          {regionsList.length > 0 && (
            <ModalSelect
              accessibilityLabel="Area"
              options={regionsList.map(({ regionId, name }) => ({ id: regionId, label: name }))}
              value={effectiveRegionId}
              onChange={(id) => setSelectedRegionId(String(id))}
            />
          )}
          <SearchCount search={selectedRegionId ?? ''} count={isLoadingClasses ? undefined : offered?.length} />
          <UnknownBookings onRetry={offered?.length ? retryBookings : undefined} />
        </Box>
      </ParallaxHeaderScrollView>
    </ThemeProvider>
  );
}

const styles = StyleSheet.create({ badge: { position: 'absolute', left: 20, bottom: 40 } });
