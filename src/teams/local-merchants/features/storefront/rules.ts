import {
  type CartCostInfo,
  type DropOffOption,
  OrderStatusEnum,
  type PartnerProduct,
  type StorefrontBundle,
  type StorefrontOrderRecord,
} from '@core/features/storefront/types';
import { formatNumber } from '@core/services/format/locale-formatters';
import { asDollars, toCents } from '@core/services/format/money';
import { toCurrencyString } from '@core/services/format/shared-formatters';
import { htmlToText } from '@core/services/text/html-entities';
import { toInstant } from '@core/services/time/date-time';
import { DAY_MS, HOUR_MS } from '@core/services/time/durations';
import { storefrontStrings } from './texts';

export enum DeliveryStatus {
  PLACED_ORDER = 1,
  PACKING = 2,
  ON_THE_WAY = 3,
  DELIVERED = 4,
}

export const deliveryStatuses = [
  DeliveryStatus.PLACED_ORDER,
  DeliveryStatus.PACKING,
  DeliveryStatus.ON_THE_WAY,
  DeliveryStatus.DELIVERED,
];

/** One step of an order's progress. */
export const DeliveryNodeState = { PAST: 'past', CURRENT: 'current', NEXT: 'next', UPCOMING: 'upcoming' } as const;
export type DeliveryNodeState = (typeof DeliveryNodeState)[keyof typeof DeliveryNodeState];

/** The storefront's amounts are decimal dollars; they are added in cents. */
export const sumDollars = (...amounts: number[]) => amounts.reduce((sum, amount) => sum + toCents(amount), 0) / 100;

export const formatStorefrontPrice = (dollars: number) => toCurrencyString(asDollars(dollars));
const formatStorefrontPoints = (points: number) => `${formatNumber(points)} pts`;

export interface SimplifiedStorefrontProduct {
  zelkProductId: string;
  name: string;
  cost: string;
  description: string;
  images: { url: string }[];
  isAlcohol: boolean;
  isAvailable: boolean;
}

export function getSimplifiedStorefrontProduct(product: PartnerProduct): SimplifiedStorefrontProduct {
  const { zelkProductId, name, price, priceInPoint, description, imageUrl, additionalImageUrls = [] } = product;
  return {
    zelkProductId,
    name,
    cost: `${formatStorefrontPrice(price)} or ${formatStorefrontPoints(priceInPoint)}`,
    description: htmlToText(description),
    images: [imageUrl, ...additionalImageUrls].filter(Boolean).map((url) => ({ url })),
    isAlcohol: product.kind === 'alcohol',
    isAvailable: product.available ?? false,
  };
}

/** Whether a bundle can put it into the cart. */
export const isInStock = ({ available, amount }: PartnerProduct): boolean => Boolean(available && amount);

export function calculateBundleInfo({ bundleItems }: Pick<StorefrontBundle, 'bundleItems'>) {
  const total = (read: (product: PartnerProduct) => number) =>
    bundleItems.reduce((sum, { product, quantity }) => sum + read(product) * quantity, 0);
  const totalPriceInPoints = total(({ priceInPoint }) => priceInPoint);
  const totalPriceInCash = total(({ price }) => toCents(price)) / 100;
  return {
    totalUnits: total(() => 1),
    totalPriceInPoints,
    totalPriceInCash,
    formattedTotalPriceInPoints: formatNumber(totalPriceInPoints),
    formattedTotalPriceInCash: formatStorefrontPrice(totalPriceInCash),
  };
}

/** The part of a bundle that will be in the cart. */
export const calculateStockedBundle = ({ bundleItems }: Pick<StorefrontBundle, 'bundleItems'>) =>
  calculateBundleInfo({ bundleItems: bundleItems.filter(({ product }) => isInStock(product)) });

const PRODUCTS_IN_ROW = 2;

export interface PairedProductRow<Item> {
  count: number;
  id: string;
  itemsInRow: Item[];
}

export function getPairedProducts<Item extends { productId: string }>(items: Item[] = []): PairedProductRow<Item>[] {
  return Array.from({ length: Math.ceil(items.length / PRODUCTS_IN_ROW) }, (_, row) => {
    const itemsInRow = items.slice(row * PRODUCTS_IN_ROW, (row + 1) * PRODUCTS_IN_ROW);
    return { count: itemsInRow.length, id: itemsInRow.map(({ productId }) => productId).join('-'), itemsInRow };
  });
}

export function getCheckoutButtonState(
  isAddressValid: boolean,
  isPaymentMethodRequired: boolean,
  paymentMethod: unknown,
  contact: { name?: string; phoneNumber?: string } | undefined,
): { buttonText: string; buttonIsDisabled: boolean } {
  const { INVALID_ADDRESS, MISSING_CONTACT_INFO, MISSING_PAYMENT_METHOD, CHECKOUT } = storefrontStrings.CHECKOUT_CTA;
  if (!isAddressValid) return { buttonText: INVALID_ADDRESS, buttonIsDisabled: true };
  if (!contact?.name || !contact.phoneNumber) return { buttonText: MISSING_CONTACT_INFO, buttonIsDisabled: true };
  if (isPaymentMethodRequired && !paymentMethod) return { buttonText: MISSING_PAYMENT_METHOD, buttonIsDisabled: true };
  return { buttonText: CHECKOUT, buttonIsDisabled: false };
}

