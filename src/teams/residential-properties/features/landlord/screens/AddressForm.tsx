import { describePrediction } from '@app/teams/platform/features/place-search/describe';
import { PlacesAttribution } from '@app/teams/platform/features/place-search/PlaceAutocomplete';
import { PlaceSearchField } from '@app/teams/platform/features/place-search/PlaceSearchField';
import { useFeatureFlags } from '@core/features/flags/use-feature-flags';
import { fetchAddressPredictions } from '@core/features/places/requests';
import type { AddressPrediction } from '@core/features/places/types';
import { getAddressObject } from '@core/features/residence/address';
import { getAddressDetails } from '@core/features/residence/place-details';
import { selectLandlordForm, selectResidentUnit } from '@core/features/residence/selectors';
import { updateAddressForm } from '@core/features/residence/state';
import { useAppDispatch } from '@core/features/store/hooks';
import { reportError } from '@core/services/errors/report-error';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { getAllowedShippingAddresses } from '@core/services/utilities/shipping-states';
import { FormTextField, SubmitButton, useZodForm } from '@kit/screen/form';
import { Page } from '@kit/screen/Page';
import { Box } from '@kit/styles/Box';
import { showErrorBanner } from '@kit/toasts/banners';
import { Keyboard } from 'react-native';
import { useSelector } from 'react-redux';
import { useFinishStep } from '../../add-home/use-finish-step';
import { LandlordSheets } from '../parts/LandlordSheets';
import { updatePM, updatePMAddress } from '../requests';
import { addressSchema, toSavedAddress } from '../rules';
import type { SavedAddress } from '../types';

const BLANK = { lineOne: '', lineTwo: '', city: '', state: '', zip: '' };

export default function AddressFormScreen({ route }: ScreenProps<'AddressForm'>) {
  const { type = 'residence', address, recipient, onSave, isEditing } = route.params ?? {};
  const dispatch = useAppDispatch();
  const { navigation, goBack } = useZelkNavigation();
  const finish = useFinishStep();
  const flags = useFeatureFlags();
  const saved = useSelector(selectResidentUnit)?.landlord;
  const draft = useSelector(selectLandlordForm);

  async function saveLandlord(propertyManagerAddress: SavedAddress) {
    if (isEditing) {
      const result = await dispatch(updatePMAddress(propertyManagerAddress));
      if (updatePMAddress.fulfilled.match(result) && navigation.isFocused()) goBack();
      return;
    }
    dispatch(updateAddressForm({ propertyManagerAddress }));
    const result = await dispatch(updatePM({ ...draft, propertyManagerAddress }));
    if (updatePM.fulfilled.match(result)) finish('AddressAdded');
  }

  const landlordAddress = isEditing ? saved?.address : draft.propertyManagerAddress;
  const form = useZodForm({
    schema: addressSchema(type),
    defaultValues: { ...BLANK, ...(onSave ? address : landlordAddress) },
    async onSubmit(values) {
      Keyboard.dismiss();
      await (onSave ?? saveLandlord)(toSavedAddress(values, type), recipient);
    },
  });

  const handleSearch = (input: string, sessionToken: string) =>
    fetchAddressPredictions(input, sessionToken, flags).then(
      (predictions) => getAllowedShippingAddresses(predictions, type),
      (error) => {
        reportError(error, { source: 'address-form' });
        throw error;
      },
    );

  function handleAddressPress({ place_id }: AddressPrediction, sessionToken: string) {
    getAddressDetails(place_id, sessionToken, false, false, Boolean(flags.appUsePlacesAutocomplete)).then(
      ({ result }) => {
        if (!result.address_components) return;
        const { lineOne, city, state, zip } = getAddressObject(result.address_components);
        form.reset({ lineOne, lineTwo: '', city, state, zip });
      },
      (error) => {
        reportError(error, { source: 'address-form' });
        showErrorBanner('We couldn’t load that address. You can enter it below.');
      },
    );
  }

  const landlordName = isEditing ? saved?.name : draft.propertyManagerName;
  const addressee = onSave ? recipient : landlordName;
  return (
    <Page
      testID="address-form"
      heading={onSave ? 'Enter an address' : 'Where should we mail checks?'}
      description={addressee && `Addressed to ${addressee}`}
      footer={<SubmitButton form={form} content="Save" />}
    >
      <PlaceSearchField
        label="Search addresses"
        placeholder="Search for an address"
        search={handleSearch}
        describe={describePrediction}
        onSelect={handleAddressPress}
        footer={<PlacesAttribution />}
      />
      <Box gap="between-md">
        <FormTextField form={form} name="lineOne" label="Street address" />
        <FormTextField form={form} name="lineTwo" label="Apt, suite, or floor (optional)" />
        <FormTextField form={form} name="city" label="City" />
        <FormTextField form={form} name="state" label="State" maxLength={2} autoCapitalize="characters" />
        <FormTextField form={form} name="zip" label="ZIP code" maxLength={5} inputMode="numeric" />
      </Box>
      <LandlordSheets onRetry={form.submit} />
    </Page>
  );
}
