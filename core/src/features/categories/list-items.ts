import { resolveEnvId } from '@core/features/placements/category-display/lookups';
import type { CategoryDisplayKeyItem, PlacementEnvironment } from '@core/features/placements/category-display/types';
import { OfferBlockVariant } from '@core/features/placements/display-types';
import { getOfferKeys } from '@core/features/placements/offer-card';
import type { DisplayScreenPlacement } from '@core/features/placements/records';
import type { ResultDrivenFilter } from '@core/features/placements/requests';
import { type PlxOffer, ZelkCategory } from '@core/features/placements/types';
import type { ReactNode } from 'react';
import { NEIGHBORHOOD_CATEGORY_SHEET_TOKEN } from './tokens';

export interface PlacementMeta {
  placement: DisplayScreenPlacement;
  variant: OfferBlockVariant;
  totalBlocks: number;
}

export type CategorySheetListItem = { key: string } & (
  | { type: 'header' | 'stickyFilterBar'; config: CategoryDisplayKeyItem }
  | { type: 'content'; config?: CategoryDisplayKeyItem }
  | { type: 'interstitial'; children: ReactNode }
  | { type: 'merchantSkeleton' | 'loadingMore' }
  | { type: 'emptyState'; unavailableStudioName?: string }
  | { type: 'merchantCard'; offer: PlxOffer; index: number; placementMeta: PlacementMeta }
);

export const isPlxPlacementKey = (key: string) => key === 'plxPlacement' || key.startsWith('plxPlacement:');

export const isPlxPlacementFilteredConfig = ({ key }: CategoryDisplayKeyItem) => key === 'plxPlacementFiltered';

export function resolvePlxPlacementName(config: CategoryDisplayKeyItem, environment: PlacementEnvironment) {
  if (!isPlxPlacementKey(config.key)) return undefined;
  return resolveEnvId(config.placementSource?.placementName ?? config.placementName, environment) || undefined;
}

interface PlacementFacts {
  plxScreenId?: string;
  environment: PlacementEnvironment;
  placements: readonly DisplayScreenPlacement[];
  /** They are still loading, or couldn't be loaded. */
  mayHaveMorePlacements: boolean;
}

/** A section that names a placement gets a row only if the screen has that placement, or may yet have it. */
export function shouldIncludePlxPlacementSection({
  config,
  ...screen
}: PlacementFacts & { config: CategoryDisplayKeyItem }) {
  if (!isPlxPlacementKey(config.key)) return true;
  const wanted = resolvePlxPlacementName(config, screen.environment);
  if (!wanted || !screen.plxScreenId) return false;
  return screen.mayHaveMorePlacements || screen.placements.some(({ name }) => name === wanted);
}

/** Whether a section of offers will stay empty, and its heading with it. */
function hasNoPlacements(config: CategoryDisplayKeyItem, screen: PlacementFacts) {
  if (config.key === 'plxPlacementArray') return !screen.mayHaveMorePlacements && screen.placements.length === 0;
  return !shouldIncludePlxPlacementSection({ ...screen, config });
}

export function resolveFitnessGroupByVariant(
  category: ZelkCategory | undefined,
  groupBy: unknown,
  fallback: OfferBlockVariant,
): OfferBlockVariant {
  if (category !== ZelkCategory.FITNESS) return fallback;
  return groupBy === 'merchant' ? OfferBlockVariant.MERCHANT : OfferBlockVariant.ITEM;
}

function isBookable({ categoryDetails }: PlxOffer, category?: ZelkCategory) {
  if (category === ZelkCategory.DINING) {
    // As on the cards, a time is free unless the service says otherwise.
    return Boolean(categoryDetails?.availableTimes?.some((slot) => slot.available !== false));
  }
  if (category !== ZelkCategory.FITNESS) return true;
  const [details] = [categoryDetails?.fitness].flat();
  if (!details || details.canBook === false) return false;
  return typeof details.availableSpots !== 'number' || details.availableSpots > 0;
}

export function applyResultFilters(
  offers: readonly PlxOffer[],
  activeKeys: ReadonlySet<string>,
  definitions: readonly ResultDrivenFilter[],
  category?: ZelkCategory,
): readonly PlxOffer[] {
  if (activeKeys.size === 0) return offers;
  const brands = definitions.filter(({ key, type }) => type === 'brand' && activeKeys.has(key));
  const merchantIds = new Set<string | undefined>(brands.flatMap((brand) => brand.merchantIds ?? []));
  return offers.filter(
    (offer) =>
      (merchantIds.size === 0 || merchantIds.has(offer.merchant?.zelkMerchantId)) &&
      (!activeKeys.has('availability') || isBookable(offer, category)),
  );
}

