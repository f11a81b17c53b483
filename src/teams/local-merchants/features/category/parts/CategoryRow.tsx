import { SIDE_MARGIN } from '@app/shared/listing-filters/styles';
import { ListingFilterBar } from '@app/teams/local-merchants/features/listing-filters/ListingFilterBar';
import { withWidgetBoundary } from '@app/teams/platform/features/error-boundaries/ErrorBoundary';
import type { CategorySheetListItem } from '@core/features/categories/list-items';
import { MerchantSummaryContext } from '@core/features/categories/merchant-summaries';
import type { CategoryPage, CategorySectionProps } from '@core/features/categories/section-props';
import type { CategoryListing } from '@core/features/categories/use-category-listing';
import { PlxFootnoteScreenProvider } from '@core/features/placements/footnotes';
import { Box } from '@kit/styles/Box';
import type { ColorToken } from '@kit/theme/color-tokens';
import { type ReactNode, Suspense } from 'react';
import { StyleSheet, View } from 'react-native';
import { LinkAccountCardSkeleton } from '../../../parts/feature-cards';
import { getSectionView } from '../sections/registry';
import { CategoryTitle } from './CategoryHeader';
import { LoadingMoreRow, MerchantCardRow, NoResults, PlxPlacementFilteredLoading } from './listing-rows';

/** The space below it is a gap to an empty view, so a section that draws nothing leaves none. */
const Spaced = ({ isTight, children }: { isTight?: boolean; children: ReactNode }) => (
  <Box gap={isTight ? 'between-xs' : 'between-2xl'} style={styles.inset}>
    <Suspense fallback={<LinkAccountCardSkeleton />}>{children}</Suspense>
    <View />
  </Box>
);

/** These introduce the row below them. */
const TIGHT_SECTIONS = /^(aiHeadline|subheadingDescription|sectionTitle)/;

const Section = withWidgetBoundary(function Section(props: CategorySectionProps) {
  const SectionView = getSectionView(props.config.key);
  if (!SectionView) return null;
  return (
    <Spaced isTight={TIGHT_SECTIONS.test(props.config.key)}>
      <SectionView {...props} />
    </Spaced>
  );
});

interface Props {
  item: CategorySheetListItem;
  page: CategoryPage;
  listing: CategoryListing;
  background: ColorToken;
  onClose?: () => void;
}

function Content({ item, page, listing, background, onClose }: Props) {
  switch (item.type) {
    case 'header':
      return <CategoryTitle categoryToken={page.categoryToken} onClose={onClose} />;
    case 'content':
      return <Section {...page} config={item.config ?? { key: item.key }} />;
    case 'stickyFilterBar':
      return <ListingFilterBar categoryToken={page.categoryToken} listing={listing} background={background} />;
    case 'interstitial':
      return <Spaced>{item.children}</Spaced>;
    case 'merchantSkeleton':
      return (
        <Spaced>
          <PlxPlacementFilteredLoading category={listing.category} useFallbackLoading />
        </Spaced>
      );
    case 'emptyState':
      return (
        <Spaced>
          <NoResults listing={listing} studioName={item.unavailableStudioName} />
        </Spaced>
      );
    case 'merchantCard':
      return (
        <View style={[styles.inset, item.index === listing.offers.length - 1 && styles.lastCard]}>
          <MerchantSummaryContext value={listing.summaries}>
            <MerchantCardRow offer={item.offer} index={item.index} placementMeta={item.placementMeta} />
          </MerchantSummaryContext>
        </View>
      );
    case 'loadingMore':
      return <LoadingMoreRow />;
  }
}

/** One row of a category list. It brings its own side margins. */
export const CategoryRow = (props: Props) => (
  <PlxFootnoteScreenProvider categoryToken={props.page.categoryToken}>
    <Content {...props} />
  </PlxFootnoteScreenProvider>
);

const styles = StyleSheet.create({
  inset: { paddingHorizontal: SIDE_MARGIN },
  /** Apart from the section that follows the results. */
  lastCard: { paddingBottom: 16 },
});
