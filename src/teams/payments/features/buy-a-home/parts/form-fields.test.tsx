import { SubmitButton, useZodForm } from '@kit/screen/form';
import * as z from '@platform/validation/zod.ahead';
import { fireEvent, render, screen, waitFor } from '@testing-library/react';
import { FormSelectField, requiredChoice } from './form-fields';

const schema = z.object({ state: requiredChoice('Choose a state') });

function StateForm() {
  const form = useZodForm({ schema, defaultValues: { state: '' }, onSubmit() {} });
  return (
    <>
      <FormSelectField form={form} name="state" label="State" choices={[]} />
      <SubmitButton form={form} content="Save" />
    </>
  );
}

test('who leaves out a choice is led to its select box', async () => {
  render(<StateForm />);
  fireEvent.click(screen.getByRole('button', { name: 'Save' }));
  await waitFor(() => expect(document.activeElement).toBe(screen.getByRole('combobox', { name: 'State' })));
});
