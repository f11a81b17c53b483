import { FieldPair } from '@kit/layout/FieldPair';
import { type Form, FormTextField } from '@kit/screen/form';
import type { FieldPathByValue, FieldValues } from 'react-hook-form';

interface Props<Entry extends FieldValues, Values> {
  form: Form<Entry, Values>;
  /** The form's fields. */
  names: Record<'firstName' | 'lastName' | 'phoneNumber', FieldPathByValue<Entry, string>>;
}

/** Who rides, and how the driver reaches them. */
export const PassengerFields = <Entry extends FieldValues, Values>({
  form,
  names: { firstName, lastName, phoneNumber },
}: Props<Entry, Values>) => (
  <>
    <FieldPair>
      <FormTextField form={form} name={firstName} label="First name" autoComplete="given-name" />
      <FormTextField form={form} name={lastName} label="Last name" autoComplete="family-name" />
    </FieldPair>
    <FormTextField
      form={form}
      name={phoneNumber}
      label="Phone number"
      inputMode="tel"
      autoComplete="tel"
      helperText="Your driver calls or texts this number."
    />
  </>
);
