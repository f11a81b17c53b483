import type { PointsConversion } from '@core/features/loyalty/types';
import { ConvertPointsUseCase } from '@core/features/loyalty/types';
import { asCents, asPoints, type Cents, type Points, ZERO_CENTS, ZERO_POINTS } from '@core/services/format/money';

/** Dollars a point, where no rate is known. */
export const DEFAULT_RATE = 0.0055;

/** An applied figure beside a different one at the default rate: the use case makes points worth more. */
const differ = (applied = 0, standard = 0) => applied !== 0 && standard !== 0 && applied !== standard;

/** The value of points, in dollars. */
export function readPointsValue({ pointsValue = 0, defaultPointsValue = 0 }: PointsConversion) {
  const hasBonus = differ(pointsValue, defaultPointsValue);
  return {
    hasBonus,
    multiplier: hasBonus ? pointsValue / defaultPointsValue : DEFAULT_RATE,
    creditValue: pointsValue,
    availableCredit: hasBonus ? defaultPointsValue : pointsValue,
    availableDiscount: hasBonus ? pointsValue : 0,
  };
}

/** What an amount costs in points. */
export function readPointsNeeded({ pointsAmount = 0, defaultPointsAmount = 0 }: PointsConversion) {
  const hasDiscount = differ(pointsAmount, defaultPointsAmount);
  return {
    hasDiscount,
    calculatedPoints: hasDiscount ? defaultPointsAmount : pointsAmount,
    pointDiscount: hasDiscount ? pointsAmount : 0,
  };
}

export function readRates(answer: PointsConversion) {
  const { pointsValue = 0, defaultPointsValue = 0, pointsAmount = 0, defaultPointsAmount = 0 } = answer;
  const hasBonus = differ(pointsValue, defaultPointsValue);
  const baseRate = defaultPointsAmount > 0 ? defaultPointsValue / defaultPointsAmount : DEFAULT_RATE;
  const bonusRate = hasBonus && pointsAmount > 0 ? pointsValue / pointsAmount : undefined;
  return {
    conversionRate: {
      baseRate,
      bonusRate,
      hasBonus,
      effectiveRate: bonusRate ?? baseRate,
      bonusMultiplier: hasBonus ? pointsValue / defaultPointsValue : 1,
    },
    calculatedCash: {
      baseValue: defaultPointsValue,
      bonusValue: pointsValue,
      totalValue: Math.max(defaultPointsValue, pointsValue),
    },
  };
}

/** 1, 2 or 5 times a power of ten, so that the way from 0 to `max` has at most `steps` steps. */
export function calculateSliderStep(max: number, steps = 100): number {
  const raw = max / (steps || 100);
  const magnitude = Math.max(1, 10 ** Math.floor(Math.log10(raw)));
  const ratio = raw / magnitude;
  const factor = [1, 2, 5].find((candidate) => ratio <= candidate) ?? 10;
  return factor * magnitude;
}

export const getMiniumPointsForSelector = (useCase?: string): Points =>
  asPoints(useCase === ConvertPointsUseCase.TRAVEL ? 1000 : 150);

/** A number of points with what exactly these points are worth. */
export interface PointsSelection {
  points: Points;
  valueCents: Cents;
}

export const NO_POINTS: PointsSelection = { points: ZERO_POINTS, valueCents: ZERO_CENTS };

/** What points are worth at the rate of the maximum, without asking. */
export function estimateSelection(points: number, maximum: PointsSelection): PointsSelection | undefined {
  if (maximum.points <= 0) return undefined;
  return { points: asPoints(points), valueCents: asCents(Math.floor((points * maximum.valueCents) / maximum.points)) };
}

/** The selection at an end of the slider, whose value is known; nothing in between. */
export function selectionAtEnd(points: number, maximum: PointsSelection): PointsSelection | undefined {
  if (points <= 0) return NO_POINTS;
  return points >= maximum.points ? maximum : undefined;
}

/** Nobody redeems fewer points than the use case allows. */
export const raiseToMinimum = (points: number, useCase?: string) =>
  points === 0 ? 0 : Math.max(points, getMiniumPointsForSelector(useCase));

/** What a purchase has room for. */
interface PointsRoom {
  payableCents: Cents;
  /** The points that the member has. */
  balance: number;
  /** The most points that the amount takes. Undefined until it is known. */
  maximum?: PointsSelection;
}

/** As many of the chosen points as there is room for. Undefined while nobody knows how many that is. */
export function fitPoints(
  chosen: PointsSelection,
  { payableCents, balance, maximum }: PointsRoom,
): PointsSelection | undefined {
  if (maximum && chosen.points >= maximum.points) return maximum;
  if (chosen.points <= balance && chosen.valueCents <= payableCents) return chosen;
  // Rounded in another way, a part of the maximum is worth as much as all of it.
  return maximum && { points: chosen.points, valueCents: payableCents };
}
