import { ProgressiveRows } from '@app/shared/offers/ProgressiveRows';
import type { BuildingUnit } from '@core/features/residence/types';
import { selectUnitConnection } from '@core/features/unit-connection/state';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Button } from '@kit/controls/buttons/Button';
import { Page } from '@kit/screen/Page';
import { LinkRow, RowGroup } from '@kit/screen/rows';
import { useState } from 'react';
import { useSelector } from 'react-redux';
import { WithBuilding } from '../parts/WithBuilding';
import { titleOf } from '../rules';
import { useChooseUnit } from '../use-choose-unit';

export default function SelectUnitScreen() {
  const { navigateTo } = useZelkNavigation();
  const chooseUnit = useChooseUnit();
  const [chosenUuid, setChosenUuid] = useState<string>();
  const { isFetchingContacts } = useSelector(selectUnitConnection);
  function noteOf({ uuid, residentId }: BuildingUnit) {
    if (isFetchingContacts && uuid === chosenUuid) return 'Looking up this unit…';
    return residentId && 'Matches your account';
  }
  function choose(unit: BuildingUnit) {
    if (isFetchingContacts) return;
    setChosenUuid(unit.uuid);
    void chooseUnit(unit);
  }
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
            <ProgressiveRows>
              {units.map((unit) => (
                <LinkRow key={unit.uuid} title={titleOf(unit)} note={noteOf(unit)} onPress={() => choose(unit)} />
              ))}
            </ProgressiveRows>
          </RowGroup>
        </Page>
      )}
    </WithBuilding>
  );
}
