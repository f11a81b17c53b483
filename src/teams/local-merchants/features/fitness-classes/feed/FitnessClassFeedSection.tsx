import { usePlxPlacementFilteredContextOptional } from '@core/features/categories/filter-state';
import { useVelloraClassBooking } from '@core/features/fitness/booking-status';
import { useFitnessVelloraBookabilityTime } from '@core/features/fitness/class-state';
import { useGetFitnessClassBookingsV2Query } from '@core/features/fitness/requests';
import { toInstant } from '@core/services/time/date-time';
import { useTimestamp } from '@core/services/time/use-time';
import { Box } from '@kit/styles/Box';
import type { CategorySectionProps } from '../../category/types';
import { FitnessBenefits } from '../brands/FitnessBenefits';
import { FitnessBookings } from './FitnessBookings';
import { FitnessCreditsCard } from './FitnessCreditsCard';
import { FitnessVelloraBanner } from './FitnessVelloraBanner';
import { NextClasses } from './NextClasses';

/** Studios publish their classes two weeks ahead. */
const PUBLISHED_MS = 14 * 86_400_000;
const HOUR = 3_600_000;

function useIsMemberDayNear() {
  const { bookabilityStartTime } = useFitnessVelloraBookabilityTime();
  const now = useTimestamp({ every: HOUR });
  return Boolean(bookabilityStartTime && toInstant(bookabilityStartTime) - now < PUBLISHED_MS);
}

/** The member's own classes and credits, and the next classes nearby. */
export function FitnessSheet() {
  const { data: bookings = [] } = useGetFitnessClassBookingsV2Query({ includeSoulcycle: true });
  const isMemberDayNear = useIsMemberDayNear();
  const { hasBookedVelloraClass } = useVelloraClassBooking();
  return (
    <Box gap="between-2xl">
      <FitnessBookings bookings={bookings} />
      <NextClasses />
      <FitnessCreditsCard />
      <FitnessVelloraBanner velloraUIEnabled={isMemberDayNear} hasBooking={hasBookedVelloraClass} />
    </Box>
  );
}

/** While a brand is chosen on the page, that brand's benefits take the feed's place. */
export default function FitnessClassFeedSection({ mainBodyConfig }: CategorySectionProps) {
  const activeId = usePlxPlacementFilteredContextOptional()?.activeFilterId;
  const tiles = mainBodyConfig.flatMap(
    ({ content }) => (content?.buttonType === 'brandTiles' && content.buttons) || [],
  );
  const tile = activeId ? tiles.find(({ id }) => id === activeId) : undefined;
  return <Box flexGrow={1}>{tile ? <FitnessBenefits brand={tile.logo ?? tile.id} /> : <FitnessSheet />}</Box>;
}
