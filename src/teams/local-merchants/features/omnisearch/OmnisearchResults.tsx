import type { SearchTexts } from '@core/features/categories/texts';
import { effectiveLocationCoordinatesSelector, homeCoordinatesSelector } from '@core/features/location/state';
import type { Coordinates } from '@core/features/location/types';
import { mapOmnisearchMerchant, type OmnisearchMerchantViewModel } from '@core/features/placements/omnisearch-merchant';
import type { IconToken } from '@kit/icons/icon-token';
import { SearchCount } from '@kit/screen/SearchCount';
import { Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { MerchantResultRow, PhraseRow, SearchSubmitRow, SkeletonRow } from './parts/rows';
import { type SearchLocation, useLogVAISEventMutation } from './requests';
import { useOmnisearchDebounced } from './use-omnisearch';

const SKELETON_ROWS = [1, 2, 3, 4, 5];

/** The given place, else where the member is or their home. */
function useSearchLocation(near?: Coordinates | null): SearchLocation | undefined {
  const places = [near, useSelector(effectiveLocationCoordinatesSelector), useSelector(homeCoordinatesSelector)];
  const { latitude, longitude } = places.find((place) => place?.latitude != null && place.longitude != null) ?? {};
  return latitude == null || longitude == null ? undefined : { lat: latitude, lng: longitude };
}

const Section = ({ title, isBusy, children }: { title: string; isBusy?: boolean; children: ReactNode }) => (
  <View role="group" aria-label={title} aria-busy={isBusy}>
    <Secondary.Xs style={styles.sectionTitle}>{title}</Secondary.Xs>
    {children}
  </View>
);

interface Props {
  searchText: string;
  /** What the search is around; the member without it. */
  near?: Coordinates | null;
  /** Without one, every category is searched. */
  category?: string;
  recentSearches: readonly string[];
  texts: SearchTexts;
  onSubmit: (query: string) => void;
  onSelectMerchant: (merchant: OmnisearchMerchantViewModel) => void;
}

/** What stands under a search field while the member types: earlier and suggested searches, then matching places. */
export function OmnisearchResults(props: Props) {
  const { searchText, near, category, onSubmit, onSelectMerchant, texts, recentSearches } = props;
  const location = useSearchLocation(near);
  const { merchants, isLoading, hasFailed, searchId } = useOmnisearchDebounced({ searchText, location, category });
  const [logEvent] = useLogVAISEventMutation();
  const query = searchText.trim();

  const renderPhrases = (title: string, icon: IconToken, list: readonly string[]) =>
    list.length > 0 && (
      <Section title={title}>
        {list.map((phrase) => (
          <PhraseRow key={phrase} icon={icon} phrase={phrase} onPress={() => onSubmit(phrase)} />
        ))}
      </Section>
    );

  if (!query) {
    const unused = texts.suggestions.filter((phrase) => !recentSearches.includes(phrase));
    return (
      <View style={styles.list}>
        {/* So that it counts for the first search, too, when that is dictated in one go. */}
        <SearchCount search="" />
        {renderPhrases('Recent searches', 'clock-regular', recentSearches)}
        {renderPhrases(texts.suggestionsTitle, 'sparkle-regular', unused)}
      </View>
    );
  }

  function select(merchant: OmnisearchMerchantViewModel, position: number) {
    void logEvent({ eventType: 'result-click', searchId, merchantId: merchant.id, position });
    onSelectMerchant(merchant);
  }

  const places = merchants.filter((result) => result?.resultData).map((result) => mapOmnisearchMerchant(result));
  const hasRows = isLoading || places.length > 0;
  return (
    <View style={styles.list}>
      {/* That there are none is said below. */}
      <SearchCount search={query} count={isLoading ? undefined : places.length || undefined} />
      <SearchSubmitRow query={query} onPress={() => onSubmit(query)} />
      {hasRows && (
        <Section title="Places" isBusy={isLoading}>
          {isLoading
            ? SKELETON_ROWS.map((row) => <SkeletonRow key={row} />)
            : places.map((place, index) => (
                <MerchantResultRow key={place.id} merchant={place} onPress={() => select(place, index)} />
              ))}
        </Section>
      )}
      {!hasRows && searchId && !hasFailed && (
        <Box role="status" style={styles.empty}>
          <Strong.Xs>No places found</Strong.Xs>
          <Secondary.Sm style={styles.centered}>
            Check the spelling, or try a cuisine, a class or a kind of store.
          </Secondary.Sm>
        </Box>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  list: { flexGrow: 1, paddingTop: 16 },
  sectionTitle: { paddingVertical: 8 },
  empty: { alignItems: 'center', gap: 6, marginTop: 48, paddingHorizontal: 24 },
  centered: { textAlign: 'center' },
});
