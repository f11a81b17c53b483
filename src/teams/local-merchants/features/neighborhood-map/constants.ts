export const SNAP_INDEX_COLLAPSED = 0;
export const SNAP_INDEX_MEDIUM = 1;
export const SNAP_INDEX_EXPANDED = 2;
export const SNAP_INDEX_FULL = 3;
/** The room that a collapsed sheet keeps for its handle. */
export const SNAP_COLLAPSED_OFFSET = 24;
/** In seconds. */
export const SHEET_SPRING_RESPONSE_TIME = 0.35;

/** A selected merchant lands this share of the map's height above its middle, clear of the sheet. */
export const MAP_CENTER_OFFSET = 0.23;
export const INITIAL_ZOOM = 15.6;
export const MAP_PLACEHOLDER_FADE_MS = 550;
