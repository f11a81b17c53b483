/**
 * Holds the fixed colors, the scene palettes and the daylights, together with the arithmetic that
 * shades them. Darkening and lightening are both blends toward a fixed color, so everything rests
 * on one function that reads and writes six-digit hex. Colors that pass through it must therefore
 * keep that form. The tables are read-only and shared between pictures.
 */
export const INK = '#2B2733';
export const CREAM = '#FBF4E6';
export const WHITE = '#FFFDF8';
export const BRASS = '#D9A648';
export const LAMP = '#FFDC8F';
export const RED = '#D6452F';
export const STEEL = '#B9BDC2';
/**
 * The constant assertion makes this a tuple, so GREENS[0] has the type of a color and is never
 * possibly undefined.
 */
export const GREENS = ['#3F7D55', '#5C9A5B', '#2F6650', '#7FAE5E'] as const;
export const SKINS = ['#F5CFB0', '#E9B48C', '#D2966A', '#B0744B', '#8A5636', '#68402A'] as const;
/**
 * The first color is listed twice, which doubles its share in an even draw.
 */
export const HAIRS = ['#26202A', '#26202A', '#43291F', '#6E4026', '#A9532B', '#D6A656', '#BDB8B4'] as const;
export const BRIGHTS = ['#D9583B', '#EDB23F', '#2F8078', '#3D5FA8', '#E8929A', '#7FA65A', '#7C4D86'] as const;

/** Blends two `#RRGGBB` colors; `share` is how much of the second one shows. */
export function mix(first: string, second: string, share: number): string {
  // The starts 1, 3 and 5 skip the "#". A short form such as "#FFF" has no digits at 5 and would
  // give NaN.
  const channel = (color: string, start: number) => Number.parseInt(color.slice(start, start + 2), 16);
  // A share of 0 returns the first color and 1 the second. Stay within that range, or a channel
  // can leave 0 to 255.
  const blended = [1, 3, 5].map((start) =>
    Math.round(channel(first, start) * (1 - share) + channel(second, start) * share),
  );
  // Padding keeps two digits per channel: 10 becomes "0a", not "a".
  return `#${blended.map((value) => value.toString(16).padStart(2, '0')).join('')}`;
}

/**
 * Blends toward a dark plum instead of black. WHITE at the default share becomes #d9d3d2.
 */
export const darken = (color: string, share = 0.18) => mix(color, '#2A1626', share);
export const lighten = (color: string, share = 0.3) => mix(color, '#FFF8EA', share);

export interface Palette {
  wall: string;
  wood: string;
  deep: string;
  accent: string;
  second: string;
}

/**
 * Some walls are dark, such as #3E5078, so drawings can't count on a light background.
 */
export const PALETTES: readonly Palette[] = [
  { wall: '#F0D5B4', wood: '#B9794B', deep: '#24544F', accent: '#D4593A', second: '#E9B04A' },
  { wall: '#B9CDB4', wood: '#C99560', deep: '#2E4B3E', accent: '#E39A3B', second: '#C8604A' },
  { wall: '#F0BFB0', wood: '#9A6244', deep: '#6B2C42', accent: '#2F7F78', second: '#EDB85A' },
  { wall: '#B7D0DC', wood: '#D2A373', deep: '#243E66', accent: '#E2704F', second: '#F0C35E' },
  { wall: '#EFC873', wood: '#8F5A3A', deep: '#3B3550', accent: '#35698F', second: '#D9684A' },
  { wall: '#3F6F68', wood: '#B57C4F', deep: '#1E3A3A', accent: '#E8A63E', second: '#E9917C' },
  { wall: '#D58460', wood: '#7C4D36', deep: '#4E2A2A', accent: '#2E6B62', second: '#F2CB7C' },
  { wall: '#D3C4DE', wood: '#C08E68', deep: '#453667', accent: '#D8647A', second: '#F0B86A' },
  { wall: '#3E5078', wood: '#A9744E', deep: '#212A48', accent: '#E57F5C', second: '#8FC0B5' },
  { wall: '#F3E8D4', wood: '#D0A26E', deep: '#34413F', accent: '#5E8F62', second: '#DB8660' },
  { wall: '#8E4650', wood: '#BE8657', deep: '#43222F', accent: '#E6AC52', second: '#EBB5A4' },
  { wall: '#A5D2C8', wood: '#B98258', deep: '#1F5561', accent: '#DE5F54', second: '#F4D58A' },
];

export interface Daylight {
  zenith: string;
  horizon: string;
  sun: string;
  /** Distant things fade toward this color. */
  haze: string;
  water: string;
  /** Window panes seen from outside. */
  glass: string;
  /** How far outdoor colors shift toward the zenith's. */
  dimming: number;
  isDark: boolean;
}

/**
 * The six colors are read by position, so their order in the string decides their roles. Of the
 * table's values, 0.26 and 0.36 count as dark, while 0.14 does not.
 */
const daylight = (colors: string, dimming: number): Daylight => {
  const [zenith = '', horizon = '', sun = '', haze = '', water = '', glass = ''] = colors.split(' ');
  return { zenith, horizon, sun, haze, water, glass, dimming, isDark: dimming > 0.2 };
};

/** Noon, morning, afternoon, golden hour, sunset, dusk and night. */
export const DAYLIGHTS: readonly Daylight[] = [
  daylight('#6FB4DC #DDF0EE #FFF6D6 #9FC0D2 #2F9DB5 #4F7896', 0),
  daylight('#A9CFDA #FCE6C4 #FFF9E4 #B4BFC4 #58AEB4 #587C8C', 0.03),
  daylight('#7CC4C0 #F7EFCF #FFD873 #96BDB0 #259A9C #44707C', 0),
  daylight('#F0A868 #FDE6A8 #FFF7DC #D9976F #4A9AA0 #6B5A68', 0.1),
  daylight('#D9788A #FCC98E #FFF0C4 #B0708A #5C7FA8 #FFE0A0', 0.14),
  daylight('#474585 #F0A088 #FFE3B0 #73598F #46588F #FFD588', 0.26),
  daylight('#1A2650 #45609A #FBF1D2 #33477A #24457A #FFD27A', 0.36),
];
