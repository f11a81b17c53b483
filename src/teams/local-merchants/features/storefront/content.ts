/*
 * Reads the storefront's texts, sections, categories and pictures from the content service and
 * gives them a shape with fewer nulls. Each query declares the records it expects, and the hooks
 * pass these queries to useContentQuery and unpack the answers. Nearly every field may be null, so
 * a default or undefined takes the place of a missing one, also before the first answer has come.
 * Sections go through toFeaturedSection, which builds their catalog query as well.
 */
import { graphql } from '@core/services/content/graphql';
import { useContentQuery } from '@core/services/content/use-content-query';
import { useSelector } from 'react-redux';
import { EMPTY_LIST } from './empty-list';
import type { CatalogQuery } from './requests';
import { storefrontSelector } from './state';

type Text = string | null;

export interface StorefrontContentCategory {
  id: string;
  title: Text;
  /** Key of the program's category. */
  category: string;
  iconLink: { derizName: Text } | null;
  image: { url: string } | null;
}

interface FeaturedSectionRecord {
  id: string;
  title: Text;
  partnersCategory: Text;
  zelkCategory: Text;
  /**
   * Decides which of the two category fields above filters the section. Null counts as false,
   * which picks partnersCategory.
   */
  useZelkCategoryForFiltering: boolean | null;
  limit: number | null;
  zelkTag: Text;
  categories: StorefrontContentCategory[] | null;
  displayType: Text;
}

interface PictureRecord {
  id: string;
  responsiveImage: { src: string } | null;
}

export const STOREFRONT_HEADLINE_QUERY = graphql<{
  storefront: Record<'storefrontMainHeadline' | 'storefrontSubHeadline' | 'fallbackSubHeadline', Text> | null;
}>(`
  query StorefrontHeadline { storefront { storefrontMainHeadline storefrontSubHeadline fallbackSubHeadline } }
`);

/**
 * Shared by three queries, and has to match StorefrontContentCategory: a field added to that type
 * but not here would be undefined at run time, although its type says otherwise.
 */
const CATEGORY_FIELDS = 'id title category iconLink { derizName } image { url }';

export const STOREFRONT_FEATURED_SECTIONS_QUERY = graphql<{
  storefront: { storefrontFeaturedSections: FeaturedSectionRecord[] | null } | null;
}>(`
  query StorefrontFeaturedSections {
    storefront {
      storefrontFeaturedSections {
        id title partnersCategory zelkCategory useZelkCategoryForFiltering limit zelkTag displayType
        categories { ${CATEGORY_FIELDS} }
      }
    }
  }
`);

export const STOREFRONT_CATEGORIES_QUERY = graphql<{
  storefront: { categories: StorefrontContentCategory[] | null } | null;
}>(`query StorefrontCategories { storefront { categories { ${CATEGORY_FIELDS} } } }`);

export const STOREFRONT_ZELK_CATEGORIES_QUERY = graphql<{
  storefront: { zelkStorefrontCategories: StorefrontContentCategory[] | null } | null;
}>(`query StorefrontZelkCategories { storefront { zelkStorefrontCategories { ${CATEGORY_FIELDS} } } }`);

export const STOREFRONT_BLUE_FREE_DELIVERY_MIN_QUERY = graphql<{
  storefront: { blueFreeDeliveryMin: number | null } | null;
}>('query StorefrontBlueFreeDeliveryMin { storefront { blueFreeDeliveryMin } }');

export const STOREFRONT_VELLORA_FREE_DELIVERY_IMAGE_QUERY = graphql<{
  storefront: { velloraCalendarIcon: PictureRecord | null } | null;
}>('query StorefrontVelloraCalendar { storefront { velloraCalendarIcon { id responsiveImage { src } } } }');

export const STOREFRONT_ORDER_STATUS_BAG_IMAGE_QUERY = graphql<{
  storefront: { orderStatusBagImage: PictureRecord | null } | null;
}>('query StorefrontBagImage { storefront { orderStatusBagImage { id responsiveImage { src } } } }');

export const DEFAULT_MIN_FREE_DELIVERY = 40;

export interface StorefrontFeaturedSection {
  id: string;
  /** May hold "{city}". */
  title: string;
  isUsingZelkCategory: boolean;
  query: CatalogQuery;
  categories: StorefrontContentCategory[];
  displayType: 'PRODUCTS' | 'BUNDLES' | 'COLLECTIONS' | (string & {});
}

/**
 * Just one of the two categories reaches the query, even if the record holds both. With
 * zelkCategory 'snacks', partnersCategory 'p1', a null limit and no tag, a true flag gives {
 * zelkCategory: 'snacks', limit: undefined }, and a false or null one gives { categoryKey: 'p1',
 * limit: undefined }.
 */
