import type { CartCostInfo } from '@core/features/storefront/types';
import { findProduct } from './catalog.ts';

export interface Line {
  productId: string;
  quantity: number;
}

export type Costs = Record<keyof CartCostInfo, number>;

const DELIVERY_CENTS = 3_95;
const BLUE_FREE_DELIVERY_CENTS = 40_00;
const SMALL_ORDER_CENTS = 12_00;
const SMALL_ORDER_FEE_CENTS = 1_99;
const TAX_RATE = 0.08875;

/** In cents. Blue members get free delivery above a minimum, everyone else always does. `total` has no tip. */
export function priceLines(items: readonly Line[], isBlue: boolean): Costs {
  const lines = items.map(({ productId, quantity }) => {
    const { priceCents, isTaxed } = findProduct(productId);
    return { cents: priceCents * quantity, isTaxed };
  });
  const sum = (some: typeof lines) => some.reduce((total, { cents }) => total + cents, 0);
  const subtotal = sum(lines);
  const deliveryFee = isBlue && subtotal < BLUE_FREE_DELIVERY_CENTS ? DELIVERY_CENTS : 0;
  const smallOrderFee = subtotal < SMALL_ORDER_CENTS ? SMALL_ORDER_FEE_CENTS : 0;
  const tax = Math.round(sum(lines.filter(({ isTaxed }) => isTaxed)) * TAX_RATE);
  return { subtotal, deliveryFee, smallOrderFee, fees: 0, tax, total: subtotal + deliveryFee + smallOrderFee + tax };
}

/** The storefront speaks in decimal dollars. */
export const toDollars = <Name extends string>(cents: Record<Name, number>) =>
  Object.fromEntries(Object.entries<number>(cents).map(([name, value]) => [name, value / 100])) as Record<Name, number>;
