import { useFitnessBookingStatuses } from '@core/features/fitness/booking-status';
import { EQUINOX_BRAND } from '@core/features/fitness/constants';
import { FitnessClassState } from '@core/features/fitness/enums';
import { type ClosestClass, useClosestFitnessClasses } from '@core/features/fitness/partner-classes';
import { getBrandsAndLocations } from '@core/features/fitness/partner-store';
import { getTimeIntervalForDate } from '@core/features/fitness/search-window';
import { useFitnessPartners } from '@core/features/fitness/use-fitness-partner';
import { useEffectiveLocation } from '@core/features/location/use-effective-location';
import { useAppDispatch } from '@core/features/store/hooks';
import { useLoad } from '@core/features/store/use-load';
import { toInstant } from '@core/services/time/date-time';
import { MINUTE_MS } from '@core/services/time/durations';
import { useTimestamp, useToday } from '@core/services/time/use-time';
import { RowGroup } from '@kit/screen/rows';
import { WithinEquinoxFlow } from '../../gym/flow/EquinoxFlowProvider';
import { FitnessClassCard } from './FitnessClassCard';

const CLASSES_SHOWN = 3;

/** Today's classes closest to the member that can still be booked. An extra, so nothing shows without any. */
export function ClosestClasses() {
  const dispatch = useAppDispatch();
  const today = useToday();
  // After a link or a reload, no other screen has found the member.
  const { isLocating } = useEffectiveLocation();
  useLoad(!isLocating && today, () => dispatch(getBrandsAndLocations(getTimeIntervalForDate())));
  const getStatus = useFitnessBookingStatuses(true);
  const now = useTimestamp({ every: MINUTE_MS });
  function canBook(item: ClosestClass) {
    if (item.when && toInstant(item.when) <= now) return false;
    // The gym partner keeps its own list of spots.
    return item.brand === EQUINOX_BRAND || getStatus(item, item.brand).bookingStatus === FitnessClassState.CanBeBooked;
  }
  const classes = useClosestFitnessClasses().classes.filter(canBook).slice(0, CLASSES_SHOWN);
  const { findPartner } = useFitnessPartners();
  if (classes.length === 0) return null;
  return (
    <WithinEquinoxFlow mountManageSheet={false} isActive={classes.some(({ brand }) => brand === EQUINOX_BRAND)}>
      <RowGroup title="Today near you">
        {classes.map((item) => (
          <FitnessClassCard
            key={item.id}
            classData={item}
            brand={item.brand}
            instructorFallbackImageUrl={findPartner(item.brand)?.instructorFallbackImage}
          />
        ))}
      </RowGroup>
    </WithinEquinoxFlow>
  );
}
