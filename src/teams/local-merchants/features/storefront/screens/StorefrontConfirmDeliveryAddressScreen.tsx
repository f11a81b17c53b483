import { findTypedUnit } from '@core/features/residence/address';
import { useNavigationGoBack } from '@core/services/navigation/use-zelk-navigation';
import { TextEntrySearch } from '@kit/controls/text-entries/TextEntrySearch';
import { LoadingRows } from '@kit/screen/loading';
import { Page } from '@kit/screen/Page';
import { SearchCount } from '@kit/screen/SearchCount';
import { EmptyState, ErrorState } from '@kit/screen/states';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { View } from 'react-native';
import {
  AddingApartmentSheet,
  AddressResultItem,
  EmptyComponentAddressComponent,
  OutOfAreaSheet,
} from '../parts/address';
import { ClearingCartWarningSheet } from '../parts/ClearingCartWarningSheet';
import { getAddressInfoString } from '../rules';
import { useAddressSearch } from '../use-address-search';
import { useAddressSelection } from '../use-address-selection';

export default function StorefrontConfirmDeliveryAddressScreen() {
  const goBack = useNavigationGoBack();
  const search = useAddressSearch({ types: 'street_address', country: 'US' });
  const { searchValue, setSearchValue, sessionToken, autocompleteResults: results } = search;
  const selection = useAddressSelection(goBack);
  const { question, pending, close } = selection;
  const isSearching = searchValue.trim().length > 1;
  const typedApartment = findTypedUnit(searchValue);

  function getContent() {
    if (!isSearching) {
      return (
        <EmptyComponentAddressComponent
          isBusy={selection.isBusy}
          onHome={() => void selection.selectHome()}
          onRecent={(id) => void selection.selectRecent(id)}
        />
      );
    }
    if (search.isOutdated && results.length === 0) return <LoadingRows />;
    if (search.addressAutocompleteError) {
      return <ErrorState title="Address search isn’t working" onRetry={search.retry} error={search.error} />;
    }
    if (results.length === 0) return <EmptyState icon="map-pin-regular" title="No matching address" />;
    return (
      <View>
        {results.map((suggestion) => (
          <AddressResultItem
            key={suggestion.locationProviderPlaceId}
            main={suggestion.name}
            sub={getAddressInfoString(
              undefined,
              suggestion.neighborhood,
              suggestion.city,
              suggestion.stateCode,
              suggestion.zipCode,
            )}
            isBusy={selection.isBusy}
            onPress={() => void selection.selectSuggestion(suggestion, sessionToken)}
          />
        ))}
      </View>
    );
  }

  return (
    <ThemeProvider colorOptions={{ context: 'grocery' }}>
      <Page title="Delivery address" leave="close">
        <TextEntrySearch
          label="Search for an address"
          placeholder="Street and number"
          variant="simple"
          value={searchValue}
          onChangeText={(text) => {
            selection.cancel();
            setSearchValue(text);
          }}
        />
        <SearchCount
          search={isSearching ? searchValue : ''}
          count={isSearching && !search.isOutdated && !search.addressAutocompleteError ? results.length : undefined}
        />
        {getContent()}
      </Page>
      <OutOfAreaSheet isOpen={question === 'out-of-area'} onClose={close} />
      <ClearingCartWarningSheet
        isOpen={question === 'clear-cart'}
        onClose={close}
        onConfirm={selection.confirmClearing}
      />
      <AddingApartmentSheet
        key={`${pending?.id} ${typedApartment}`}
        isOpen={question === 'apartment'}
        title={pending?.deliveryTitle ?? ''}
        initialApartment={typedApartment}
        onClose={close}
        onSave={selection.saveApartment}
      />
    </ThemeProvider>
  );
}
