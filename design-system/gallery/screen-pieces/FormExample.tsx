/*
 * Shows a validated form whose submission always ends in an error message. The schema supplies the
 * rules, `useZodForm` ties them to the starting values and the submit handler, and each field
 * connects through the shared `form` and its name in the schema.
 */
import * as z from '@platform/validation/zod.ahead';
import { FormSwitchRow } from '../../screen/FormSwitchRow';
import { FormEmailField, FormTextField, SubmitButton, useZodForm } from '../../screen/form';
import { Page } from '../../screen/Page';
import { RowGroup } from '../../screen/rows';

/**
 * The name is trimmed before its length is checked, so spaces alone count as empty and show the
 * message.
 */
const schema = z.object({
  name: z.string().trim().min(1, 'Enter your guest’s name'),
  email: z.email('Enter a valid email address'),
  sendsReminder: z.boolean(),
});

export default function FormExample() {
  const form = useZodForm({
    schema,
    defaultValues: { name: '', email: '', sendsReminder: true },
    // Waits 600 milliseconds so the sending state can be seen, then returns the failure as a value
    // instead of throwing it.
    async onSubmit() {
      await new Promise((resolve) => setTimeout(resolve, 600));
      return { message: 'We couldn’t send the invitation. Please try again.' };
    },
  });
  return (
    <Page
      heading="Invite a guest"
      description="Sending always fails in this example, and what you typed stays."
      footer={<SubmitButton form={form} content="Send invitation" />}
    >
      <FormTextField form={form} name="name" label="Name" />
      <FormEmailField form={form} name="email" label="Email" />
      <RowGroup>
        <FormSwitchRow form={form} name="sendsReminder" title="Send a reminder" />
      </RowGroup>
    </Page>
  );
}
