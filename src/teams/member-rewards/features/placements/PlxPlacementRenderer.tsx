import { leadsSomewhere } from '@app/navigation/known-links';
import { useAnnouncedOffers } from '@app/shared/offers/use-announced-offers';
import { ErrorBoundary } from '@app/teams/platform/features/error-boundaries/ErrorBoundary';
import { resolveCarouselCardIcon } from '@core/features/placements/category-context';
import { getValidPlxHeadingDeeplink } from '@core/features/placements/offer-card';
import {
  captureProcessingError,
  ErrorCategory,
  reportProcessingError,
} from '@core/features/placements/processing-errors';
import {
  BottomContentKey,
  type PlxPlacement,
  type PlxPlacementRecord,
  toPlacementRecord,
} from '@core/features/placements/records';
import { resolveBlockVariant } from '@core/features/placements/routing';
import type { PlxOffer, ZelkCategory } from '@core/features/placements/types';
import { type PlacementOfferOptions, usePlacementOffers } from '@core/features/placements/use-placement-offers';
import { useShuffledOffers } from '@core/features/placements/use-shuffled-offers';
import { ZelkEventObjectType } from '@core/services/analytics/product-analytics';
import { reportError } from '@core/services/errors/report-error';
import { openLink } from '@core/services/links/open-link';
import { lazyPart } from '@core/services/navigation/lazy-screen';
import { ErrorState } from '@kit/screen/states';
import { Box } from '@kit/styles/Box';
import { type ReactNode, Suspense, useEffect, useEffectEvent, useState } from 'react';
import { useWindowDimensions } from 'react-native';
import { cardSizeOf, PlacementFilterBar, type PlacementLook, preload, resolveLook } from './blocks';
import PLXComponentV2Skeleton from './parts/PLXComponentV2Skeleton';
import { PlacementHeader } from './parts/PlacementHeader';
import { PlxBlock, type PlxBlockProps } from './parts/PlxBlock';
import { useOfferDetails } from './parts/use-offer-details';
import { onCardInteracted, reportOf } from './tracking';

const SundrelTile = lazyPart(() => import('@app/teams/brand-marketing/features/game/SundrelTile'));

export interface PlxPlacementState {
  isLoading: boolean;
  offerCount: number;
  isError?: boolean;
}

export interface PlxPlacementRendererProps extends Omit<PlacementOfferOptions, 'skip'> {
  item: PlxPlacement;
  /** The heading's link is followed only for "plx". */
  source?: string;
  /** Draws these, which must have been through `transformOffers`, in place of the placement's ranked offers. */
  offers?: PlxOffer[];
  /** Chips that narrow the offers to one category. */
  showFilterBar?: boolean;
  /** Filters by the placement's own `compositeFilters`. */
  applyPresetFilters?: boolean;
  enableLogging?: boolean;
  showHeader?: boolean;
  /** Hides "See all". */
  hideCta?: boolean;
  /** Called with the placement's id. */
  onPLXStateChange?: (placementKey: string, state: PlxPlacementState) => void;
}

const NO_OFFERS: PlxOffer[] = [];

const lookOf = ({ blockDisplayMobile, blockType, blockVariantConfigs }: PlxPlacementRecord): PlacementLook => ({
  displayType: blockDisplayMobile?.blockDisplayType,
  displayTypeVariant: blockDisplayMobile?.variant,
  blockType: blockType?.blockName,
  blockTypeVariant: blockVariantConfigs?.blockTypeVariant,
});

function reportUnknownLook(placementId: string, look: PlacementLook) {
  const message = `Placement "${placementId}" has an unknown layout or block type`;
  captureProcessingError(
    { message, component: 'PlxPlacementRenderer', errorCategory: ErrorCategory.DATA_QUALITY, context: { ...look } },
    reportProcessingError,
  );
}

/** The placement's offers, narrowed by the service to the category that the filter bar has selected. */
function useFilteredOffers(placement: PlxPlacementRecord, props: PlxPlacementRendererProps, skip: boolean) {
  const [chosen, onSelect] = useState<ZelkCategory>();
  const { merchantIdFilter, locationCoordinates, isPlaceAwaited } = props;
  const presets = props.applyPresetFilters ? placement.compositeFilters : undefined;
  const filters = { ...Object.fromEntries(presets?.map(({ key, value }) => [key, value]) ?? []), ...props.filters };
  const options = { merchantIdFilter, locationCoordinates, isPlaceAwaited, filters, skip };

  const all = usePlacementOffers(placement, options);
  const categories = [...new Set(all.offers?.flatMap(({ zelkCategory }) => zelkCategory ?? []))];
  // New offers may lack the category, and then there is no chip to take it back.
  const selected = chosen && categories.includes(chosen) ? chosen : undefined;
  const narrowed = usePlacementOffers(placement, {
    ...options,
    filters: { ...filters, categories: [selected] },
    skip: skip || !selected,
  });
  const wanted = selected ? narrowed : all;
  const count = wanted.isFetching ? undefined : wanted.offers?.length;
  return {
    ...(selected && !narrowed.isLoading ? narrowed : all),
    filterBar: { categories, selected, count, onSelect },
  };
}

