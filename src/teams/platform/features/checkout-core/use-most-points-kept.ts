import { NO_POINTS, type PointsSelection } from '@core/features/points-to-cash/rules';
import { useEffect, useEffectEvent } from 'react';
import type { MostPoints } from './use-most-points';

interface Input extends MostPoints {
  /** What is applied is more than the order takes: it got cheaper, or points were spent elsewhere. */
  hasTooManyPoints: boolean;
  points: number;
  setPoints: (selection: PointsSelection) => void;
}

/** Keeps as many of the chosen points as the order takes. Where nobody can say how many, none stay. */
export function useMostPointsKept({ hasTooManyPoints, points, setPoints, maximum, retry }: Input) {
  const takeMost = useEffectEvent(() => setPoints(maximum && maximum.points < points ? maximum : NO_POINTS));
  const isMostKnown = maximum !== undefined || retry !== undefined;
  useEffect(() => {
    if (hasTooManyPoints && isMostKnown) takeMost();
  }, [hasTooManyPoints, isMostKnown, maximum?.points]);
}
