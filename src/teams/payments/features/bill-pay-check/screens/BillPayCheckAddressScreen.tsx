import { useKeptDraft } from '@app/shared/forms/use-kept-draft';
import { AddressFields } from '@app/shared/payee/AddressFields';
import { addressSchema, toAddressForm, toSavedAddress } from '@app/shared/payee/rules';
import { useCheckPayment } from '@core/features/bill-pay/check-details';
import { SubmitButton, useZodForm } from '@kit/screen/form';
import { useState } from 'react';
import { BillPayScreenView } from '../../../parts/BillPayScreenView';
import { withBillPayHome } from '../../bill-pay-checkout/with-bill-pay-home';
import { useContinueWithAddress } from '../../pay-by-check/use-continue-with-address';
import { DeliveryOptions } from '../parts/DeliveryOptions';
import { STANDARD_MAIL } from '../rules';
import { useKeepDetails, useNextStep } from '../use-payee-steps';

function BillPayCheckAddressScreen() {
  const { propertyManagerName, propertyManagerAddress, propertyManagerCheckMailType, updateCheckDetails } =
    useCheckPayment();
  const [checkMailType, setMailType] = useState(propertyManagerCheckMailType ?? STANDARD_MAIL);
  const continueWithAddress = useContinueWithAddress();
  const goOn = useNextStep('BillPayCheckConfirmation');
  const form = useZodForm({
    schema: addressSchema('residence'),
    defaultValues: toAddressForm(propertyManagerAddress),
    onSubmit(values) {
      const recipient = toSavedAddress(values, 'residence');
      return continueWithAddress({ recipient, checkMailType }, () => {
        updateCheckDetails({ propertyManagerAddress: recipient, propertyManagerCheckMailType: checkMailType });
        goOn();
      });
    },
  });
  const keep = useKeepDetails();
  useKeptDraft(() => keep({ propertyManagerAddress: form.getValues(), propertyManagerCheckMailType: checkMailType }));
  return (
    <BillPayScreenView
      testID="check-address"
      heading="Where should we mail checks?"
      description={propertyManagerName && `Addressed to ${propertyManagerName}`}
      footer={<SubmitButton form={form} content="Continue" />}
    >
      <AddressFields form={form} type="residence" />
      <DeliveryOptions
        selected={checkMailType}
        onSelect={(mailType) => {
          setMailType(mailType);
          form.clearErrors('root');
        }}
      />
    </BillPayScreenView>
  );
}

export default withBillPayHome(BillPayCheckAddressScreen);
