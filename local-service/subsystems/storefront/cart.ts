import { randomUUID } from 'node:crypto';
import type {
  CartCheckoutPreview,
  DeliveryAddress,
  PartnerCart,
  StorefrontCartItem,
} from '@core/features/storefront/types';
import { z } from 'zod';
import { decline, refuse } from '../../kit/answer.ts';
import type { Exchange, Route } from '../../kit/types.ts';
import { piece, type World } from '../../kit/world.ts';
import { loyaltyUserOf } from '../loyalty/record.ts';
import { isMemberDay } from '../member-day/period.ts';
import { findProduct } from './catalog.ts';
import { requireDeliverable } from './locations.ts';
import { type Costs, type Line, priceLines, toDollars } from './prices.ts';
import { buildingOf, inStock, storeWithId } from './stores.ts';

const VENDOR = 'gopuff';

export interface Cart {
  id: string;
  fulfillmentLocation: number;
  /** In the order in which they were added. */
  items: Line[];
}

/** By member. Placing an order removes the member's cart. */
export const carts = piece('storefrontCarts', (): Record<string, Cart> => ({}));

const toItem = (world: World, cart: Cart, { productId, quantity }: Cart['items'][number]): StorefrontCartItem => {
  const product = findProduct(productId);
  const amount = inStock(world, cart.fulfillmentLocation, productId);
  return {
    zelkProductId: productId,
    quantity,
    title: product.name,
    imageUrl: product.imageUrl,
    unitSize: product.size,
    price: product.priceCents / 100,
    priceInPoint: product.points,
    kind: product.isAlcohol ? 'alcohol' : 'grocery',
    isAgeRestricted: product.isAlcohol,
    available: amount > 0,
    amount,
  };
};

export const toPartnerCart = (world: World, cart: Cart): PartnerCart => ({
  id: cart.id,
  fulfillmentLocation: cart.fulfillmentLocation,
  items: cart.items.map((item) => toItem(world, cart, item)),
});

/** What the cart costs to deliver, in cents. `total` has no tip. */
export function priceCart(world: World, memberId: string, cart: Cart): Costs {
  const isBlue = loyaltyUserOf(world, memberId).currentTierName === 'Blue Tier';
  return priceLines(cart.items, isBlue && !isMemberDay(world));
}

export function cartWithId({ world, memberId }: Pick<Exchange, 'world' | 'memberId'>, cartId: string): Cart {
  const cart = carts(world)[memberId];
  if (cart?.id !== cartId) {
    throw decline('CART_NOT_FOUND', 'This cart is gone.', 404);
  }
  return cart;
}

export const addressBody = z.strictObject({
  addressLine1: z.string().min(1),
  addressLine2: z.string().optional(),
  city: z.string().min(1),
  state: z.string().min(1),
  postalCode: z.string().min(1),
}) satisfies z.ZodType<DeliveryAddress>;

/** Names the first product that the store can't send, by its id unless `describe` says otherwise. */
export function requireStock(world: World, cart: Cart, describe = (productId: string) => productId) {
  for (const { productId, quantity } of cart.items) {
    const left = inStock(world, cart.fulfillmentLocation, productId);
    if (left >= quantity) continue;
    const message =
      left === 0 ? `${describe(productId)} just sold out.` : `Only ${left} left of ${describe(productId)}.`;
    throw decline('ITEM_OUT_OF_STOCK', message, 409);
  }
}

function preview(exchange: Exchange<{ address: DeliveryAddress }>): CartCheckoutPreview {
  const { world, memberId, params, body } = exchange;
  const cart = cartWithId(exchange, params.cartId ?? '');
  requireDeliverable(world, cart.fulfillmentLocation, body.address);
  requireStock(world, cart);
  const store = storeWithId(cart.fulfillmentLocation);
  return {
    costInfo: toDollars(priceCart(world, memberId, cart)),
    items: toPartnerCart(world, cart).items,
    warnings: [],
    store: store && buildingOf(store),
  };
}

function create({ world, memberId, body }: Exchange<{ vendorId: string; fulfillmentLocation: number }>) {
  const { fulfillmentLocation } = body;
  if (!storeWithId(fulfillmentLocation)) throw refuse({ status: 404, code: 'FAILED_TO_HAVE_LOCATION_CENTER' });
  const existing = carts(world)[memberId];
  if (existing?.fulfillmentLocation === fulfillmentLocation) return toPartnerCart(world, existing);
  if (existing && existing.items.length > 0) {
    throw decline('CART_AT_OTHER_STORE', 'Your cart is from another store. Empty it first.', 409);
  }
  const cart: Cart = { id: randomUUID(), fulfillmentLocation, items: [] };
  carts(world)[memberId] = cart;
  return toPartnerCart(world, cart);
}

/** Sets a line's quantity. More than the store has is refused, so that a cart never promises what can't come. */
function setItem(exchange: Exchange<{ quantity: number }>) {
  const { world, params, body } = exchange;
  const cart = cartWithId(exchange, params.cartId ?? '');
  const { id, name } = findProduct(params.zelkProductId);
  const line = cart.items.find(({ productId }) => productId === id);
  const left = inStock(world, cart.fulfillmentLocation, id);
  if (body.quantity > left && body.quantity > (line?.quantity ?? 0)) {
    const message = left === 0 ? `${name} just sold out.` : `Only ${left} left of ${name}.`;
    throw decline('ITEM_OUT_OF_STOCK', message, 409);
  }
  if (line) line.quantity = body.quantity;
  else cart.items.push({ productId: id, quantity: body.quantity });
  cart.items = cart.items.filter(({ quantity }) => quantity > 0);
  return toPartnerCart(world, cart);
}

export const cartRoutes: Route[] = [
  {
    host: 'api',
    method: 'GET',
    path: '/storefront/carts',
    handle({ world, memberId }) {
      const cart = carts(world)[memberId];
      return { cart: cart ? toPartnerCart(world, cart) : null };
    },
  },
  {
    host: 'api',
    method: 'POST',
    path: '/storefront/carts',
    body: z.strictObject({ vendorId: z.literal(VENDOR), fulfillmentLocation: z.number().int().positive() }),
    handle: create,
  },
  {
    host: 'api',
    method: 'PUT',
    path: '/storefront/carts/:cartId/items/:zelkProductId',
    body: z.strictObject({ quantity: z.number().int().min(0).max(99) }),
    handle: setItem,
  },
  {
    host: 'api',
    method: 'DELETE',
    path: '/storefront/carts/:cartId',
    handle({ world, memberId, params }) {
      if (carts(world)[memberId]?.id === params.cartId) delete carts(world)[memberId];
      return {};
    },
  },
  {
    host: 'api',
    method: 'POST',
    path: '/storefront/carts/:cartId/preview',
    body: z.strictObject({ address: addressBody }),
    handle: preview,
  },
];
