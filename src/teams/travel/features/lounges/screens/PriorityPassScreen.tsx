import { useEffectiveLocation } from '@core/features/location/use-effective-location';
import { filterAirportsByDistance } from '@core/features/zelk-card/lounges';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { ButtonIcon } from '@kit/controls/buttons/ButtonIcon';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { TextEntrySearch } from '@kit/controls/text-entries/TextEntrySearch';
import { HorizontalScroller } from '@kit/layout/HorizontalScroller';
import { LoadingRows, LoadingState } from '@kit/screen/loading';
import { Page } from '@kit/screen/Page';
import { LinkRow, RowGroup, Rows } from '@kit/screen/rows';
import { SearchCount } from '@kit/screen/SearchCount';
import { SectionHeading } from '@kit/screen/SectionHeading';
import { EmptyState, ErrorState } from '@kit/screen/states';
import { Box } from '@kit/styles/Box';
import { LAYOUT } from '@kit/tokens/sizes';
import { sanitizeSearchInput } from '@travel/lounges/rules';
import { getCoordsFromLocation } from '@travel/search/coordinates';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTravelSearchHistory } from '../../travel-search/history';
import type { NearbyAirport } from '../../travel-search/requests';
import { useAirportSearch } from '../../travel-search/use-airport-search';
import { AirportCard } from '../parts/cards';
import { LoungeAccess } from '../parts/LoungeAccess';
import { LOCATION_CARD_HEIGHT, LOCATION_CARD_WIDTH } from '../parts/layout';

const MAX_DISTANCE_IN_MILES = 100;

const useRecentAirports = () => useTravelSearchHistory<NearbyAirport>({ mode: 'priority-pass' });

function SearchResults({ query, search }: { query: string; search: ReturnType<typeof useAirportSearch> }) {
  const { navigateTo } = useZelkNavigation();
  const { saveToRecentHistory } = useRecentAirports();
  const { results, isLoading, isSuccess, isError, error, refetch } = search;

  function open({ id, iataCode, name, city, country, type }: NearbyAirport) {
    const airport = { id, iataCode, name, city, country, type };
    saveToRecentHistory(airport);
    navigateTo('AvailableLounges', { airport });
  }

  if (isError) return <ErrorState title="We couldn’t load airports" onRetry={refetch} error={error} />;
  if (results.length > 0) {
    return (
      <Rows>
        {results.map((airport) => (
          <LinkRow
            key={airport.id}
            icon="airplane-takeoff-regular"
            title={`${airport.city || airport.name} (${airport.iataCode})`}
            note={airport.name}
            onPress={() => open(airport)}
          />
        ))}
      </Rows>
    );
  }
  if (isLoading || !isSuccess) return query.length > 1 ? <LoadingRows /> : null;
  return (
    <EmptyState
      icon="magnifying-glass-regular"
      title="No airports with lounges found"
      text="Try a city name or an airport code."
    />
  );
}

/** Recent picks first, then the airports around the member. */
function AirportSuggestions() {
  // After a link, no other screen has found the member.
  const { effectiveLocationCoordinates, isLocating } = useEffectiveLocation();
  const position = getCoordsFromLocation(effectiveLocationCoordinates);
  const { recentSearches, removeFromRecentHistory } = useRecentAirports();
  const nearby = useAirportSearch({ query: '', limit: 5, lounges_only: true, ...position, skipQuery: !position });
  const others = filterAirportsByDistance({
    airports: nearby.results.filter(({ id }) => recentSearches.every((recent) => recent.id !== id)),
    maxDistanceInMiles: MAX_DISTANCE_IN_MILES,
  });
  if (recentSearches.length + others.length === 0) {
    if (!isLocating && !nearby.isLoading) return null;
    return (
      <LoadingState label="Loading airports near you">
        <Skeleton width="30%" height={24} />
        <Skeleton height={LOCATION_CARD_HEIGHT} borderRadius={16} />
      </LoadingState>
    );
  }
  return (
    <Box gap="between-sm">
      <SectionHeading title={recentSearches.length > 0 ? 'Your airports' : 'Near you'} />
      <HorizontalScroller style={styles.carousel} contentContainerStyle={styles.cards}>
        {recentSearches.map((airport) => (
          <View key={airport.id} style={styles.card}>
            <AirportCard airport={airport} label="Recent" />
            <View style={styles.remove}>
              <ButtonIcon
                icon="x-regular"
                size="small"
                color="secondary"
                accessibilityLabel={`Remove ${airport.iataCode} from recent searches`}
                onPress={() => removeFromRecentHistory(airport.id)}
              />
            </View>
          </View>
        ))}
        {others.map((airport) => (
          <View key={airport.id} style={styles.card}>
            <AirportCard airport={airport} />
          </View>
        ))}
      </HorizontalScroller>
    </Box>
  );
}

export default function PriorityPassScreen() {
  const { navigateTo } = useZelkNavigation();
  const [text, setText] = useState('');
  const query = sanitizeSearchInput(text);
  const search = useAirportSearch({ query, lounges_only: true });
  return (
    <Page title="Airport lounges">
      <TextEntrySearch
        label="Find lounges by airport"
        variant="simple"
        placeholder="City or airport"
        leadingContentIcon="magnifying-glass-regular"
        value={text}
        onChangeText={setText}
      />
      <SearchCount search={query} count={search.count} />
      {query ? (
        <SearchResults query={query} search={search} />
      ) : (
        <>
          <LoungeAccess />
          <AirportSuggestions />
          <RowGroup>
            <LinkRow icon="info-regular" title="How it works" onPress={() => navigateTo('PassInstructions')} />
          </RowGroup>
        </>
      )}
    </Page>
  );
}

const MARGIN = LAYOUT.body['margin-standard'];

const styles = StyleSheet.create({
  carousel: { marginHorizontal: -MARGIN },
  cards: { gap: 20, paddingHorizontal: MARGIN },
  /** The maximum is for wide windows. */
  card: { width: LOCATION_CARD_WIDTH, maxWidth: 400 },
  remove: { position: 'absolute', top: 10, right: 10 },
});
