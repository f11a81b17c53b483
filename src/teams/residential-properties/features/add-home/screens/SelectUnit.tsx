import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Button } from '@kit/controls/buttons/Button';
import { Page } from '@kit/screen/Page';
import { LinkRow, RowGroup } from '@kit/screen/rows';
import { WithBuilding } from '../parts/WithBuilding';
import { useChooseUnit } from '../use-choose-unit';

export default function SelectUnitScreen() {
  const { navigateTo } = useZelkNavigation();
  const chooseUnit = useChooseUnit();
  return (
    <WithBuilding>
      {({ propertyName, units = [] }) => (
        <Page
          testID="select-unit"
          heading="Choose your unit"
          description={propertyName}
          footer={
            <Button
              content="My unit isn’t listed"
              treatment="ghost"
              size="large"
              behavior="fill"
              onPress={() => navigateTo('EnterUnit')}
            />
          }
        >
          <RowGroup>
            {units.map((unit) => (
              <LinkRow
                key={unit.uuid}
                title={`Unit ${unit.unitName}`}
                note={unit.residentId && 'Matches your account'}
                onPress={() => void chooseUnit(unit)}
              />
            ))}
          </RowGroup>
        </Page>
      )}
    </WithBuilding>
  );
}
