import { HomeTheme } from '@app/shared/home/HomeTheme';
import { selectBuildingInfo } from '@core/features/residence/selectors';
import { setPropertyInfo } from '@core/features/residence/state';
import type { BuildingInfo } from '@core/features/residence/types';
import { useAppDispatch } from '@core/features/store/hooks';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Page } from '@kit/screen/Page';
import { EmptyState } from '@kit/screen/states';
import { useIsFocused } from '@react-navigation/native';
import { type ReactNode, useLayoutEffect, useState } from 'react';
import { useSelector } from 'react-redux';

/** Hands a step the building that was looked up, and keeps it: connecting clears it while the step still shows. */
export function WithBuilding({ children }: { children: (building: BuildingInfo) => ReactNode }) {
  const { navigation } = useZelkNavigation();
  const dispatch = useAppDispatch();
  const stored = useSelector(selectBuildingInfo);
  const [building] = useState(stored);
  const isInFront = useIsFocused();
  // The next step takes the stored one. That is another if a link has led to an address lookup over this step, and gone if
  // the home was changed on another device.
  useLayoutEffect(() => {
    if (isInFront && building && stored !== building) dispatch(setPropertyInfo({ response: building }));
  }, [dispatch, isInFront, building, stored]);
  if (building) return <HomeTheme>{children(building)}</HomeTheme>;
  return (
    <Page title="Add a home">
      <EmptyState
        icon="map-pin-regular"
        title="Start with your address"
        action={{ label: 'Find my address', onPress: () => navigation.replace('AddressLookup') }}
      />
    </Page>
  );
}
