import { FieldMessage } from '@kit/controls/text-entries/FieldMessage';
import { TextEntry } from '@kit/controls/text-entries/TextEntry';
import type { TextEntryProps } from '@kit/controls/text-entries/TextEntryBase';
import type { FieldProps } from '@kit/screen/form';
import { type FieldValues, useController } from 'react-hook-form';
import { formatDob } from '../form-rules';

/** For a message that belongs to no text field; those show their own. */
export const FieldError = ({ message }: { message?: string }) => <FieldMessage text={message} hasError />;

type Props<Values extends FieldValues, Parsed> = FieldProps<Values, Parsed, string> & TextEntryProps;

/** A numeric form field whose text is reshaped as it is typed. */
export function DigitsField<Values extends FieldValues, Parsed>({
  form,
  name,
  format,
  helperText,
  ...entry
}: Props<Values, Parsed> & { format: (text: string) => string }) {
  const { field, fieldState } = useController({ control: form.control, name });
  const { ref, value, onChange, onBlur } = field;
  return (
    <TextEntry
      {...entry}
      {...{ ref, value, onBlur }}
      inputMode="numeric"
      onChangeText={(text) => onChange(format(text))}
      onSubmitEditing={form.submit}
      hasError={fieldState.invalid}
      helperText={fieldState.error?.message ?? helperText}
    />
  );
}

export function DateOfBirthField<Values extends FieldValues, Parsed>(props: Props<Values, Parsed>) {
  return <DigitsField label="Date of birth" placeholder="MM/DD/YYYY" format={formatDob} {...props} />;
}