/** The lines of a total. What the service leaves out isn't listed: it needn't be free. */
export const toCostLines = ({ subtotal, deliveryFee, smallOrderFee, fees, tax }: Partial<CartCostInfo>) => ({
  subTotal: subtotal,
  deliveryFee,
  smallOrderFee,
  feesAndTaxes: !fees && tax === undefined ? undefined : sumDollars(fees ?? 0, tax ?? 0),
});

export function getPaymentDetailsForOrder({ costInfo, paymentInfo }: StorefrontOrderRecord) {
  const { total = 0, tax: feesAndTaxes = 0 } = costInfo;
  const {
    chargedToCard: cashCharged = 0,
    creditSpent = 0,
    pointsSpent = 0,
    zelkCashCentsUsed = 0,
    dollarValueOfPointsSpent,
  } = paymentInfo ?? {};
  const zelkCashDollarsUsed = zelkCashCentsUsed / 100;
  const remainder = sumDollars(total, -cashCharged, -creditSpent, -zelkCashDollarsUsed);
  // Without payment data nobody knows what paid for the order.
  const costCoveredByPoints = paymentInfo ? (dollarValueOfPointsSpent ?? remainder) : 0;
  return { total, feesAndTaxes, cashCharged, creditSpent, pointsSpent, costCoveredByPoints, zelkCashDollarsUsed };
}

export function getCostTextForOrderListItem(order: StorefrontOrderRecord): string {
  const { total, cashCharged, pointsSpent, creditSpent, zelkCashDollarsUsed } = getPaymentDetailsForOrder(order);
  const parts = [
    cashCharged > 0 && formatStorefrontPrice(cashCharged),
    pointsSpent > 0 && formatStorefrontPoints(pointsSpent),
    creditSpent > 0 && `${formatStorefrontPrice(creditSpent)} credits`,
    zelkCashDollarsUsed > 0 && `${formatStorefrontPrice(zelkCashDollarsUsed)} Zelk Cash`,
  ].filter(Boolean);
  // An order whose payment isn't itemized still has its total.
  return parts.join(' and ') || (order.costInfo.total === undefined ? '' : formatStorefrontPrice(total));
}

/** "Salmon Sushi and 2 more" */
export function describeOrderItems([first, ...others]: NonNullable<StorefrontOrderRecord['items']> = []): string {
  if (!first) return 'Delivery order';
  return others.length > 0 ? `${first.title} and ${others.length} more` : first.title;
}

const FINAL_STATUSES: readonly string[] = [OrderStatusEnum.DELIVERED, OrderStatusEnum.CANCELED];

/** False once nothing about the order can change. */
export const isActiveOrderStatus = (status: OrderStatusEnum) => !FINAL_STATUSES.includes(status);

/** One that is older has a status that the app doesn't know, or got lost. */
export const isUnderWay = ({ status, placedAt }: StorefrontOrderRecord, now: number): boolean =>
  isActiveOrderStatus(status) && (placedAt === undefined || now - toInstant(placedAt) < DAY_MS);

/** A delivery takes less. */
const LONGEST_WAIT_MS = 3 * HOUR_MS;

/** Whoever still waits for the order must read that nothing will come. */
export const isNewlyCanceled = ({ status, placedAt }: StorefrontOrderRecord, now: number): boolean =>
  status === OrderStatusEnum.CANCELED && placedAt !== undefined && now - toInstant(placedAt) < LONGEST_WAIT_MS;

const join = (separator: string, ...parts: (string | undefined)[]) => parts.filter(Boolean).join(separator);

/** "48 Alder Court, 5B, Brooklyn, NY 11201" */
export const getAddressInfoString = (
  addressLine1?: string,
  addressLine2?: string,
  city?: string,
  state?: string,
  postalCode?: string,
) => join(', ', addressLine1, addressLine2, city, join(' ', state, postalCode));

const DROP_OFF_LABELS: Record<DropOffOption, string> = {
  HAND_TO_ME: 'Hand it to me',
  LEAVE_AT_DOOR: 'Leave at my door',
};

export const getDropOffOptionString = (option: DropOffOption) => DROP_OFF_LABELS[option];

/** One rule for the cart, the notice at the checkout and the question for the member's age. */
export const needsIdCheck = ({ isAgeRestricted, kind }: { isAgeRestricted?: boolean; kind?: string }): boolean =>
  isAgeRestricted ?? kind === 'alcohol';

/** What the lines of a cart cost, before fees and tax. */
export const subtotalOf = (items: { price: number; quantity: number }[]): CartCostInfo['subtotal'] =>
  items.reduce((sum, { price, quantity }) => sum + toCents(price) * quantity, 0) / 100;
