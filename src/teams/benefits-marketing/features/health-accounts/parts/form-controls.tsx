import { CheckboxRow } from '@kit/controls/selection/CheckboxRow';
import { Radio } from '@kit/controls/selection/Radio';
import { ComboBox } from '@kit/controls/selects/ComboBox';
import { formatEmail } from '@kit/controls/text-entries/entry-formats';
import { FieldMessage } from '@kit/controls/text-entries/FieldMessage';
import { TextEntry } from '@kit/controls/text-entries/TextEntry';
import type { TextEntryProps } from '@kit/controls/text-entries/TextEntryBase';
import type { FieldProps } from '@kit/screen/form';
import { ItemRow, Rows } from '@kit/screen/rows';
import { Box } from '@kit/styles/Box';
import { Body } from '@kit/typography/families';
import { type FieldValues, useController } from 'react-hook-form';
import {
  DATE_ENTRY,
  type EntryFormat,
  type FieldInputMode,
  LAST_FOUR_ENTRY,
  PHONE_ENTRY,
  SSN_ENTRY,
} from '../profile-fields';

type Field<Values extends FieldValues, Parsed, Value = string> = FieldProps<Values, Parsed, Value>;
type Labelled<Values extends FieldValues, Parsed> = Field<Values, Parsed> & { label: string };

function useField<Values extends FieldValues, Parsed, Value>({ form, name }: Field<Values, Parsed, Value>) {
  const { field, fieldState } = useController({ control: form.control, name });
  const { error } = fieldState;
  return { field, error: { hasError: error !== undefined, helperText: error?.message } };
}

/** Keeps one form of what is typed and shows another. */
function FormattedEntry<Values extends FieldValues, Parsed>({
  form,
  name,
  format,
  ...entry
}: Labelled<Values, Parsed> & { format: EntryFormat } & Partial<TextEntryProps>) {
  const { field, error } = useField<Values, Parsed, string>({ form, name });
  return (
    <TextEntry
      variant="stacked"
      size="compact"
      onSubmitEditing={form.submit}
      submitBehavior="submit"
      {...entry}
      ref={field.ref}
      value={format.show(field.value ?? '')}
      onChangeText={(typed) => field.onChange(format.store(typed, field.value ?? ''))}
      onBlur={field.onBlur}
      {...error}
    />
  );
}

export const FormDateEntry = <Values extends FieldValues, Parsed>(props: Labelled<Values, Parsed>) => (
  <FormattedEntry {...props} format={DATE_ENTRY} placeholder="MM/DD/YYYY" keyboardType="number-pad" />
);

export const FormPhoneEntry = <Values extends FieldValues, Parsed>(props: Labelled<Values, Parsed>) => (
  <FormattedEntry
    {...props}
    format={PHONE_ENTRY}
    placeholder="(555) 123-4567"
    keyboardType="phone-pad"
    autoComplete="tel"
  />
);

export function FormSsnEntry<Values extends FieldValues, Parsed>({
  isLastFour = false,
  ...props
}: Labelled<Values, Parsed> & { isLastFour?: boolean }) {
  return (
    <FormattedEntry
      {...props}
      format={isLastFour ? LAST_FOUR_ENTRY : SSN_ENTRY}
      placeholder={isLastFour ? '1234' : '123-45-6789'}
      keyboardType="number-pad"
      secureTextEntry
    />
  );
}

const KEYBOARDS = {
  text: 'default',
  numeric: 'number-pad',
  tel: 'phone-pad',
  'email-address': 'email-address',
} as const satisfies Record<FieldInputMode, TextEntryProps['keyboardType']>;

interface TextOptions extends Pick<TextEntryProps, 'placeholder' | 'maxLength' | 'autoComplete'> {
  inputMode?: FieldInputMode;
  isPii?: boolean;
  /** Changes what is typed before it is stored. */
  transform?: (typed: string) => string;
}

export const FormTextEntry = <Values extends FieldValues, Parsed>({
  inputMode,
  isPii,
  transform = inputMode === 'email-address' ? formatEmail : (typed) => typed,
  ...props
}: Labelled<Values, Parsed> & TextOptions) => (
  <FormattedEntry
    {...props}
    format={{ store: transform, show: (stored) => stored }}
    keyboardType={inputMode && KEYBOARDS[inputMode]}
    autoCapitalize={inputMode === 'email-address' ? 'none' : 'words'}
    secureTextEntry={isPii}
  />
);

export interface SelectOption {
  value: string;
  label: string;
}

export function FormSelectBox<Values extends FieldValues, Parsed>({
  label,
  placeholder = label,
  options,
  ...props
}: Labelled<Values, Parsed> & { placeholder?: string; options: readonly SelectOption[] }) {
  const { field, error } = useField<Values, Parsed, string>(props);
  return (
    <ComboBox
      ref={field.ref}
      size="compact"
      menuColor="secondary"
      label={label}
      placeholder={placeholder}
      value={field.value || undefined}
      data={options.map((option) => ({
        id: option.value,
        label: option.label,
        variant: 'select-check',
        pattern: 'right',
      }))}
      onValueChange={(id) => {
        field.onChange(typeof id === 'string' ? id : '');
        field.onBlur();
      }}
      {...error}
    />
  );
}

export function FormCheckbox<Values extends FieldValues, Parsed>({
  isDisabled,
  label,
  ...props
}: Field<Values, Parsed, boolean> & { isDisabled?: boolean; label: string }) {
  const { field } = useField<Values, Parsed, boolean>(props);
  return (
    <CheckboxRow
      isSelected={Boolean(field.value)}
      isDisabled={isDisabled}
      accessibilityLabel={label}
      onPress={() => field.onChange(!field.value)}
    >
      <Body.Md>{label}</Body.Md>
    </CheckboxRow>
  );
}

export function FormRadioGroup<Values extends FieldValues, Parsed>({
  options,
  label,
  ...props
}: Labelled<Values, Parsed> & { options: readonly (SelectOption & { description?: string })[] }) {
  const { field, error } = useField<Values, Parsed, string>(props);
  return (
    <Box role="radiogroup" aria-label={label} gap="between-sm">
      <Rows>
        {options.map(({ value, label: title, description }) => (
          <ItemRow
            key={value}
            title={title}
            note={description}
            trailing={<Radio isSelected={field.value === value} />}
            onPress={() => field.onChange(value)}
          />
        ))}
      </Rows>
      <FieldMessage text={error.helperText} hasError={error.hasError} />
    </Box>
  );
}
