import type { BuildingInfo } from '@core/features/residence/types';
import { FormTextField, SubmitButton, useZodForm } from '@kit/screen/form';
import { Page } from '@kit/screen/Page';
import { useWatch } from 'react-hook-form';
import { WithBuilding } from '../parts/WithBuilding';
import { addressOf, findUnit, formatUnitName, unitSchema, writeOutHome } from '../rules';
import { emailSupport } from '../support';
import { useChooseUnit } from '../use-choose-unit';

function MissingUnitForm({ building }: { building: BuildingInfo }) {
  const chooseUnit = useChooseUnit();
  const { street } = addressOf(building);
  const form = useZodForm({
    schema: unitSchema,
    defaultValues: { unit: '' },
    mode: 'onSubmit',
    async onSubmit({ unit }) {
      const found = findUnit(building, unit);
      if (found) await chooseUnit(found);
      else
        await emailSupport(
          `Please add unit ${formatUnitName(unit)} at ${street}`,
          writeOutHome(building, formatUnitName(unit)),
        );
    },
  });
  const isListed = findUnit(building, useWatch({ control: form.control, name: 'unit' })) !== undefined;
  return (
    <Page
      testID="enter-unit"
      heading="Don’t see your unit?"
      description={`Enter it as it appears on your lease, and we’ll ask ${building.propertyName ?? street} to add it.`}
      footer={<SubmitButton form={form} content={isListed ? 'Continue' : 'Email support'} />}
    >
      <FormTextField form={form} name="unit" label="Unit on your lease" autoCapitalize="characters" />
    </Page>
  );
}

/** For a resident of a partner property whose unit isn't in its list. */
export default function EnterUnitScreen() {
  return <WithBuilding>{(building) => <MissingUnitForm building={building} />}</WithBuilding>;
}
