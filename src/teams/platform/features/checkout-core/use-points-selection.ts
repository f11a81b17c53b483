import { NO_POINTS, type PointsSelection, raiseToMinimum, selectionAtEnd } from '@core/features/points-to-cash/rules';
import { useLazyPointsToCash } from '@core/features/points-to-cash/use-lazy-points-to-cash';
import { useUnsafePointsToCash } from '@core/features/points-to-cash/use-unsafe-points-to-cash';
import { asPoints, type Cents, convertDollarsToCentsTyped, type Points } from '@core/services/format/money';
import { triggerHaptic } from '@platform/haptics';
import { useRef, useState } from 'react';

export interface PointsSelectionInput {
  useCase: string;
  partnerId?: string;
  /** The points that the member may use here, with what they are worth. */
  maximum: PointsSelection;
  /** While the finger moves: the value is an estimate. */
  onValueChange?: (selection: { points: Points; unsafeValueCents: Cents }) => void;
  /** The finger has let go, and the value is the service's own. */
  onSlidingComplete?: (selection: PointsSelection) => void;
  /** False from the first move until the selection on show is the one that was reported last. */
  onSettledChange?: (isSettled: boolean) => void;
}

/** How many points the member uses. Nothing is asked while they slide, and only the last release counts. */
export function usePointsSelection(input: PointsSelectionInput) {
  const { useCase, partnerId, maximum, onValueChange, onSlidingComplete, onSettledChange } = input;
  const [selection, setSelection] = useState(NO_POINTS);
  const reported = useRef(NO_POINTS);
  const turn = useRef(0);
  const [convert] = useLazyPointsToCash({ useCase, partnerId });
  const estimate = useUnsafePointsToCash(maximum);

  const settle = (settled: PointsSelection) => {
    setSelection(settled);
    onSettledChange?.(true);
  };
  const report = (chosen: PointsSelection) => {
    reported.current = chosen;
    onSlidingComplete?.(chosen);
    settle(chosen);
    triggerHaptic('selection');
  };

  function slide(value: number) {
    turn.current += 1;
    const end = selectionAtEnd(value, maximum);
    const moving = end ? { points: end.points, unsafeValueCents: end.valueCents } : estimate(value);
    if (!moving) return;
    if (!end) triggerHaptic('clockTick');
    onSettledChange?.(false);
    onValueChange?.(moving);
    setSelection({ points: moving.points, valueCents: moving.unsafeValueCents });
  }

  async function release(value: number) {
    turn.current += 1;
    const own = turn.current;
    const points = asPoints(raiseToMinimum(value, useCase));
    const end = selectionAtEnd(points, maximum);
    if (end) return report(end);

    const guess = estimate(points);
    if (guess) setSelection({ points, valueCents: guess.unsafeValueCents });
    onSettledChange?.(false);
    try {
      const { creditValue } = await convert(points);
      if (turn.current === own) report({ points, valueCents: convertDollarsToCentsTyped(creditValue) });
    } catch {
      if (turn.current === own) settle(reported.current);
    }
  }

  function clear() {
    turn.current += 1;
    onValueChange?.({ points: NO_POINTS.points, unsafeValueCents: NO_POINTS.valueCents });
    reported.current = NO_POINTS;
    onSlidingComplete?.(NO_POINTS);
    settle(NO_POINTS);
  }

  return { selection, slide, release, clear };
}
