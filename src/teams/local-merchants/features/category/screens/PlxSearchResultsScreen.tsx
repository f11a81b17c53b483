/*
 * Shows a search listing under the general category token, with a page config that names just the
 * listing and the disclaimers. `useCategoryPage` supplies the rows; the filter bar is taken out of
 * them and drawn first, and the rest goes into the list beneath it. A query from the route is
 * submitted after mounting.
 */
import { NEIGHBORHOOD_CATEGORY_SHEET_TOKEN } from '@core/features/categories/tokens';
import { SEARCH_RESULTS_SCREEN_ID } from '@core/features/placements/screen-ids';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { PageFrame } from '@kit/screen/Page';
import { PageList } from '@kit/screen/PageList';
import { pageColumn } from '@kit/screen/page-layout';
import { useEffect, useEffectEvent } from 'react';
import { StyleSheet, View } from 'react-native';
import { CategoryProviders } from '../parts/CategoryProviders';
import { NO_STICKY_HEADERS } from '../use-category-list';
import { useCategoryPage } from '../use-category-page';

const categoryToken = NEIGHBORHOOD_CATEGORY_SHEET_TOKEN;

/**
 * A module constant, so every render passes the same object.
 */
const config = {
  plxScreenId: SEARCH_RESULTS_SCREEN_ID,
  mainBodyConfig: [{ key: 'plxPlacementFiltered' }, { key: 'plxDisclaimers' }],
};

function Results({ query }: { query?: string }) {
  const { list, listing } = useCategoryPage({ categoryToken, config, clearScope: 'searchResults' });
  // The effect event calls the latest `submit` without making it a dependency. The effect
  // therefore runs on mount and when `query` changes, not on every render, which would submit the
  // linked query again over the member's own search.
  const submit = useEffectEvent(listing.search.submit);
  useEffect(() => {
    if (query) submit(query);
  }, [query]);
  // A list draws its sticky row after all others, so the keyboard would reach the search last.
  const bar = list.data.find(({ type }) => type === 'stickyFilterBar');
  return (
    <>
      {bar && <View style={styles.bar}>{list.renderItem({ item: bar })}</View>}
      <PageList {...list} data={list.data.filter((item) => item !== bar)} stickyHeaderIndices={NO_STICKY_HEADERS} />
    </>
  );
}

/** A search across every category. */
export default function PlxSearchResultsScreen({ route }: ScreenProps<'PlxSearchResults'>) {
  return (
    <CategoryProviders categoryToken={categoryToken}>
      <PageFrame title="Search nearby" leave="close">
        <Results query={route.params?.query} />
      </PageFrame>
    </CategoryProviders>
  );
}

/** The bar brings its own side margins. */
const styles = StyleSheet.create({ bar: { ...pageColumn, paddingHorizontal: 0 } });
