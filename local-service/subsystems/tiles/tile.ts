/*
 * Holds what the map layers share: the palettes, the geometry of a tile, and helpers that write
 * SVG paths and labels. A tile is made once from its scheme and grid position, and the layers then
 * project through it, so coordinates given to the helpers are already in pixels.
 */
import { WORLD_WIDTH_M, type XY } from '../town/geo.ts';

export const TILE_SIZE = 256;

export const PALETTES = {
  light: {
    ground: '#F0EDE6',
    building: '#E8E4DB',
    road: '#FFFFFF',
    park: '#CFE2D3',
    wood: '#DCE7D8',
    water: '#C6D4EC',
    roadLabel: '#7C7A74',
    areaLabel: '#85827A',
    cityLabel: '#4A4C52',
    parkLabel: '#4F7A62',
    waterLabel: '#5A73A3',
  },
  dark: {
    ground: '#20252E',
    building: '#262C36',
    road: '#12151B',
    park: '#213F36',
    wood: '#21322F',
    water: '#24385C',
    roadLabel: '#8A919E',
    areaLabel: '#868D9A',
    cityLabel: '#C3C8D1',
    parkLabel: '#7FB39B',
    waterLabel: '#86A0D0',
  },
};

export type Scheme = keyof typeof PALETTES;

export interface Tile {
  zoom: number;
  colors: (typeof PALETTES)[Scheme];
  /**
   * Meters of the Mercator plane.
   */
  metersPerPixel: number;
  /** From the Mercator plane to this tile's pixels, and back. */
  toPixel: (mercator: XY) => XY;
  toMercator: (pixel: XY) => XY;
}

export function createTile(scheme: Scheme, zoom: number, column: number, row: number): Tile {
  // The world is a square centered on the origin, halved in size with each zoom. At zoom 1 column
  // 0 starts at minus half the width and column 1 at 0.
  const size = WORLD_WIDTH_M / 2 ** zoom;
  const metersPerPixel = size / TILE_SIZE;
  const [left, top] = [column * size - WORLD_WIDTH_M / 2, row * size - WORLD_WIDTH_M / 2];
  return {
    zoom,
    colors: PALETTES[scheme],
    metersPerPixel,
    toPixel: ({ x, y }) => ({ x: (x - left) / metersPerPixel, y: (y - top) / metersPerPixel }),
    toMercator: ({ x, y }) => ({ x: left + x * metersPerPixel, y: top + y * metersPerPixel }),
  };
}

/**
 * Pairs after the first point of an M command are implied lines, so no L is needed. Shapes stay
 * open, which a fill closes by itself.
 */
const pathData = (shapes: XY[][]) =>
  shapes.map((pixels) => `M${pixels.map(({ x, y }) => `${x.toFixed(1)} ${y.toFixed(1)}`).join(' ')}`).join('');

export const fill = (shapes: XY[][], color: string) =>
  shapes.length === 0 ? '' : `<path d="${pathData(shapes)}" fill="${color}"/>`;

export const stroke = (lines: XY[][], color: string, width: number) =>
  lines.length === 0 ? '' : `<path d="${pathData(lines)}" fill="none" stroke="${color}" stroke-width="${width}"/>`;

/** No label reaches farther from its center, in pixels. */
export const LABEL_REACH = 80;

interface LabelStyle {
  color: string;
  size: number;
  /** The color of the outline that sets the text off from what lies under it. */
  halo: string;
  angle?: number;
  weight?: number;
  spacing?: number;
}

/** A label near an edge is drawn by each tile that it touches, so the halves meet. */
export function label(text: string, { x, y }: XY, style: LabelStyle): string {
  // The limit is 128 + 80 = 208 pixels from the center, so a label centered at x = -80 is still
  // written and one at -81 is not.
  if (Math.max(Math.abs(x - TILE_SIZE / 2), Math.abs(y - TILE_SIZE / 2)) > TILE_SIZE / 2 + LABEL_REACH) return '';
  const { color, size, halo, angle = 0, weight = 400, spacing = 0 } = style;
  const place = `transform="translate(${x.toFixed(1)} ${y.toFixed(1)}) rotate(${angle.toFixed(1)})" dy=".35em"`;
  const font = `font-size="${size}" font-weight="${weight}" letter-spacing="${spacing}"`;
  // The halo is painted before the fill, so it doesn't eat into the letters.
  const paint = `fill="${color}" stroke="${halo}" stroke-width="2.5" paint-order="stroke"`;
  return `<text ${place} ${font} ${paint}>${text.replaceAll('&', '&amp;')}</text>`;
}
