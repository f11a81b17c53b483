/*
 * Paints the town's part of a tile, layer by layer, from a plan of streets, avenues, parks,
 * patches and rivers. A view is built first: it widens the tile by the reach of a label, finds the
 * rows and columns within, and carries the projection from plan to pixels. Each layer then picks
 * what its zoom allows, traces it in plan coordinates and returns an SVG fragment, empty when
 * there is nothing to show. What is drawn depends on plan positions and not on the tile, so
 * neighboring tiles agree.
 */
import type { XY } from '../town/geo.ts';
import {
  AVENUE_GAP,
  avenueName,
  avenueX,
  type Box,
  hasStreet,
  isBuildable,
  isMainAvenue,
  isMainStreet,
  mercatorToPlan,
  nearestColumn,
  nearestRow,
  neighborhoodsIn,
  type PatchKind,
  parksIn,
  patchesIn,
  planToMercator,
  RIVER_BANK,
  type River,
  riversIn,
  STREET_GAP,
  streetName,
  streetY,
} from '../town/plan.ts';
import { modulo, noise, range } from '../town/random.ts';
import { fill, LABEL_REACH, label, stroke, TILE_SIZE, type Tile } from './tile.ts';

/** A tile with the part of the plan that it shows. */
interface View extends Tile {
  /**
   * In plan coordinates, and larger than the tile, so that labels centered outside but reaching in
   * are found.
   */
  box: Box;
  rows: number[];
  columns: number[];
  project: (spot: XY) => XY;
  /** Positions from one value to another. Those in between are the same for all tiles, so curves meet at the edges. */
  steps: (from: number, to: number) => number[];
}

const CURVE_STEP_PX = 12;

function createView(tile: Tile): View {
  // Nine pixels are sampled, at -80, 128 and 336 both ways. The middle ones count as well, because
  // an edge that is straight in pixels may bulge in the plan.
  const edges = [-LABEL_REACH, TILE_SIZE / 2, TILE_SIZE + LABEL_REACH];
  const spots = edges.flatMap((x) => edges.map((y) => mercatorToPlan(tile.toMercator({ x, y }))));
  const [xs, ys] = [spots.map(({ x }) => x), spots.map(({ y }) => y)];
  const box = { left: Math.min(...xs), right: Math.max(...xs), top: Math.min(...ys), bottom: Math.max(...ys) };
  const step = CURVE_STEP_PX * tile.metersPerPixel;
  return {
    ...tile,
    box,
    rows: range(nearestRow(box.top) - 1, nearestRow(box.bottom) + 1),
    columns: range(nearestColumn(box.left) - 1, nearestColumn(box.right) + 1),
    project: (spot) => tile.toPixel(planToMercator(spot)),
    // With a step of 10, going from 3 to 27 gives 3, 10, 20, 27. Counting from zero and not from
    // the start is what makes the inner points common to all tiles.
    steps: (from, to) => [from, ...range(Math.ceil(from / step), Math.floor(to / step)).map((i) => i * step), to],
  };
}

const eastward = ({ steps, project }: View, y: number, from: number, to: number) =>
  steps(from, to).map((x) => project({ x, y }));
const southward = ({ steps, project }: View, x: number, from: number, to: number) =>
  steps(from, to).map((y) => project({ x, y }));

/**
 * Runs around the box as one ring. The bottom and left sides are traced forward and then reversed,
 * because steps expects the lower value first.
 */
const outline = (view: View, { left, top, right, bottom }: Box) => [
  ...eastward(view, top, left, right),
  ...southward(view, right, top, bottom),
  ...eastward(view, bottom, left, right).reverse(),
  ...southward(view, left, top, bottom).reverse(),
];

const wholeRoads = (view: View, rows: number[], columns: number[]) => [
  ...rows.map((row) => eastward(view, streetY(row), view.box.left, view.box.right)),
  ...columns.map((column) => southward(view, avenueX(column), view.box.top, view.box.bottom)),
];

