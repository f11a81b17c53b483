import { useKeptDraft } from '@app/shared/forms/use-kept-draft';
import { AddressFields } from '@app/shared/payee/AddressFields';
import { LandlordSheets } from '@app/shared/payee/LandlordSheets';
import { closeLandlordForms, updatePM, updatePMAddress } from '@app/shared/payee/requests';
import { addressSchema, toAddressForm, toSavedAddress } from '@app/shared/payee/rules';
import type { SavedAddress } from '@app/shared/payee/types';
import { useFindFedexProblem } from '@app/shared/payee/use-find-fedex-problem';
import { useLateGoBack, useReceipt } from '@app/teams/platform/features/submission/use-receipt';
import { selectLandlordForm, selectResidentUnit } from '@core/features/residence/selectors';
import { updateAddressForm } from '@core/features/residence/state';
import { useAppDispatch } from '@core/features/store/hooks';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { SubmitButton, useZodForm } from '@kit/screen/form';
import { Page } from '@kit/screen/Page';
import { showErrorBanner } from '@kit/toasts/banners';
import { showToast } from '@kit/toasts/show-toast';
import { Keyboard } from 'react-native';
import { useSelector } from 'react-redux';
import { useFinishStep } from '../../add-home/use-finish-step';

export default function AddressFormScreen({ route }: ScreenProps<'AddressForm'>) {
  const { type = 'residence', address, recipient, onSave, isEditing } = route.params ?? {};
  const dispatch = useAppDispatch();
  const { navigation } = useZelkNavigation();
  const goBack = useLateGoBack();
  const finish = useFinishStep();
  const showReceipt = useReceipt();
  const saved = useSelector(selectResidentUnit)?.landlord;
  const draft = useSelector(selectLandlordForm);
  const findFedexProblem = useFindFedexProblem();

  /** Only whoever has just added the home is welcomed to it. */
  function leave() {
    const isNewHome = navigation.getState().routes.some(({ name }) => name === 'ConfirmPM');
    if (!isNewHome || !navigation.isFocused()) showToast({ title: 'Mailing details saved', type: 'positive' });
    showReceipt(undefined, () => (isNewHome ? finish('AddressAdded') : closeLandlordForms()));
  }

  async function saveLandlord(propertyManagerAddress: SavedAddress) {
    if (isEditing) {
      const message = await findFedexProblem(propertyManagerAddress, saved?.checkMailType);
      if (message) {
        showErrorBanner(message);
        return { message };
      }
      const result = await dispatch(updatePMAddress({ propertyManagerAddress }));
      if (!updatePMAddress.fulfilled.match(result)) return result.payload;
      goBack();
      return undefined;
    }
    dispatch(updateAddressForm({ propertyManagerAddress }));
    const result = await dispatch(updatePM({ ...draft, propertyManagerAddress }));
    if (!updatePM.fulfilled.match(result)) return result.payload;
    leave();
    return undefined;
  }

  const landlordAddress = isEditing ? saved?.address : draft.propertyManagerAddress;
  const form = useZodForm({
    schema: addressSchema(type),
    defaultValues: toAddressForm(onSave ? address : landlordAddress),
    async onSubmit(values) {
      Keyboard.dismiss();
      const entered = toSavedAddress(values, type);
      if (!onSave) return saveLandlord(entered);
      await onSave(entered, recipient);
      return undefined;
    },
  });

  const isDraft = !onSave && !isEditing;
  useKeptDraft(isDraft ? () => dispatch(updateAddressForm({ propertyManagerAddress: form.getValues() })) : undefined);

  const landlordName = isEditing ? saved?.name : draft.propertyManagerName;
  const addressee = onSave ? recipient : landlordName;
  return (
    <Page
      testID="address-form"
      heading={onSave ? 'Enter an address' : 'Where should we mail checks?'}
      description={addressee && `Addressed to ${addressee}`}
      footer={<SubmitButton form={form} content="Save" />}
    >
      <AddressFields form={form} type={type} />
      <LandlordSheets form={{ changes: 'propertyManagerAddress', submit: form.submit }} />
    </Page>
  );
}
