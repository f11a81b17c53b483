import { MapLocationProvider } from '@app/shared/tabs/map-location';
import { useHomeScreenLogic } from '@app/shared/tabs/use-home-screen-logic';
import { NeighborhoodTab } from '@app/teams/local-merchants/features/neighborhood/NeighborhoodTab';
import { PlxPlacementFilteredProvider } from '@core/features/categories/filter-state';
import { HomeTabNames } from '@core/features/navigation-tabs/tab-ids';
import type { ScreenProps } from '@core/services/navigation/route-params';

/** Only this tab reads the filters and the map's area, so their providers load with it and not with the app. */
export default function NeighborhoodHome({ route }: ScreenProps<'NeighborhoodHome'>) {
  useHomeScreenLogic({ homeTab: HomeTabNames.NeighborhoodHome, deeplinkParams: route.params });
  return (
    <PlxPlacementFilteredProvider>
      <MapLocationProvider>
        <NeighborhoodTab params={route.params ?? {}} />
      </MapLocationProvider>
    </PlxPlacementFilteredProvider>
  );
}
