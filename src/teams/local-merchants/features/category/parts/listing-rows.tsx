import { FitnessCompactSkeleton, PlxListingResultListSkeleton } from '@app/shared/offers/listing-skeletons';
import { BlockBaseCard } from '@app/teams/member-rewards/features/placements/parts/BlockBaseCard';
import PLXComponentV2Skeleton, {
  LISTING_RESULT_COMPACT_LOADING_ROWS,
} from '@app/teams/member-rewards/features/placements/parts/PLXComponentV2Skeleton';
import { hasNonDefaultFilters, usePlxPlacementFilteredContext } from '@core/features/categories/filter-state';
import type { PlacementMeta } from '@core/features/categories/list-items';
import { useEnrichedOffersWithAiSummary } from '@core/features/categories/merchant-summaries';
import type { CategoryListing } from '@core/features/categories/use-category-listing';
import { type PlxOffer, ZelkCategory } from '@core/features/placements/types';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Button } from '@kit/controls/buttons/Button';
import { LoaderTripleDot } from '@kit/controls/steppers/LoaderTripleDot';
import { Divider } from '@kit/layout/Divider';
import { EmptyState, ErrorState } from '@kit/screen/states';
import { Box } from '@kit/styles/Box';
import { View } from 'react-native';

export { FitnessCompactSkeleton as FitnessCompactCardSkeleton };

const LOADING_ROWS = 4;

export const DiningSpotlightCardSkeleton = () => <PlxListingResultListSkeleton rowCount={LOADING_ROWS} />;

interface LoadingProps {
  category?: ZelkCategory;
  useFallbackLoading?: boolean;
}

export function PlxPlacementFilteredLoading({ category, useFallbackLoading = false }: LoadingProps) {
  if (category === ZelkCategory.DINING || category === ZelkCategory.FITNESS) {
    return (
      <View accessible role="progressbar" aria-label="Loading places">
        {category === ZelkCategory.DINING ? <DiningSpotlightCardSkeleton /> : <FitnessCompactSkeleton />}
      </View>
    );
  }
  if (!useFallbackLoading) return null;
  return (
    <PLXComponentV2Skeleton
      displayType="LIST"
      displayTypeVariant="VERTICAL_LIST"
      blockType="LISTING_RESULT"
      listPlaceholderRowCount={LISTING_RESULT_COMPACT_LOADING_ROWS}
      compactPaginationFooter
      listingResultSkeletonLayout="sectionCard"
    />
  );
}

export const LoadingMoreRow = () => (
  <Box accessible role="progressbar" aria-label="Loading more places" alignItems="center" py="padding-5xl">
    <LoaderTripleDot />
  </Box>
);

export const EmptyPlxFilterResults = ({ studioName, onClear }: { studioName?: string; onClear: () => void }) => (
  <EmptyState
    icon="magnifying-glass-regular"
    title={studioName ? `Nothing available at ${studioName}` : 'No matches'}
    text="Adjust your filters to explore this month's benefits."
    action={{ label: 'Clear filters', onPress: onClear }}
  />
);

/** Stands in for the results when there are none, or when they couldn't be loaded. */
export function NoResults({ listing, studioName }: { listing: CategoryListing; studioName?: string }) {
  const state = usePlxPlacementFilteredContext();
  const { navigateTo } = useZelkNavigation();
  if (listing.isError)
    return <ErrorState title="We couldn’t load these places" onRetry={listing.retry} error={listing.error} />;
  if (
    !hasNonDefaultFilters(state) &&
    !state.effectiveCategoryFilters &&
    !state.activeFilterId &&
    !state.fitnessSelectedDate
  ) {
    return <EmptyState icon="map-pin-regular" title="Nothing here yet" text="Try searching another area." />;
  }
  const query = state.searchState.submittedSearchQuery;
  return (
    <Box gap="between-sm">
      <EmptyPlxFilterResults studioName={studioName} onClear={listing.clear} />
      {query && listing.category && (
        <Button
          content="Search all categories"
          treatment="ghost"
          behavior="fill"
          onPress={() => navigateTo('PlxSearchResults', { query })}
        />
      )}
    </Box>
  );
}

interface CardProps {
  offer: PlxOffer;
  index: number;
  placementMeta: PlacementMeta;
}

/** One result, as the card that its placement names. */
export function MerchantCardRow({ offer, index, placementMeta: { placement, variant, totalBlocks } }: CardProps) {
  const [enriched = offer] = useEnrichedOffersWithAiSummary([offer]);
  return (
    <View testID="listing-result">
      {index > 0 && <Divider />}
      <BlockBaseCard
        item={enriched}
        displayType="LIST"
        blockType={placement.blockType?.blockName}
        blockTypeVariant={placement.blockVariant?.blockVariantConfigs?.blockTypeVariant}
        variant={variant}
        themeMode={placement.themeMode}
        place={{ placementId: placement.id, placementPosition: index, totalBlocks }}
      />
    </View>
  );
}
