import type { PlxOffer } from '@core/features/placements/types';

/** The categories that the map, its chips and nearby searches know. */
export enum MerchantCategory {
  Dining = 'DINING',
  Pharmacy = 'PHARMACY',
  Fitness = 'FITNESS',
  Transportation = 'TRANSPORTATION',
  Travel = 'TRAVEL',
}

/** Every category that has a merchant page. */
export type MerchantCategoryWord = `${MerchantCategory}` | 'SHOPPING' | 'HOME' | 'RIDESHARE';

/** "HH:mm". A `closes` at or before `opens` is on the next day. */
export interface OpeningHours {
  opens: string;
  closes: string;
}

export interface MerchantEntityData {
  /** The catalog id that the transfer-partner widgets use. */
  id?: string;
  /** Read it with `getMerchantCatalogId`. */
  catalogId?: string;
  name?: string;
  /** Usually a `MerchantCategoryWord`; the service may add others. */
  category: string;
  subcategory?: string;
  cuisineName?: string;
  shortDescription?: string;
  description?: string;
  coverImageUrl?: string;
  /** Leads the page's gallery. */
  heroVideo?: { url: string; caption?: string };
  /** URLs or `{ url }` objects, and sometimes neither. Read them with `getMerchantImageUrls`. */
  additionalImages?: unknown[];
  logoUrl?: string;
  logoDarkUrl?: string;
  neighborhood?: string;
  city?: string;
  streetAddress?: string;
  state?: string;
  zipCode?: string;
  phoneNumber?: string;
  /** Seven days, Sunday first, in `timeZone`; `null` on a day it is closed. */
  hours?: (OpeningHours | null)[];
  timeZone?: string;
  latitude?: number;
  longitude?: number;
  /** "1" to "4", or dollar signs. */
  priceRange?: string;
  averageRating?: number;
  reviewCount?: number;
  metadata?: {
    /** Names of reservation providers. */
    availabilityProviders?: string[];
    amenities?: unknown[];
    /** A fitness partner's brand key. */
    brand?: string;
  };
  /** Not empty for a group of merchants. */
  childMerchantIds?: string[];
  offers?: (Record<string, unknown> & Pick<PlxOffer, 'campaignId' | 'routing'>)[];
}

/** The catalog's description of one place or brand. */
export interface MerchantEntity {
  id: string;
  entityData: MerchantEntityData;
  resolvedEntityFields?: { preferredDisplayName?: string };
}

export type MerchantVariant = 'entity' | 'group';

/** What the merchant service knows of one merchant. */
export interface MerchantRecord {
  id: string;
  name: string;
  /** On one line. */
  address?: string;
  latitude?: number;
  longitude?: number;
  /** Tables can be booked only when it has a `url`. */
  booking_provider?: { name?: string; url?: string };
}

export interface MerchantArgs {
  merchantId: string;
  /** `merchantId` is a catalog id, not the merchant service's own. */
  useCatalogId?: boolean;
}

export interface NearbyMerchantsArgs {
  latitude: number;
  longitude: number;
  radiusKm: number;
  category?: MerchantCategory;
  limit: number;
  isZelkEmployee?: boolean;
}
