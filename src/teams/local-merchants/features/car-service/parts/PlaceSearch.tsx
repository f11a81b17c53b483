import { describeSuggestion } from '@app/teams/platform/features/place-search/describe';
import { SaidResults } from '@app/teams/platform/features/place-search/SaidResults';
import { usePlaceSearch } from '@app/teams/platform/features/place-search/use-place-search';
import { fetchPlaceSuggestions } from '@core/features/places/requests';
import type { PlaceSuggestion } from '@core/features/places/types';
import { fetchRidePlace } from '@core/features/rides/places';
import type { RidePlace } from '@core/features/rides/types';
import { format, type ZelkErrorDetails } from '@core/services/errors/zelk-error';
import { RetryButton } from '@kit/controls/buttons/RetryButton';
import { TextEntrySearch } from '@kit/controls/text-entries/TextEntrySearch';
import { Box } from '@kit/styles/Box';
import { liveRegion } from '@kit/toasts/live-region';
import { type ReactNode, useEffect, useRef, useState } from 'react';
import { Keyboard, View } from 'react-native';
import { PlaceSearchEmpty, PlaceSearchResult, PlaceSearchResults } from './place-results';
import { withSheetKeyboardAssist } from './text-inputs';

const RIDE_PLACE_TYPES: string[] = [];
const search = (query: string, sessionToken: string) =>
  fetchPlaceSuggestions(query, sessionToken, RIDE_PLACE_TYPES, { auth: false });

const SearchField = withSheetKeyboardAssist(TextEntrySearch);

interface Props {
  /** Names the field for a screen reader. */
  label: string;
  placeholder?: string;
  autoFocus?: boolean;
  /** The look-up of the pressed place ends in one of the two, or in neither. */
  onPlace: (place?: RidePlace, error?: ZelkErrorDetails) => void;
  /** Before anything is typed: the member's home, recent places. */
  idleContent?: ReactNode;
}

/** Finds where a ride starts or ends. */
export function PlaceSearch({ label, placeholder = 'Search', autoFocus = true, onPlace, idleContent }: Props) {
  const { text, results, setText, retry, finish } = usePlaceSearch<PlaceSuggestion>({ search });
  const [chosenId, setChosenId] = useState<string>();
  // Whoever closes the sheet or turns to the other end of the ride meanwhile has given up the place.
  const isShown = useRef(true);
  useEffect(() => {
    isShown.current = true;
    return () => {
      isShown.current = false;
    };
  }, []);

  async function choose(suggestion: PlaceSuggestion) {
    if (chosenId) return;
    Keyboard.dismiss();
    setChosenId(suggestion.locationProviderPlaceId);
    const answer = await fetchRidePlace(suggestion, finish(text)).then(
      (place) => ({ place, error: undefined }),
      (failure: unknown) => ({ place: undefined, error: format(failure) }),
    );
    if (!isShown.current) return;
    setChosenId(undefined);
    // Lists the places again.
    if (!answer.place) setText(text);
    onPlace(answer.place, answer.error);
  }

  function renderResults() {
    if (chosenId || results.status === 'done') return renderPlaces();
    if (results.status === 'idle') return idleContent ?? <PlaceSearchEmpty />;
    if (results.status !== 'failed') return <PlaceSearchResults isLoading />;
    return (
      <Box gap="between-md" alignItems="center">
        <PlaceSearchResults isError error={results.error} />
        <RetryButton color="secondary" size="small" onRetry={retry} />
      </Box>
    );
  }

  function renderPlaces() {
    const places = results.status === 'done' ? results.places : [];
    if (places.length === 0) return <PlaceSearchResults isLoading={Boolean(chosenId)} />;
    return (
      <View>
        {places.map((suggestion) => {
          const { id, title, subtitle } = describeSuggestion(suggestion);
          return (
            <PlaceSearchResult
              key={id}
              title={title}
              subtitle={subtitle}
              isLoading={id === chosenId}
              onPress={() => void choose(suggestion)}
            />
          );
        })}
      </View>
    );
  }

  return (
    <Box gap="between-sm">
      <SearchField label={label} placeholder={placeholder} value={text} onChangeText={setText} autoFocus={autoFocus} />
      <View {...liveRegion}>{renderResults()}</View>
      <SaidResults results={results} />
    </Box>
  );
}
