export const SEARCH_OUTSIDE_DISMISS_PAD = 10;

type Rect = Record<'x' | 'y' | 'width' | 'height', number>;
type Zone = Record<'top' | 'left' | 'width' | 'height', number>;

interface SearchLayout {
  isSearchFocused: boolean;
  inputRect?: Rect | null;
  overlayRect?: Rect | null;
  windowWidth: number;
  windowHeight: number;
  keyboardBottomInset: number;
  pad?: number;
}

const zone = (top: number, left: number, width: number, height: number): Zone | null =>
  width > 0 && height > 0 ? { top, left, width, height } : null;

/** Where a tap dismisses a focused search: around its field and results, and never on the keyboard. */
export function computeSearchOutsideZones(layout: SearchLayout) {
  const { windowWidth, pad = SEARCH_OUTSIDE_DISMISS_PAD } = layout;
  const rects = [layout.inputRect, layout.overlayRect].flatMap((rect) => rect ?? []);
  const left = Math.min(...rects.map(({ x }) => x)) - pad;
  const right = Math.max(...rects.map(({ x, width }) => x + width)) + pad;
  const top = Math.min(...rects.map(({ y }) => y)) - pad;
  const bottom = Math.max(...rects.map(({ y, height }) => y + height)) + pad;
  if (!layout.isSearchFocused || right <= left || bottom <= top) return null;

  const usableHeight = layout.windowHeight - layout.keyboardBottomInset;
  const clamp = (y: number) => Math.min(Math.max(y, 0), usableHeight);
  const [upper, lower] = [clamp(top), clamp(bottom)];
  const zones = {
    top: zone(0, 0, windowWidth, upper),
    bottom: zone(lower, 0, windowWidth, usableHeight - lower),
    left: zone(upper, 0, left, lower - upper),
    right: zone(upper, right, windowWidth - right, lower - upper),
  };
  return Object.values(zones).some(Boolean) ? zones : null;
}
