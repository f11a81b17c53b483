import { trackEvent, ZelkEventType } from '@core/services/analytics/product-analytics';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { ChipGroup } from '@kit/controls/chips/ChipGroup';
import { ChipSelect } from '@kit/controls/chips/ChipSelect';
import { SearchCount } from '@kit/screen/SearchCount';
import { Box } from '@kit/styles/Box';
import { useEffect, useState } from 'react';
import { type StorefrontCategory, startWithCategory, useGoPuffProductPages, useStorefrontCategories } from '../catalog';
import { StorefrontTrackingEvents, StorefrontTrackingScreens } from '../events';
import { ProductGrid } from '../parts/ProductGrid';
import { PageError, PageGone, ProductGridLoading } from '../parts/page-states';
import { StorefrontPage } from '../parts/StorefrontPage';

const SETTLING_MS = 850;

interface ProductsProps {
  category: StorefrontCategory;
  shelf?: string;
  onSelectShelf: (id?: string) => void;
  isSettling: boolean;
}

function CategoryProducts({ category, shelf, onSelectShelf, isSettling }: ProductsProps) {
  const { zelkCategory, partnersAssociatedCategories: shelves } = category;
  const catalog = useGoPuffProductPages(shelf ? { categoryKey: shelf } : { zelkCategory });
  const { products, isLoading, isLoadingMore, hasMore, error, retry, refresh, loadMore } = catalog;
  const hasFailed = error !== undefined && products.length === 0;
  return (
    <Box flex={1} gap="between-md">
      {shelves.length > 1 && (
        <Box px="padding-4xl">
          <ChipGroup key={category.id} layout="row">
            <ChipSelect content="All" isSelected={!shelf} onPress={() => onSelectShelf(undefined)} />
            {shelves.map(({ id, title }) => (
              <ChipSelect key={id} content={title} isSelected={shelf === id} onPress={() => onSelectShelf(id)} />
            ))}
          </ChipGroup>
        </Box>
      )}
      <SearchCount
        search={shelf ?? category.id}
        count={isLoading || hasFailed ? undefined : products.length}
        hasMore={hasMore}
      />
      {hasFailed && <PageError title="These products didn’t load" onRetry={retry} error={error} />}
      {isLoading && <ProductGridLoading />}
      {!hasFailed && !isLoading && (
        <ProductGrid
          key={shelf ?? zelkCategory}
          products={products}
          isLoadingMore={isLoadingMore}
          onEndReached={loadMore}
          onRetryMore={error ? retry : undefined}
          // Until the choice has settled, a pull on the new list would be one on the old.
          onRefresh={isSettling ? undefined : refresh}
        />
      )}
    </Box>
  );
}

export default function StorefrontCategoriesScreen({ route }: ScreenProps<'StorefrontCategories'>) {
  const { storefrontCategories, isLoading, error, refetchCategories } = useStorefrontCategories();
  const [chosenId, setChosenId] = useState<string>();
  const [shelf, setShelf] = useState<string>();
  const categories = startWithCategory(storefrontCategories, route.params?.initialZelkCategory);
  const [isSettling, setIsSettling] = useState(false);
  const selected = categories.find(({ id }) => id === chosenId) ?? categories[0];

  useEffect(() => {
    if (!isSettling) return undefined;
    const timer = setTimeout(() => setIsSettling(false), SETTLING_MS);
    return () => clearTimeout(timer);
  }, [isSettling]);

  function select({ id }: StorefrontCategory) {
    setChosenId(id);
    setShelf(undefined);
    setIsSettling(true);
    const metadata = { screen: StorefrontTrackingScreens.STOREFRONT_CATEGORIES, zelkCategory: id };
    const code = StorefrontTrackingEvents.CHANGING_SELECTED_CATEGORY;
    trackEvent(ZelkEventType.OBJECT_CLICK, { code, objectType: 'BUTTON', metadata }).catch(() => {});
  }

  return (
    <StorefrontPage title={selected?.title ?? 'Categories'} onRetry={refetchCategories}>
      {!selected && isLoading && <ProductGridLoading />}
      {!selected && !isLoading && error && (
        <PageError title="We couldn’t load the categories" onRetry={refetchCategories} error={error} />
      )}
      {!selected && !isLoading && !error && <PageGone title="This store has no categories right now" />}
      {selected && (
        <Box flex={1} gap="between-md">
          <Box px="padding-4xl">
            <ChipGroup layout="row">
              {categories.map((category) => (
                <ChipSelect
                  key={category.id}
                  content={category.title ?? ''}
                  isSelected={category === selected}
                  onPress={() => select(category)}
                />
              ))}
            </ChipGroup>
          </Box>
          <CategoryProducts category={selected} shelf={shelf} onSelectShelf={setShelf} isSettling={isSettling} />
        </Box>
      )}
    </StorefrontPage>
  );
}
