import type { BuildingInfo, BuildingUnit } from '@core/features/residence/types';
import { selectUnitConnection } from '@core/features/unit-connection/state';
import { useStepBack } from '@core/services/navigation/use-step-back';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Button } from '@kit/controls/buttons/Button';
import { FormTextField, SubmitButton, useZodForm } from '@kit/screen/form';
import { Page } from '@kit/screen/Page';
import { LinkRow, RowGroup } from '@kit/screen/rows';
import { Box } from '@kit/styles/Box';
import { useState } from 'react';
import { useWatch } from 'react-hook-form';
import { useSelector } from 'react-redux';
import { WithBuilding } from '../parts/WithBuilding';
import { addressOf, findUnit, formatUnitName, isNoUnit, titleOf, unitSchema, writeOutHome } from '../rules';
import { emailSupport } from '../support';
import { useChooseUnit } from '../use-choose-unit';

function PhoneChange({ home }: { home: string }) {
  const { goBack } = useZelkNavigation();
  return (
    <Page
      heading="We can’t send you a code"
      description="Your property doesn’t have a phone number or email on file for this unit. We can ask them to update it."
      footer={
        <Box gap="between-lg">
          <Button
            content="Request phone number change"
            color="secondary"
            size="large"
            behavior="fill"
            onPress={() => void emailSupport('Phone number change for my home', home)}
          />
          <Button content="Go back" treatment="ghost" size="large" behavior="fill" onPress={goBack} />
        </Box>
      }
    />
  );
}

function UnitForm({ building }: { building: BuildingInfo }) {
  const { navigateTo } = useZelkNavigation();
  /** The unit that no code can be sent to. */
  const [unreachable, setUnreachable] = useState<BuildingUnit>();
  useStepBack(unreachable !== undefined, () => setUnreachable(undefined));
  const chooseUnit = useChooseUnit(setUnreachable);
  const { isFetchingContacts } = useSelector(selectUnitConnection);
  const form = useZodForm({
    schema: unitSchema,
    defaultValues: { unit: '' },
    mode: 'onSubmit',
    async onSubmit({ unit }) {
      const unitName = isNoUnit(unit) ? undefined : formatUnitName(unit);
      const found = findUnit(building, unitName);
      if (!building.inNetwork) navigateTo('ConfirmAddress', { unitName });
      else if (found) await chooseUnit(found);
      else return { field: 'unit' as const, message: 'We couldn’t find that unit in this building' };
      return undefined;
    },
  });
  const hasTyped = useWatch({ control: form.control, name: 'unit' }) !== '';
  if (unreachable) return <PhoneChange home={writeOutHome(building, unreachable.unitName)} />;

  const { street } = addressOf(building);
  const house = findUnit(building);
  return (
    <Page
      testID="add-unit"
      heading="What’s your unit number?"
      description={building.inNetwork ? `Good news: ${building.propertyName ?? street} is a Zelk partner.` : street}
      footer={
        (!building.inNetwork || house) &&
        !hasTyped && (
          <Button
            content="I don't have a unit number"
            treatment="ghost"
            size="large"
            behavior="fill"
            isLoading={isFetchingContacts}
            onPress={() => void (house ? chooseUnit(house) : navigateTo('ConfirmAddress'))}
          />
        )
      }
    >
      <FormTextField form={form} name="unit" label="Unit number" autoCapitalize="characters" />
      <SubmitButton form={form} content="Continue" />
      {building.inNetwork && (
        <RowGroup>
          {building.units
            ?.filter(({ residentId }) => residentId)
            .map((unit) => (
              <LinkRow
                key={unit.uuid}
                icon="seal-check-regular"
                title={titleOf(unit)}
                note="Matches your account"
                onPress={() => void chooseUnit(unit)}
              />
            ))}
          <LinkRow icon="list-bullets-regular" title="See all units" onPress={() => navigateTo('SelectUnit')} />
        </RowGroup>
      )}
    </Page>
  );
}

export default function AddUnitScreen() {
  return <WithBuilding>{(building) => <UnitForm building={building} />}</WithBuilding>;
}
