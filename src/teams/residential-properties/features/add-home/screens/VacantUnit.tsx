import { selectBuildingInfo } from '@core/features/residence/selectors';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { useNavigationGoBack } from '@core/services/navigation/use-zelk-navigation';
import { Button } from '@kit/controls/buttons/Button';
import { Page } from '@kit/screen/Page';
import { useSelector } from 'react-redux';
import { writeOutHome } from '../rules';
import { emailSupport } from '../support';

export default function VacantUnitScreen({ route }: ScreenProps<'VacantUnit'>) {
  const building = useSelector(selectBuildingInfo);
  const home = building && writeOutHome(building, route.params?.unitName);
  const goBack = useNavigationGoBack();
  return (
    <Page
      testID="vacant-unit"
      heading="This unit is listed as vacant"
      description="Just signed your lease? It can take your property a few days to add you."
      footer={
        <>
          <Button content="Choose another unit" size="large" behavior="fill" onPress={goBack} />
          <Button
            content="Contact support"
            treatment="ghost"
            size="large"
            behavior="fill"
            onPress={() => void emailSupport('My unit is listed as vacant', home)}
          />
        </>
      }
    />
  );
}
