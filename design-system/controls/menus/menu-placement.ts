export type MenuAlignment = 'left' | 'right' | 'auto';

/** Where the anchor stands in the window. `width` is the width that the menu is laid out for. */
export type AnchorLayout = { x: number; width: number; componentWidth?: number };

export type MenuPlacement = { menuLeft: number; horizontalOrigin: 'left' | 'right' | 'center' };

export type MenuPlacementInput = {
  anchor?: AnchorLayout;
  windowWidth: number;
  alignment?: MenuAlignment;
  horizontalOffset?: number;
  menuWidth?: number;
};

function originFor(distance: number, width: number): MenuPlacement['horizontalOrigin'] {
  if (distance < width / 3) return 'left';
  if (distance > (2 * width) / 3) return 'right';
  return 'center';
}

/** The menu's left edge, and the side of it that the opening animation grows from. */
export function placeMenu(input: MenuPlacementInput): MenuPlacement {
  const { anchor, windowWidth, alignment = 'auto', horizontalOffset = 0 } = input;
  if (!anchor) return { menuLeft: 0, horizontalOrigin: 'right' };

  const layoutWidth = anchor.width;
  const menuWidth = input.menuWidth ?? layoutWidth;
  const rightEdge = anchor.x + (anchor.componentWidth ?? 0);
  const keepInside = (left: number) => Math.max(0, Math.min(left, windowWidth - layoutWidth));

  if (alignment === 'left') return { menuLeft: keepInside(anchor.x + horizontalOffset), horizontalOrigin: 'left' };

  const rightAligned = rightEdge - menuWidth;
  if (alignment === 'right') {
    return { menuLeft: keepInside(rightAligned - horizontalOffset), horizontalOrigin: 'right' };
  }

  const centred = (windowWidth - menuWidth) / 2;
  const fitsFromAnchor = rightEdge <= windowWidth && anchor.x + menuWidth <= windowWidth;
  const leftAligned = fitsFromAnchor ? anchor.x : centred;
  const wanted = rightAligned < 0 ? leftAligned + horizontalOffset : rightAligned - horizontalOffset;
  const menuLeft = keepInside(wanted);
  const middleOfAnchor = anchor.x + (anchor.componentWidth ?? 0) / 2;
  return { menuLeft, horizontalOrigin: originFor(middleOfAnchor - menuLeft, layoutWidth) };
}

export type VerticalPlacementInput = {
  anchorTop: number;
  anchorHeight: number;
  menuHeight: number;
  windowHeight: number;
  insetTop: number;
  insetBottom: number;
};

const GAP_TO_ANCHOR = 6;
const GAP_TO_WINDOW = 8;

/** Below the anchor when there is room, else on the side with more of it; a long menu scrolls in what is left. */
export function placeMenuVertically(input: VerticalPlacementInput) {
  const { anchorTop, anchorHeight, menuHeight, windowHeight, insetTop, insetBottom } = input;
  const below = anchorTop + anchorHeight + GAP_TO_ANCHOR;
  const roomBelow = windowHeight - insetBottom - GAP_TO_WINDOW - below;
  const roomAbove = anchorTop - GAP_TO_ANCHOR - insetTop - GAP_TO_WINDOW;
  if (menuHeight <= roomBelow || roomBelow >= roomAbove) {
    return { top: below, maxHeight: Math.max(0, roomBelow), verticalOrigin: 'top' as const };
  }
  const height = Math.min(menuHeight, roomAbove);
  return { top: anchorTop - GAP_TO_ANCHOR - height, maxHeight: roomAbove, verticalOrigin: 'bottom' as const };
}
