/** Every color becomes its own brightness, at 27 % of its strength. */
const [RED, GREEN, BLUE] = [0.2126, 0.7152, 0.0722];
const grey = [RED, GREEN, BLUE, 0, 0];
export const FAINT_GREY = [...grey, ...grey, ...grey, 0, 0, 0, 0.27, 0];

export const FRAME = {
  width: '100%',
  height: '100%',
  viewBox: '0 0 350 180',
  preserveAspectRatio: 'xMidYMid slice',
} as const;
export const WHOLE = { width: 350, height: 180 };
export const DOWNWARDS = { x1: '0', y1: '0', x2: '0', y2: '1' };

/** A few streets, a park and the river. */
export const GROUND = '#E9E4D8';
export const RIVER = { d: 'M-10 -10H70C40 30 60 60 20 90C0 110 10 150 -10 190Z', fill: '#7FB2D9' };
export const PARK = { x: 138, y: 92, width: 62, height: 54, rx: 4, fill: '#7DB57F', transform: 'rotate(5 169 119)' };
export const STREETS = {
  d: 'M-10 34L400 78M-10 96L400 132M-10 160L400 190M52 -10L28 220M134 -10L112 220M214 -10L196 220M300 -10L284 220',
  stroke: '#6E6558',
  strokeWidth: 5,
  fill: 'none',
};
