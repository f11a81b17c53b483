import { usePlaceSearch } from '@app/teams/platform/features/place-search/use-place-search';
import { getSecondaryText, isAirport } from '@core/features/places/rules';
import { ButtonIcon } from '@kit/controls/buttons/ButtonIcon';
import { LoadingRows } from '@kit/screen/loading';
import { ItemRow, Rows } from '@kit/screen/rows';
import { SectionHeading } from '@kit/screen/SectionHeading';
import { EmptyState, ErrorState } from '@kit/screen/states';
import type { SheetHandle } from '@kit/sheets/core/types';
import { Box } from '@kit/styles/Box';
import { type AddressSearchMode, useRecentAddressSearchHistory } from '@travel/places/recent-addresses';
import { useLazyGetPublicAddressAutocompleteQuery } from '@travel/places/requests';
import type { PublicPlaceSuggestion } from '@travel/places/types';
import type { ReactNode, RefObject } from 'react';
import { SearchSheet } from '../../travel-search/parts/SearchSheet';

interface RowProps {
  place: PublicPlaceSuggestion;
  onPress: () => void;
  trailing?: ReactNode;
}

function PlaceRow({ place, onPress, trailing }: RowProps) {
  const { fullAddress = '', locationProviderPlaceId = '' } = place;
  const title = place.name || fullAddress;
  return (
    <ItemRow
      mask
      icon={isAirport(place) ? 'airplane-tilt-regular' : 'map-pin-regular'}
      title={title}
      note={getSecondaryText({ name: title, fullAddress, locationProviderPlaceId }) || undefined}
      trailing={trailing}
      onPress={onPress}
    />
  );
}

interface Props {
  ref: RefObject<SheetHandle | null>;
  title: string;
  mode: AddressSearchMode;
  onSelect: (place: PublicPlaceSuggestion, sessionToken: string) => void;
}

/** Finds an address, an airport or a place by its name. Before the member types, it offers what they chose before. */
export function PlaceSheet({ ref, title, mode, onSelect }: Props) {
  const [autocomplete] = useLazyGetPublicAddressAutocompleteQuery();
  const { text, results, setText, retry, finish } = usePlaceSearch<PublicPlaceSuggestion>({
    async search(query, sessionToken) {
      const { suggestions } = await autocomplete({ query, sessionToken }).unwrap();
      return suggestions.filter(({ name, fullAddress }) => name || fullAddress);
    },
  });
  const history = useRecentAddressSearchHistory(mode);
  const close = () => ref.current?.close();

  function select(place: PublicPlaceSuggestion) {
    history.saveToRecentHistory(place);
    onSelect(place, finish(''));
    close();
  }

  function renderResults() {
    if (results.status === 'searching') return <LoadingRows count={3} />;
    if (results.status === 'failed')
      return <ErrorState title="We couldn’t search for places" onRetry={retry} error={results.error} />;
    if (results.status !== 'done') return null;
    if (results.places.length === 0) {
      return (
        <EmptyState
          icon="map-pin-regular"
          title="No places found"
          text="Try a street address, an airport or a hotel."
        />
      );
    }
    return (
      <Rows>
        {results.places.map((place) => (
          <PlaceRow
            key={place.locationProviderPlaceId ?? place.fullAddress}
            place={place}
            onPress={() => select(place)}
          />
        ))}
      </Rows>
    );
  }

  return (
    <SearchSheet
      ref={ref}
      title={title}
      placeholder="Address, airport or hotel"
      query={text}
      onQueryChange={setText}
      count={results.status === 'done' ? results.places.length : undefined}
      onClose={close}
    >
      {renderResults()}
      {text.trim() === '' && history.hasRecentSearches && (
        <Box gap="between-xs">
          <SectionHeading title="Recent" />
          <Rows>
            {history.recentSearches.map((place) => (
              <PlaceRow
                key={place.id}
                place={place}
                onPress={() => select(place)}
                trailing={
                  <ButtonIcon
                    icon="x-regular"
                    size="XS"
                    treatment="ghost"
                    color="secondary"
                    accessibilityLabel={`Remove ${place.name || place.fullAddress} from recent places`}
                    onPress={() => history.removeFromRecentHistory(place.id)}
                  />
                }
              />
            ))}
          </Rows>
        </Box>
      )}
    </SearchSheet>
  );
}
