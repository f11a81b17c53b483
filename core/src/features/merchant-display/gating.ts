/*
 * Decides whether an entity has the data that a display key needs in its category. A rule is found
 * in DISPLAY_KEY_GATING and handed to evaluateDisplayKeyGating with the entity.
 */
import { BOOKABLE_PROVIDERS } from '@core/features/merchants/rules';
import { getValueByPath as getNestedEntityValue } from '@core/services/utilities/value-by-path';
import type { DisplayKeyGatingRule } from './types';

const BOOKABLE: DisplayKeyGatingRule = {
  dataSource: 'merchants',
  field: 'booking_provider.name',
  allowedValues: BOOKABLE_PROVIDERS,
  requiredFields: ['id'],
};

/** By display key, then by category token. */
export const DISPLAY_KEY_GATING = {
  categoryActionInfo: { 'DINING.MERCHANT_ENTITY': BOOKABLE },
  categoryContent: { 'DINING.MERCHANT_ENTITY': BOOKABLE },
} as const;

export function evaluateDisplayKeyGating(rule: DisplayKeyGatingRule, entity?: object | null): boolean {
  const { field, allowedValues, requiredFields } = rule;
  // Must come before String(), which would turn a missing value into the non-empty text
  // "undefined".
  if ([...requiredFields, field].some((path) => getNestedEntityValue(entity, path) === undefined)) return false;
  const text = String(getNestedEntityValue(entity, field)).toLowerCase();
  // An empty allowedValues admits any non-empty text. Otherwise both sides are lowercased, so
  // "OpenTable" and "opentable" are equal.
  return allowedValues.length ? allowedValues.some((allowed) => allowed.toLowerCase() === text) : text !== '';
}
