import { useEffectiveLocation } from '@core/features/location/use-effective-location';
import { ButtonIcon } from '@kit/controls/buttons/ButtonIcon';
import { LoadingRows } from '@kit/screen/loading';
import { ItemRow, Rows } from '@kit/screen/rows';
import { SectionHeading } from '@kit/screen/SectionHeading';
import { EmptyState, ErrorState } from '@kit/screen/states';
import type { SheetHandle } from '@kit/sheets/core/types';
import { Box } from '@kit/styles/Box';
import type { AirportOrAreaItem } from '@travel/flights/airports';
import { AirportItemType } from '@travel/flights/enums';
import { getCoordsFromLocation } from '@travel/search/coordinates';
import { SearchMode } from '@travel/search/enums';
import { type RefObject, useState } from 'react';
import { useTravelSearchHistory } from '../history';
import { useAirportSearch } from '../use-airport-search';
import { SearchSheet } from './SearchSheet';

interface Props {
  ref: RefObject<SheetHandle | null>;
  /** Which end of the trip is chosen; each end has its own recent picks. */
  mode: SearchMode;
  onSelect: (airport: AirportOrAreaItem) => void;
}

interface RowProps {
  airport: AirportOrAreaItem;
  onPress: () => void;
  onRemove?: () => void;
}

const AirportRow = ({ airport: { city, iataCode, name, type }, onPress, onRemove }: RowProps) => (
  <ItemRow
    icon={type === AirportItemType.metroArea ? 'buildings-regular' : 'airplane-takeoff-regular'}
    title={`${city || name} (${iataCode})`}
    note={name}
    onPress={onPress}
    trailing={
      onRemove && (
        <ButtonIcon
          icon="x-regular"
          size="XS"
          treatment="ghost"
          color="secondary"
          accessibilityLabel={`Remove ${iataCode} from recent searches`}
          onPress={onRemove}
        />
      )
    }
  />
);

/** The airports around the member, whom no other screen may have found yet. */
function NearbyAirports({ onSelect }: { onSelect: (airport: AirportOrAreaItem) => void }) {
  const position = getCoordsFromLocation(useEffectiveLocation().effectiveLocationCoordinates);
  const { results } = useAirportSearch({ query: '', limit: 4, ...position, skipQuery: !position });
  if (results.length === 0) return null;
  return (
    <Box gap="between-xs">
      <SectionHeading title="Near you" />
      <Rows>
        {results.map((airport) => (
          <AirportRow key={airport.id} airport={airport} onPress={() => onSelect(airport)} />
        ))}
      </Rows>
    </Box>
  );
}

/** Picks an airport by name, city or code. Before the member types, it offers recent picks and nearby airports. */
export function AirportSheet({ ref, mode, onSelect }: Props) {
  const [query, setQuery] = useState('');
  const [isOpen, setIsOpen] = useState(false);
  const { recentSearches, saveToRecentHistory, removeFromRecentHistory } = useTravelSearchHistory<AirportOrAreaItem>({
    mode,
  });
  const isTyping = query.trim().length > 0;
  const search = useAirportSearch({ query });
  const title = mode === SearchMode.From ? 'Where from?' : 'Where to?';
  const close = () => ref.current?.close();

  function select({ id, iataCode, name, city, country, type }: AirportOrAreaItem) {
    const airport = { id, iataCode, name, city, country, type };
    saveToRecentHistory(airport);
    onSelect(airport);
    close();
  }

  const results = () => {
    if (search.isError)
      return <ErrorState title="We couldn’t load airports" onRetry={search.refetch} error={search.error} />;
    if (search.numResults > 0) {
      return (
        <Rows>
          {search.results.map((airport) => (
            <AirportRow key={airport.id} airport={airport} onPress={() => select(airport)} />
          ))}
        </Rows>
      );
    }
    if (search.isLoading || !search.isSuccess) return query.trim().length > 1 ? <LoadingRows /> : null;
    return (
      <EmptyState
        icon="magnifying-glass-regular"
        title="No airports found"
        text="Try a city name or an airport code."
      />
    );
  };

  return (
    <SearchSheet
      ref={ref}
      title={title}
      placeholder="City or airport"
      query={query}
      onQueryChange={setQuery}
      count={search.count}
      onOpenChange={setIsOpen}
      onClose={close}
    >
      {isTyping && results()}
      {!isTyping && recentSearches.length > 0 && (
        <Box gap="between-xs">
          <SectionHeading title="Recent" />
          <Rows>
            {recentSearches.map((airport) => (
              <AirportRow
                key={airport.id}
                airport={airport}
                onPress={() => select(airport)}
                onRemove={() => removeFromRecentHistory(airport.id)}
              />
            ))}
          </Rows>
        </Box>
      )}
      {!isTyping && isOpen && mode === SearchMode.From && <NearbyAirports onSelect={select} />}
    </SearchSheet>
  );
}