export function toFeaturedSection(record: FeaturedSectionRecord): StorefrontFeaturedSection {
  const { id, title, partnersCategory, zelkCategory, limit, zelkTag, categories, displayType } = record;
  const isUsingZelkCategory = record.useZelkCategoryForFiltering ?? false;
  return {
    id,
    title: title ?? '',
    isUsingZelkCategory,
    query: {
      ...(isUsingZelkCategory
        ? { zelkCategory: zelkCategory ?? undefined }
        : { categoryKey: partnersCategory ?? undefined }),
      limit: limit ?? undefined,
      ...(zelkTag && { tag: zelkTag }),
    },
    categories: categories ?? EMPTY_LIST,
    displayType: displayType ?? 'PRODUCTS',
  };
}

const CITY = '{city}';
/**
 * One object for all the hooks, so the options keep their identity from one render to the next.
 */
const cached = { useCache: true };

export const hasCity = (text: string) => text.includes(CITY);
/**
 * Fills in the first placeholder only: 'Fresh in {city}' with 'Hoboken' becomes 'Fresh in
 * Hoboken'. Without a city the text keeps its placeholder. The city goes through a function
 * because replace would read signs such as $& in a plain string as patterns.
 */
export const withCity = (text: string, city?: string) => (city ? text.replace(CITY, () => city) : text);

/** Stands for the city in the titles of sections, also while the place has none. */
export const useCityName = () => useSelector(storefrontSelector).city || 'your area';

/**
 * The default locality holds for undefined alone: an empty string reaches withCity, which then
 * leaves the placeholder in the subheadline.
 */
export function useStorefrontHeadlines({ locality = 'New York' }: { locality?: string } = {}) {
  const { data, loading, error } = useContentQuery(STOREFRONT_HEADLINE_QUERY, cached);
  const { storefrontMainHeadline, storefrontSubHeadline, fallbackSubHeadline } = data?.storefront ?? {};
  return {
    loading,
    error,
    headline: storefrontMainHeadline ?? undefined,
    subheadline: storefrontSubHeadline ? withCity(storefrontSubHeadline, locality) : undefined,
    fallbackSubheadline: fallbackSubHeadline ?? undefined,
  };
}

export function useStorefrontFeaturedSections() {
  const { data, loading, error, refetch } = useContentQuery(STOREFRONT_FEATURED_SECTIONS_QUERY, cached);
  const records = data?.storefront?.storefrontFeaturedSections ?? EMPTY_LIST;
  return { featuredSections: records.map(toFeaturedSection), isLoading: loading, error, refetch };
}

export function useStorefrontCategoriesQuery() {
  const { data, loading, error, refetch } = useContentQuery(STOREFRONT_CATEGORIES_QUERY, cached);
  return { data: data?.storefront?.categories ?? EMPTY_LIST, isLoading: loading, error, refetch };
}

/** The order subtotal from which delivery is free for Blue members. Everyone else always gets it free. */
export function useMinFreeDeliveryQuery() {
  const { data, loading, error, refetch } = useContentQuery(STOREFRONT_BLUE_FREE_DELIVERY_MIN_QUERY, cached);
  // The default applies while the query has no data, be it loading or failed, and where the
  // content holds null. A stored 0 is kept, as ?? replaces just null and undefined.
  const blueFreeDeliveryMin = data?.storefront?.blueFreeDeliveryMin ?? DEFAULT_MIN_FREE_DELIVERY;
  return { blueFreeDeliveryMin, isLoading: loading, error, refetch };
}

/** The calendar on the member day's free delivery card. */
export function useStorefrontVelloraFreeDeliveryCalIcon() {
  const { data, loading, error, refetch } = useContentQuery(STOREFRONT_VELLORA_FREE_DELIVERY_IMAGE_QUERY, cached);
  const image = data?.storefront?.velloraCalendarIcon;
  // A record without a picture source counts as no picture, so whoever gets a calIcon can rely on
  // its src.
  return { calIcon: image?.responsiveImage?.src ? image : undefined, isLoading: loading, error, refetch };
}

/** The shopping bag of the order screen. */
export function useStorefrontOrderStatusBagImage() {
  const { data, loading, error, refetch } = useContentQuery(STOREFRONT_ORDER_STATUS_BAG_IMAGE_QUERY, cached);
  const image = data?.storefront?.orderStatusBagImage;
  // Absence is null here, while the calendar's hook gives undefined.
  return { bagImage: image?.responsiveImage?.src ? image : null, isLoading: loading, error, refetch };
}
