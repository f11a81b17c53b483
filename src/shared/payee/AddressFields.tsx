import { formatDigits } from '@app/shared/forms/digits';
import { describePrediction } from '@app/teams/platform/features/place-search/describe';
import { PlacesAttribution } from '@app/teams/platform/features/place-search/PlaceAutocomplete';
import { PlaceSearchField } from '@app/teams/platform/features/place-search/PlaceSearchField';
import { useAddressLookUp } from '@app/teams/platform/features/place-search/use-address-look-up';
import { useFeatureFlags } from '@core/features/flags/use-feature-flags';
import { fetchAddressPredictions } from '@core/features/places/requests';
import type { AddressPrediction } from '@core/features/places/types';
import { findTypedUnit } from '@core/features/residence/address';
import type { LandlordAddress } from '@core/features/residence/types';
import { reportError } from '@core/services/errors/report-error';
import { type AddressType, getAllowedShippingAddresses } from '@core/services/utilities/shipping-states';
import { FormTextField, type useZodForm } from '@kit/screen/form';
import { Box } from '@kit/styles/Box';
import { NO_ADDRESS } from './rules';

type Values = Required<LandlordAddress>;

interface Props {
  form: ReturnType<typeof useZodForm<Values, Values>>;
  type: AddressType;
}

/** An address search, and the fields that a chosen suggestion fills. */
export function AddressFields({ form, type }: Props) {
  const flags = useFeatureFlags();
  const lookUp = useAddressLookUp(form);

  const handleSearch = (input: string, sessionToken: string) =>
    fetchAddressPredictions(input, sessionToken, flags).then(
      (predictions) => getAllowedShippingAddresses(predictions, type),
      (error) => {
        reportError(error, { source: 'address-form' });
        throw error;
      },
    );

  function handleAddressPress(prediction: AddressPrediction, sessionToken: string, searched: string) {
    form.reset({ ...NO_ADDRESS, lineTwo: findTypedUnit(searched) ?? '' });
    void lookUp(prediction, sessionToken, ({ lineOne, lineTwo, city, state, zip }) => {
      const typed = form.getValues();
      if (!typed.lineOne) form.reset({ lineOne, lineTwo: typed.lineTwo || lineTwo, city, state, zip });
    });
  }

  return (
    <>
      <PlaceSearchField
        label="Search addresses"
        placeholder="Search for an address"
        search={handleSearch}
        describe={describePrediction}
        onSelect={handleAddressPress}
        footer={<PlacesAttribution />}
      />
      <Box gap="between-md">
        <FormTextField form={form} name="lineOne" label="Street address" autoCapitalize="words" />
        <FormTextField form={form} name="lineTwo" label="Apt, suite, or floor (optional)" autoCapitalize="words" />
        <FormTextField form={form} name="city" label="City" autoCapitalize="words" />
        <FormTextField form={form} name="state" label="State" autoCapitalize="characters" />
        <FormTextField form={form} name="zip" label="ZIP code" format={formatDigits(5)} inputMode="numeric" />
      </Box>
    </>
  );
}
