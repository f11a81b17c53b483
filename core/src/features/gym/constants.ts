/*
 * Gathers the fixed values of the gym feature: search defaults, images, partner pages and
 * amenities. The partner pages are built on one base address, so changing that base moves
 * membership, tours and terms together, while the terms under the production website stay where
 * they are.
 */
import { getStaticZelkHost, PRODUCTION_WEBSITE } from '@core/services/config/hosts';
import { serviceOrigin } from '@platform/http/service-origin';

// Both brands share these three.
export const LOCATIONS_LIMIT = 20;
/** Where the club search starts when the member's position is unknown. */
export const DEFAULT_NYC_COORDINATES = { latitude: 40.7128, longitude: -74.006 } as const;
/**
 * Used by toSelectedMembership when its caller passes no commitment.
 */
export const DEFAULT_COMMITMENT = '12-mo commitment';

const IMAGES = `${getStaticZelkHost()}/gym`;

export const EQUINOX_FALLBACK_IMAGE_URL = `${IMAGES}/equinox-club.jpg`;
/**
 * An empty variable falls back too, because of `||`. Expo puts the value in at build time, which
 * needs the variable's full name written out like this.
 */
export const EQUINOX_LINK_URL = process.env.EXPO_PUBLIC_EQUINOX_URL || `${serviceOrigin}/-/partner/equinox`;
export const EQUINOX_MEMBERSHIP_URL = `${EQUINOX_LINK_URL}/membership`;
/** Where a club visit is booked. */
export const EQUINOX_TOUR_URL = `${EQUINOX_LINK_URL}/tours`;
export const EQUINOX_TERMS_URL = `${EQUINOX_LINK_URL}/terms`;
export const ZELK_EQUINOX_TERMS_URL = `${PRODUCTION_WEBSITE}/terms/equinox`;

export const ZEPHYR_BRAND_ID = 'zephyr';
export const ZEPHYR_BRAND_IMAGE_URL = `${IMAGES}/zephyr-brand.jpg`;
export const ZEPHYR_FALLBACK_IMAGE_URL = `${IMAGES}/zephyr-club.jpg`;
export const ZEPHYR_LOCATION_PLACEHOLDER_URL = ZEPHYR_FALLBACK_IMAGE_URL;
export const ZEPHYR_CONFIG = { REQUIRE_PAYMENT_FOR_LINKING: false } as const;

export const CORE_AMENITIES_CONFIG = [
  { iconToken: 'pool-regular', label: 'Pool' },
  { iconToken: 'lotus-regular', label: 'Spa' },
  { iconToken: 'dumbell-regular', label: 'Weights' },
  { iconToken: 'person-run-regular', label: 'Cardio' },
] as const;
