import { REWARD_BALANCE_TAGS } from '@core/features/checkout/requests';
import {
  type CartCheckoutPreview,
  type Coordinates,
  type DeliveryAddress,
  type DeliveryContact,
  type DeliveryCredit,
  type FulfillmentCenterRecord,
  OrderStatusEnum,
  type PartnerCart,
  type PartnerCategory,
  type PartnerProduct,
  type PartnerSubcategory,
  type StorefrontBundle,
  type StorefrontCartItem,
  type StorefrontOrderRecord,
  type StorefrontOrderRequest,
  type StorefrontSortKeys,
} from '@core/features/storefront/types';
import { path } from '@core/services/network/path';
import { retryOnce, retryOptions } from '@core/services/network/retry';
import * as s from '@core/services/network/schema';
import { toInstant } from '@core/services/time/date-time';
import { sortBy } from '@core/services/utilities/sort-by';
import { Svc } from '@core/services-query/svc';
import { zelkApiSlice } from '@core/services-query/zelk-api';

/** Takes no absent values: they would be written as "undefined". */
export function urlEncodeQueryParams(params: Record<string, unknown>): string {
  const pairs = Object.entries(params)
    .map(([key, value]) => [encodeURIComponent(key), encodeURIComponent(String(value))])
    .filter(([key]) => key);
  return pairs.length > 0 ? `?${pairs.map((pair) => pair.join('=')).join('&')}` : '';
}

const withoutAbsent = (params: object) =>
  Object.fromEntries(Object.entries(params).filter(([, value]) => value !== undefined && value !== null));

export interface PartnerLocation {
  partnerName: string;
  /** Id of the store that serves the delivery address. */
  locationId: number;
}

export interface CatalogQuery {
  /** The program's category. */
  zelkCategory?: string;
  /** The partner's own subcategory. */
  categoryKey?: string;
  tag?: string;
  limit?: number;
  offset?: number;
  search?: string;
  sort?: StorefrontSortKeys;
}

export interface CatalogPage {
  products: PartnerProduct[];
  /** Of all pages. */
  total?: number;
  /** With those that can't be read. */
  sentCount: number;
}

export interface FulfillmentLookup extends Coordinates, DeliveryAddress {
  locality?: string;
}

/** Positive: the store's id. Negative: no delivery to this place. 0: no answer. */
export interface NearestFulfillmentLocation extends Partial<FulfillmentCenterRecord> {
  id: number;
}

const request = (method: 'get' | 'post' | 'put' | 'delete', url: string, body?: object) => ({
  method,
  url,
  auth: true,
  svc: Svc.MemberMarketplace,
  ...(body ? { body: { ...body } } : {}),
});

const read = (url: string, params: object = {}) => request('get', url + urlEncodeQueryParams(withoutAbsent(params)));

const productSchema = s.object<PartnerProduct>({
  zelkProductId: s.string,
  name: s.string,
  price: s.number,
  priceInPoint: s.number,
});

const bundleSchema = s.object<StorefrontBundle>({
  id: s.string,
  title: s.string,
  bundleItems: s.array(s.object({ product: productSchema, quantity: s.number })),
});

// Members choose a subcategory by its name.
const categorySchema = s.object<PartnerCategory>({
  subcategories: s.optional(s.list(s.object<PartnerSubcategory>({ id: s.string, displayName: s.string }))),
});

const lineFields = { zelkProductId: s.string, title: s.string, quantity: s.number };

const cartItemsSchema = s.array(
  s.object<StorefrontCartItem>({
    ...lineFields,
    price: s.number,
    // Where the cart doesn't say how many there are, the store refuses what it doesn't have.
    amount: s.withDefault(s.number, Number.POSITIVE_INFINITY),
  }),
);

const cartSchema = s.object<PartnerCart>({
  id: s.string,
  fulfillmentLocation: s.optional(s.number),
  items: s.withDefault(cartItemsSchema, []),
});

const amountSchema = s.optional(s.number);
const pointSchema = s.object<Coordinates>({ latitude: s.number, longitude: s.number });

const previewSchema = s.object<CartCheckoutPreview>({
  costInfo: s.object<CartCheckoutPreview['costInfo']>({
    subtotal: amountSchema,
    deliveryFee: amountSchema,
    smallOrderFee: amountSchema,
    fees: amountSchema,
    tax: amountSchema,
    // Taken for 0, it would let the member order for the tip alone.
    total: s.number,
  }),
  items: s.optional(s.array(s.object<StorefrontCartItem>(lineFields))),
  warnings: s.withDefault(s.array(s.string), []),
  store: s.dispensable(pointSchema),
});

