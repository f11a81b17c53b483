import { Page } from '@kit/screen/Page';
import { LinkRow, RowGroup } from '@kit/screen/rows';
import { WithBuilding } from '../parts/WithBuilding';
import { useChooseUnit } from '../use-choose-unit';

export default function SelectUnitScreen() {
  const chooseUnit = useChooseUnit();
  return (
    <WithBuilding>
      {({ propertyName, units = [] }) => (
        <Page testID="select-unit" heading="Choose your unit" description={propertyName}>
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
