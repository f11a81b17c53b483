import { roundTo } from '@core/services/format/decimals';
import { asDollars, type Dollars, type PointAmount } from '@core/services/format/money';
import { pluralizeUnit } from '@core/services/text/words';
import { bladeStrings } from '../texts/ground-transport';
import type { BladeFareClass, BladeUpgrade, BladeUpgradeQuantities } from './types';

const CATEGORY_ICONS = new Map([
  ['ground', 'car-regular'],
  ['beverage', 'champagne-regular'],
  ['security', 'shield-check-regular'],
  ['pet', 'dog-regular'],
  ['lounge', 'armchair-regular'],
] as const);

const ROLLING_LUGGAGE = ['rolling', 'roller', 'wheel', 'carry-on', 'checked'];

const NAME_ICONS = [
  [['car ', 'ride', 'transfer', 'chauffeur'], 'car-regular'],
  [['champagne', 'wine', 'drink'], 'champagne-regular'],
  [['bag', 'luggage', 'suitcase'], 'suitcase-regular'],
  [['dog', 'pet'], 'dog-regular'],
  [['security', 'escort'], 'shield-check-regular'],
  [['lounge', 'seat'], 'armchair-regular'],
] as const;

const matchesAny = (name: string, words: readonly string[]) => words.some((word) => name.includes(word));

export function getUpgradeIconToken({ name = '', config, displayCategory, groundConnect }: BladeUpgrade) {
  const category = config?.displayCategory ?? displayCategory;
  const lowerName = name.toLowerCase();
  const icon = CATEGORY_ICONS.get(category as 'ground');
  if (icon) return icon;
  if (category === 'luggage') {
    return matchesAny(lowerName, ROLLING_LUGGAGE) ? 'suitcase-rolling-regular' : 'suitcase-regular';
  }
  if (config?.isGroundConnect || groundConnect) return 'nav-arrow-regular';
  if (config?.luggage) return 'suitcase-regular';
  return NAME_ICONS.find(([words]) => matchesAny(lowerName, words))?.[1] ?? 'plus-circle-regular';
}

/** What an upgrade costs, and what is counted for it. One that states no price has no amount: it isn't free. */
export function getUpgradeRate({ config, price }: BladeUpgrade) {
  if ((config?.maxQuantity ?? 0) > 1) return { amount: price?.total, per: 'piece' as const };
  return config?.appliedPerSeat && price?.perSeat && price.perSeat > 0
    ? { amount: price.perSeat, per: 'passenger' as const }
    : { amount: price?.total, per: 'booking' as const };
}

/** One without a price can't be bought, whatever was chosen before. */
export const hasUpgradePrice = (upgrade: BladeUpgrade) => typeof getUpgradeRate(upgrade).amount === 'number';

/** What one upgrade adds. */
export function getUpgradePrice(upgrade: BladeUpgrade, quantity: number, passengers: number): number {
  if (quantity <= 0) return 0;
  const { amount, per } = getUpgradeRate(upgrade);
  return (amount ?? 0) * { piece: quantity, passenger: passengers, booking: 1 }[per];
}

export const getUpgradesTotal = (
  upgrades: readonly BladeUpgrade[],
  quantities: BladeUpgradeQuantities,
  passengers: number,
): Dollars =>
  asDollars(
    roundTo(
      upgrades.reduce(
        (sum, upgrade) => sum + getUpgradePrice(upgrade, quantities[upgrade.upgradeId] ?? 0, passengers),
        0,
      ),
      2,
    ),
  );

export const isBladeFareFull = ({ quantityCap }: BladeFareClass, passengers: number): boolean =>
  Boolean(quantityCap && quantityCap > 0 && passengers > quantityCap);

export function getBladeFareSelectButtonAriaLabel(fare: BladeFareClass, passengers: number): string {
  if (!isBladeFareFull(fare, passengers)) return `Select ${fare.name} fare`;
  const most = pluralizeUnit({ count: fare.quantityCap ?? 0, singularUnitName: 'passenger', showCount: true });
  return `${fare.name} fare unavailable, max ${most}`;
}

/** The fare's price in points for all seats; undefined when only dollars are known. */
export function computeBladeFarePointsEquivalent(
  { totalPointsEquivalent, priceIncrementPerSeatPoints, priceIncrementPerSeat }: BladeFareClass,
  basePointsPerSeat: PointAmount | null | undefined,
  seats: number,
): number | undefined {
  if (typeof totalPointsEquivalent === 'number') return totalPointsEquivalent;
  if (typeof basePointsPerSeat !== 'number') return undefined;
  if (typeof priceIncrementPerSeatPoints === 'number') return (priceIncrementPerSeatPoints + basePointsPerSeat) * seats;
  return priceIncrementPerSeat === 0 ? basePointsPerSeat * seats : undefined;
}

interface Requirements {
  paymentMethodSatisfied: boolean;
  upgradePreferencesSatisfied: boolean;
  termsSatisfied: boolean;
  /** Says what is missing for the chosen upgrades. */
  addressPrompt?: string;
}

/** What the member still has to do before booking. */
export function getBladeCheckoutValidationHint(requirements: Requirements): string | undefined {
  if (!requirements.paymentMethodSatisfied) return bladeStrings.PAYMENT_METHOD_REQUIRED;
  if (!requirements.upgradePreferencesSatisfied)
    return requirements.addressPrompt || bladeStrings.SELECT_PICKUP_ADDRESS;
  return requirements.termsSatisfied ? undefined : bladeStrings.TERMS_REQUIRED;
}
