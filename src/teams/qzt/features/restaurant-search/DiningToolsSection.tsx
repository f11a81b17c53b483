import { usePlxPlacementFilteredContextOptional } from '@core/features/categories/filter-state';
import {
  getRNEligibility,
  restaurantSearchFiltersSelector,
  updateCurrentRestaurantSearchFilters,
} from '@core/features/restaurants/state';
import { useAppDispatch } from '@core/features/store/hooks';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { LinkRow, RowGroup } from '@kit/screen/rows';
import { useSelector } from 'react-redux';
import { RewardsNetworkToggle, useRewardsOffer } from '../dining-rewards/RewardsNetworkToggle';
import { withListingVisit } from './filters';

/** Above the dining category's listing. */
export default function DiningToolsSection() {
  const { navigateTo } = useZelkNavigation();
  const dispatch = useAppDispatch();
  const hasRewardsOffer = useRewardsOffer();
  const search = useSelector(restaurantSearchFiltersSelector);
  const listing = usePlxPlacementFilteredContextOptional()?.effectiveCategoryFilters;

  function findTable() {
    dispatch(updateCurrentRestaurantSearchFilters(withListingVisit(search, listing)));
    navigateTo('RestaurantSearch');
  }

  return (
    <RowGroup>
      <LinkRow
        icon="calendar-check-regular"
        title="Find a table"
        note="Search by time, party size and cuisine"
        onPress={findTable}
      />
      {hasRewardsOffer && <RewardsNetworkToggle onCompletedAction={() => void dispatch(getRNEligibility())} />}
    </RowGroup>
  );
}