const orderFields = {
  id: s.string,
  status: s.openEnum(...Object.values(OrderStatusEnum)),
  deliveryEtaStart: s.dispensable(s.dateString),
  placedAt: s.dispensable(s.dateString),
  costInfo: s.withDefault(s.object({ tax: s.optional(s.number), total: s.optional(s.number) }), {}),
  items: s.optional(s.list(s.object<StorefrontCartItem>({ title: s.string, quantity: s.number }))),
  contact: s.dispensable(s.object<DeliveryContact>({ name: s.string, phoneNumber: s.string })),
  home: s.dispensable(pointSchema),
  store: s.dispensable(pointSchema),
  driver: s.dispensable(
    s.object<NonNullable<StorefrontOrderRecord['driver']>>({
      latitude: s.number,
      longitude: s.number,
      arrivesInSeconds: s.optional(s.number),
    }),
  ),
};

export const orderSchema = s.object<StorefrontOrderRecord>(orderFields);
export const placedOrderSchema = s.receipt<StorefrontOrderRecord>(orderFields);

const readOrders = s.list(orderSchema);

/** Newest first, whatever the service's order: the storefront follows the first one. */
const ordersSchema: s.Schema<StorefrontOrderRecord[]> = (value, place) =>
  sortBy(readOrders(value, place), ({ placedAt = 0 }) => -toInstant(placedAt));

const readCatalog = ({ partnerName, ...params }: PartnerLocation & CatalogQuery) => ({
  ...read(path`/storefront/partners/${partnerName}/catalog`, params),
  schema: s.counted(
    'products',
    s.object<Omit<CatalogPage, 'sentCount'>>({
      products: s.withDefault(s.list(productSchema), []),
      total: s.optional(s.number),
    }),
  ),
});

/** Where an order is sent, directly or by way of the card vault. */
export const ORDERS_PATH = '/storefront/orders';

