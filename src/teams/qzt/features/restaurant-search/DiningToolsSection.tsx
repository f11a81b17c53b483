import { diningCategoryFiltersToBookingRouteParams } from '@app/teams/local-merchants/features/category/dining-params';
import { usePlxPlacementFilteredContextOptional } from '@core/features/categories/filter-state';
import { getRNEligibility } from '@core/features/restaurants/state';
import { useAppDispatch } from '@core/features/store/hooks';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { LoadingRows } from '@kit/screen/loading';
import { LinkRow, RowGroup } from '@kit/screen/rows';
import { RewardsNetworkToggle, useRewardsOffer } from '../dining-rewards/RewardsNetworkToggle';

/** Above the dining category's listing. */
export default function DiningToolsSection() {
  const { navigateTo } = useZelkNavigation();
  const dispatch = useAppDispatch();
  const { hasRewardsOffer, isAwaited } = useRewardsOffer();
  const listing = usePlxPlacementFilteredContextOptional()?.effectiveCategoryFilters;
  return (
    <RowGroup>
      <LinkRow
        icon="calendar-check-regular"
        title="Find a table"
        note="Search by time, party size and cuisine"
        onPress={() => navigateTo('RestaurantSearch', diningCategoryFiltersToBookingRouteParams(listing))}
      />
      {/* The switch would come in under a finger that is on its way to the search below. */}
      {isAwaited && <LoadingRows count={1} />}
      {hasRewardsOffer && <RewardsNetworkToggle onCompletedAction={() => void dispatch(getRNEligibility())} />}
    </RowGroup>
  );
}
