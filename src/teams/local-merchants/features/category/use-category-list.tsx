import { useSheetControl } from '@app/shared/tabs/sheet-control';
import { useAuth } from '@core/features/auth/selectors';
import { type ClearScope, clearFilters, usePlxPlacementFilteredContext } from '@core/features/categories/filter-state';
import {
  buildCategorySheetItems,
  type CategorySheetListItem,
  displayKeyOf,
  orderMapSheetItems,
} from '@core/features/categories/list-items';
import type { CategoryPage } from '@core/features/categories/section-props';
import { getNeighborhoodCategorySheetToken, resolveCategorySheetToken } from '@core/features/categories/tokens';
import { useCategoryConfig } from '@core/features/categories/use-category-config';
import { useCategoryListing } from '@core/features/categories/use-category-listing';
import { normalizeBrandKey } from '@core/features/fitness/brands';
import type { Point } from '@core/features/location/distance';
import { activeCategoryTokenSelector } from '@core/features/map/state';
import { useVellora } from '@core/features/member-day/use-vellora';
import { useVelloraConditionalFilter } from '@core/features/member-day/use-vellora-conditional-filter';
import { getMainBodyDisplayKeys } from '@core/features/placements/category-display/lookups';
import type { PlacementEnvironment } from '@core/features/placements/category-display/types';
import { usePLXScreenPlacements } from '@core/features/placements/requests';
import { useMarketplaceRedesignEnabled } from '@core/services/content/navigation-tabs';
import { useRouteParams } from '@core/services/navigation/use-zelk-navigation';
import { SearchCount } from '@kit/screen/SearchCount';
import type { ColorToken } from '@kit/theme/color-tokens';
import { useEffect, useEffectEvent } from 'react';
import { useSelector } from 'react-redux';
import type { LinkedFilters } from './linked-filters';
import { CategoryRow } from './parts/CategoryRow';
import { getSectionView, resolveInterstitialChildren } from './sections/registry';

export const NO_STICKY_HEADERS: number[] = [];

interface SheetOptions extends Pick<CategoryPage, 'isPlaceAwaited'> {
  environment?: PlacementEnvironment;
  locationCoordinates?: Point | null;
  /** For a list whose host shows the title. */
  skipHeader?: boolean;
  /** What the list stands on. */
  background?: ColorToken;
}

export interface CategoryListOptions extends SheetOptions, Pick<CategoryPage, 'categoryToken' | 'scrollToSection'> {
  onClose?: () => void;
  clearScope?: ClearScope;
  /** In place of the token's configuration. */
  config?: Pick<CategoryPage, 'plxScreenId' | 'mainBodyConfig'>;
}

const keyExtractor = ({ key }: CategorySheetListItem) => key;

const hasView = (item: CategorySheetListItem) =>
  item.type !== 'content' || Boolean(getSectionView(displayKeyOf(item) ?? item.key));

/** A title whose sections were all left out. */
const isNotOrphanedTitle = (item: CategorySheetListItem, index: number, items: CategorySheetListItem[]) =>
  !item.key.startsWith('sectionTitle') || !/^(divider|sectionTitle)/.test(items[index + 1]?.key ?? 'divider');

/** Offers are ranked for a member, so a guest gets the way to the categories and an invitation. */
function guestBodyOf(body: CategoryPage['mainBodyConfig']) {
  // This section has an invitation of its own.
  const invitation = body.find(({ key }) => key === 'linkLyftAccount') ?? { key: 'signInInvitation' };
  const kept = body.filter(({ key, filterTarget }) => key === 'categoryTitle' || filterTarget === 'categorySheets');
  return [...kept, invitation];
}

/** A filter with a block of its own leads straight to it: the sections above the filters would push it out of sight. */
function withBlockInSight(items: CategorySheetListItem[]) {
  const [bar = -1] = stickyIndices(items);
  const hasBlock = items.some(({ type }) => type === 'interstitial');
  return hasBlock ? items.filter(({ type }, index) => index >= bar || type === 'header') : items;
}

function stickyIndices(items: CategorySheetListItem[]) {
  const index = items.findIndex(({ type }) => type === 'stickyFilterBar');
  return index < 0 ? NO_STICKY_HEADERS : [index];
}

/**
 * A category as the props of a list. Call it inside a `PlxPlacementFilteredProvider` and draw the list inside a
 * `FilterProvider`. The rows bring their own side margins.
 */
