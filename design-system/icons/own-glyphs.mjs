import { markCourses } from './brand-paths.ts';
import { transformPath } from './path-data.mjs';

// Clockwise outlines in the 256-point box.
const box = (x, y, w, h, r) =>
  `M${x + r} ${y}L${x + w - r} ${y}A${r} ${r} 0 0 1 ${x + w} ${y + r}L${x + w} ${y + h - r}A${r} ${r} 0 0 1 ${x + w - r} ${y + h}` +
  `L${x + r} ${y + h}A${r} ${r} 0 0 1 ${x} ${y + h - r}L${x} ${y + r}A${r} ${r} 0 0 1 ${x + r} ${y}Z`;
const disc = (x, y, r) => `M${x - r} ${y}A${r} ${r} 0 1 1 ${x + r} ${y}A${r} ${r} 0 1 1 ${x - r} ${y}Z`;
const hole = (path) => transformPath(path, { isHole: true });
const ring = (x, y, r, width) => disc(x, y, r) + hole(disc(x, y, r - width));
const frame = (x, y, w, h, r, width) =>
  box(x, y, w, h, r) + hole(box(x + width, y + width, w - 2 * width, h - 2 * width, Math.max(1, r - width)));

/** A line with round ends. */
function line(x1, y1, x2, y2, width) {
  const length = Math.hypot(x2 - x1, y2 - y1);
  const lying = box(128 - length / 2 - width / 2, 128 - width / 2, length + width, width, width / 2);
  const turn = (Math.atan2(y2 - y1, x2 - x1) * 180) / Math.PI;
  return transformPath(lying, { turn, x: (x1 + x2) / 2 - 128, y: (y1 + y2) / 2 - 128 });
}

/** A pointed leaf around the middle, `r` from it. */
const leaf = (turn, r, length, width) =>
  transformPath(
    `M128 ${128 - r - length}C${128 + width} ${128 - r - length * 0.6} ${128 + width} ${128 - r - length * 0.4} 128 ${128 - r}` +
      `C${128 - width} ${128 - r - length * 0.4} ${128 - width} ${128 - r - length * 0.6} 128 ${128 - r - length}Z`,
    { turn: turn || 0.01 },
  );

const mark = markCourses.join('');
const small = (scale, change = {}) => transformPath(mark, { scale, ...change });
const widths = { regular: 16, bold: 24 };
const outlined = (draw) => ({ regular: draw(widths.regular), bold: draw(widths.bold) });

const markedCard = {
  ...outlined((width) => frame(24, 48, 208, 160, 16, width) + small(0.38)),
  fill: box(24, 48, 208, 160, 16) + small(0.42, { isHole: true }),
};

const rosette = [0, 45, 90, 135, 180, 225, 270, 315];
const branch = [32, 64, 96, 128, 160];

export const ownGlyphs = {
  logo: { regular: mark },
  'card-logo-zelk': markedCard,
  'zelk-card': markedCard,
  'zelk-circle': {
    ...outlined((width) => ring(128, 128, 104, width) + small(0.48)),
    fill: disc(128, 128, 104) + small(0.52, { isHole: true }),
  },
  vellora: {
    regular: rosette.map((turn) => leaf(turn, 22, 82, 16)).join('') + disc(128, 128, 10),
    bold: rosette.map((turn) => leaf(turn, 20, 86, 22)).join('') + disc(128, 128, 12),
    fill: rosette.map((turn) => leaf(turn, 18, 90, 30)).join('') + disc(128, 128, 14),
  },
  helicopter: {
    ...outlined(
      (width) =>
        line(40, 48, 216, 48, width) +
        line(128, 48, 128, 80, width) +
        frame(72, 80, 128, 88, 44, width) +
        line(24, 100, 80, 112, width) +
        line(24, 84, 24, 116, width) +
        line(80, 208, 200, 208, width) +
        line(112, 168, 112, 208, width) +
        line(160, 168, 160, 208, width),
    ),
    fill:
      line(40, 48, 216, 48, 16) +
      line(128, 48, 128, 84, 16) +
      box(72, 80, 128, 88, 44) +
      hole(box(144, 100, 36, 28, 12)) +
      line(24, 100, 84, 114, 20) +
      line(24, 84, 24, 116, 16) +
      line(80, 208, 200, 208, 16) +
      line(112, 160, 112, 208, 16) +
      line(160, 160, 160, 208, 16),
  },
  'laurel-wreath': {
    regular: branch.flatMap((turn) => [wreathLeaf(turn, 1), wreathLeaf(turn, -1)]).join(''),
  },
  'pill-bottle': {
    ...outlined(
      (width) =>
        frame(64, 32, 128, 48, 12, width) +
        frame(76, 64, 104, 160, 16, width) +
        line(84, 116, 172, 116, width) +
        line(84, 176, 172, 176, width),
    ),
    fill: box(60, 32, 136, 44, 12) + box(72, 88, 112, 136, 16) + hole(box(96, 120, 64, 56, 6)),
  },
  'logo-1password': { ...outlined((width) => ring(128, 128, 104, width) + line(128, 92, 128, 164, width * 1.75)) },
  'logo-equinox': { ...outlined((width) => ring(128, 128, 104, width) + line(64, 128, 192, 128, width)) },
  'logo-lastpass': {
    regular:
      frame(24, 64, 208, 128, 24, 16) +
      disc(76, 128, 12) +
      disc(112, 128, 12) +
      disc(148, 128, 12) +
      line(188, 104, 188, 152, 12),
  },
  'logo-venmo': {
    regular: frame(32, 32, 192, 192, 40, 16) + line(92, 92, 124, 172, 20) + line(124, 172, 166, 84, 20),
  },
  'logo-walgreens': {
    regular:
      line(36, 84, 76, 180, 20) +
      line(76, 180, 128, 92, 20) +
      line(128, 92, 180, 180, 20) +
      line(180, 180, 220, 84, 20),
  },
  'mastercard-card': {
    regular: frame(24, 48, 208, 160, 16, 16) + ring(108, 128, 36, 12) + ring(148, 128, 36, 12),
  },
};

/** A leaf on the right (1) or left (-1) branch, tilted a little off the branch. */
function wreathLeaf(turn, side) {
  const angle = (turn * Math.PI) / 180;
  const place = { x: side * Math.sin(angle) * 84, y: -Math.cos(angle) * 84 };
  return transformPath(leaf(0, -30, 60, 16), { turn: side * (turn - 90 + 28), ...place });
}
