import { formatPhoneNumberIntl } from '@core/services/format/phone';
import { FormEmailField, FormTextField } from '@kit/screen/form';
import { ValueLine } from '@kit/screen/rows';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Card } from '@kit/surfaces/cards/Card';
import { titleOptions, weightUnitOptions } from '@travel/travelers/form-options';
import { View } from 'react-native';
import type { PassengerValues } from '../../travelers/form-rules';
import { FormChips, FormDateField, GENDERS, type PassengerForm } from '../../travelers/parts/fields';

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
            <ValueLine
              key={key}
              label={label}
              value={key === 'phoneNumber' ? formatPhoneNumberIntl(values[key]) : values[key]}
              mask
            />
          ))}
        </View>
      </Card>
      <Secondary.Sm>Your free flight is for you, so these details stay as they are.</Secondary.Sm>
      {/* The name is always known. */}
      {!lockedFields.has('dateOfBirth') && <FormDateField form={form} name="dateOfBirth" label="Date of birth" />}
      {!lockedFields.has('email') && <FormEmailField form={form} name="email" label="Email" />}
      {!lockedFields.has('phoneNumber') && (
        <FormTextField form={form} name="phoneNumber" label="Phone number" type="phone" />
      )}
      <FormTextField form={form} name="middleName" label="Middle name (optional)" autoCapitalize="words" />
      <FormChips form={form} name="gender" label="Gender" options={GENDERS} asId />
      <FormChips form={form} name="title" label="Title" options={titleOptions} />
      <FormTextField
        form={form}
        name="weight"
        label="Weight"
        helperText="Needed to balance the aircraft"
        inputMode="numeric"
      />
      <FormChips form={form} name="weightUnit" label="Unit" options={weightUnitOptions} />
    </Box>
  );
}
