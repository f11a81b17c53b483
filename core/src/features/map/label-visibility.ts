import type { Point } from '@core/features/location/distance';
import type { BBox } from 'rbush';
import { MAP_TILE_SIZE } from './constants';
import type { MapItem } from './map-items';
import type { MapBox } from './map-store';

/** A pin with its label below or above it, a pin alone, or a dot. A merchant without a decision isn't drawn. */
export type LabelDecision = 'below' | 'above' | 'pin' | 'dot';
export type LabelVisibilityMap = Record<string, LabelDecision>;

/** The room that markers take, in points. A marker must never draw outside it. */
export const PIN_BOX = 44;
export const DOT_BOX = 12;
export const LABEL_HEIGHT = 16;
const MAX_LABEL_WIDTH = 140;
const LABEL_PADDING = 6;

export interface LabelOptions {
  /** Placed first, whatever its rank. */
  selectedId?: string | null;
  /** Where other markers stand, such as the home. */
  reservedPoints?: readonly Point[];
  /** Buttons over the map, in points from the visible box's top left corner. */
  controls?: readonly BBox[];
  /** Without these, every top-ranked merchant may get a pin and a label. */
  pinIds?: ReadonlySet<string>;
  labelIds?: ReadonlySet<string>;
}

function characterWidth(character: string) {
  if (/[iljtfr.,'’ I!]/.test(character)) return 4.2;
  if (/[mwMW@]/.test(character) || character > '\u2e7f') return 12;
  return /[A-Z&]/.test(character) ? 8.6 : 7.1;
}

const labelWidths = new Map<string, number>();

/** A generous estimate for the 12-point label font; measuring would need a layout pass for every name. */
export function getLabelWidth(label: string): number {
  const known = labelWidths.get(label);
  if (known) return known;
  const text = [...label].reduce((sum, character) => sum + characterWidth(character), LABEL_PADDING);
  const width = Math.min(Math.max(Math.ceil(text), PIN_BOX), MAX_LABEL_WIDTH);
  labelWidths.set(label, width);
  return width;
}

/** Web Mercator, in points. */
export function projectPoint({ latitude, longitude }: Point, zoom: number) {
  const worldSize = MAP_TILE_SIZE * 2 ** zoom;
  const y = -Math.asinh(Math.tan((latitude * Math.PI) / 180)) / (2 * Math.PI);
  return { x: (longitude / 360) * worldSize, y: y * worldSize };
}

export function getMarkerBox(marker: Point & { label: string }, decision: LabelDecision, zoom: number): BBox {
  const { x, y } = projectPoint(marker, zoom);
  const half = (decision === 'dot' ? DOT_BOX : PIN_BOX) / 2;
  const halfWidth = decision === 'below' || decision === 'above' ? getLabelWidth(marker.label) / 2 : half;
  return {
    minX: x - halfWidth,
    maxX: x + halfWidth,
    minY: y - half - (decision === 'above' ? LABEL_HEIGHT : 0),
    maxY: y + half + (decision === 'below' ? LABEL_HEIGHT : 0),
  };
}

export const overlap = (a: BBox, b: BBox) => a.minX < b.maxX && b.minX < a.maxX && a.minY < b.maxY && b.minY < a.maxY;

/** Tells whether a marker's box lies wholly inside the visible box and clear of the controls over the map. */
export function createRoomTest([west, south, east, north]: MapBox, zoom: number, controls: readonly BBox[] = []) {
  const topLeft = projectPoint({ latitude: north, longitude: west }, zoom);
  const bottomRight = projectPoint({ latitude: south, longitude: east }, zoom);
  const [width, height] = [bottomRight.x - topLeft.x, bottomRight.y - topLeft.y];
  return ({ minX, minY, maxX, maxY }: BBox) => {
    const box = { minX: minX - topLeft.x, minY: minY - topLeft.y, maxX: maxX - topLeft.x, maxY: maxY - topLeft.y };
    const isInside = box.minX >= 0 && box.minY >= 0 && box.maxX <= width && box.maxY <= height;
    return isInside && !controls.some((control) => overlap(box, control));
  };
}

/** The looks that a merchant may have. In several buckets, it gets the most that any of them allows. */
function looksOf(id: string, entries: readonly MapItem[], zoom: number, options: LabelOptions): LabelDecision[] {
  if (id === options.selectedId) return ['below', 'above', 'pin'];
  const level = Math.round(zoom);
  if (!entries.some((item) => level >= item.visibilityZoomThreshold)) return [];
  const isPin = options.pinIds?.has(id) !== false && entries.some((item) => level >= item.fullMarkerZoomThreshold);
  if (!isPin) return ['dot'];
  return options.labelIds?.has(id) === false ? ['pin', 'dot'] : ['below', 'above', 'pin', 'dot'];
}

/** Labels get their room first, because a name says more than a pin. */
const PASSES: LabelDecision[][] = [['below', 'above'], ['pin'], ['dot']];

/** Places the merchants best first, each where it touches nothing that was placed before it. */
function calculateLabelVisibility(
  items: readonly MapItem[],
  box: MapBox,
  zoom: number,
  topRankedItemIds: ReadonlySet<string>,
  options: LabelOptions = {},
): { labelVisibilityMap: LabelVisibilityMap } {
  const { selectedId, reservedPoints = [] } = options;
  const ids = selectedId ? [selectedId, ...topRankedItemIds] : [...topRankedItemIds];
  const candidates = new Map(ids.map((id): [string, MapItem[]] => [id, []]));
  for (const item of items) candidates.get(item.id)?.push(item);

  const hasRoom = createRoomTest(box, zoom, options.controls);
  const reserved = reservedPoints.map((point) => getMarkerBox({ ...point, label: '' }, 'pin', zoom));
  // A few dozen boxes at most, so a list is faster than an index.
  const taken: BBox[] = [];
  const labelVisibilityMap: LabelVisibilityMap = {};

  function place(id: string, looks: readonly LabelDecision[], obstacles: readonly BBox[]) {
    const entries = candidates.get(id) ?? [];
    const [item] = entries;
    if (!item || labelVisibilityMap[id]) return;
    for (const look of looksOf(id, entries, zoom, options).filter((allowed) => looks.includes(allowed))) {
      const marker = getMarkerBox(item, look, zoom);
      if (!hasRoom(marker) || [...obstacles, ...taken].some((other) => overlap(marker, other))) continue;
      labelVisibilityMap[id] = look;
      taken.push(marker);
      return;
    }
  }

  // The selected merchant shows even when it is next door to the home.
  if (selectedId) for (const obstacles of [reserved, []]) place(selectedId, PASSES.flat(), obstacles);
  for (const looks of PASSES) for (const id of topRankedItemIds) place(id, looks, reserved);
  return { labelVisibilityMap };
}

export const labelVisibilityService = { calculateLabelVisibility, clearCache: () => labelWidths.clear() };
