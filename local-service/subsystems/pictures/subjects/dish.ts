/*
 * Merges both dish modules into one object; counterDishes wins equal names.
 */
import * as counterDishes from './counter-dishes.ts';
import * as mains from './mains.ts';

export const dish = { ...mains, ...counterDishes };
