/** A merchant as the search service sends it. */
export interface OmnisearchMerchantResult {
  id: string;
  name: string;
  imageUrl?: string;
  description?: string;
  /** In any case. */
  category?: string;
  deepLink?: string;
  extractiveSummary?: string;
  location?: { neighborhood?: string; distanceMi?: number; lat?: number; lng?: number };
  resultData: {
    cuisine?: string;
    cuisineType?: string;
    rating?: number;
    priceRange?: string;
    logo_url?: string;
    logo_dark_url?: string;
    cover_image_url?: string;
    hero_image_url?: string;
    /**
     * Just its presence counts: any truthy value makes the merchant a group.
     */
    merchant_group?: unknown;
  };
}

/**
 * Flattens the nested result into one level. `location` may be absent and then leaves its fields
 * undefined, but `resultData` is read without a check and must be there. An empty `cuisine` gives
 * way to `cuisineType`, and an empty contextual summary becomes undefined.
 */
export function mapOmnisearchMerchant(result: OmnisearchMerchantResult, contextualSummary?: string) {
  const { id, name, imageUrl, description, category, deepLink, extractiveSummary, location, resultData } = result;
  return {
    id,
    name,
    imageUrl,
    description,
    displayCategory: resultData.cuisine || resultData.cuisineType,
    rating: resultData.rating,
    priceRange: resultData.priceRange,
    neighborhood: location?.neighborhood,
    logoUrl: resultData.logo_url,
    logoDarkUrl: resultData.logo_dark_url,
    coverImageUrl: resultData.cover_image_url,
    heroImageUrl: resultData.hero_image_url,
    extractiveSummary,
    contextualSummary: contextualSummary || undefined,
    distanceMi: location?.distanceMi,
    latitude: location?.lat,
    longitude: location?.lng,
    category,
    isGroup: Boolean(resultData.merchant_group),
    deepLink,
  };
}

/**
 * Derived from the mapper, so a field renamed there fails to compile in `FIELD_NAMES` until it is
 * renamed here too.
 */
export type OmnisearchMerchantViewModel = ReturnType<typeof mapOmnisearchMerchant>;

/** The names by which display configurations know each field. */
const FIELD_NAMES: [keyof OmnisearchMerchantViewModel, ...string[]][] = [
  ['displayCategory', 'cuisine', 'cuisineName'],
  ['rating', 'averageRating'],
  ['priceRange', 'pricing'],
  ['neighborhood', 'location'],
  ['extractiveSummary', 'personalizedDescription'],
  ['imageUrl', 'images'],
  ['logoUrl', 'logo_url'],
  ['logoDarkUrl', 'logo_dark_url'],
  ['heroImageUrl', 'hero_image_url'],
  ['name', 'displayName'],
];

/**
 * Finds the row that holds the name and reads the field that heads it, so "cuisine" gives
 * `displayCategory` and "location" the neighborhood. The cover comes first because it has no row
 * and falls back to the general image. Names without a row, such as "distanceMi", give undefined
 * even though the merchant has that field.
 */
export function getNormalizedField(merchant: OmnisearchMerchantViewModel, name: string) {
  if (name === 'coverImageUrl') return merchant.coverImageUrl || merchant.imageUrl;
  const field = FIELD_NAMES.find((names) => names.includes(name))?.[0];
  return field && merchant[field];
}