/** Roads keep their true width when close, and stay visible from afar. */
const roadWidth = ({ metersPerPixel }: View, meters: number, leastPixels: number) =>
  Number(Math.max(meters / metersPerPixel, leastPixels).toFixed(2));

/** Drawn everywhere; parks and water cover them. */
function buildings(view: View): string {
  if (view.zoom < 17) return '';
  const lotsPerBlock = 6;
  const footprints = view.rows.flatMap((row) =>
    view.columns.flatMap((block) => {
      // Houses keep 16 m from the center of both avenues, and the space between is split into six
      // lots.
      const [west, east] = [avenueX(block) + 16, avenueX(block + 1) - 16];
      const lot = (east - west) / lotsPerBlock;
      return range(0, lotsPerBlock - 1).flatMap((index) =>
        [-1, 1].map((side) => {
          // Each house gives up 1.5 m on both sides of its lot, leaving 3 m to the next.
          const left = west + index * lot + 1.5;
          // The depth comes from noise over the house's own position, so a house that crosses an
          // edge looks the same on both tiles. On the side with -1 the back has the smaller y,
          // hence the min and max below.
          const [front, back] = [streetY(row) + side * 14, streetY(row) + side * (30 + 14 * noise(row, left, side))];
          const footprint = { left, right: left + lot - 3, top: Math.min(front, back), bottom: Math.max(front, back) };
          return outline(view, footprint);
        }),
      );
    }),
  );
  return fill(footprints, view.colors.building);
}

function sideRoads(view: View): string {
  if (view.zoom < 13) return '';
  const streets = view.rows.flatMap((row) =>
    view.columns
      .filter((block) => hasStreet(row, block))
      .map((block) => eastward(view, streetY(row), avenueX(block), avenueX(block + 1))),
  );
  return stroke([...streets, ...wholeRoads(view, [], view.columns)], view.colors.road, roadWidth(view, 11, 0.5));
}

function mainRoads(view: View): string {
  if (view.zoom < 11) return '';
  const roads = wholeRoads(view, view.rows.filter(isMainStreet), view.columns.filter(isMainAvenue));
  return stroke(roads, view.colors.road, roadWidth(view, 22, view.zoom < 12 ? 0.5 : 1));
}

/** Every few main roads one is wider and runs on across water and through woods. */
function throughRoads(view: View): string {
  // Spacing is 1 from zoom 12, 4 at 10 and 11, and 16 at 8 and 9. At 1 these are rows such as -3
  // and 21 and columns such as 1 and 10. Each wider spacing picks from the narrower one's roads,
  // so zooming in only adds roads.
  const spacing = 4 ** Math.max(0, Math.ceil((12 - view.zoom) / 2));
  const rows = view.rows.filter((row) => modulo(row + 3, 24 * spacing) === 0);
  const columns = view.columns.filter((column) => modulo(column - 1, 9 * spacing) === 0);
  return stroke(wholeRoads(view, rows, columns), view.colors.road, roadWidth(view, 28, view.zoom < 12 ? 1.4 : 2));
}

function bridges(view: View): string {
  if (view.zoom < 13) return '';
  const spans = riversIn(view.box).flatMap((river) =>
    view.columns.filter(isMainAvenue).map((column) => {
      const x = avenueX(column);
      // Main avenues disappear under the river layer, so this redraws them over the water and both
      // banks, with one more bank width at each end to join the road.
      const reach = river.halfWidthAt(x) + 2 * RIVER_BANK;
      return southward(view, x, river.centerAt(x) - reach, river.centerAt(x) + reach);
    }),
  );
  return stroke(spans, view.colors.road, roadWidth(view, 22, 1));
}

