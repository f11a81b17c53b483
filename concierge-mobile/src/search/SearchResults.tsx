import type { ConciergeSearchResult } from '@core/features/concierge/types';
import { useAppDispatch } from '@core/features/store/hooks';
import { useLatestAnswer } from '@core/services/submission/latest-answer';
import { SearchCount } from '@kit/screen/SearchCount';
import { Secondary } from '@kit/screen/text';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { useConciergePadding } from '../cards/states';
import type { SearchResultContext } from '../provider/callbacks';
import { SilentErrorBoundary } from '../SilentErrorBoundary';
import { assistantApi } from '../service/assistant-api';
import { selectConcierge } from '../state';
import { SECTION_TITLES } from '../texts';
import { MerchantResultItem, MerchantResultItemSkeleton, RouteResultItem, SearchResultItemSkeleton } from './rows';
import { summaryKeyOf, useContextualSummaries } from './use-contextual-summaries';

export type OnResultPress = (result: ConciergeSearchResult, context: SearchResultContext) => void;

interface SectionProps {
  title: string;
  results: ConciergeSearchResult[];
  searchQuery: string;
  onResultPress: OnResultPress;
  /** Merchants whose summary is still being written. */
  pendingIds?: string[];
}

function Section({ title, results, searchQuery, onResultPress, pendingIds }: SectionProps) {
  if (results.length === 0) return null;
  return (
    <SilentErrorBoundary key={searchQuery}>
      <Secondary.Xs isHeading numberOfLines={1} style={styles.header}>
        {title}
      </Secondary.Xs>
      {results.map((item, merchantIndex) => {
        const { id, category, resultType, description, extractiveSummary } = item;
        const context = {
          searchQuery,
          merchantIndex,
          category,
          resultType,
          contextualDescription: description,
          extractiveDescription: extractiveSummary,
        };
        const press = () => onResultPress(item, context);
        if (resultType !== 'merchant') return <RouteResultItem key={id} item={item} onPress={press} />;
        const summary = { summaryKey: summaryKeyOf(id, searchQuery), isSummaryLoading: pendingIds?.includes(id) };
        return <MerchantResultItem key={id} item={item} onPress={press} {...summary} />;
      })}
    </SilentErrorBoundary>
  );
}

/** What matches the text in the welcome view's composer. */
export function SearchResults({ onResultPress }: { onResultPress: OnResultPress }) {
  const dispatch = useAppDispatch();
  const searchQuery = useSelector((state) => selectConcierge(state).welcomeInput.value.trim());
  const {
    answer = [],
    isAsking,
    error,
  } = useLatestAnswer(searchQuery, (query: string) =>
    dispatch(assistantApi.endpoints.searchConcierge.initiate({ query }, { subscribe: false })).unwrap(),
  );
  const shared = { searchQuery, onResultPress };
  const ask = { resultType: 'action', id: 'ask', name: SECTION_TITLES.ASK_CONCIERGE, description: `“${searchQuery}”` };
  const ofType = (type: string) => answer.filter(({ resultType }) => resultType === type);
  const merchants = ofType('merchant');
  const pendingIds = useContextualSummaries(merchants, searchQuery);
  const others = answer.filter(({ resultType }) => !['action', 'routes', 'merchant'].includes(resultType));

  return (
    <ScrollView
      keyboardShouldPersistTaps="handled"
      contentContainerStyle={{ paddingHorizontal: useConciergePadding() }}
    >
      {/* To a question that is being written, “No results” would read like an answer. */}
      <SearchCount search={searchQuery} count={answer.length || undefined} />
      <Section {...shared} title={SECTION_TITLES.ACTIONS} results={[ask]} />
      <Section {...shared} title={SECTION_TITLES.ROUTES} results={ofType('routes')} />
      <Section {...shared} title={SECTION_TITLES.MERCHANTS} results={merchants} pendingIds={pendingIds} />
      <Section {...shared} title={SECTION_TITLES.BENEFITS} results={others} />
      {isAsking && (
        <View accessible role="progressbar" aria-label="Searching">
          <SearchResultItemSkeleton />
          <MerchantResultItemSkeleton />
          <MerchantResultItemSkeleton variant={2} />
        </View>
      )}
      {error ? (
        <Secondary.Sm style={styles.header}>Search isn’t available right now, but you can still ask.</Secondary.Sm>
      ) : null}
    </ScrollView>
  );
}

const styles = StyleSheet.create({ header: { marginTop: 12 } });
