import { withoutSeparators } from '@core/services/format/account-number';
import type { Country } from '@core/services/format/countries';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { maskDateEntry } from '@core/services/time/date-entry';
import { ChipGroup } from '@kit/controls/chips/ChipGroup';
import { ChipSelect } from '@kit/controls/chips/ChipSelect';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { FieldMessage } from '@kit/controls/text-entries/FieldMessage';
import { InputLabel } from '@kit/controls/text-entries/InputLabel';
import { Icon } from '@kit/icons/Icon';
import { type Form, FormEmailField, FormTextField, type TextFieldProps } from '@kit/screen/form';
import { SectionHeading } from '@kit/screen/SectionHeading';
import { SECONDARY_COLOR, Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { createThemedStyleSheet, useThemedStyles } from '@kit/styles/themed-style-sheet';
import { Paragraph } from '@kit/typography/families';
import { titleOptions, weightUnitOptions } from '@travel/travelers/form-options';
import type { FormOption, PassengerFormField } from '@travel/travelers/types';
import type { ReactNode } from 'react';
import { useController } from 'react-hook-form';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import type { PassengerValueKey, PassengerValues } from '../form-rules';

export type PassengerForm = Form<PassengerValues, PassengerValues>;

interface FieldProps {
  form: PassengerForm;
  name: PassengerValueKey;
  label: string;
}

type TextField = TextFieldProps<PassengerValues, PassengerValues>;

export const FormDateField = (props: TextField) => (
  <FormTextField {...props} placeholder="MM/DD/YYYY" inputMode="numeric" format={maskDateEntry} />
);

const FormCodeField = (props: TextField) => (
  <FormTextField {...props} autoCapitalize="characters" autoComplete="off" format={withoutSeparators} />
);

export const GENDERS: FormOption[] = [
  { id: 'female', label: 'Female' },
  { id: 'male', label: 'Male' },
];

/** `asId` stores the option's id in place of the option. */
export function FormChips({
  form,
  name,
  label,
  options,
  asId,
}: FieldProps & { options: FormOption[]; asId?: boolean }) {
  const { field, fieldState } = useController({ control: form.control, name });
  const selectedId = asId ? field.value : (field.value as FormOption | undefined)?.id;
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
      <FieldMessage text={fieldState.error?.message} hasError />
    </View>
  );
}

interface CountrySelectorProps {
  onChangeCountry: (country: Country) => void;
  selectedCountry?: Country;
  label?: string;
  fontSize?: 'small' | 'medium';
  style?: StyleProp<ViewStyle>;
}

/** Opens the country list. */
export function CountrySelector({
  onChangeCountry,
  selectedCountry,
  label,
  fontSize = 'small',
  style,
}: CountrySelectorProps) {
  const styles = useThemedStyles(themedStyles);
  const { navigateTo } = useZelkNavigation();
  const Text = fontSize === 'small' ? Paragraph.Sm : Paragraph.Md;
  const text = selectedCountry?.label || label || 'Country';
  return (
    <PressTarget
      role="button"
      aria-label={`Country: ${text}`}
      onPress={() => navigateTo('SelectCountry', { onChangeCountry, selectedCountry })}
      style={[styles.country, style]}
    >
      <Text color={SECONDARY_COLOR}>{text}</Text>
      <Icon token="caret-down-regular" size="content-xs" color={SECONDARY_COLOR} />
    </PressTarget>
  );
}

const Section = ({ title, note, children }: { title: string; note?: string; children: ReactNode }) => (
  <Box gap="between-lg">
    <Box gap="between-2xs">
      <SectionHeading title={title} />
      {note && <Secondary.Sm>{note}</Secondary.Sm>}
    </Box>
    {children}
  </Box>
);

interface PersonalProps {
  form: PassengerForm;
  /** Not for a passenger who only travels along. */
  hasContact: boolean;
  hasWeight?: boolean;
}

