/** One cycle of the message that runs across the concierge's button, in milliseconds. */
export const AI_INITIAL_HOLD_MS = 1200;
export const AI_FADE_IN_MS = 250;
export const AI_MARQUEE_MS = 6000;
export const AI_HOLD_MS = 100;
export const AI_FADE_OUT_MS = 250;
export const AI_CYCLE_MS = AI_INITIAL_HOLD_MS + AI_FADE_IN_MS + AI_MARQUEE_MS + AI_HOLD_MS + AI_FADE_OUT_MS;

/** Where the message stands `time` milliseconds into the cycle. */
export function marqueeAt(time: number, viewportWidth: number, messageWidth: number) {
  'worklet';
  const fadeInStart = AI_INITIAL_HOLD_MS;
  const moveStart = fadeInStart + AI_FADE_IN_MS;
  const holdStart = moveStart + AI_MARQUEE_MS;
  const fadeOutStart = holdStart + AI_HOLD_MS;
  const end = fadeOutStart + AI_FADE_OUT_MS;

  if (viewportWidth === 0 || messageWidth === 0) return { opacity: 0, offset: viewportWidth };
  if (time <= fadeInStart || time > end) return { opacity: 0, offset: viewportWidth };
  if (time <= moveStart) return { opacity: (time - fadeInStart) / AI_FADE_IN_MS, offset: viewportWidth };
  if (time <= holdStart) {
    const moved = ((viewportWidth + messageWidth) * (time - moveStart)) / AI_MARQUEE_MS;
    return { opacity: 1, offset: viewportWidth - moved };
  }
  if (time <= fadeOutStart) return { opacity: 1, offset: -messageWidth };
  return { opacity: 1 - (time - fadeOutStart) / AI_FADE_OUT_MS, offset: -messageWidth };
}
