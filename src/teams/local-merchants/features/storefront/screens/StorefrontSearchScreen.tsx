import { useZelkSheetControl } from '@app/teams/platform/features/sheets/use-zelk-sheet-control';
import { StorefrontSortKeys } from '@core/features/storefront/types';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { useDebounce } from '@core/services/utilities/use-debounce';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { TextEntrySearch } from '@kit/controls/text-entries/TextEntrySearch';
import { Icon } from '@kit/icons/Icon';
import { SearchCount } from '@kit/screen/SearchCount';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import { Box } from '@kit/styles/Box';
import { Body, Heading } from '@kit/typography/families';
import { useState } from 'react';
import { ScrollView, StyleSheet } from 'react-native';
import { useGoPuffProductPages } from '../catalog';
import { useStorefrontFeaturedSections } from '../content';
import { ProductGrid, SearchContentHeader } from '../parts/ProductGrid';
import { StorefrontSectionDrillInLoading } from '../parts/ProductTile';
import { PageError } from '../parts/page-states';
import { StorefrontPage } from '../parts/StorefrontPage';
import { CategoriesView, StorefrontSection } from '../parts/sections';
import { storefrontStrings } from '../texts';

const SORT_LABELS: Record<StorefrontSortKeys, string> = {
  POPULARITY: 'Most popular',
  PRICE_ASC: 'Price: low to high',
  PRICE_DESC: 'Price: high to low',
};

interface ResultsProps {
  found: ReturnType<typeof useGoPuffProductPages>;
  /** Stays while the member changes the words. */
  sort: StorefrontSortKeys;
  onSort: (sort: StorefrontSortKeys) => void;
}

export function SearchResultsComponent({ found, sort, onSort }: ResultsProps) {
  const { ref, open, close } = useZelkSheetControl();
  const { products, isLoading, isLoadingMore, error, retry, loadMore } = found;
  if (error && products.length === 0) {
    return <PageError title="Search isn’t working right now" onRetry={retry} error={error} />;
  }
  if (isLoading) {
    return (
      <Box px="padding-4xl">
        <StorefrontSectionDrillInLoading />
      </Box>
    );
  }
  return (
    <>
      <ProductGrid
        products={products}
        header={<SearchContentHeader hideSortButton={products.length < 2} onSortPress={open} />}
        isLoadingMore={isLoadingMore}
        onEndReached={loadMore}
        onRetryMore={error ? retry : undefined}
      />
      <SheetPartial ref={ref} accessibilityLabel={storefrontStrings.SORT}>
        <Box gap="between-sm">
          <Heading.Sm>{storefrontStrings.SORT}</Heading.Sm>
          <Box role="radiogroup" aria-label={storefrontStrings.SORT}>
            {Object.values(StorefrontSortKeys).map((key) => (
              <PressTarget
                key={key}
                role="radio"
                aria-checked={key === sort}
                style={styles.option}
                onPress={() => {
                  onSort(key);
                  close();
                }}
              >
                <Body.Md>{SORT_LABELS[key]}</Body.Md>
                {key === sort && <Icon token="check-bold" size="content-sm" />}
              </PressTarget>
            ))}
          </Box>
        </Box>
      </SheetPartial>
    </>
  );
}

/** What to look for, until the member types. */
function Ideas() {
  const { featuredSections } = useStorefrontFeaturedSections();
  const popular = featuredSections.find(({ displayType }) => displayType === 'PRODUCTS');
  return (
    <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.ideas}>
      <CategoriesView />
      {popular && <StorefrontSection sectionInfo={popular} />}
    </ScrollView>
  );
}

export default function StorefrontSearchScreen({ route }: ScreenProps<'StorefrontSearch'>) {
  const [text, setText] = useState(route.params?.initialSearchQuery ?? '');
  const [sort, setSort] = useState<StorefrontSortKeys>(StorefrontSortKeys.POPULARITY);
  const search = useDebounce(text.trim(), 300);
  const found = useGoPuffProductPages({ search, sort });
  return (
    <StorefrontPage title="Search">
      <Box flex={1} gap="between-lg">
        <Box px="padding-4xl">
          <TextEntrySearch
            label="Search the store"
            placeholder="Milk, snacks, dinner"
            variant="simple"
            autoFocus={!text}
            value={text}
            onChangeText={setText}
          />
          <SearchCount
            search={search}
            count={found.isLoading || found.error ? undefined : found.products.length}
            hasMore={found.hasMore}
          />
        </Box>
        {search ? <SearchResultsComponent key={search} found={found} sort={sort} onSort={setSort} /> : <Ideas />}
      </Box>
    </StorefrontPage>
  );
}

const styles = StyleSheet.create({
  ideas: { gap: 28 },
  option: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    minHeight: 52,
    borderRadius: 8,
  },
});
