import type {
  SwagFeaturedItem,
  SwagOrder,
  SwagProduct,
  SwagProductVariant,
  SwagShippingAddress,
} from '@core/features/merch/types';
import { formatAddressTwoLines } from '@core/features/storefront/shipping';
import { formatPoints } from '@core/services/format/amounts';
import { getInitialsFromFullName } from '@core/services/format/initials';
import { asCents, formatCents } from '@core/services/format/money';
import { spellOutCode } from '@core/services/text/words';
import { formatDate } from '@core/services/time/date-pattern';
import { ownValue } from '@core/services/utilities/own-value';
import type { CheckoutConfirmationData, SwagCartItem, SwagOrderGroup } from './types';

const HIGHEST_QUANTITY = 99;

/** The maximum is finite and never below the minimum. */
export function getVariantQuantityBounds(variant: SwagProductVariant) {
  const { minPurchaseQuantity, maxPurchaseQuantity, limitPerMember, availableInventory = 0 } = variant;
  const minQuantity = minPurchaseQuantity ?? 1;
  const caps = [
    availableInventory > 0 ? availableInventory : Number.POSITIVE_INFINITY,
    maxPurchaseQuantity ?? Number.POSITIVE_INFINITY,
    limitPerMember ?? Number.POSITIVE_INFINITY,
  ];
  const bound = Math.max(minQuantity, Math.min(...caps));
  return { minQuantity, maxQuantity: Number.isFinite(bound) ? bound : HIGHEST_QUANTITY };
}

export const clampQuantity = (
  quantity: number,
  { minQuantity, maxQuantity }: Pick<SwagCartItem, 'minQuantity' | 'maxQuantity'>,
) => Math.min(Math.max(quantity, minQuantity), maxQuantity);

/** A variant without a name is called by its options, or by its place among the others. */
export const withNames = (product: SwagProduct): SwagProduct => ({
  ...product,
  variants: product.variants.map((variant, index) => ({
    ...variant,
    displayName: variant.displayName || variant.optionValues.join(' / ') || `Option ${index + 1}`,
  })),
});

/** Where variants have no values for the product's options, the member chooses among them by their names. */
export function withOptions(product: SwagProduct): SwagProduct {
  const { options, variants } = product;
  const isListed = variants.every(({ optionValues }) => optionValues.length === options.length);
  if (isListed && (options.length > 0 || variants.length < 2)) return product;
  return {
    ...product,
    options: [{ name: 'Choose one', values: variants.map(({ displayName }) => ({ label: displayName })) }],
    variants: variants.map((variant) => ({ ...variant, optionValues: [variant.displayName] })),
  };
}

/**
 * The variant that choosing `value` leads to. The other choices stay if it comes with them; else they change to those of
 * a variant that can be bought.
 */
export function findVariantWith(
  variants: readonly SwagProductVariant[],
  { optionValues: chosen }: SwagProductVariant,
  option: number,
  value: string,
): SwagProductVariant | undefined {
  const offered = variants.filter(({ optionValues }) => optionValues[option] === value);
  const keepsOthers = ({ optionValues }: SwagProductVariant) =>
    optionValues.every((own, index) => index === option || own === chosen[index]);
  return offered.find(keepsOthers) ?? offered.find(({ isSoldOut }) => !isSoldOut) ?? offered[0];
}

/** The quantity stays as given; the cart clamps it. */
export function buildSwagCartItem(product: SwagProduct, variant: SwagProductVariant, quantity: number): SwagCartItem {
  const picture = product.media.find(({ variantId }) => variantId === variant.id) ?? product.media[0];
  return {
    variantId: variant.id,
    productId: product.id,
    productSlug: product.slug,
    productTitle: product.title,
    variantDisplayName: variant.displayName,
    thumbnailUrl: picture?.url ?? null,
    priceCents: variant.priceCents,
    pricePoints: variant.pricePoints,
    redemptionTypes: variant.redemptionTypes,
    quantity,
    ...getVariantQuantityBounds(variant),
  };
}

interface SavedAddress {
  lineOne?: string;
  /** The second line, such as an apartment. */
  name?: string;
  city?: string;
  state?: string;
  zip?: string;
}

/** `null` if the address or the name is incomplete. */
export function getSwagCheckoutShippingAddress(
  address: SavedAddress | null | undefined,
  recipientName: string,
): SwagShippingAddress | null {
  const { lineOne, name, city, state, zip } = address ?? {};
  const trimmedName = recipientName.trim();
  if (!lineOne || !city || !state || !zip || !trimmedName) return null;
  return {
    recipientName: trimmedName,
    street1: lineOne,
    street2: name || null,
    city,
    state,
    postalCode: zip,
    country: 'US',
  };
}

const describeItem = ({ productTitle, variantDisplayName }: SwagCartItem) => `${productTitle} (${variantDisplayName})`;

/**
 * The cart with today's prices and limits, and what changed, for the member. A line keeps its place. What has sold out
 * leaves the cart; with `isIncomplete`, a product that is missing from the list may be one that couldn't be read.
 */
export function updateCartItems(items: SwagCartItem[], products: SwagProduct[], isIncomplete = false) {
  const changes: string[] = [];
  const current = items.flatMap((item) => {
    const product = products.find(({ id }) => id === item.productId);
    const variant = product?.variants.find(({ id }) => id === item.variantId);
    if (!variant && isIncomplete) return [item];
    if (!product || !variant || variant.isSoldOut) {
      changes.push(`${describeItem(item)} sold out.`);
      return [];
    }
    const built = buildSwagCartItem(product, variant, item.quantity);
    const quantity = clampQuantity(item.quantity, built);
    if (quantity !== item.quantity) changes.push(`You can now buy ${quantity} of ${describeItem(item)}.`);
    if (built.priceCents !== item.priceCents || built.pricePoints !== item.pricePoints) {
      changes.push(`${describeItem(item)} is now ${formatPrice(built)}.`);
    }
    return { ...built, quantity };
  });
  return { items: current, changes };
}