export function useCategorySheetFlatList(options: CategoryListOptions) {
  const { categoryToken, environment = 'production', skipHeader, onClose, scrollToSection, isPlaceAwaited } = options;
  const { background = 'element/background/surface', clearScope = 'list' } = options;
  const locationCoordinates = options.locationCoordinates ?? undefined;
  const ownConfig = useCategoryConfig({ categoryToken });
  const { plxScreenId, mainBodyConfig: memberBody } = options.config ?? ownConfig;
  const mainBodyConfig = useAuth().isAuthenticated ? memberBody : guestBodyOf(memberBody);
  const screen = usePLXScreenPlacements(plxScreenId);
  const place = { locationCoordinates, isPlaceAwaited };
  const page = { categoryToken, plxScreenId, environment, mainBodyConfig, ...place, scrollToSection };
  const listing = useCategoryListing({ ...page, coordinates: locationCoordinates, clearScope });

  const data = withBlockInSight(
    buildCategorySheetItems({
      ...page,
      skipHeader,
      listing,
      placements: screen.data?.placements ?? [],
      mayHaveMorePlacements: screen.isLoading || (screen.isError && !screen.data),
      renderInterstitial: ({ children }) => resolveInterstitialChildren(children, listing.activeFilterId),
    })
      .filter(hasView)
      .filter(isNotOrphanedTitle),
  );

  return {
    data,
    keyExtractor,
    renderItem: ({ item }: { item: CategorySheetListItem }) => (
      <CategoryRow item={item} page={page} listing={listing} background={background} onClose={onClose} />
    ),
    stickyHeaderIndices: stickyIndices(data),
    filterKey: listing.choiceKey,
    // Not in the filter bar, which a list draws twice while it sticks.
    ListHeaderComponent: (
      <SearchCount
        key={categoryToken}
        search={listing.choiceKey}
        count={listing.isLoading || listing.isError ? undefined : listing.offers.length}
        hasMore={listing.hasMore}
      />
    ),
    onEndReached: listing.loadMore,
    listing,
  };
}

const hasFilterButton = (categoryToken: string, id: string) =>
  getMainBodyDisplayKeys(categoryToken).some(({ placementNames = {} }) => Object.hasOwn(placementNames, id));

/** A link may name a quick filter or a brand to start with. It wins over whatever was chosen before. */
export function useLinkedFilters(categoryToken: string, { filter, brand }: LinkedFilters = {}) {
  const state = usePlxPlacementFilteredContext();
  const follow = useEffectEvent(() => {
    if (filter || brand) clearFilters(state, 'everything');
    const brandKey = brand ? normalizeBrandKey(brand) : null;
    // A brand without a button is a quick filter, such as Equinox. Otherwise nothing could take it back.
    const isButton = brandKey !== null && hasFilterButton(categoryToken, brandKey);
    state.setDeeplinkQuickFilterKey(filter ?? (isButton ? null : brandKey));
    if (isButton) state.setActiveFilterId(brandKey);
  });
  // The link may arrive before its category does, and a change of category resets the filters.
  useEffect(() => follow(), [filter, brand, categoryToken]);
}

/** The Nearby tab's category sheet. It shows the map's active category unless it is given one. */
export function useCategorySheetFlatListProps(options: SheetOptions & { categoryToken?: string } = {}) {
  const activeToken = useSelector(activeCategoryTokenSelector);
  const categoryToken = resolveCategorySheetToken(
    useMarketplaceRedesignEnabled(),
    options.categoryToken ?? activeToken,
  );
  useLinkedFilters(categoryToken, useRouteParams<'NeighborhoodHome'>());
  const { openNeighborhoodSheet } = useSheetControl();
  const { listing: _listing, ...list } = useCategorySheetFlatList({
    ...options,
    categoryToken,
    clearScope: 'sheet',
    onClose: openNeighborhoodSheet,
  });
  return list;
}

/** The sheet over the map: the neighborhood's sections. */
export function useMapSheetFlatListProps(options: Omit<SheetOptions, 'skipHeader'> = {}) {
  const isRedesign = useMarketplaceRedesignEnabled();
  const { applyVelloraLayout } = useVelloraConditionalFilter(useVellora().velloraPeriod);
  const list = useCategorySheetFlatList({ ...options, categoryToken: getNeighborhoodCategorySheetToken(isRedesign) });
  const data = orderMapSheetItems(list.data, applyVelloraLayout).filter(hasView);
  return {
    data,
    keyExtractor,
    renderItem: list.renderItem,
    stickyHeaderIndices: isRedesign ? stickyIndices(data) : NO_STICKY_HEADERS,
  };
}
