import { useAuth } from '@core/features/auth/selectors';
import { HomeTabNames } from '@core/features/navigation-tabs/tab-ids';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { HomeHeader } from '../parts/HomeHeader';
import { HomeList } from '../parts/HomeList';
import { NeighborhoodUserCard } from '../parts/NeighborhoodUserCard';
import { TabToCome } from '../parts/TabToCome';
import { useHomeScreenLogic } from '../use-home-screen-logic';

export default function NeighborhoodHome({ route }: ScreenProps<'NeighborhoodHome'>) {
  const { isAuthenticated } = useAuth();
  useHomeScreenLogic({ homeTab: HomeTabNames.NeighborhoodHome, deeplinkParams: route.params });
  return (
    <>
      <HomeList>
        {isAuthenticated && <NeighborhoodUserCard />}
        <TabToCome
          icon="map-trifold-regular"
          title="Explore your neighborhood"
          text="Nearby restaurants, classes, and rides are coming soon."
        />
      </HomeList>
      <HomeHeader title="Nearby" />
    </>
  );
}
