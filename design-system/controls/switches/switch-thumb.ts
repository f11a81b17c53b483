export type SwitchOptionShape = { hasMenu?: boolean; label?: string };

export type ThumbInput = {
  /** -1 when nothing is chosen, else 0 for the first option to 1 for the second. */
  progress: number;
  inset: number;
  trackHeight: number;
  baseWidth: number;
  menuWidth: number;
  opacity: number;
  first?: SwitchOptionShape;
  second?: SwitchOptionShape;
  firstWidth?: number;
  secondWidth?: number;
};

function between(progress: number, from: number, to: number) {
  'worklet';
  const part = Math.min(1, Math.max(0, (progress - 0.2) / 0.6));
  return from + (to - from) * part;
}

/** The thumb rests for the first and last fifth of a change, and slides and reshapes in between. */
export function switchThumb(input: ThumbInput) {
  'worklet';
  const { progress, inset, trackHeight, baseWidth, menuWidth, opacity, first, second } = input;
  if (progress === -1) return { opacity: 0, width: 0, height: 0, left: 0, top: 0 };

  const firstTakesMenu = !first?.label && first?.hasMenu && progress <= 0.5;
  const secondTakesMenu = !second?.label && second?.hasMenu && progress >= 0.5;
  const firstWidth = input.firstWidth ?? (firstTakesMenu ? menuWidth : baseWidth);
  const secondWidth = input.secondWidth ?? (secondTakesMenu ? menuWidth : baseWidth);

  return {
    opacity,
    width: between(progress, firstWidth, secondWidth) - inset,
    height: trackHeight - 2 * inset,
    left: between(progress, inset, firstWidth),
    top: inset,
  };
}
