/*
 * Builds a fixed list of merchants with a usual bill each, from which the seeding code picks by
 * position, so reordering it changes the generated purchases.
 */
import { getMerchant } from '../town/merchants.ts';
import type { Category } from './types.ts';

/**
 * Looks the name up while the module loads, so `getMerchant` must already know the id.
 */
const regular = (merchantId: string, category: Category, typicalCents: number) => ({
  merchantId,
  description: getMerchant(merchantId).name,
  category,
  typicalCents,
});

/** The town's merchants where the demo members made their past card purchases. */
export const REGULARS = [
  regular('osteria-lina', 'DINING', 72_00),
  regular('corner-cup', 'DINING', 8_50),
  regular('linas-pantry', 'GROCERY', 54_00),
  regular('form-pilates', 'FITNESS', 38_00),
  regular('sora-table', 'DINING', 96_00),
  regular('alder-pharmacy', 'PHARMACY', 19_00),
  regular('chez-odile', 'DINING', 64_00),
  regular('tidy-home', 'SHOPPING', 42_00),
];
