import { CreditsCard } from '@app/shared/loyalty/CreditsCard';
import { useAuth } from '@core/features/auth/selectors';
import { usePlxPlacementFilteredContextOptional } from '@core/features/categories/filter-state';
import type { CategorySectionProps } from '@core/features/categories/section-props';
import { useVelloraClassBooking } from '@core/features/fitness/booking-status';
import { useFitnessVelloraBookabilityTime, useMemberDaySeat } from '@core/features/fitness/class-state';
import { useGetFitnessClassBookingsV2Query } from '@core/features/fitness/requests';
import { CreditCategory } from '@core/features/loyalty-credits/types';
import { useLoyaltyCredits } from '@core/features/loyalty-credits/use-loyalty-credits';
import { useGetVelloraPeriodQuery } from '@core/features/member-day/requests';
import { ALL_PLACEMENT_NAME } from '@core/features/placements/category-display/configs';
import { toInstant } from '@core/services/time/date-time';
import { DAY_MS, HOUR_MS, MINUTE_MS } from '@core/services/time/durations';
import { useTimestamp } from '@core/services/time/use-time';
import { useBriefWait } from '@core/services/utilities/use-brief-wait';
import { HeldBack, LoadingRowGroup } from '@kit/screen/loading';
import { Box } from '@kit/styles/Box';
import { getBenefitsDisplayConfig, resolveEnvPlacementName } from '../brands/benefits-config';
import { FitnessBenefits } from '../brands/FitnessBenefits';
import { FitnessBookings } from './FitnessBookings';
import { FitnessVelloraBanner } from './FitnessVelloraBanner';
import { NextClasses } from './NextClasses';

/** Studios publish their classes two weeks ahead. */
const PUBLISHED_MS = 14 * DAY_MS;

function useIsMemberDayNear() {
  const { bookabilityStartTime } = useFitnessVelloraBookabilityTime();
  const now = useTimestamp({ every: HOUR_MS });
  return Boolean(bookabilityStartTime && toInstant(bookabilityStartTime) - now < PUBLISHED_MS);
}

/** The invitation to the next member day, at one brand or at all of them. */
function MemberDayBanner({ brand }: { brand?: string }) {
  const { hasBookedVelloraClass } = useVelloraClassBooking();
  // The free class may be over by now.
  const { isVelloraOpen, hasVelloraSeat } = useMemberDaySeat(useTimestamp({ every: MINUTE_MS }));
  return (
    <FitnessVelloraBanner
      velloraUIEnabled={useIsMemberDayNear()}
      // Until that is known, nobody is invited to a second one.
      hasBooking={hasBookedVelloraClass || (hasVelloraSeat ?? isVelloraOpen)}
      brand={brand}
    />
  );
}

/** The member's own classes and credits, and the next classes nearby. */
export function FitnessSheet() {
  const { isAuthenticated } = useAuth();
  const { data: bookings = [], isLoading } = useGetFitnessClassBookingsV2Query({ includeSoulcycle: true });
  const credits = useLoyaltyCredits({ isAuthenticated, category: CreditCategory.Fitness });
  const period = useGetVelloraPeriodQuery();
  const { isVelloraOpen, hasVelloraSeat } = useMemberDaySeat(useTimestamp({ every: MINUTE_MS }));
  const isInvitationAwaited = period.isLoading || (isVelloraOpen && hasVelloraSeat === undefined);
  const isWaiting = useBriefWait(isLoading || credits.isLoading || isInvitationAwaited);
  return (
    // Ten rows keep the studios’ search below out of sight: what loads here would push it away.
    <HeldBack isWaiting={isWaiting} placeholder={<LoadingRowGroup count={10} />} gap="between-2xl">
      <FitnessBookings bookings={bookings} />
      <NextClasses />
      <CreditsCard category={CreditCategory.Fitness} />
      <MemberDayBanner />
    </HeldBack>
  );
}

/** While a brand is chosen on the page, that brand's benefits take the feed's place. */
export default function FitnessClassFeedSection({ mainBodyConfig }: CategorySectionProps) {
  const activeId = usePlxPlacementFilteredContextOptional()?.activeFilterId;
  const tiles = mainBodyConfig.flatMap(
    ({ content }) => (content?.buttonType === 'brandTiles' && content.buttons) || [],
  );
  const { PLACEMENT_NAMES_MAP: placementNames, ...texts } = getBenefitsDisplayConfig(mainBodyConfig);
  const placement = resolveEnvPlacementName(placementNames?.[activeId ?? '']);
  const tile = placement && placement !== ALL_PLACEMENT_NAME && tiles.find(({ id }) => id === activeId);
  if (!tile) {
    return (
      <Box flexGrow={1}>
        <FitnessSheet />
      </Box>
    );
  }
  return (
    <Box flexGrow={1} gap="between-2xl">
      <FitnessBenefits brand={tile.logo ?? tile.id} {...texts} />
      <MemberDayBanner brand={tile.id} />
    </Box>
  );
}
