import type { MerchantProps } from '@app/shared/merchant/types';
import { UnknownBookings } from '@app/shared/notices/UnknownBookings';
import { useAuthEnforcer } from '@core/features/auth/selectors';
import { BUTTON_CONFIG_BY_STATUS } from '@core/features/fitness/class-buttons';
import type { ClassFilters } from '@core/features/fitness/class-filters';
import { toFitnessClassItem } from '@core/features/fitness/class-records';
import { useFitnessClassStates } from '@core/features/fitness/class-state';
import { formatListedClassTime } from '@core/features/fitness/class-times';
import { INSTRUCTOR_FALLBACKS } from '@core/features/fitness/constants';
import { useFitnessClassNavigation, useFitnessNavigation } from '@core/features/fitness/navigation';
import { useGetFitnessClassesByMerchantCatalogIdQuery } from '@core/features/fitness/requests';
import { getTimeIntervalForDate } from '@core/features/fitness/search-window';
import type { FitnessClassRecord } from '@core/features/fitness/types';
import { getMerchantCatalogId } from '@core/features/merchants/rules';
import { HOUR_MS } from '@core/services/time/durations';
import { useTimestamp } from '@core/services/time/use-time';
import { SearchCount } from '@kit/screen/SearchCount';
import { Box } from '@kit/styles/Box';
import { useEffect } from 'react';
import { WithinEquinoxFlow } from '../gym/flow/EquinoxFlowProvider';
import { useFitnessPdpMerchantFields } from '../merchant-page/fitness/rules';
import { isGymPartner } from '../merchant-page/rules';
import { StudioClassList } from './parts/StudioClassList';

const REFRESH_MS = HOUR_MS;

interface Props extends MerchantProps {
  filters: ClassFilters;
  /** The day has no classes, or none that start later. */
  onNoClasses?: () => void;
}

function Classes({ merchant, filters, onNoClasses }: Props) {
  const { day, category, timeOfDay } = filters;
  const { isAuthenticated } = useAuthEnforcer();
  const { neighborhood, logoUrl } = useFitnessPdpMerchantFields(merchant);
  const { getState, findBooking, retryBookings, isLoading: areBookingsLoading } = useFitnessClassStates();
  const { bookClass } = useFitnessClassNavigation();
  const { goToFitnessClass } = useFitnessNavigation();
  const now = useTimestamp({ every: REFRESH_MS });
  const query = useGetFitnessClassesByMerchantCatalogIdQuery(
    {
      merchantCatalogId: getMerchantCatalogId(merchant),
      ...getTimeIntervalForDate(day, now),
      category,
      timeOfDay,
    },
    { skip: !isAuthenticated },
  );

  const hasNoClasses = query.currentData?.length === 0;
  useEffect(() => {
    if (hasNoClasses) onNoClasses?.();
  }, [hasNoClasses, onNoClasses]);

  // Until the bookings are known, a class that the member has booked would be offered to them again.
  const found = areBookingsLoading ? undefined : query.currentData;
  const classes = (found ?? []).map((item) => {
    const state = getState(toFitnessClassItem(item));
    const isBookable = state.endsWith('SEAT_BOOKABLE') || state.startsWith('EQUINOX_');
    const time = formatListedClassTime({ ...item, locationTz: merchant.entityData.timeZone });
    const startLabel = [time, item.duration && `${item.duration} min`].filter(Boolean).join(' · ');
    const hasOwnLabel = isBookable || state === 'BOOKED';
    return { ...item, startLabel, ctaLabel: hasOwnLabel ? BUTTON_CONFIG_BY_STATUS[state].text : 'View', isBookable };
  });

  const open = ({ zelkClassId }: FitnessClassRecord) =>
    goToFitnessClass({ zelkClassId, isForVellora: findBooking(zelkClassId)?.isVelloraSeat });

  function book(item: (typeof classes)[number]) {
    const classItem = toFitnessClassItem(item);
    if (item.isBookable) bookClass(classItem, getState(classItem));
    else open(item);
  }

  return (
    <Box gap="between-md">
      {/* Until the member chooses something, the day moves on by itself. */}
      <SearchCount search={onNoClasses ? '' : JSON.stringify(filters)} count={query.currentData?.length} />
      <UnknownBookings onRetry={classes.length > 0 ? retryBookings : undefined} />
      <StudioClassList
        isAuthenticated={isAuthenticated}
        isLoading={!found && (areBookingsLoading || query.isFetching)}
        isError={query.isError}
        onRetry={query.refetch}
        classes={classes}
        fallbackUrls={INSTRUCTOR_FALLBACKS}
        logoUrl={logoUrl}
        neighborhood={neighborhood}
        onBook={book}
        onOpen={open}
      />
    </Box>
  );
}

/** A studio's classes on its merchant page. */
export default function StudioPageClasses(props: Props) {
  return (
    <WithinEquinoxFlow mountManageSheet={false} isActive={isGymPartner(props.merchant)} merchant={props.merchant}>
      <Classes {...props} />
    </WithinEquinoxFlow>
  );
}