export const storefrontApi = zelkApiSlice
  .enhanceEndpoints({ addTagTypes: ['StorefrontOrders', 'StorefrontCart', 'StorefrontPreview', 'StorefrontCredits'] })
  .injectEndpoints({
    endpoints: (build) => ({
      /** Newest first. */
      getStorefrontOrders: build.query<{ orders: StorefrontOrderRecord[] }, void>({
        query: () => ({ ...read(ORDERS_PATH), schema: s.object({ orders: s.withDefault(ordersSchema, []) }) }),
        providesTags: ['StorefrontOrders'],
      }),
      getStorefrontOrderById: build.query<StorefrontOrderRecord, { orderId: string }>({
        query: ({ orderId }) => ({ ...read(path`/storefront/orders/${orderId}`), schema: orderSchema }),
        providesTags: ['StorefrontOrders'],
      }),

      /** For an order that no card pays for; the others go through the card vault. */
      placeStorefrontOrder: build.mutation<
        Partial<StorefrontOrderRecord>,
        { order: StorefrontOrderRequest; headers: Record<string, string> }
      >({
        query: ({ order, headers }) => ({
          ...request('post', ORDERS_PATH, order),
          extraHeaders: headers,
          stepUpContext: 'payment',
          schema: placedOrderSchema,
        }),
      }),
      getDeliveryCredits: build.query<{ credits: DeliveryCredit[] }, void>({
        query: () => ({
          ...read('/storefront/credits'),
          schema: s.object({
            credits: s.withDefault(
              s.list(
                s.object<DeliveryCredit>({ id: s.string, amount: s.number, endTime: s.dispensable(s.dateString) }),
              ),
              [],
            ),
          }),
        }),
        providesTags: ['StorefrontCredits'],
      }),

      getPartnersCategories: build.query<PartnerCategory[], { partnerName: string }>({
        query: ({ partnerName }) => ({
          ...read(path`/storefront/partners/${partnerName}/categories`),
          schema: s.list(categorySchema),
        }),
      }),
      getPartnersCatalog: build.query<CatalogPage, PartnerLocation & CatalogQuery>({ query: readCatalog }),
      /** The same in pages, for a list of any length: the service limits how many it sends at once. */
      getPartnersCatalogPages: build.infiniteQuery<CatalogPage, PartnerLocation & CatalogQuery, number>({
        infiniteQueryOptions: {
          initialPageParam: 0,
          getNextPageParam({ sentCount, total = Number.POSITIVE_INFINITY }, _pages, offset) {
            const next = offset + sentCount;
            return sentCount > 0 && next < total ? next : undefined;
          },
        },
        query: ({ queryArg, pageParam: offset }) => readCatalog({ ...queryArg, offset }),
      }),
      fetchProductFromPartner: build.query<PartnerProduct[], PartnerLocation & { zelkProductIds: string }>({
        query: ({ partnerName, ...params }) => ({
          ...read(path`/storefront/partners/${partnerName}/products`, params),
          schema: s.list(productSchema),
        }),
      }),
      fetchProductAvailability: build.query<{ available: boolean }, PartnerLocation & { zelkProductId: string }>({
        query: ({ partnerName, zelkProductId, ...params }) => ({
          ...read(path`/storefront/partners/${partnerName}/products/${zelkProductId}/availability`, params),
          schema: s.object({ available: s.boolean }),
        }),
      }),
      getStorefrontBundles: build.query<StorefrontBundle[], PartnerLocation>({
        query: ({ partnerName, ...params }) => ({
          ...read(path`/storefront/partners/${partnerName}/bundles`, params),
          schema: s.list(bundleSchema),
        }),
      }),
      fetchStorefrontBundleById: build.query<StorefrontBundle, PartnerLocation & { bundleId: string }>({
        query: ({ partnerName, bundleId, ...params }) => ({
          ...read(path`/storefront/partners/${partnerName}/bundles/${bundleId}`, params),
          schema: bundleSchema,
        }),
      }),

      getStorefrontCart: build.query<{ cart: PartnerCart | null }, { vendorId: string }>({
        query: (params) => ({
          ...read('/storefront/carts', params),
          schema: s.object({ cart: s.nullable(cartSchema) }),
        }),
        providesTags: ['StorefrontCart'],
      }),
      /** The member's cart at the store, an existing one included. */
      createStorefrontCart: build.mutation<PartnerCart, { vendorId: string; fulfillmentLocation: number }>({
        query: (cart) => ({ ...request('post', '/storefront/carts', cart), schema: cartSchema }),
      }),
      /** Answers with the whole cart, or nothing. A quantity of 0 removes the line. */
      setStorefrontCartItem: build.mutation<
        PartnerCart | undefined,
        { cartId: string; zelkProductId: string; quantity: number }
      >({
        query: ({ cartId, zelkProductId, quantity }) => ({
          ...request('put', path`/storefront/carts/${cartId}/items/${zelkProductId}`, { quantity }),
          schema: s.orElse(cartSchema, undefined),
        }),
        invalidatesTags: ['StorefrontPreview'],
      }),
      deleteStorefrontCart: build.mutation<void, { cartId: string }>({
        query: ({ cartId }) => ({ ...request('delete', path`/storefront/carts/${cartId}`), ...retryOptions }),
        invalidatesTags: ['StorefrontCart', 'StorefrontPreview'],
      }),
      getCartCheckoutPreview: build.query<CartCheckoutPreview, { cartId: string; address: DeliveryAddress }>({
        query: ({ cartId, address }) => ({
          ...request('post', path`/storefront/carts/${cartId}/preview`, { address }),
          schema: previewSchema,
        }),
        providesTags: ['StorefrontPreview'],
      }),

      findFulfillmentLocation: build.mutation<NearestFulfillmentLocation, FulfillmentLookup>({
        query: (location) => ({
          ...request('post', '/storefront/locations/nearest', withoutAbsent(location)),
          ...retryOnce,
          schema: s.object<NearestFulfillmentLocation>({
            id: s.number,
            timezone: s.dispensable(s.timeZone),
            deliveryHours: s.dispensable(s.object({ openFrom: s.dateString, openTo: s.dateString })),
          }),
        }),
      }),
      geocodeStorefrontAddress: build.mutation<Coordinates, object>({
        query: (address) => ({
          ...request('post', '/storefront/locations/geocode', address),
          ...retryOnce,
          schema: pointSchema,
        }),
      }),
      reverseGeocodeStorefront: build.mutation<{ address: FulfillmentLookup | null }, Coordinates>({
        query: (point) => read('/storefront/locations/reverse', point),
      }),
      geocodeStorefrontPlace: build.mutation<{ coordinates?: Coordinates }, { placeId: string; sessionToken: string }>({
        query: ({ placeId, sessionToken }) => read(path`/storefront/places/${placeId}`, { sessionToken }),
      }),
    }),
  });

export const refreshDeliveryCredits = () => storefrontApi.util.invalidateTags(['StorefrontCredits']);

export const refreshAfterOrder = () =>
  storefrontApi.util.invalidateTags(['StorefrontOrders', 'StorefrontCredits', ...REWARD_BALANCE_TAGS]);

export const {
  useGetDeliveryCreditsQuery,
  useGetStorefrontOrdersQuery: useGetOrdersQuery,
  useLazyGetStorefrontOrdersQuery: useLazyGetOrdersQuery,
  useGetStorefrontOrderByIdQuery: useGetOrderByIdQuery,
  useLazyGetStorefrontOrderByIdQuery: useLazyGetOrderByIdQuery,
  useGetPartnersCategoriesQuery,
  useGetPartnersCatalogQuery,
  useGetPartnersCatalogPagesInfiniteQuery,
  useFetchProductFromPartnerQuery,
  useFetchProductAvailabilityQuery,
  useGetStorefrontBundlesQuery,
  useFetchStorefrontBundleByIdQuery,
  useGetStorefrontCartQuery,
  useGetCartCheckoutPreviewQuery,
  useFindFulfillmentLocationMutation,
  useGeocodeStorefrontAddressMutation,
  useReverseGeocodeStorefrontMutation,
  useGeocodeStorefrontPlaceMutation,
} = storefrontApi;
