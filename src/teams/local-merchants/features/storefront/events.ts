/*
 * Holds the names under which the storefront's events, screens and components are recorded, so
 * that the places that report them share one spelling. The lists don't depend on each other.
 * ComponentName and FsEvent are built by calls when the module loads, and all importers share the
 * results.
 */
import { createFeatureEvents } from '@core/services/events/feature-events';
import { enumOf } from '@core/services/utilities/enum-of';

/** Codes of the product analytics. */
export const StorefrontTrackingEvents = {
  LOCATED_USER_USING_GEOLOCATION: 'storefront-located-user-using-geolocation',
  LOCATED_USER_USING_USER_ADDRESS: 'storefront-located-user-using-user-address',
  UNABLE_FETCH_USER_GEOLOCATION: 'storefront-unable-fetch-user-geolocation',
  UNABLE_TO_REVERSE_GEOLOCATE_COORDINATES: 'storefront-unable-to-reverse-geolocate-coordinates',
  UNABLE_TO_FIND_NEAREST_FULFILLMENT_LOCATION: 'storefront-unable-to-find-nearest-fulfillment-location',
  GOPUFF_DELIVERY_NOT_AVAILABLE: 'storefront-gopuff-delivery-not-available',
  UNABLE_TO_LOCATE_USER_BY_COORDINATES_OR_IP_ADDRESS: 'storefront-unable-to-locate-user-by-coordinates-or-ip-address',
  UNABLE_TO_GET_DELIVERY_INFO_FROM_USER_ADDRESS: 'storefront-unable-to-get-delivery-info-from-user-address',
  FAILED_TO_FIND_NEAREST_FULFILLMENT_LOCATION: 'storefront-failed-to-find-nearest-fulfillment-location',
  VIEWING_STOREFRONT_CATEGORIES: 'viewing-storefront-categories',
  CHANGING_SELECTED_CATEGORY: 'storefront-changing-selected-category',
  VIEWING_STOREFRONT_BUNDLES: 'viewing-storefront-bundles',
  VIEWING_STOREFRONT_CHECKOUT: 'viewing-storefront-checkout',
} as const;

/**
 * The const assertion keeps each value a literal type, so a parameter typed with these values
 * rejects a misspelt screen name.
 */
export const StorefrontTrackingScreens = {
  STOREFRONT_HOME: 'storefront-home',
  STOREFRONT_CATEGORIES: 'storefront-categories',
  STOREFRONT_CART: 'storefront-cart',
} as const;

export const ComponentName = enumOf(
  'FeaturedBundle',
  'Collection',
  'CategoriesVerticalView',
  'StorefrontProductFooter',
  'StorefrontSection',
  'CartFAB',
  'StorefrontCartScreen',
  'StorefrontSearchBlock',
  'CheckoutContent',
);

/**
 * The part before the slash tells what kind of element was pressed, the part after it which one,
 * as in 'button-pressed/place-order'. A key can be renamed within the code alone, while a changed
 * value is recorded as another event.
 */
export const ClickEventName = {
  BundleCardPressed: 'button-pressed/bundle-card',
  AddBundleToCart: 'button-pressed/add-bundle-to-cart',
  AddItemToCart: 'button-pressed/add-item-to-cart',
  CollectionPressed: 'component-pressed/collection',
  ViewCollectionPressed: 'component-pressed/view-collection',
  CategoryPressed: 'component-pressed/category',
  CartPillPressed: 'button-pressed/cart-pill',
  ContinueToCheckout: 'button-pressed/continue-to-checkout',
  PlaceOrder: 'button-pressed/place-order',
} as const;

/** Session-replay events. */
export const FsEvent = createFeatureEvents();

/**
 * The const assertion makes the property read-only and its type the literal 'gopuff'.
 */
export const BRAND = { brand: 'gopuff' } as const;
