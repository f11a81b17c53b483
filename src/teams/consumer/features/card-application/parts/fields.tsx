import { maskDateEntry } from '@core/services/time/date-entry';
import { FieldMessage } from '@kit/controls/text-entries/FieldMessage';
import { FormTextField, type TextFieldProps } from '@kit/screen/form';
import type { FieldValues } from 'react-hook-form';

/** For a message that belongs to no text field; those show their own. */
export const FieldError = ({ message }: { message?: string }) => <FieldMessage text={message} hasError />;

export const DateOfBirthField = <Values extends FieldValues, Parsed>(props: TextFieldProps<Values, Parsed>) => (
  <FormTextField label="Date of birth" placeholder="MM/DD/YYYY" inputMode="numeric" format={maskDateEntry} {...props} />
);
