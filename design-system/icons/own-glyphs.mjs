/*
 * Builds the icons that are drawn here as filled outlines, as path strings for each weight in a
 * 256-point box. Small helpers give clockwise shapes, and a shape is cut out of another by
 * appending it with its direction reversed. Strokes are therefore shapes with a width of their
 * own, not lines to be stroked later. Glyphs are put together by joining such strings, in which a
 * hole has to run against the shape around it. The finished table is built once, when the module
 * is loaded.
 */
import { bankHouse, markCourses } from './brand-paths.ts';
import { transformPath } from './path-data.mjs';

// Clockwise outlines in the 256-point box.
const box = (x, y, w, h, r) =>
  `M${x + r} ${y}L${x + w - r} ${y}A${r} ${r} 0 0 1 ${x + w} ${y + r}L${x + w} ${y + h - r}A${r} ${r} 0 0 1 ${x + w - r} ${y + h}` +
  `L${x + r} ${y + h}A${r} ${r} 0 0 1 ${x} ${y + h - r}L${x} ${y + r}A${r} ${r} 0 0 1 ${x + r} ${y}Z`;
/**
 * Two half circles from the leftmost point and back, because one arc can't end where it starts.
 * Sweep 1 makes both run clockwise.
 */
const disc = (x, y, r) => `M${x - r} ${y}A${r} ${r} 0 1 1 ${x + r} ${y}A${r} ${r} 0 1 1 ${x - r} ${y}Z`;
/**
 * Keeps the shape and reverses its direction only, so it cuts something out only when it lies
 * inside a clockwise shape.
 */
const hole = (path) => transformPath(path, { isHole: true });
/**
 * The width goes inwards from r: a radius of 104 with width 16 leaves a hole of radius 88, and the
 * outside stays the same in every weight.
 */
const ring = (x, y, r, width) => disc(x, y, r) + hole(disc(x, y, r - width));
/**
 * Like the ring, the border grows inwards. The inner corner radius stays at 1 or more: a 208 by
 * 160 frame with radius 16 and width 16 has a 176 by 128 hole with corners of 1, not 0.
 */
const frame = (x, y, w, h, r, width) =>
  box(x, y, w, h, r) + hole(box(x + width, y + width, w - 2 * width, h - 2 * width, Math.max(1, r - width)));

/** A line with round ends. */
function line(x1, y1, x2, y2, width) {
  // The bar is first laid flat around the middle of the box, since transformPath turns about that
  // point, and is then turned and moved to the middle of the two ends.
  const length = Math.hypot(x2 - x1, y2 - y1);
  // The round ends reach half a width beyond the given points: from 40 to 216 with width 16, the
  // bar is 192 long and covers 32 to 224.
  const lying = box(128 - length / 2 - width / 2, 128 - width / 2, length + width, width, width / 2);
  // Degrees, as transformPath expects; with y growing downwards a positive turn is clockwise on
  // the screen.
  const turn = (Math.atan2(y2 - y1, x2 - x1) * 180) / Math.PI;
  // The move is the distance from the box's middle to the line's: for the points (40, 48) and
  // (216, 48) it is 0 across and -80 down.
  return transformPath(lying, { turn, x: (x1 + x2) / 2 - 128, y: (y1 + y2) / 2 - 128 });
}

/** A pointed leaf around the middle, `r` from it. */
const leaf = (turn, r, length, width) =>
  transformPath(
    `M128 ${128 - r - length}C${128 + width} ${128 - r - length * 0.6} ${128 + width} ${128 - r - length * 0.4} 128 ${128 - r}` +
      `C${128 - width} ${128 - r - length * 0.4} ${128 - width} ${128 - r - length * 0.6} 128 ${128 - r - length}Z`,
    { turn: turn || 0.01 },
  );

/**
 * The courses are joined into one path so that they are scaled and reversed together.
 */
const mark = markCourses.join('');
/**
 * Scales about the middle of the box, so the mark stays centred unless the change moves it.
 */
const small = (scale, change = {}) => transformPath(mark, { scale, ...change });
/**
 * Stroke widths in points of the 256-point box.
 */
const widths = { regular: 16, bold: 24 };
/**
 * Draws the same shape once for each stroke width. It gives no fill: a glyph needs its own, or its
 * regular drawing is used for that weight too.
 */
const outlined = (draw) => ({ regular: draw(widths.regular), bold: draw(widths.bold) });

/**
 * The outlined weights lay the mark on the open card; the filled one cuts it out of the solid
 * card, which needs the mark to run clockwise before it is reversed.
 */
const markedCard = {
  ...outlined((width) => frame(24, 48, 208, 160, 16, width) + small(0.38)),
  fill: box(24, 48, 208, 160, 16) + small(0.42, { isHole: true }),
};

