export const TRACK_WIDTH = 96;
export const INDICATOR_WIDTH = 48;
export const TRACK_HEIGHT = 32;
export const TRACK_PADDING = 4;
export const SWITCH_MS = 300;

const DIMMED = 0.6;

/** Where the indicator stands, and how strong each icon is, on the way from the first position (0) to the second (1). */
export function locationSwitchAt(progress: number) {
  'worklet';
  const travel = TRACK_WIDTH - INDICATOR_WIDTH - 2 * TRACK_PADDING;
  const dimming = (away: number) => 1 - (1 - DIMMED) * Math.max(0, away - 0.5) * 2;
  return {
    offset: TRACK_PADDING + travel * progress,
    firstOpacity: dimming(progress),
    secondOpacity: dimming(1 - progress),
  };
}