function Placement(props: PlxPlacementRendererProps & Pick<PlxBlockProps, 'showDetails'>) {
  const { item, source, showFilterBar, showHeader = true, hideCta, enableLogging, onPLXStateChange } = props;
  const placement = toPlacementRecord(item);
  const { id, heading, blockVariant, blockVariantConfigs } = placement;
  const wanted = lookOf(placement);
  const windowWidth = useWindowDimensions().width;
  const look = resolveLook(wanted, windowWidth);
  const isUnknown = !look && placement.placementType !== 'COMPOSITE';

  // Beside the request. Otherwise the offers, the layout and the card would load one after another.
  const FilterBar = showFilterBar && PlacementFilterBar;
  useEffect(() => [look?.Layout, look?.Card, FilterBar].forEach(preload), [look?.Layout, look?.Card, FilterBar]);

  const query = useFilteredOffers(placement, props, !look || Boolean(props.offers));
  const offers = useShuffledOffers(props.offers ?? query.offers ?? NO_OFFERS, look?.blockType === 'CARD_SUGGESTION');
  useAnnouncedOffers(look?.namesStacked ? offers : offers.map(({ displayConfig }) => ({ displayConfig })));

  const { isLoading, isError, filterBar } = query;
  const offerCount = look ? offers.length : 0;
  const hasOffers = offerCount > 0;
  const reportState = useEffectEvent((key: string, state: PlxPlacementState) => {
    if (isUnknown) reportUnknownLook(key, wanted);
    if (__DEV__ && enableLogging) console.info('[PlxPlacementRenderer]', key, wanted, state);
    onPLXStateChange?.(key, state);
  });
  useEffect(() => reportState(id, { isLoading, offerCount, isError }), [id, isLoading, offerCount, isError]);

  const game = placement.bottomContentKey === BottomContentKey.SUNDREL && (
    <Suspense fallback={null}>
      <SundrelTile />
    </Suspense>
  );
  if (!look) return game;
  const skeleton = <PLXComponentV2Skeleton {...wanted} compactPaginationFooter={!showHeader || !heading} />;
  if (isLoading) return skeleton;
  if (!hasOffers && !query.isError && !filterBar.selected) return game;

  const link = hideCta ? undefined : getValidPlxHeadingDeeplink(source, placement.headingLinkLocation);
  const isHeaderList = look.displayTypeVariant === 'HEADER_LIST';
  const iconName = isHeaderList
    ? resolveCarouselCardIcon(placement.iconName, placement.recommendationModel?.name)
    : placement.iconName;
  const renderHeader = (controls?: ReactNode) => (
    <>
      {showHeader && (
        <PlacementHeader
          heading={heading}
          description={placement.sectionDescription}
          iconName={iconName}
          place={props.locationCoordinates}
          onSeeAll={link && leadsSomewhere(link) ? () => void openLink(link) : undefined}
        >
          {controls}
        </PlacementHeader>
      )}
      {FilterBar && filterBar.categories.length > 1 && <FilterBar {...filterBar} />}
    </>
  );

  const { Layout, Card, blockType } = look;
  const size = cardSizeOf(wanted, look, windowWidth, offers.length);
  const placeOf = (placementPosition: number) => ({
    placementId: id,
    blockType,
    placementPosition,
    totalBlocks: offers.length,
  });
  const variantOf = ({ zelkCategory, valueType }: PlxOffer) =>
    resolveBlockVariant(
      blockVariant?.blockVariantName ?? 'MERCHANT',
      zelkCategory,
      blockVariantConfigs?.variants,
      valueType,
    );

  return (
    <Suspense fallback={skeleton}>
      <Box gap="between-md" testID={`placement-${placement.name ?? id}`}>
        {query.isError && !hasOffers ? (
          <>
            {renderHeader()}
            <ErrorState
              title="We couldn’t load these offers"
              onRetry={query.refetch}
              isRetrying={query.isFetching}
              error={query.error}
            />
          </>
        ) : (
          <Layout
            offers={offers}
            displayTypeVariant={look.displayTypeVariant}
            hasDividers={look.displayType === 'DIVIDER_LIST'}
            cardWidth={size.width}
            renderHeader={renderHeader}
            renderBlock={(offer, index) => (
              <PlxBlock
                Card={Card}
                offer={offer}
                blockType={blockType}
                variant={variantOf(offer)}
                themeMode={placement.themeMode}
                minHeight={size.height}
                opensDetails={look.opensDetails}
                showDetails={props.showDetails}
                place={placeOf(index)}
              />
            )}
            onScrolledTo={(offer, position) =>
              onCardInteracted(offer, ZelkEventObjectType.CAROUSEL, reportOf(placeOf(position)), { placementId: id })
            }
          />
        )}
        {game}
      </Box>
    </Suspense>
  );
}

const Nothing = () => null;

/**
 * One section of a screen: it loads the placement's offers and lays them out. Put it inside a page's side margins;
 * sideways rows reach through them. A placement without offers draws nothing but its game, and one that can't be drawn is reported
 * and left out.
 */
export function PlxPlacementRenderer(props: PlxPlacementRendererProps) {
  const { showDetails, details } = useOfferDetails();
  return (
    <ErrorBoundary
      FallbackComponent={Nothing}
      onError={(error) => {
        reportError(error, { source: 'placement-error-boundary' });
        props.onPLXStateChange?.(props.item.id, { isLoading: false, offerCount: 0 });
      }}
    >
      {/* Offers stay while new ones load, but one merchant's must never show on another's page. */}
      <Placement key={props.merchantIdFilter?.join()} {...props} showDetails={showDetails} />
      {details}
    </ErrorBoundary>
  );
}