export function PersonalFields({ form, hasContact, hasWeight = false }: PersonalProps) {
  return (
    <>
      <Section title="Personal details" note="Enter names exactly as they appear on the travel document.">
        <FormTextField form={form} name="firstName" label="First name" autoComplete="given-name" />
        <FormTextField form={form} name="middleName" label="Middle name (optional)" autoComplete="additional-name" />
        <FormTextField form={form} name="lastName" label="Last name" autoComplete="family-name" />
        <FormDateField form={form} name="dateOfBirth" label="Date of birth" />
        <FormChips form={form} name="gender" label="Gender" options={GENDERS} asId />
        <FormChips form={form} name="title" label="Title" options={titleOptions} />
      </Section>
      {hasContact && (
        <Section title="Contact details">
          <FormEmailField form={form} name="email" label="Email" />
          <FormTextField form={form} name="phoneNumber" label="Phone number" type="phone" />
        </Section>
      )}
      {hasWeight && (
        <Section title="Weight" note="Only helicopter flights ask for it, to balance the aircraft.">
          <FormTextField form={form} name="weight" label="Weight" inputMode="numeric" />
          <FormChips form={form} name="weightUnit" label="Unit" options={weightUnitOptions} />
        </Section>
      )}
    </>
  );
}

export function PassportFields({ form }: { form: PassengerForm }) {
  const { field, fieldState } = useController({ control: form.control, name: 'passportCountry' });
  return (
    <Section title="Passport">
      <FormCodeField form={form} name="passportNumber" label="Passport number" />
      <View>
        <InputLabel label="Issuing country" />
        <Box pt="padding-md">
          <CountrySelector selectedCountry={field.value} onChangeCountry={field.onChange} fontSize="medium" />
        </Box>
        <FieldMessage text={fieldState.error?.message} hasError />
      </View>
      <FormDateField form={form} name="passportExpirationDate" label="Expiration date" />
    </Section>
  );
}

interface TravelNumberProps {
  form: PassengerForm;
  programOptions: FormOption[];
  /** Those that the passenger sees. */
  fields: PassengerFormField[];
}

/** The frequent flyer number and what airport screening knows a traveler by. */
export function TravelNumberFields({ form, programOptions, fields }: TravelNumberProps) {
  const [hasKnownTravelerNumber, hasRedressNumber] = ['knownTravelerNumber', 'redressNumber'].map((key) =>
    fields.some(({ fieldKey }) => fieldKey === key),
  );
  const hasScreening = hasKnownTravelerNumber || hasRedressNumber;
  if (!hasScreening && programOptions.length === 0) return null;
  return (
    <Section title={hasScreening ? 'Frequent flyer and security' : 'Frequent flyer'} note="Optional.">
      {programOptions.length > 1 && (
        <FormChips form={form} name="loyaltyProgram" label="Program" options={programOptions} />
      )}
      {programOptions.length > 0 && (
        <FormCodeField
          form={form}
          name="loyaltyNumber"
          label={programOptions.length === 1 ? `${programOptions[0]?.label} number` : 'Frequent flyer number'}
        />
      )}
      {hasKnownTravelerNumber && <KnownTravelerField form={form} />}
      {hasRedressNumber && <RedressField form={form} />}
    </Section>
  );
}

const KnownTravelerField = ({ form }: { form: PassengerForm }) => (
  <FormCodeField
    form={form}
    name="knownTravelerNumber"
    label="Known traveler number"
    helperText="For TSA PreCheck or Global Entry"
  />
);

const RedressField = ({ form }: { form: PassengerForm }) => (
  <FormCodeField form={form} name="redressNumber" label="Redress number" inputMode="numeric" />
);

export const ScreeningFields = ({ form }: { form: PassengerForm }) => (
  <>
    <KnownTravelerField form={form} />
    <RedressField form={form} />
  </>
);

const themedStyles = createThemedStyleSheet({
  country: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    minHeight: 50,
    paddingLeft: 12,
    paddingRight: 14,
    paddingVertical: 8,
    borderWidth: 1,
    borderRadius: 10,
    borderColor: 'theme:element/foreground/contour/outline-alternate',
    backgroundColor: 'theme:element/background/surface',
  },
});
