import type {
  SwagCheckout,
  SwagCollection,
  SwagCollectionLink,
  SwagGridProduct,
  SwagHome,
  SwagMedia,
  SwagOrder,
  SwagOrderLine,
  SwagOrdersPage,
  SwagProduct,
  SwagProductOption,
  SwagProductSpec,
  SwagProductVariant,
  SwagShippingAddress,
  SwagWaitlistEntry,
} from '@core/features/merch/types';
import { path } from '@core/services/network/path';
import { retryOnce } from '@core/services/network/retry';
import * as s from '@core/services/network/schema';
import { Svc } from '@core/services-query/svc';
import { zelkApiSlice } from '@core/services-query/zelk-api';
import { withNames, withOptions } from './rules';

const request = (method: 'get' | 'post' | 'put', url: string) => ({
  method,
  url,
  auth: true,
  svc: Svc.MemberMarketplace,
});
/** What guests can see too. */
const publicRequest = (url: string) => ({ ...request('get', url), auth: false });

const productFields = s.object<SwagProduct>({
  id: s.string,
  slug: s.string,
  title: s.string,
  media: s.withDefault(s.list(s.object<SwagMedia>({ url: s.string, variantId: s.optional(s.string) })), []),
  options: s.withDefault(
    s.list(s.object<SwagProductOption>({ name: s.string, values: s.list(s.object({ label: s.string })) })),
    [],
  ),
  specs: s.withDefault(s.list(s.object<SwagProductSpec>({ label: s.string, value: s.string })), []),
  variants: s.list(
    s.object<SwagProductVariant>({
      id: s.string,
      displayName: s.withDefault(s.string, ''),
      optionValues: s.withDefault(s.array(s.string), []),
      priceCents: s.optional(s.number),
      pricePoints: s.optional(s.number),
      minPurchaseQuantity: s.optional(s.number),
      maxPurchaseQuantity: s.optional(s.number),
      limitPerMember: s.optional(s.number),
      availableInventory: s.optional(s.number),
      isSoldOut: s.withDefault(s.boolean, false),
    }),
  ),
});

const productSchema: s.Schema<SwagProduct> = (value, path) => withOptions(withNames(productFields(value, path)));

const gridSchema = s.withDefault<SwagGridProduct[], SwagGridProduct[]>(
  s.list(s.object<SwagGridProduct>({ id: s.string, slug: s.string, title: s.string, imageUrl: s.optional(s.string) })),
  [],
);
const linkSchema = s.object<SwagCollectionLink>({ id: s.string, slug: s.string, title: s.string });

const orderSchema = s.object<SwagOrder>({
  id: s.string,
  orderNumber: s.string,
  placedAt: s.optional(s.dateString),
  lineItems: s.array(
    s.object<SwagOrderLine>({
      id: s.string,
      variantId: s.withDefault(s.string, ''),
      productTitle: s.string,
      quantity: s.number,
      amountCents: s.optional(s.number),
    }),
  ),
  subtotalCents: s.number,
  shippingCents: s.withDefault(s.number, 0),
  taxCents: s.withDefault(s.number, 0),
  creditCents: s.optional(s.number),
  totalCents: s.number,
  totalPoints: s.withDefault(s.number, 0),
});

const checkoutFields = {
  status: s.openEnum('OPEN', 'COMPLETED', 'FAILED', 'CANCELED'),
  // The status alone says that it was placed.
  order: s.dispensable(orderSchema),
  message: s.optional(s.string),
};

const PRODUCTS = 'SwagProducts';
const ORDERS = 'SwagOrders';
const WAITLIST = 'SwagWaitlist';

export interface CheckoutRequest {
  checkoutId: string;
  lines: { variantId: string; quantity: number }[];
  shippingAddress: SwagShippingAddress | null;
}

export const merchApi = zelkApiSlice.enhanceEndpoints({ addTagTypes: [PRODUCTS, ORDERS, WAITLIST] }).injectEndpoints({
  endpoints: (build) => ({
    getSwagHome: build.query<SwagHome, void>({
      query: () => ({
        ...publicRequest('/collection/home'),
        schema: s.object<SwagHome>({
          featured: s.withDefault(s.list(s.object({ type: s.string, title: s.string })), []),
          collections: s.withDefault(s.list(linkSchema), []),
          products: gridSchema,
        }),
      }),
      providesTags: [PRODUCTS],
    }),

    getSwagCollection: build.query<SwagCollection, string>({
      query: (slug) => ({
        ...publicRequest(path`/collection/collections/${slug}`),
        schema: s.counted('products', s.object<SwagCollection>({ title: s.string, products: gridSchema })),
      }),
      providesTags: [PRODUCTS],
    }),

    getSwagProduct: build.query<SwagProduct, string>({
      query: (slug) => ({ ...publicRequest(path`/collection/products/${slug}`), schema: productSchema }),
      providesTags: [PRODUCTS],
    }),

    /** With today's prices and stock. Products that are gone are missing. */
    getSwagProductsOfVariants: build.query<SwagProduct[], string[]>({
      query: (variantIds) => ({
        ...publicRequest('/collection/products'),
        params: { variantIds: variantIds.join(',') },
        schema: s.list(productSchema),
      }),
    }),

    getOrders: build.query<SwagOrdersPage, { limit: number; cursor?: string }>({
      query: (params) => ({
        ...request('get', '/collection/orders'),
        params,
        schema: s.counted(
          'data',
          s.object<SwagOrdersPage>({
            data: s.withDefault(s.list(orderSchema), []),
            pagination: s.object({ hasMore: s.boolean, nextCursor: s.optional(s.string) }),
          }),
        ),
      }),
      providesTags: [ORDERS],
    }),

    getSwagOrder: build.query<SwagOrder, string>({
      query: (orderId) => ({ ...request('get', path`/collection/orders/${orderId}`), schema: orderSchema }),
      providesTags: [ORDERS],
    }),

    getWaitlistEntry: build.query<SwagWaitlistEntry, string>({
      query: (productVariantId) => request('get', path`/collection/waitlist/${productVariantId}`),
      providesTags: [WAITLIST],
    }),

    joinWaitlist: build.mutation<SwagWaitlistEntry, { productVariantId: string }>({
      query: (body) => ({ ...request('post', '/collection/waitlist'), ...retryOnce, body }),
      invalidatesTags: [WAITLIST],
    }),

    /** Makes a page for these lines. Nothing is bought until the member pays on it. */
    openSwagCheckout: build.mutation<SwagCheckout, CheckoutRequest>({
      query: ({ checkoutId, ...body }) => ({
        ...request('put', path`/collection/checkouts/${checkoutId}`),
        body,
        schema: s.object<SwagCheckout>({ ...checkoutFields, url: s.string }),
      }),
    }),

    /** Ends the visit, and says what became of it; `null` if the service has never seen it. */
    closeSwagCheckout: build.mutation<SwagCheckout | null, string>({
      query: (checkoutId) => ({
        ...request('post', path`/collection/checkouts/${checkoutId}/close`),
        schema: s.nullable(s.object<SwagCheckout>(checkoutFields)),
      }),
      invalidatesTags: [PRODUCTS],
    }),
  }),
});

export const { useGetSwagHomeQuery, useGetSwagCollectionQuery, useGetSwagProductQuery, useGetOrdersQuery } = merchApi;
export const { useGetSwagOrderQuery, useGetWaitlistEntryQuery, useJoinWaitlistMutation } = merchApi;
