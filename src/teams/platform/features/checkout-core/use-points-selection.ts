import { NO_POINTS, type PointsSelection, raiseToMinimum, selectionAtEnd } from '@core/features/points-to-cash/rules';
import { useLazyPointsToCash } from '@core/features/points-to-cash/use-lazy-points-to-cash';
import { useUnsafePointsToCash } from '@core/features/points-to-cash/use-unsafe-points-to-cash';
import { asPoints, type Cents, convertDollarsToCentsTyped, type Points } from '@core/services/format/money';
import { triggerHaptic } from '@platform/haptics';
import { useEffect, useEffectEvent, useRef, useState } from 'react';

export interface PointsSelectionInput {
  /** What the points are converted for. Without it each is worth the same share of the maximum, and nothing is asked. */
  useCase?: string;
  partnerId?: string;
  /** The points that the member may use here, with what they are worth. */
  maximum: PointsSelection;
  /** The points that are applied. The checkout holds them, because the slider leaves the page while prices load. */
  value: PointsSelection;
  /** While the finger moves: the value is an estimate. */
  onValueChange?: (selection: { points: Points; unsafeValueCents: Cents }) => void;
  /** The finger has let go, and the value is the service's own: the new `value`. */
  onSlidingComplete: (selection: PointsSelection) => void;
  /** False from the first move until the selection on show is `value` again. */
  onSettledChange?: (isSettled: boolean) => void;
}

/** How many points the member uses. Nothing is asked while they slide, and only the last release counts. */
export function usePointsSelection(input: PointsSelectionInput) {
  const { useCase, partnerId, maximum, value: applied, onValueChange, onSlidingComplete, onSettledChange } = input;
  /** What is on show in place of `applied` until it has a value of its own. */
  const [moving, setMoving] = useState<PointsSelection>();
  const [hasFailed, setHasFailed] = useState(false);
  const turn = useRef(0);
  const [convert] = useLazyPointsToCash({ useCase: useCase ?? '', partnerId });
  const estimate = useUnsafePointsToCash(maximum);

  const settle = () => {
    setMoving(undefined);
    onSettledChange?.(true);
  };
  const report = (chosen: PointsSelection) => {
    onSlidingComplete(chosen);
    settle();
    triggerHaptic('selection');
  };
  const drop = useEffectEvent(() => {
    turn.current += 1;
    settle();
  });
  // A choice that isn't finished goes with the slider, which also leaves while the maximum is worked out anew.
  const hasSlider = maximum.points > 0;
  useEffect(() => (hasSlider ? () => drop() : undefined), [hasSlider]);

  function slide(value: number) {
    turn.current += 1;
    setHasFailed(false);
    const end = selectionAtEnd(value, maximum);
    const next = end ? { points: end.points, unsafeValueCents: end.valueCents } : estimate(value);
    if (!next) return;
    if (!end) triggerHaptic('clockTick');
    onSettledChange?.(false);
    onValueChange?.(next);
    setMoving({ points: next.points, valueCents: next.unsafeValueCents });
  }

  async function release(value: number) {
    turn.current += 1;
    setHasFailed(false);
    const own = turn.current;
    const points = asPoints(raiseToMinimum(value, useCase));
    const end = selectionAtEnd(points, maximum);
    if (end) return report(end);

    const guess = estimate(points);
    if (guess && useCase === undefined) return report({ points, valueCents: guess.unsafeValueCents });
    if (guess) setMoving({ points, valueCents: guess.unsafeValueCents });
    onSettledChange?.(false);
    try {
      const { creditValue } = await convert(points);
      if (turn.current === own) report({ points, valueCents: convertDollarsToCentsTyped(creditValue) });
    } catch {
      if (turn.current !== own) return;
      settle();
      setHasFailed(true);
    }
  }

  function clear() {
    turn.current += 1;
    onValueChange?.({ points: NO_POINTS.points, unsafeValueCents: NO_POINTS.valueCents });
    onSlidingComplete(NO_POINTS);
    settle();
  }

  /** `hasFailed`: the last choice couldn't be priced, so the former one stays. */
  return { selection: moving ?? applied, hasFailed, slide, release, clear };
}
