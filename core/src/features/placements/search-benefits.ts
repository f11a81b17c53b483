/*
 * Turns the offers behind a search result into the short chips drawn on it. The offers come from
 * `_serviceSearch`, and the caller's fallback chips are used only when those offers yield no chip
 * of their own. The points chip fills out whatever single chip is left.
 */
import { isMultiplierOffer } from './rules';
import type { PlxOffer } from './types';

/** A chip on a search result. A multiplier has no icon. */
export interface PlxSearchBenefit {
  label: string;
  icon?: string;
}

export const ZELK_POINTS_ICON = 'zelk-points-fill';

const POINTS_CHIP: PlxSearchBenefit = { label: 'Zelk', icon: ZELK_POINTS_ICON };

export const buildPlxSearchBenefits = (benefits: readonly PlxSearchBenefit[]): PlxSearchBenefit[] =>
  benefits.map(({ label, icon }) => ({ label, icon }));

function multiplierLabel(value: string) {
  const number = Number.parseFloat(value);
  // "3.00" becomes the number 3 and reads "3X", while "1.5" keeps its own text and reads "1.5X".
  return `${Number.isInteger(number) ? number : value}X`;
}

/** What sets a result's offers apart: multipliers first, then one chip per icon. A lone chip gets the points chip. */
export function buildPlxDifferentiatedSearchBenefits(
  offer: PlxOffer,
  fallback: readonly PlxSearchBenefit[],
): PlxSearchBenefit[] {
  const offers = offer._serviceSearch?.offers ?? [];
  // `every` is also true of an empty list, so a result without offers gets no chips at all, not
  // even the fallback.
  if (offers.every(({ valueType }) => valueType === 'BENEFIT_ACCESS')) return [];

  const multipliers: PlxSearchBenefit[] = [];
  const byIcon = new Map<string, PlxSearchBenefit>();
  for (const entry of offers) {
    const value = entry.offerConfig?.primaryValue;
    const { iconName: icon, inlineBenefitTitle: label = '' } = entry.displayConfig ?? {};
    if (entry.valueType === 'EARN_POINTS' && value && isMultiplierOffer(entry)) {
      multipliers.push({ label: multiplierLabel(value) });
    } else if (icon && icon !== ZELK_POINTS_ICON && !byIcon.has(icon)) {
      byIcon.set(icon, { label, icon });
    }
  }

  const found = [...multipliers, ...byIcon.values()];
  const chips = found.length > 0 ? found : buildPlxSearchBenefits(fallback);
  return chips.length === 1 ? [...chips, POINTS_CHIP] : chips;
}