/** What stands on the card networks' cards: short names in the bold letters of our own font, as outlines. */
const cardMarks = {
  'bank-card-branded': bankHouse,
  'visa-card-branded':
    'M55 159 31 97H43L62 145H58L76 97H89L64 159ZM96 159V97H108V159ZM141 160Q131 160 125 155Q118 150 117 141L128 138Q129 144 133 147Q136 150 141 150Q144 150 146 149Q148 148 150 146Q151 144 151 142Q151 140 150 138Q148 136 146 135Q143 133 139 132Q133 130 129 127Q125 124 123 121Q121 117 121 113Q121 108 124 104Q126 100 130 98Q135 96 141 96Q147 96 152 99Q157 101 159 107L150 113Q148 109 146 108Q143 106 140 106Q138 106 136 107Q135 108 134 109Q133 111 133 112Q133 114 134 116Q135 118 138 119Q140 121 145 122Q150 124 154 127Q158 129 160 133Q162 136 162 141Q162 147 160 151Q157 155 152 158Q147 160 141 160ZM167 159 192 97H200L225 159H213L196 114L180 159ZM183 147 187 137H205L209 147Z',
  'mastercard-branded':
    'M56 163V93H75L93 144H91L109 93H128V163H115V108L116 108L98 157H86L67 108L69 108V163ZM173 165Q163 165 156 160Q148 155 144 147Q140 139 140 128Q140 117 144 109Q148 101 156 96Q163 91 173 91Q184 91 193 97Q201 103 204 112L192 117Q190 111 185 107Q180 104 173 104Q167 104 162 107Q158 110 155 115Q153 120 153 128Q153 135 155 141Q158 146 162 149Q167 152 173 152Q180 152 185 149Q190 145 192 139L204 144Q201 153 193 159Q184 165 173 165Z',
  'american-express-card-branded':
    'M31 152 50 104H57L76 152H67L54 117L40 152ZM43 143 46 135H61L64 143ZM82 152V104H96L108 139H107L120 104H133V152H124V114L125 114L112 148H103L91 114L91 114V152ZM143 152V104H175V112H152V123H174V131H152V144H175V152ZM180 152 196 128 180 104H191L203 122L214 104H225L209 128L225 152H214L203 135L191 152Z',
  'discover-card-branded':
    'M36 158V98H54Q69 98 77 106Q85 114 85 128Q85 143 77 151Q69 158 53 158ZM47 148H52Q59 148 64 146Q69 145 71 140Q74 136 74 128Q74 121 71 116Q69 112 64 110Q60 108 53 108H47ZM95 158V98H107V158ZM139 159Q130 159 123 154Q117 149 116 141L127 138Q128 144 131 147Q135 149 140 149Q142 149 144 149Q147 148 148 146Q149 144 149 142Q149 139 148 138Q147 136 144 135Q141 133 137 132Q131 130 128 127Q124 124 122 121Q120 118 120 113Q120 108 122 104Q125 101 129 98Q133 96 139 96Q145 96 150 99Q155 102 157 107L149 113Q147 110 144 108Q142 106 139 106Q136 106 135 107Q133 108 132 109Q131 111 131 113Q131 115 132 116Q133 118 136 119Q139 121 143 122Q149 124 152 127Q156 129 158 133Q160 136 160 141Q160 146 158 151Q155 155 150 157Q146 159 139 159ZM197 160Q188 160 182 156Q175 152 171 145Q168 137 168 128Q168 118 171 111Q175 104 182 100Q188 96 197 96Q206 96 213 101Q220 106 223 114L213 118Q211 113 207 110Q203 107 197 107Q191 107 187 110Q183 112 181 117Q179 121 179 128Q179 134 181 139Q183 144 187 146Q191 149 197 149Q203 149 207 146Q211 143 213 138L223 142Q220 150 213 155Q206 160 197 160Z',
};

/**
 * Degrees for eight leaves, 45 apart. The regular flower's leaves begin 22 from the middle and are
 * 82 long, so their tips reach 104 from it.
 */
const rosette = [0, 45, 90, 135, 180, 225, 270, 315];
/**
 * Degrees from the top, down one side of the wreath. Each gives a leaf on the right and one on the
 * left, so five places make ten leaves.
 */
const branch = [32, 64, 96, 128, 160];

/**
 * Weights that are left out fall back to regular when the tables are made, so regular is the one
 * drawing a glyph must have. The object calls wreathLeaf below it, which works because function
 * declarations are hoisted; the constants it uses have to stand above.
 */
export const ownGlyphs = {
  ...Object.fromEntries(Object.entries(cardMarks).map(([name, path]) => [name, { regular: path }])),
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
  // The turn counts from the top, while Math.sin and Math.cos want radians.
  const angle = (turn * Math.PI) / 180;
  // The offset from the middle on a circle of radius 84; minus the cosine puts 0 degrees at the
  // top. At 32 degrees on the right it is about 45 across and 71 up.
  const place = { x: side * Math.sin(angle) * 84, y: -Math.cos(angle) * 84 };
  // A leaf with r -30 and length 60 reaches from 98 to 158 and so lies around the middle, which
  // lets it turn in place before it is moved. The side flips both the turn and the offset, making
  // the left branch a mirror of the right: at 32 degrees the tilt is -30 on the right and 30 on
  // the left.
  return transformPath(leaf(0, -30, 60, 16), { turn: side * (turn - 90 + 28), ...place });
}
