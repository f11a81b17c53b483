import { type FieldValues, useController } from 'react-hook-form';
import { ErrorText } from './ErrorText';
import type { FieldProps } from './form';
import type { ItemRowProps } from './rows';
import { SwitchRow } from './SwitchRow';

/** A `SwitchRow` bound to a form. */
export function FormSwitchRow<Values extends FieldValues, Parsed>({
  form,
  name,
  ...row
}: FieldProps<Values, Parsed, boolean> & Pick<ItemRowProps, 'icon' | 'title' | 'note' | 'isDisabled'>) {
  const { field, fieldState } = useController({ control: form.control, name });
  return (
    <SwitchRow
      {...row}
      isOn={field.value}
      onChange={field.onChange}
      chin={<ErrorText>{fieldState.error?.message}</ErrorText>}
    />
  );
}
