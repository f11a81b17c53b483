/*
 * Turns a merchant of the town into the two shapes that clients receive: a rich entity with
 * pictures, rating and metadata, and a flat record with a one-line address and a booking link.
 * Both conversions only read the merchant and build a new object each time.
 */
import type { MerchantEntity, MerchantRecord } from '@core/features/merchants/types';
import { brandOf } from '../fitness/schedule.ts';
import { DEMO_VIDEO_URL } from '../media/routes.ts';
import { coverUrlOf, galleryUrlsOf, logoUrlOf, type Merchant } from './merchants.ts';

/** Only few restaurants have filmed their place. */
const HERO_VIDEOS: Partial<Record<string, MerchantEntity['entityData']['heroVideo']>> = {
  'chez-odile': { url: DEMO_VIDEO_URL, caption: 'The view from the terrace' },
};

/**
 * The outer `id` is the merchant's own, while the `id` inside `entityData` is the catalog id, so
 * the two must not be swapped in lookups.
 */
export function toMerchantEntity(merchant: Merchant): MerchantEntity {
  const { id, catalogId, name, category, specialty, bookingProvider, amenities } = merchant;
  return {
    id,
    entityData: {
      id: catalogId,
      catalogId,
      name,
      category,
      ...(category === 'DINING' ? { cuisineName: specialty } : { subcategory: specialty }),
      shortDescription: merchant.blurb,
      description: merchant.description,
      coverImageUrl: coverUrlOf(merchant),
      heroVideo: HERO_VIDEOS[id],
      additionalImages: galleryUrlsOf(merchant),
      logoUrl: logoUrlOf(merchant),
      neighborhood: merchant.neighborhood,
      city: merchant.city,
      streetAddress: merchant.street,
      latitude: merchant.latitude,
      longitude: merchant.longitude,
      priceRange: String(merchant.priceLevel),
      averageRating: merchant.rating,
      reviewCount: merchant.reviewCount,
      metadata: {
        availabilityProviders: bookingProvider ? [bookingProvider] : [],
        amenities,
        ...(category === 'FITNESS' && { brand: brandOf(merchant) }),
      },
    },
  };
}

/**
 * Without a booking provider, `booking_provider` is undefined here, whereas the entity has an
 * empty list.
 */
export function toMerchantRecord(merchant: Merchant): MerchantRecord {
  const { id, name, street, city, state, zipCode, latitude, longitude, bookingProvider } = merchant;
  return {
    id,
    name,
    address: `${street}, ${city}, ${state} ${zipCode}`,
    latitude,
    longitude,
    booking_provider: bookingProvider && {
      name: bookingProvider,
      url: `/-/partner/reservations/${bookingProvider}/${id}`,
    },
  };
}
