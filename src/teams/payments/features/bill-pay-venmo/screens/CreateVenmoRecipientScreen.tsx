import { useVenmoPaymentForm } from '@core/features/payment-checkout/use-payment-form';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { FormTextField, SubmitButton, useZodForm } from '@kit/screen/form';
import { Page } from '@kit/screen/Page';
import * as z from '@platform/validation/zod.ahead';
import { withBillPayHome } from '../../bill-pay-checkout/with-bill-pay-home';
import { parseRecipientValue } from '../rules';

const schema = z.object({
  name: z.string().trim().min(1, 'Enter their name'),
  value: z.string().refine(parseRecipientValue, 'Enter a Venmo username, US phone number or email'),
});

function CreateVenmoRecipientScreen() {
  const { navigateTo } = useZelkNavigation();
  const { setMetadata } = useVenmoPaymentForm();
  const form = useZodForm({
    schema,
    defaultValues: { name: '', value: '' },
    onSubmit({ name, value }) {
      const account = parseRecipientValue(value);
      setMetadata({ newRecipient: account && { ...account, recipientName: name } });
      navigateTo('ConfirmVenmoRecipient');
    },
  });
  return (
    <Page
      testID="venmo-create-recipient"
      heading="Add a recipient"
      description="Enter the details they use on Venmo."
      footer={<SubmitButton form={form} content="Continue" />}
    >
      <FormTextField form={form} name="name" label="Name" maxLength={80} autoCapitalize="words" />
      <FormTextField form={form} name="value" label="Username, phone or email" autoCapitalize="none" />
    </Page>
  );
}

export default withBillPayHome(CreateVenmoRecipientScreen);
