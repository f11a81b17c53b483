import { wholeDigits } from '@core/services/format/decimals';
import { formatNumber } from '@core/services/format/shared-formatters';
import type { TextEntryProps } from '@kit/controls/text-entries/TextEntryBase';
import { TextEntryWholeNumber } from '@kit/controls/text-entries/TextEntryWholeNumber';
import type { FieldProps } from '@kit/screen/form';
import { type FieldValues, useController } from 'react-hook-form';

/** A whole number, shown with thousands separators. The form holds its digits. */
export function FormNumberField<Values extends FieldValues, Parsed>({
  form,
  name,
  prefix = '',
  helperText,
  ...entry
}: FieldProps<Values, Parsed, string> & Pick<TextEntryProps, 'label' | 'helperText' | 'style'> & { prefix?: string }) {
  const {
    field: { ref, value, onChange, onBlur },
    fieldState: { error },
  } = useController({ control: form.control, name });
  return (
    <TextEntryWholeNumber
      {...entry}
      ref={ref}
      value={value === '' ? '' : `${prefix}${formatNumber(Number(value))}`}
      onChangeText={(text) => onChange(wholeDigits(text).slice(0, 9))}
      onBlur={onBlur}
      onSubmitEditing={form.submit}
      hasError={error !== undefined}
      helperText={error?.message ?? helperText}
    />
  );
}
