import { fetchPlaceSuggestions } from '@core/features/places/requests';
import { getAddressDetails } from '@core/features/residence/place-details';
import { ErrorText } from '@kit/screen/ErrorText';
import { Page } from '@kit/screen/Page';
import { SectionHeading } from '@kit/screen/SectionHeading';
import { Body } from '@kit/typography/families';
import { useState } from 'react';
import { describeSuggestion } from '../../place-search/describe';
import { PlaceAutocomplete } from '../../place-search/PlaceAutocomplete';
import { PlaceSearchField } from '../../place-search/PlaceSearchField';

/** The place-search field with two look-ups. It needs the service, so it can't be a page of the gallery. */
export function PlaceSearchScreen() {
  const [chosen, setChosen] = useState('nothing yet');
  const [error, setError] = useState<string>();

  async function showDetails(placeId: string, sessionToken: string) {
    setError(undefined);
    try {
      const { result } = await getAddressDetails(placeId, sessionToken);
      setChosen(result.formatted_address ?? placeId);
    } catch {
      setError('We couldn’t load that place.');
    }
  }

  return (
    <Page title="Place search" testID="place-search">
      <Body.Sm>{`Chosen: ${chosen}`}</Body.Sm>
      <ErrorText>{error}</ErrorText>
      <SectionHeading title="Addresses" />
      <PlaceAutocomplete onSelect={({ place_id }, token) => void showDetails(place_id, token)} />
      <SectionHeading title="Custom lookup" />
      <PlaceSearchField
        label="Destination"
        placeholder="City, airport or venue"
        search={(query, token) => fetchPlaceSuggestions(query, token, ['locality', 'establishment'])}
        describe={describeSuggestion}
        onSelect={({ locationProviderPlaceId }, token) => void showDetails(locationProviderPlaceId, token)}
      />
    </Page>
  );
}
