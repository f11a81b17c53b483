import { selectLandlordForm, selectResidentUnit } from '@core/features/residence/selectors';
import { updateAddressForm } from '@core/features/residence/state';
import { useAppDispatch } from '@core/features/store/hooks';
import { trackEvent } from '@core/services/analytics/session-analytics';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { FormTextField, SubmitButton, useZodForm } from '@kit/screen/form';
import { Page } from '@kit/screen/Page';
import * as z from '@platform/validation/zod.ahead';
import { useWatch } from 'react-hook-form';
import { useSelector } from 'react-redux';
import { CheckPayableSvg } from '../parts/check-drawings';
import { updatePM } from '../requests';

const MAX_NAME_LENGTH = 40;

const schema = z.object({
  name: z.string().refine((name) => name.trim().length > 1, 'Enter your landlord’s name'),
});

export default function PaymentPayableScreen({ route }: ScreenProps<'PaymentPayable'>) {
  const { isEditing, onSave } = route.params ?? {};
  const dispatch = useAppDispatch();
  const { navigateTo, goBack } = useZelkNavigation();
  const saved = useSelector(selectResidentUnit)?.landlord;
  const draft = useSelector(selectLandlordForm);
  const form = useZodForm({
    schema,
    defaultValues: { name: (isEditing ? saved?.name : draft.propertyManagerName) ?? '' },
    onSubmit({ name }) {
      if (onSave) return onSave(name);
      const change = { propertyManagerName: name.trim() };
      // An edit goes into the form too, from where a refused save is sent again.
      dispatch(updateAddressForm(change));
      if (!isEditing) return navigateTo('CheckMemo');
      void dispatch(updatePM(change));
      void trackEvent('Edit payable to', { name });
      goBack();
    },
  });
  const payee = useWatch({ control: form.control, name: 'name' });
  return (
    <Page
      testID="payment-payable"
      heading="Who should checks be payable to?"
      description="Use the name on your lease."
      footer={<SubmitButton form={form} content={isEditing ? 'Save' : 'Continue'} />}
    >
      <FormTextField form={form} name="name" label="Payable to" maxLength={MAX_NAME_LENGTH} autoCapitalize="words" />
      <CheckPayableSvg payee={payee} />
    </Page>
  );
}