function parks(view: View): string {
  if (view.zoom < 13) return '';
  // Half the 11 m of a side road, so a road along the park's border isn't covered.
  const inset = 5.5;
  const shapes = parksIn(view.box).map(({ left, top, right, bottom }) =>
    outline(view, { left: left + inset, top: top + inset, right: right - inset, bottom: bottom - inset }),
  );
  return fill(shapes, view.colors.park);
}

function patches(view: View, kind: PatchKind, color: string): string {
  const corners = view.zoom < 12 ? 40 : 240;
  const shapes = patchesIn(view.box, kind).map(({ center, radiusAt }) =>
    range(1, corners).map((corner) => {
      // Corners run from 1, so the last lands on the full turn and no point is doubled: 40 corners
      // are 9 degrees apart, 240 are 1.5.
      const angle = (corner / corners) * 2 * Math.PI;
      const radius = radiusAt(angle);
      return view.project({ x: center.x + radius * Math.cos(angle), y: center.y + radius * Math.sin(angle) });
    }),
  );
  return fill(shapes, color);
}

function rivers(view: View): string {
  const xs = view.steps(view.box.left, view.box.right);
  const edge = (river: River, side: number, extra: number) =>
    xs.map((x) => view.project({ x, y: river.centerAt(x) + side * (river.halfWidthAt(x) + extra) }));
  // Below zoom 10 only every fourth river is kept.
  const shown = riversIn(view.box).filter(({ index }) => view.zoom >= 10 || modulo(index, 4) === 0);
  const bands = (extra: number) =>
    shown.map((river) => [...edge(river, -1, extra), ...edge(river, 1, extra).reverse()]);
  const { park, water, road } = view.colors;
  // Side streets end at a drive along each bank.
  const drives = view.zoom < 13 ? [] : shown.flatMap((river) => [-1, 1].map((side) => edge(river, side, RIVER_BANK)));
  return (
    fill(bands(RIVER_BANK), park) +
    stroke(drives, road, roadWidth(view, 11, 0.5)) +
    fill(bands(view.zoom < 10 ? view.metersPerPixel / 2 : 0), water)
  );
}

/** The angle at which text reads upright along the line from one spot to the next. */
function angleAlong({ project }: View, from: XY, to: XY): number {
  const [a, b] = [project(from), project(to)];
  // The arctangent of the slope stays between -90 and 90 degrees, so text is never upside down: a
  // line running up and to the left at 45 degrees gives 45, not -135. A vertical line divides by
  // zero and still gives 90 or -90.
  return (Math.atan((b.y - a.y) / (b.x - a.x)) * 180) / Math.PI;
}

const abbreviate = (name: string) => name.replace(/ Street$/, ' St').replace(/ Avenue$/, ' Ave');

/** Street names sit mid-block and avenue names between two streets, so they never cross. */
function roadLabels(view: View): string {
  const { zoom, rows, columns, colors } = view;
  if (zoom < 15) return '';
  const style = { color: colors.roadLabel, halo: colors.road, size: zoom < 17 ? 9.5 : 11 };
  // Names are skipped where the spot isn't buildable. The next spot serves only to find the angle.
  const write = (name: string, spot: XY, next: XY) =>
    isBuildable(spot)
      ? label(abbreviate(name), view.project(spot), { ...style, angle: angleAlong(view, spot, next) })
      : '';

  const hasStreetLabel = (row: number, block: number) => {
    if (zoom === 15) return isMainStreet(row) && modulo(block, 6) === 2;
    // At zoom 16 row 0 is labeled in blocks 1, 4 and 7 and row 1 in blocks 0, 3 and 6, so names
    // don't stack. Zoom 17 takes every second block and closer zooms all of them.
    return hasStreet(row, block) && (zoom > 17 || modulo(block + row, zoom === 16 ? 3 : 2) === 1);
  };
  const hasAvenueLabel = (row: number, column: number) => {
    if (zoom === 15) return isMainAvenue(column) && modulo(row, 12) === 5;
    // At zoom 16 avenue 0 is labeled at rows 1 and 7 and avenue 1 at 4 and 10, half a period
    // apart.
    return zoom > 17 || modulo(row + 3 * column, zoom === 16 ? 6 : 4) === 1;
  };

  return rows
    .flatMap((row) =>
      columns.map((column) => {
        const midBlock = { x: (avenueX(column) + avenueX(column + 1)) / 2, y: streetY(row) };
        const onAvenue = { x: avenueX(column), y: streetY(row) + STREET_GAP / 2 };
        const street =
          hasStreetLabel(row, column) && write(streetName(row), midBlock, { ...midBlock, x: midBlock.x + 1 });
        const avenue =
          hasAvenueLabel(row, column) && write(avenueName(column), onAvenue, { ...onAvenue, y: onAvenue.y + 1 });
        // A failed test yields false, which must be dropped or it would be joined in as text.
        return [street, avenue].filter(Boolean).join('');
      }),
    )
    .join('');
}

