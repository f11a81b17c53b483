import type { Point } from '@core/features/location/distance';
import { createDollarString } from '@core/services/format/money';
import type { MerchantCategoryWord, MerchantEntity, MerchantVariant } from './types';

const CATEGORY_WORDS: readonly MerchantCategoryWord[] = [
  'DINING',
  'TRAVEL',
  'FITNESS',
  'PHARMACY',
  'TRANSPORTATION',
  'SHOPPING',
  'HOME',
  'RIDESHARE',
];

export const BOOKABLE_PROVIDERS = ['resy', 'opentable', 'sevenrooms'];

export type MerchantCategoryToken = `${MerchantCategoryWord}.${'MERCHANT_ENTITY' | 'MERCHANT_GROUP'}`;

/** For `useGetMerchantQuery` with `useCatalogId`, and for filtering offers. */
export const getMerchantCatalogId = ({ id, entityData }: MerchantEntity) => entityData.catalogId ?? id;

export const getMerchantVariant = ({ entityData }: MerchantEntity): MerchantVariant =>
  entityData.childMerchantIds?.length ? 'group' : 'entity';

export const getMerchantDisplayName = ({ resolvedEntityFields, entityData }: MerchantEntity) =>
  resolvedEntityFields?.preferredDisplayName ?? entityData.name;

export const parseCategory = (category: string | undefined) =>
  CATEGORY_WORDS.find((word) => word === category?.toUpperCase());

/** Selects the configuration of the merchant's page; an unknown category has none. */
export function getMerchantCategoryToken(entity: MerchantEntity): MerchantCategoryToken | undefined {
  const category = parseCategory(entity.entityData.category);
  if (!category) return undefined;
  return getMerchantVariant(entity) === 'group' ? `${category}.MERCHANT_GROUP` : `${category}.MERCHANT_ENTITY`;
}

const urlOf = (image: unknown) => (typeof image === 'object' && image !== null && 'url' in image ? image.url : image);

/** The gallery: the cover, then the further images. */
export const getMerchantImageUrls = ({ entityData }: MerchantEntity) =>
  [entityData.coverImageUrl, ...(entityData.additionalImages ?? []).map(urlOf)].filter(
    (url): url is string => typeof url === 'string' && url !== '',
  );

export const getMerchantLogoUrl = ({ entityData }: MerchantEntity, colorScheme: 'light' | 'dark') =>
  (colorScheme === 'dark' && entityData.logoDarkUrl) || entityData.logoUrl || entityData.coverImageUrl;

/** Without finite coordinates a merchant has no pin, no map section and no directions. */
export function getMerchantPosition({ entityData }: MerchantEntity): Point | undefined {
  const { latitude, longitude } = entityData;
  return Number.isFinite(latitude) && Number.isFinite(longitude) ? ({ latitude, longitude } as Point) : undefined;
}

/** "3" becomes "$$$"; a value that is no price level gives nothing. */
export function formatPriceRange(priceRange: string | undefined): string | undefined {
  if (priceRange?.startsWith('$')) return priceRange;
  const level = Number.parseInt(priceRange ?? '', 10);
  return level >= 1 && level <= 4 ? createDollarString(level) : undefined;
}

/** Provider names come in several spellings: "OpenTable", "Open Table", "open_table". */
export const hasBookableProvider = ({ entityData }: MerchantEntity) =>
  (entityData.metadata?.availabilityProviders ?? []).some((name) =>
    BOOKABLE_PROVIDERS.includes(name.toLowerCase().replace(/[^a-z]/g, '')),
  );
