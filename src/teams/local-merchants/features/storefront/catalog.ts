import type { PartnerProduct, PartnerSubcategory } from '@core/features/storefront/types';
import { useContentQuery } from '@core/services/content/use-content-query';
import { useNextPage } from '@core/services-query/use-next-page';
import { useSelector } from 'react-redux';
import { hasCity, STOREFRONT_ZELK_CATEGORIES_QUERY, type StorefrontContentCategory, withCity } from './content';
import { EMPTY_LIST } from './empty-list';
import {
  type CatalogQuery,
  type PartnerLocation,
  useFetchProductAvailabilityQuery,
  useFetchProductFromPartnerQuery,
  useFetchStorefrontBundleByIdQuery,
  useGetPartnersCatalogPagesInfiniteQuery,
  useGetPartnersCatalogQuery,
  useGetPartnersCategoriesQuery,
  useGetStorefrontBundlesQuery,
} from './requests';
import { fulfillmentLocationSelector } from './state';
import { GO_PUFF_PARTNER_NAME } from './texts';

const partnerName = GO_PUFF_PARTNER_NAME;

/** Nothing is asked before the store is known. */
const at = (location: Partial<PartnerLocation>) => location as PartnerLocation;
const isIncomplete = ({ partnerName: name, locationId }: Partial<PartnerLocation>) => !name || !locationId;

export function usePartnerProductsCatalog(query: CatalogQuery & { partnerName: string }, { skip = false } = {}) {
  const locationId = useSelector(fulfillmentLocationSelector);
  const request = useGetPartnersCatalogQuery(
    { ...query, ...at({ ...query, locationId }) },
    { skip: skip || !locationId },
  );
  const { products = EMPTY_LIST } = request.currentData ?? {};
  return {
    products,
    initialLoading: !request.currentData && !request.isError,
    hasProducts: products.length > 0,
    // Products that are already there outlive a failed refetch.
    error: request.currentData ? undefined : request.error,
    onRefresh: () => request.refetch(),
  };
}

export const useGoPuffProductCatalog = (query: CatalogQuery, options?: { skip?: boolean }) =>
  usePartnerProductsCatalog({ partnerName, ...query }, options);

const PAGE_SIZE = 20;

/** The products of a search or a category, more of them with each `loadMore`. */
export function useGoPuffProductPages(query: Omit<CatalogQuery, 'limit' | 'offset'>) {
  const locationId = useSelector(fulfillmentLocationSelector);
  const pages = useGetPartnersCatalogPagesInfiniteQuery(
    { ...query, limit: PAGE_SIZE, ...at({ partnerName, locationId }) },
    { skip: !locationId || query.search === '' },
  );
  const { currentData, isError, hasNextPage, fetchNextPage } = pages;
  const loadMore = useNextPage(pages);
  // One that has moved on in the order since the last page comes again.
  const byId = new Map(
    currentData?.pages.flatMap(({ products }) => products.map((product) => [product.zelkProductId, product])),
  );
  return {
    products: [...byId.values()],
    isLoading: !currentData && !isError,
    isLoadingMore: pages.isFetchingNextPage,
    hasMore: hasNextPage,
    error: isError ? pages.error : undefined,
    retry: () => (currentData ? fetchNextPage() : pages.refetch()),
    refresh: () => pages.refetch(),
    loadMore,
  };
}

interface ProductQuery extends Partial<PartnerLocation> {
  query: { zelkProductIds: string[] };
  skip?: boolean;
}

export function usePartnersProductQuery({ query, skip: isHeld = false, ...location }: ProductQuery) {
  const [first = '', ...others] = query.zelkProductIds;
  const skip = isHeld || !first || !location.locationId;
  const zelkProductIds = [first, ...others].join(',');
  const productApi = useFetchProductFromPartnerQuery({ ...at(location), zelkProductIds }, { skip });
  const availabilityApi = useFetchProductAvailabilityQuery({ ...at(location), zelkProductId: first }, { skip });
  const found = productApi.currentData?.[0];
  const available = availabilityApi.currentData?.available ?? found?.available ?? false;
  const product: PartnerProduct | undefined = found && { ...found, available };
  return { product, productApi, availabilityApi };
}

export const useGoPuffProductQuery = (args: ProductQuery) => usePartnersProductQuery({ partnerName, ...args });

