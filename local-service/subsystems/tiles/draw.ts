/*
 * Draws one map tile as an SVG string. Far out it paints rough continents, closer in the town's
 * own layers, and place names go on top of either. Later shapes cover earlier ones, so the order
 * of the pieces matters.
 */
import type { Point } from '@core/features/location/distance';
import { AIRPORTS, CITIES } from '../town/cities.ts';
import { toMercator, type XY } from '../town/geo.ts';
import { INLAND_WATER_OUTLINES, LAND_OUTLINES } from './continents.ts';
import { fill, label, TILE_SIZE, type Tile } from './tile.ts';
import { drawTown } from './town-layers.ts';

/** From here on there is no sea: the coastlines are too rough, and would put a beach hotel in the water. */
const FIRST_TOWN_ZOOM = 8;

const pixelOf = (tile: Tile, point: Point) => tile.toPixel(toMercator(point));

function drawContinents(tile: Tile): string {
  // Points are projected without clipping; what falls outside the tile is cut off by the SVG's own
  // bounds.
  const shapes = (outlines: Point[][]) => outlines.map((outline) => outline.map((point) => pixelOf(tile, point)));
  const { water, ground } = tile.colors;
  return (
    `<rect width="${TILE_SIZE}" height="${TILE_SIZE}" fill="${water}"/>` +
    fill(shapes(LAND_OUTLINES), ground) +
    fill(shapes(INLAND_WATER_OUTLINES), water)
  );
}

/** Cities, then airports; a name that would collide with an earlier one is left out. */
function drawPlaceNames(tile: Tile): string {
  const { zoom, colors } = tile;
  // Cities and airports both appear from zoom 10 to 12; below 2 there are no names at all.
  const cities = zoom >= 2 && zoom <= 12 ? CITIES : [];
  const airports = zoom >= 10 ? AIRPORTS.map((airport) => ({ ...airport, name: `${airport.code} Airport` })) : [];
  const style = { color: colors.cityLabel, halo: colors.ground, size: zoom < 6 ? 11 : 13, weight: 600 };
  const taken: XY[] = [];
  let labels = '';
  for (const place of [...cities, ...airports]) {
    const pixel = pixelOf(tile, place);
    // Places outside the tile are compared too. Distances in pixels between places are the same on
    // all tiles of a zoom, so neighboring tiles drop the same names and no label is cut at an
    // edge.
    if (taken.some(({ x, y }) => Math.abs(x - pixel.x) < 84 && Math.abs(y - pixel.y) < 22)) continue;
    taken.push(pixel);
    labels += label(place.name, pixel, style);
  }
  return labels;
}

export function drawTile(tile: Tile): string {
  const size = `width="${TILE_SIZE}" height="${TILE_SIZE}"`;
  const text = 'font-family="Helvetica Neue, Helvetica, Arial, sans-serif" text-rendering="geometricPrecision"';
  return (
    `<svg xmlns="http://www.w3.org/2000/svg" ${size} viewBox="0 0 ${TILE_SIZE} ${TILE_SIZE}" ${text} ` +
    'text-anchor="middle" stroke-linejoin="round" stroke-linecap="round">' +
    `<rect ${size} fill="${tile.colors.ground}"/>` +
    (tile.zoom < FIRST_TOWN_ZOOM ? drawContinents(tile) : drawTown(tile)) +
    drawPlaceNames(tile) +
    '</svg>'
  );
}
