import { HomeTabNames } from '@core/features/navigation-tabs/tab-ids';
import { HomeHeader } from '../parts/HomeHeader';
import { HomeList } from '../parts/HomeList';
import { TabToCome } from '../parts/TabToCome';
import type { TabScreenProps } from '../tab-screens';
import { useHomeScreenLogic } from '../use-home-screen-logic';

export default function RentHome({ route }: TabScreenProps) {
  useHomeScreenLogic({ homeTab: HomeTabNames.RentHome, deeplinkParams: route.params });
  return (
    <>
      <HomeList>
        <TabToCome icon="house-simple-regular" title="Your home" text="Rent can be paid here in a later version." />
      </HomeList>
      <HomeHeader title="Rent" />
    </>
  );
}
