import { UnknownBookings } from '@app/shared/notices/UnknownBookings';
import { EQUINOX_BRAND } from '@core/features/fitness/constants';
import { useGetFitnessClassBookingsV2Query } from '@core/features/fitness/requests';
import type { FitnessBooking } from '@core/features/fitness/types';
import type { FitnessPartner } from '@core/features/fitness/use-fitness-partner';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Button } from '@kit/controls/buttons/Button';
import { PageList } from '@kit/screen/PageList';
import { EmptyState, ErrorState } from '@kit/screen/states';
import { WithinEquinoxFlow } from '../../gym/flow/EquinoxFlowProvider';
import { EnableLocationCard } from './EnableLocationCard';
import { FitnessClassCard } from './FitnessClassCard';
import { FitnessClassSectionCardListSkeleton } from './skeletons';

interface Props {
  classes: FitnessBooking[];
  isLoading: boolean;
  hasFailed: boolean;
  error: unknown;
  onRetry: () => void;
  partner?: FitnessPartner;
  /** Lists only the free classes of the member day, with the way to all the others. */
  isForVellora: boolean;
  onViewAll: () => void;
}

/** A brand's classes at one studio on one day. */
export function FitnessPartnerClassList({ classes, partner, isForVellora, onViewAll, ...query }: Props) {
  const { navigateTo } = useZelkNavigation();
  // Until the bookings are known, a class that the member has booked would offer "Book".
  const bookings = useGetFitnessClassBookingsV2Query({ includeSoulcycle: true });
  const { isLoading: isLoadingBookings } = bookings;

  function renderEmpty() {
    if (query.hasFailed)
      return <ErrorState title="We couldn’t load these classes" onRetry={query.onRetry} error={query.error} />;
    if (query.isLoading) return <FitnessClassSectionCardListSkeleton />;
    return (
      <EmptyState
        icon="calendar-regular"
        title="There are no available classes for the selected location."
        action={isForVellora ? undefined : { label: 'Browse all classes', onPress: () => navigateTo('FitnessFlow') }}
      />
    );
  }

  return (
    <WithinEquinoxFlow mountManageSheet={false} isActive={classes[0]?.brand === EQUINOX_BRAND}>
      <PageList
        data={classes}
        extraData={isLoadingBookings}
        keyExtractor={({ id }) => String(id)}
        renderItem={({ item }) => (
          <FitnessClassCard
            classData={item}
            brand={item.brand}
            isLoading={isLoadingBookings}
            instructorFallbackImageUrl={partner?.instructorFallbackImage}
            onlyShowingVelloraContent={isForVellora}
          />
        )}
        onRefresh={query.onRetry}
        ListHeaderComponent={
          <>
            <EnableLocationCard />
            {classes.length > 0 && (
              <UnknownBookings onRetry={bookings.isError && !bookings.data ? bookings.refetch : undefined} />
            )}
          </>
        }
        ListEmptyComponent={renderEmpty()}
        ListFooterComponent={
          isForVellora && !query.isLoading ? (
            <Button
              content={partner?.name ? `View all ${partner.name} classes` : 'View all classes'}
              color="secondary"
              behavior="fill"
              onPress={onViewAll}
              style={{ marginVertical: 16 }}
            />
          ) : undefined
        }
      />
    </WithinEquinoxFlow>
  );
}