export function useGoPuffCategories() {
  const { data, isLoading, isError, error, refetch } = useGetPartnersCategoriesQuery({ partnerName });
  return {
    categories: data ?? EMPTY_LIST,
    isLoadingCategories: isLoading,
    isErrorCategories: isError,
    errorCategories: error,
    refetchGoPuffCategories: refetch,
  };
}

export function usePartnersBundles(args: Partial<PartnerLocation>) {
  const query = useGetStorefrontBundlesQuery(at(args), { skip: isIncomplete(args) });
  const { currentData, isLoading, isFetching, refetch, error, isError } = query;
  return {
    bundles: currentData ?? EMPTY_LIST,
    isLoading,
    isRefreshing: isFetching && !isLoading,
    refetch,
    error,
    isError,
  };
}

export const useGoPuffBundles = (args: Partial<PartnerLocation>) => usePartnersBundles({ partnerName, ...args });

export function useFetchPartnersBundleById({ bundleId, ...args }: Partial<PartnerLocation> & { bundleId: string }) {
  const query = useFetchStorefrontBundleByIdQuery({ ...at(args), bundleId }, { skip: !bundleId || isIncomplete(args) });
  const { currentData: foundBundle, isLoading, error, refetch, isFetching, isError } = query;
  return { foundBundle, isLoading, error, refetch, isFetching, isError };
}

export const useGoPuffBundleById = (args: Partial<PartnerLocation> & { bundleId: string }) =>
  useFetchPartnersBundleById({ partnerName, ...args });

/** Available products first, each group in the catalog's order. */
export const availableFirst = (products: readonly PartnerProduct[]) => [
  ...products.filter(({ available }) => available),
  ...products.filter(({ available }) => !available),
];

interface FeaturedQuery {
  title: string;
  query: CatalogQuery;
  city?: string;
  productIdToFilterOut?: string;
  skip?: boolean;
}

export function useStorefrontFeaturedQuery({ title, query, city, productIdToFilterOut, skip }: FeaturedQuery) {
  const { products, ...catalog } = useGoPuffProductCatalog(query, { skip });
  const others = products.filter(({ zelkProductId }) => zelkProductId !== productIdToFilterOut);
  return {
    ...catalog,
    products: availableFirst(others),
    sectionTitle: withCity(title, city),
    hasCityWildCard: hasCity(title),
  };
}

interface PartnerShelf {
  id: string;
  title: string;
  level: number;
  displayName: string;
}

export interface StorefrontCategory extends StorefrontContentCategory {
  zelkCategory: string;
  iconName: string;
  partnersAssociatedCategories: PartnerShelf[];
}

/** Each of the program's categories with the partner's subcategories that belong to it. */
export const joinCategories = (
  categories: readonly StorefrontContentCategory[],
  subcategories: readonly PartnerSubcategory[],
): StorefrontCategory[] =>
  categories.flatMap((category) => {
    if (!category.title) return [];
    const key = category.title.toUpperCase().replaceAll(' ', '_');
    return {
      ...category,
      zelkCategory: key,
      iconName: category.iconLink?.derizName || 'zelk-points-fill',
      partnersAssociatedCategories: subcategories
        .filter(({ zelkCategory }) => zelkCategory === key)
        .map(({ id, displayName, level }) => ({ id, title: displayName, level, displayName })),
    };
  });

/** The category that the member came for leads the list. Links name it by the key that editors gave it. */
export function startWithCategory(categories: readonly StorefrontCategory[], wanted = ''): StorefrontCategory[] {
  const isWanted = ({ category, zelkCategory }: StorefrontCategory) =>
    wanted !== '' && [category, zelkCategory].includes(wanted);
  return [...categories.filter(isWanted), ...categories.filter((category) => !isWanted(category))];
}

export function useStorefrontCategories() {
  const content = useContentQuery(STOREFRONT_ZELK_CATEGORIES_QUERY, { useCache: true });
  const { categories, isLoadingCategories, errorCategories, refetchGoPuffCategories } = useGoPuffCategories();
  const allGoPuffCategories = categories
    .flatMap(({ subcategories = [] }) => subcategories)
    .filter(({ hideFromUi }) => !hideFromUi);
  return {
    storefrontCategories: joinCategories(
      content.data?.storefront?.zelkStorefrontCategories ?? EMPTY_LIST,
      allGoPuffCategories,
    ),
    allGoPuffCategories,
    isLoading: content.loading || isLoadingCategories,
    error: content.error ?? errorCategories,
    async refetchCategories() {
      await content.refetch();
      await refetchGoPuffCategories();
    },
  };
}
