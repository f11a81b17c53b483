import { ChipGroup } from '@kit/controls/chips/ChipGroup';
import { ChipSelect } from '@kit/controls/chips/ChipSelect';
import { InputLabel } from '@kit/controls/text-entries/InputLabel';
import { FormTextField } from '@kit/screen/form';
import { ValueLine } from '@kit/screen/rows';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Card } from '@kit/surfaces/cards/Card';
import { titleOptions, weightUnitOptions } from '@travel/travelers/form-options';
import type { FormOption } from '@travel/travelers/types';
import { useController } from 'react-hook-form';
import { View } from 'react-native';
import type { PassengerValues } from '../../travelers/form-rules';
import { FormDateField, type PassengerForm } from '../../travelers/parts/fields';

interface ChipsProps {
  form: PassengerForm;
  name: 'title' | 'gender' | 'weightUnit';
  label: string;
  options: readonly FormOption[];
  /** Stores the option's id in place of the option. */
  asId?: boolean;
}

function OptionChips({ form, name, label, options, asId }: ChipsProps) {
  const { field } = useController({ control: form.control, name });
  const selectedId = typeof field.value === 'string' ? field.value : field.value?.id;
  return (
    <View role="radiogroup" aria-label={label}>
      <InputLabel label={label} />
      <Box pt="padding-md">
        <ChipGroup>
          {options.map((option) => (
            <ChipSelect
              key={option.id}
              content={option.label}
              isSelected={option.id === selectedId}
              onPress={() => field.onChange(asId ? option.id : option)}
            />
          ))}
        </ChipGroup>
      </Box>
    </View>
  );
}

const GENDERS: FormOption[] = [
  { id: 'female', label: 'Female' },
  { id: 'male', label: 'Male' },
];

const IDENTITY = [
  ['firstName', 'First name'],
  ['lastName', 'Last name'],
  ['dateOfBirth', 'Date of birth'],
  ['email', 'Email'],
  ['phoneNumber', 'Phone number'],
] as const;

interface Props {
  form: PassengerForm;
  values: PassengerValues;
  /** Shown as text; everything else can be entered. */
  lockedFields: ReadonlySet<string>;
}

/** The form of a member who flies with the free flight, which is theirs alone. */
export function PrefilledFields({ form, values, lockedFields }: Props) {
  return (
    <Box gap="between-lg">
      <Card layout="dense" shadowMode="xSmallBottom">
        <View>
          {IDENTITY.filter(([key]) => lockedFields.has(key)).map(([key, label]) => (
            <ValueLine key={key} label={label} value={values[key]} mask />
          ))}
        </View>
      </Card>
      <Secondary.Sm>Your free flight is for you, so these details stay as they are.</Secondary.Sm>
      {IDENTITY.filter(([key]) => !lockedFields.has(key)).map(([key, label]) =>
        key === 'dateOfBirth' ? (
          <FormDateField key={key} form={form} name={key} label={label} />
        ) : (
          <FormTextField key={key} form={form} name={key} label={label} />
        ),
      )}
      <FormTextField form={form} name="middleName" label="Middle name (optional)" />
      <OptionChips form={form} name="gender" label="Gender" options={GENDERS} asId />
      <OptionChips form={form} name="title" label="Title" options={titleOptions} />
      <FormTextField form={form} name="weight" label="Weight" inputMode="numeric" />
      <OptionChips form={form} name="weightUnit" label="Unit" options={weightUnitOptions} />
    </Box>
  );
}