export interface ListingFacts {
  category?: ZelkCategory;
  /** Its placement, its results or the meaning of a search. */
  isLoading: boolean;
  isLoadingMore: boolean;
  /** Before the result filters. */
  unfilteredOffers: readonly PlxOffer[];
  offers: readonly PlxOffer[];
  placementMeta?: PlacementMeta;
  unavailableStudioName?: string;
}

function emptyRow({ category, unfilteredOffers, unavailableStudioName }: ListingFacts): CategorySheetListItem {
  const row = { type: 'emptyState', key: 'emptyState' } as const;
  if (category !== ZelkCategory.FITNESS) return row;
  const onlyStudio = unfilteredOffers.length === 1 ? unfilteredOffers[0]?.merchant?.zelkMerchantName : undefined;
  return { ...row, unavailableStudioName: onlyStudio ?? unavailableStudioName };
}

function listingRows(listing: ListingFacts): CategorySheetListItem[] {
  const { offers, placementMeta } = listing;
  if (listing.isLoading) return [{ type: 'merchantSkeleton', key: 'merchantSkeleton' }];
  if (offers.length === 0) return [emptyRow(listing)];
  if (!placementMeta) return [];
  const keys = getOfferKeys(offers);
  const cards = offers.map(
    (offer, index): CategorySheetListItem => ({
      type: 'merchantCard',
      key: keys[index] ?? '',
      offer,
      index,
      placementMeta,
    }),
  );
  return listing.isLoadingMore ? [...cards, { type: 'loadingMore', key: 'loadingMore' }] : cards;
}

const NEVER_ROWS = ['categoryTitle', 'neighborhoodMap', 'rewardsNetworkToggle', 'velloraTile'];
const LEGACY_ONLY = ['plxPlacement:conditional_vellora', 'plxPlacement:conditional_thisweek', 'plxPlacementRow'];

export interface CategoryListFacts extends PlacementFacts {
  categoryToken: string;
  mainBodyConfig: readonly CategoryDisplayKeyItem[];
  skipHeader?: boolean;
  listing: ListingFacts;
  /** What a listing's `children` draw under the active filter, if anything. */
  renderInterstitial: (config: CategoryDisplayKeyItem) => ReactNode;
}

/** The rows of a category, in order. The headline always stands right above the filter bar, or last without one. */
export function buildCategorySheetItems(facts: CategoryListFacts): CategorySheetListItem[] {
  const { mainBodyConfig, categoryToken } = facts;
  const title = !facts.skipHeader && mainBodyConfig.find(({ key }) => key === 'categoryTitle');
  const items: CategorySheetListItem[] = title ? [{ type: 'header', key: 'header', config: title }] : [];
  const skipped = categoryToken === NEIGHBORHOOD_CATEGORY_SHEET_TOKEN ? [...NEVER_ROWS, ...LEGACY_ONLY] : NEVER_ROWS;
  const headlines: CategorySheetListItem[] = [];

  for (const [index, config] of mainBodyConfig.entries()) {
    if (skipped.includes(config.key)) continue;
    // It announces the section below it.
    const announced = config.key === 'subheadingDescription' ? mainBodyConfig[index + 1] : undefined;
    if (announced && hasNoPlacements(announced, facts)) continue;
    if (isPlxPlacementFilteredConfig(config)) {
      items.push(...headlines.splice(0), { type: 'stickyFilterBar', key: `filterBar-${index}`, config });
      const children = facts.renderInterstitial(config);
      if (children) items.push({ type: 'interstitial', key: `interstitial-${index}`, children });
      items.push(...listingRows(facts.listing));
    } else if (shouldIncludePlxPlacementSection({ ...facts, config })) {
      (config.key === 'aiHeadline' ? headlines : items).push({
        type: 'content',
        key: `${config.key}-${index}`,
        config,
      });
    }
  }
  return [...items, ...headlines];
}

export const displayKeyOf = (item: CategorySheetListItem) => ('config' in item ? item.config?.key : undefined);

export const UPCOMING_DINING_BOOKINGS = 'upcomingDiningBookings';

/** The map sheet's rows: sections only, in the member-day order, with the member's bookings ahead of the offers. */
export function orderMapSheetItems(
  items: readonly CategorySheetListItem[],
  applyLayout: (keys: string[]) => string[],
): CategorySheetListItem[] {
  const keys = items.flatMap((item) => displayKeyOf(item) ?? []);
  const ordered = [...new Set(applyLayout(keys))].flatMap((key) => items.filter((item) => displayKeyOf(item) === key));
  const anchor = ordered.findIndex((item) => displayKeyOf(item)?.startsWith('plxPlacement'));
  ordered.splice(anchor < 0 ? ordered.length : anchor, 0, { type: 'content', key: UPCOMING_DINING_BOOKINGS });
  return ordered;
}
