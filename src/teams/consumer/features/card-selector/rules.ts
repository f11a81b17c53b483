export const SWIPE_THRESHOLD = 50;
export const HORIZONTAL_DOMINANCE_RATIO = 1.5;

export type SwipeDirection = 'left' | 'right';

/** `peakX` is the farthest the finger got, so a flick that drifts back still counts. */
export function swipeDirectionOf(peakX: number, finalY: number): SwipeDirection | undefined {
  const distance = Math.abs(peakX);
  if (distance <= SWIPE_THRESHOLD || distance <= Math.abs(finalY) * HORIZONTAL_DOMINANCE_RATIO) return undefined;
  return peakX < 0 ? 'left' : 'right';
}

const DEFAULT_HIGHLIGHT = { highlightColor: '#8A8F99', highlightOpacity: 0.14 };
const TIER_HIGHLIGHTS = new Map([
  ['SAPREL', { highlightColor: '#2447F0', highlightOpacity: 0.12 }],
  ['TOLVO', { highlightColor: '#6B6F78', highlightOpacity: 0.18 }],
  ['ELBRIN', { highlightColor: '#C9985F', highlightOpacity: 0.2 }],
]);

export function getHighlightColorWithOpacityForTier(tier?: string | null): string {
  const { highlightColor, highlightOpacity } = TIER_HIGHLIGHTS.get(tier ?? '') ?? DEFAULT_HIGHLIGHT;
  const hex = highlightColor.replace(/^#/, '');
  const channels = [0, 2, 4].map((start) => Number.parseInt(hex.slice(start, start + 2), 16));
  return `rgba(${channels.join(', ')}, ${highlightOpacity})`;
}
