import { withWidgetBoundary } from '@app/teams/platform/features/error-boundaries/ErrorBoundary';
import type { PartnerProduct, StorefrontBundle } from '@core/features/storefront/types';
import { trackEvent, ZelkEventType } from '@core/services/analytics/product-analytics';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { pluralizeUnit } from '@core/services/text/words';
import { RetryButton } from '@kit/controls/buttons/RetryButton';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { Image } from '@kit/images/Image';
import { HorizontalScroller } from '@kit/layout/HorizontalScroller';
import { SplitRow } from '@kit/layout/SplitRow';
import { useCardWidth } from '@kit/layout/use-card-width';
import { SectionHeading } from '@kit/screen/SectionHeading';
import { Secondary, Strong } from '@kit/screen/text';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { Label } from '@kit/typography/families';
import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { useGoPuffBundles, useStorefrontFeaturedQuery } from '../catalog';
import {
  type StorefrontContentCategory,
  type StorefrontFeaturedSection,
  useCityName,
  useStorefrontCategoriesQuery,
  withCity,
} from '../content';
import { BRAND, ClickEventName, ComponentName, FsEvent, StorefrontTrackingEvents } from '../events';
import { calculateBundleInfo, calculateStockedBundle } from '../rules';
import { fulfillmentLocationSelector } from '../state';
import { PagerCollectionsView } from './campaigns';
import { ProductItemShimmer, ProductTile } from './ProductTile';

const PAGE_MARGIN = 20;
const TILE_WIDTH = 144;

const sectionLog = FsEvent.for('storefront', ComponentName.StorefrontSection);
const bundleLog = FsEvent.for('storefront', ComponentName.FeaturedBundle);
const categoryLog = FsEvent.for('storefront', ComponentName.CategoriesVerticalView);

const ITEMS_AT_ONCE = 10;

/** Draws more of its items as the member gets near them. */
function Carousel<Item>({
  items,
  children,
}: {
  items: readonly Item[];
  children: (item: Item, index: number) => ReactNode;
}) {
  const [count, setCount] = useState(ITEMS_AT_ONCE);
  const drawMore = () => setCount((current) => (current < items.length ? current + ITEMS_AT_ONCE : current));
  return (
    <HorizontalScroller contentContainerStyle={styles.carousel} onEndReached={drawMore}>
      {items.slice(0, count).map(children)}
    </HorizontalScroller>
  );
}

const PLACEHOLDERS = ['0', '1', '2'];

export const LoadingStorefrontSections = () => (
  <View accessible role="progressbar" aria-label="Loading" style={styles.section}>
    <View style={styles.heading}>
      <Skeleton width={160} height={20} />
    </View>
    <View style={styles.placeholders}>
      {PLACEHOLDERS.map((id) => (
        <ProductItemShimmer key={id} />
      ))}
    </View>
  </View>
);

function BundleCard({ bundle }: { bundle: StorefrontBundle }) {
  const { navigateTo } = useZelkNavigation();
  const { radius } = useZelkTheme().newTheme;
  const count = pluralizeUnit({
    count: calculateBundleInfo(bundle).totalUnits,
    singularUnitName: 'item',
    showCount: true,
  });
  const stocked = calculateStockedBundle(bundle);
  return (
    <PressTarget
      style={styles.bundle}
      onPress={() => {
        bundleLog.click(ClickEventName.BundleCardPressed, { ...BRAND, bundleId: bundle.id });
        navigateTo('StorefrontBundles', { bundleId: bundle.id });
      }}
    >
      <Image
        source={bundle.imageUrl}
        behavior="fill-horizontal"
        variant="16:9"
        skeletonBorderRadius={radius['radius-lg']}
      />
      <Strong.Xxs numberOfLines={1}>{bundle.title}</Strong.Xxs>
      <Secondary.Sm tabular>
        {stocked.totalUnits > 0 ? `${count} · ${stocked.formattedTotalPriceInCash}` : count}
      </Secondary.Sm>
    </PressTarget>
  );
}

function BundleSection({ title }: { title: string }) {
  const { bundles, isLoading } = useGoPuffBundles({ locationId: useSelector(fulfillmentLocationSelector) });
  if (isLoading) return <LoadingStorefrontSections />;
  if (bundles.length === 0) return null;
  return (
    <View style={styles.section}>
      <View style={styles.heading}>
        <SectionHeading title={title} />
      </View>
      <Carousel items={bundles}>{(bundle) => <BundleCard key={bundle.id} bundle={bundle} />}</Carousel>
    </View>
  );
}

interface SectionProps {
  sectionInfo: Pick<StorefrontFeaturedSection, 'id' | 'title' | 'query'> & Partial<StorefrontFeaturedSection>;
  productIdToFilterOut?: string;
  onProductPress?: (product: PartnerProduct) => void;
}

