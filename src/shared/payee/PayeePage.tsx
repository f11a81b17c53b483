import { FormTextField, SubmitButton, useZodForm } from '@kit/screen/form';
import { Page } from '@kit/screen/Page';
import * as z from '@platform/validation/zod.ahead';
import { useWatch } from 'react-hook-form';
import { CheckPayableSvg } from './check-drawings';

const MAX_NAME_LENGTH = 40;
/** Many associations have longer names, and the field just stops taking them. */
const NO_MORE_ROOM = `A check has room for ${MAX_NAME_LENGTH} characters. Shorten a longer name, such as “Assn.” for “Association.”`;

const schema = z.object({
  name: z.string().refine((name) => name.trim().length > 1, 'Enter a name'),
});

interface Props {
  initialName?: string;
  submitLabel: string;
  onSubmit: (name: string) => void;
}

export function PayeePage({ initialName = '', submitLabel, onSubmit }: Props) {
  const form = useZodForm({ schema, defaultValues: { name: initialName }, onSubmit: ({ name }) => onSubmit(name) });
  const payee = useWatch({ control: form.control, name: 'name' });
  return (
    <Page
      testID="payment-payable"
      heading="Who should checks be payable to?"
      description="Use the name on your lease or bill."
      footer={<SubmitButton form={form} content={submitLabel} />}
    >
      <FormTextField
        form={form}
        name="name"
        label="Payable to"
        maxLength={MAX_NAME_LENGTH}
        helperText={payee.length === MAX_NAME_LENGTH ? NO_MORE_ROOM : undefined}
        autoCapitalize="words"
      />
      <CheckPayableSvg payee={payee} />
    </Page>
  );
}
