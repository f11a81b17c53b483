import { useGetConversionRateQuery } from '@core/features/loyalty/conversion';
import { NO_POINTS, type PointsSelection } from '@core/features/points-to-cash/rules';
import { asCents, asDollars, convertDollarsToCentsTyped } from '@core/services/format/money';
import { useEffect, useEffectEvent, useState } from 'react';
import type { MostPoints } from './use-most-points';

interface Input extends MostPoints {
  useCase: string;
  /** What is applied is more than the order takes: it got cheaper, or points were spent elsewhere. */
  hasTooManyPoints: boolean;
  applied: PointsSelection;
  setPoints: (selection: PointsSelection) => void;
}

/** What applied points have come to be worth. Undefined while they still cover what they did. */
function useLowerValue(useCase: string, { points, valueCents }: PointsSelection) {
  const { currentData } = useGetConversionRateQuery({ useCase, pointAmount: points }, { skip: points <= 0 });
  if (points <= 0 || currentData?.pointsValue === undefined) return undefined;
  const worth = convertDollarsToCentsTyped(asDollars(currentData.pointsValue));
  // A price that isn't a whole number of points is rounded, by less than a point is worth.
  const rounding = asCents(Math.ceil(valueCents / points));
  return worth < valueCents - rounding ? worth : undefined;
}

/**
 * Keeps as many of the chosen points as the order takes, at what they are worth now, and gives the others back once it takes
 * them again. Where nobody can say how many, none stay.
 */
export function useMostPointsKept({ useCase, hasTooManyPoints, applied, setPoints, maximum, retry }: Input) {
  const { points } = applied;
  /** What the member chose, and what was left of it. It ends with their next choice. */
  const [cut, setCut] = useState<{ chosen: PointsSelection; left: PointsSelection }>();
  if (cut && cut.left.points !== points) setCut(undefined);
  const chosen = cut?.chosen ?? applied;
  function leave(left: PointsSelection) {
    setCut({ chosen, left });
    setPoints(left);
  }
  const takeMost = useEffectEvent(() => leave(maximum && maximum.points < points ? maximum : NO_POINTS));
  const isMostKnown = maximum !== undefined || retry !== undefined;
  useEffect(() => {
    if (hasTooManyPoints && isMostKnown) takeMost();
  }, [hasTooManyPoints, isMostKnown, maximum?.points]);

  const fitting = maximum && maximum.points < chosen.points ? maximum : chosen;
  const hasRoom = maximum !== undefined && fitting.points > points && fitting.valueCents <= maximum.valueCents;
  const giveBack = useEffectEvent(() => leave(fitting));
  useEffect(() => {
    if (hasRoom) giveBack();
  }, [hasRoom, fitting.points]);

  const lowerCents = useLowerValue(useCase, applied);
  const lower = useEffectEvent(() => lowerCents !== undefined && setPoints({ points, valueCents: lowerCents }));
  useEffect(() => void lower(), [lowerCents]);
}
