import { HomeTabNames } from '@core/features/navigation-tabs/tab-ids';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { LinkRow, RowGroup } from '@kit/screen/rows';

/** Leads from the Rent tab to the map of places that earn points. */
export function NeighborhoodMapArea() {
  const { navigateTo } = useZelkNavigation();
  return (
    <RowGroup>
      <LinkRow
        icon="map-pin-regular"
        title="Earn around your neighborhood"
        note="Restaurants, studios and more near home"
        onPress={() => navigateTo('HomeTabs', { screen: HomeTabNames.NeighborhoodHome })}
      />
    </RowGroup>
  );
}