function ProductSection({ sectionInfo, productIdToFilterOut, onProductPress }: SectionProps) {
  const { navigateTo } = useZelkNavigation();
  const { data: categories } = useStorefrontCategoriesQuery();
  const city = useCityName();
  const { id, title, query, isUsingZelkCategory, displayType } = sectionInfo;
  const section = useStorefrontFeaturedQuery({ title, query, city, productIdToFilterOut });
  const tileWidth = useCardWidth(TILE_WIDTH);
  const { products, initialLoading, sectionTitle, error, onRefresh } = section;

  function viewCollection() {
    const metadata = { ...BRAND, sectionId: id, sectionTitle, displayType };
    sectionLog.click(ClickEventName.ViewCollectionPressed, metadata);
    if (!isUsingZelkCategory) return navigateTo('StorefrontSectionDrillIn', { sectionId: id });
    const match = categories.find(({ category }) => category === query.zelkCategory);
    navigateTo('StorefrontCategories', { initialZelkCategory: match?.category });
  }

  if (initialLoading) return <LoadingStorefrontSections />;
  if (!error && products.length === 0) return null;
  // A section that stands on its own, such as similar products, has no page of its own.
  const hasPage = displayType && (!isUsingZelkCategory || query.zelkCategory);
  const onSeeAll = hasPage && !error ? viewCollection : undefined;
  return (
    <View style={styles.section}>
      <View style={styles.heading}>
        <SectionHeading title={sectionTitle} onSeeAll={onSeeAll} />
      </View>
      {error ? (
        <SplitRow end={<RetryButton color="secondary" size="small" onRetry={onRefresh} />} style={styles.heading}>
          <Secondary.Sm>These products didn’t load.</Secondary.Sm>
        </SplitRow>
      ) : (
        <Carousel items={products}>
          {(product) => (
            <ProductTile key={product.zelkProductId} product={product} width={tileWidth} onPress={onProductPress} />
          )}
        </Carousel>
      )}
    </View>
  );
}

export const StorefrontSection = withWidgetBoundary(function StorefrontSection(props: SectionProps) {
  const { displayType, categories = [] } = props.sectionInfo;
  const title = withCity(props.sectionInfo.title, useCityName());
  if (displayType === 'COLLECTIONS') return <PagerCollectionsView title={title} collections={categories} />;
  return displayType === 'BUNDLES' ? <BundleSection title={title} /> : <ProductSection {...props} />;
});

export function useOpenCategory() {
  const { navigateTo } = useZelkNavigation();
  return (category: string) => {
    navigateTo('StorefrontCategories', { initialZelkCategory: category });
    const metadata = { ...BRAND, category };
    const code = StorefrontTrackingEvents.VIEWING_STOREFRONT_CATEGORIES;
    trackEvent(ZelkEventType.OBJECT_CLICK, { code, objectType: 'BUTTON', metadata }).catch(() => {});
    categoryLog.click(ClickEventName.CategoryPressed, metadata);
  };
}

function CategoryTile({ category }: { category: StorefrontContentCategory }) {
  const open = useOpenCategory();
  return (
    <PressTarget onPress={() => open(category.category)} style={styles.category}>
      <Image source={category.image?.url} width={72} height={72} skeletonBorderRadius={36} />
      <Label.Sm numberOfLines={2} maxFontSizeMultiplier={1.2} style={styles.label}>
        {category.title}
      </Label.Sm>
    </PressTarget>
  );
}

/** The store's aisles in two rows that scroll together. */
export function CategoriesView() {
  const { data } = useStorefrontCategoriesQuery();
  if (data.length === 0) return null;
  const half = Math.ceil(data.length / 2);
  return (
    <Carousel items={data.slice(0, half)}>
      {(category, index) => {
        const below = data[half + index];
        return (
          <View key={category.id} style={styles.pair}>
            <CategoryTile category={category} />
            {below && <CategoryTile category={below} />}
          </View>
        );
      }}
    </Carousel>
  );
}

const styles = StyleSheet.create({
  section: { gap: 12, paddingBottom: 28 },
  heading: { paddingHorizontal: PAGE_MARGIN },
  carousel: { gap: 12, paddingHorizontal: PAGE_MARGIN },
  placeholders: { flexDirection: 'row', gap: 12, paddingHorizontal: PAGE_MARGIN, overflow: 'hidden' },
  bundle: { width: 260, gap: 4, borderRadius: 16 },
  pair: { gap: 8 },
  category: { width: 84, alignItems: 'center', gap: 6, borderRadius: 12 },
  /** Room for two lines, so that the rows stay level. */
  label: { textAlign: 'center', minHeight: 36 },
});
