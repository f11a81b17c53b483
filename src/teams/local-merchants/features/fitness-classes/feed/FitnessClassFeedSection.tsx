import { usePlxPlacementFilteredContextOptional } from '@core/features/categories/filter-state';
import { useGetFitnessClassBookingsV2Query } from '@core/features/fitness/requests';
import { Box } from '@kit/styles/Box';
import type { CategorySectionProps } from '../../category/types';
import { FitnessBenefits } from '../brands/FitnessBenefits';
import { FitnessBookings } from './FitnessBookings';
import { FitnessCreditsCard } from './FitnessCreditsCard';
import { NextClasses } from './NextClasses';

/** The member's own classes and credits, and the next classes nearby. */
export function FitnessSheet() {
  const { data: bookings = [] } = useGetFitnessClassBookingsV2Query({ includeSoulcycle: true });
  return (
    <Box gap="between-2xl">
      <FitnessBookings bookings={bookings} />
      <NextClasses />
      <FitnessCreditsCard />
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
