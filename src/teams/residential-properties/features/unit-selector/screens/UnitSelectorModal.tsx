import { getCurrentUnitAndDetails } from '@core/features/residence/requests';
import { useAppDispatch } from '@core/features/store/hooks';
import { useLoad } from '@core/features/store/use-load';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { useNavigationGoBack } from '@core/services/navigation/use-zelk-navigation';
import { Page } from '@kit/screen/Page';
import { UnitSelector } from '../parts/UnitSelector';

export default function UnitSelectorModalScreen({ route }: ScreenProps<'UnitSelectorModal'>) {
  const goBack = useNavigationGoBack();
  const dispatch = useAppDispatch();
  // It may have been switched on another device.
  useLoad(true, () => dispatch(getCurrentUnitAndDetails()));
  return (
    <Page title="Your homes" leave="close" testID="unit-selector">
      <UnitSelector type="sheet" heading={route.params?.heading} closeSheet={goBack} />
    </Page>
  );
}
