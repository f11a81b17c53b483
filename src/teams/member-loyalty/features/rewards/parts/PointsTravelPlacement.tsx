import { PlxPlacementRenderer } from '@app/teams/member-rewards/features/placements/PlxPlacementRenderer';
import { usePLXScreenPlacements } from '@core/features/placements/requests';
import { REWARDS_TABS_SCREEN_ID } from '@core/features/placements/screen-ids';

export function PointsTravelPlacement() {
  const { data } = usePLXScreenPlacements(REWARDS_TABS_SCREEN_ID);
  const item = data?.placements.find(({ name }) => name?.startsWith('travel_'));
  return item ? <PlxPlacementRenderer key={item.id} item={item} source="plx" /> : null;
}