interface Price {
  priceCents?: number;
  pricePoints?: number;
}

/** "$38.00 or 6,910 pts" */
export function formatPrice({ priceCents, pricePoints }: Price, quantity = 1): string {
  return [
    priceCents !== undefined && formatCents(asCents(priceCents * quantity)),
    pricePoints !== undefined && `${formatPoints(pricePoints * quantity)} pts`,
  ]
    .filter(Boolean)
    .join(' or ');
}

/** Asks the image service for a sharp picture. */
export const optimizeCollectionImageUrl = (url: string) =>
  `${url}${url.includes('?') ? '&' : '?'}q=90&dpr=3&sharp=3&auto=format`;

/** Where a featured entry leads; nowhere if its kind is unknown. */
export function getFeaturedTarget({ type, product, collection, title, subtitle, heroImageUrl }: SwagFeaturedItem) {
  if (type === 'PRODUCT' && product) {
    return { name: 'SwagProductDetail', params: { identifier: product.slug } } as const;
  }
  if (type !== 'COLLECTION' || !collection) return undefined;
  return {
    name: 'SwagCapsule',
    params: {
      identifier: collection.slug,
      featuredTitle: title,
      ...(subtitle && { featuredDescription: subtitle }),
      ...(heroImageUrl && { featuredHeroImageUrl: heroImageUrl }),
    },
  } as const;
}

/**
 * Splits an order's points over its lines by their amounts. The points that rounding leaves over go to the lines that
 * lost the largest fractions.
 */
export function allocatePoints(amounts: number[], totalAmount: number, totalPoints: number): number[] {
  if (totalAmount <= 0 || totalPoints <= 0) return amounts.map(() => 0);
  const shares = amounts.map((amount) => (amount / totalAmount) * totalPoints);
  const points = shares.map(Math.floor);
  const leftover = totalPoints - points.reduce((sum, part) => sum + part, 0);
  const fractionOf = (index: number) => (shares[index] ?? 0) - (points[index] ?? 0);
  const byFraction = amounts.map((_, index) => index).sort((one, other) => fractionOf(other) - fractionOf(one));
  const rounded = new Set(byFraction.slice(0, Math.max(0, leftover)));
  return points.map((part, index) => part + (rounded.has(index) ? 1 : 0));
}

/** A single name gives its first two letters. */
export function getInitials(name: string): string {
  const isSingle = !/\s/.test(name.trim());
  return isSingle ? name.trim().slice(0, 2).toUpperCase() : getInitialsFromFullName(name);
}

export function mapOrderToCheckoutConfirmation(
  order: SwagOrder,
  contact: { name: string; phone: string },
): CheckoutConfirmationData {
  return {
    orderId: order.id,
    orderNumber: order.orderNumber,
    items: order.lineItems.map(({ id, productTitle, productImageUrl, quantity }) => ({
      id,
      productTitle,
      thumbnailUrl: productImageUrl ?? null,
      quantity,
    })),
    pricing: {
      subtotalCents: order.subtotalCents,
      deliveryFeeCents: order.shippingCents,
      taxCents: order.taxCents,
      totalCents: order.totalCents,
      totalPoints: order.totalPoints,
      paymentMethod: order.paymentMethod,
    },
    contact: { name: contact.name, initials: getInitials(contact.name), phone: contact.phone },
    shippingAddress: formatOrderAddress(order),
  };
}

export function formatOrderAddress({ shippingAddress: to }: Pick<SwagOrder, 'shippingAddress'>) {
  const address = to && { ...to, lineOne: to.street1, unitName: to.street2 ?? '', zip: to.postalCode };
  const { lineOne: line1, lineTwo: line2 } = formatAddressTwoLines(address ?? undefined);
  return { line1, line2 };
}

type OrderPrice = Pick<SwagOrder, 'subtotalCents' | 'totalCents' | 'totalPoints'>;

/** Nothing in the store is free: such an order was paid with points, and the service didn't say how many. */
export const lacksPrice = ({ subtotalCents, totalCents, totalPoints }: OrderPrice) =>
  subtotalCents + totalCents + totalPoints === 0;

/** "$45.63" or "6,910 pts" */
export function formatOrderTotal(order: OrderPrice): string {
  if (lacksPrice(order)) return '';
  const { totalCents, totalPoints } = order;
  return formatPrice(totalPoints > 0 ? { pricePoints: totalPoints } : { priceCents: totalCents });
}

/** Each month once, in whatever order the service lists them. An order without a date stays with the one before it. */
export function groupOrders(orders: SwagOrder[]): SwagOrderGroup[] {
  const groups: SwagOrderGroup[] = [];
  let dateLabel = '';
  for (const order of orders) {
    dateLabel = (order.placedAt && formatDate(new Date(order.placedAt), 'MMMM YYYY')) || dateLabel || 'Orders';
    const group = groups.find((known) => known.dateLabel === dateLabel);
    if (group) group.orders.push(order);
    else groups.push({ dateLabel, orders: [order] });
  }
  return groups;
}

const STATUS_LABELS: Record<string, string> = {
  CONFIRMED: 'Confirmed',
  SHIPPED: 'On its way',
  DELIVERED: 'Delivered',
  CANCELLED: 'Canceled',
};
/** An order that was canceled or refunded must not pass for one that is coming, so other statuses show as they are. */
export const getOrderStatusLabel = ({ status = '' }: Pick<SwagOrder, 'status'>) =>
  ownValue(STATUS_LABELS, status) ?? spellOutCode(status);