function parkLabels(view: View): string {
  if (view.zoom < 16) return '';
  const style = { color: view.colors.parkLabel, halo: view.colors.park, size: 10 };
  return parksIn(view.box)
    .map((park) => ({ name: park.name, x: (park.left + park.right) / 2, y: (park.top + park.bottom) / 2 }))
    .filter(({ x, y }) => riversIn(view.box).every((river) => Math.abs(y - river.centerAt(x)) > 250))
    .map(({ name, ...center }) => label(name, view.project(center), style))
    .join('');
}

function riverLabels(view: View): string {
  if (view.zoom < 14) return '';
  const style = { color: view.colors.waterLabel, halo: view.colors.water, size: 10.5, spacing: 0.8 };
  // Blocks 2 and 14 at zoom 14 and 15, then 2, 5, 8 and so on; the earlier labels stay when
  // zooming in.
  const blocks = view.columns.filter((block) => modulo(block, view.zoom < 16 ? 12 : 3) === 2);
  return riversIn(view.box)
    .flatMap(({ name, centerAt }) =>
      blocks.map((block) => {
        const x = avenueX(block) + AVENUE_GAP / 2;
        const spot = { x, y: centerAt(x) };
        const angle = angleAlong(view, spot, { x: x + 1, y: centerAt(x + 1) });
        return label(name, view.project(spot), { ...style, angle });
      }),
    )
    .join('');
}

function neighborhoodLabels(view: View): string {
  const { zoom, colors } = view;
  // Any closer, the names would run under the merchants' pins and labels.
  if (zoom < 13 || zoom > 14) return '';
  const style = { color: colors.areaLabel, halo: colors.ground, size: 9.5, weight: 600, spacing: 1 };
  return neighborhoodsIn(view.box)
    .filter(({ column, row }) => zoom > 13 || (modulo(column, 2) === 0 && modulo(row, 2) === 0))
    .filter(({ center }) => isBuildable(center))
    .map(({ name, center }) => label(name.toUpperCase(), view.project(center), style))
    .join('');
}

/** Streets, green and water from bottom to top, each from the zoom at which it is large enough to see. */
export function drawTown(tile: Tile): string {
  const view = createView(tile);
  const { wood, water } = view.colors;
  // The order decides what covers what. Parks hide side roads but not main roads; forests and
  // rivers hide main roads, and bridges bring the avenues back. Through roads come after lakes,
  // and only the reservoirs cover them. Labels go last.
  return [
    buildings(view),
    sideRoads(view),
    parks(view),
    mainRoads(view),
    patches(view, 'forest', wood),
    view.zoom >= 9 ? patches(view, 'wood', wood) : '',
    rivers(view),
    bridges(view),
    view.zoom >= 10 ? patches(view, 'lake', water) : '',
    throughRoads(view),
    patches(view, 'reservoir', water),
    roadLabels(view),
    parkLabels(view),
    riverLabels(view),
    neighborhoodLabels(view),
  ].join('');
}
