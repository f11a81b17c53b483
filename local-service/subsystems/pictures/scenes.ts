/**
 * Draws simple scenes as SVG fragments on a stage 600 wide and 400 high. Each scene takes a brush
 * and returns a string of shapes, where later shapes cover earlier ones, so the order of joining
 * is the order of depth. The fragments have no root element and refer to a filter named `soft`,
 * which the document around them has to define. Repeated `dice` calls are meant to differ, so
 * adding or moving one can change the choices after it.
 */
interface Brush {
  /** The subject's two tones. */
  light: string;
  deep: string;
  /** A number between two others, the same for the same address. */
  dice: (from: number, to: number) => number;
}

type Scene = (brush: Brush) => string;

const INK = '#15181F';
const CREAM = '#FFF8EA';

/**
 * One decimal keeps the markup short. `more` goes in as it is, so it must be complete attributes.
 */
const circle = (x: number, y: number, r: number, fill: string, more = '') =>
  `<circle cx="${x.toFixed(1)}" cy="${y.toFixed(1)}" r="${r.toFixed(1)}" fill="${fill}" ${more}/>`;

const box = (x: number, y: number, width: number, height: number, fill: string, more = '') =>
  `<rect x="${x.toFixed(1)}" y="${y.toFixed(1)}" width="${width.toFixed(1)}" height="${height.toFixed(1)}" fill="${fill}" ${more}/>`;

const path = (d: string, fill: string, more = '') => `<path d="${d}" fill="${fill}" ${more}/>`;

/**
 * The count is rounded because it often comes from `dice`: 8.6 gives nine parts.
 */
const times = (count: number, part: (index: number) => string) =>
  Array.from({ length: Math.round(count) }, (_nothing, index) => part(index)).join('');

/** What lies on a table throws its shadow away from the lamp. */
const shadow = (x: number, y: number, r: number) =>
  circle(x + r * 0.12, y + r * 0.16, r, INK, 'opacity=".32" filter="url(#soft)"');

/**
 * The shadow goes first so that the plate covers all but its edge.
 */
const plate = (x: number, y: number, r: number) =>
  shadow(x, y, r) + circle(x, y, r, CREAM) + circle(x, y, r * 0.72, INK, 'opacity=".05"');

const FOOD = ['#C8492C', '#E9A23B', '#7B9A46', '#F2D9A0', '#8C3B2A'];

const dining: Scene = ({ dice }) => {
  const [x, y, r] = [dice(250, 350), dice(180, 220), dice(118, 140)];
  // Where in the palette this plate begins; the bites then take the colors in turn.
  const start = Math.round(dice(0, 4));
  const bites = times(dice(6, 11), (index) => {
    // An angle and a distance from the middle. At most 0.48 of the radius away and 0.2 in size, a
    // bite reaches 0.68 and so stays within the plate's inner circle of 0.72.
    const [turn, away] = [dice(0, 6.28), dice(0, 0.48) * r];
    const colour = FOOD[(start + index) % FOOD.length] ?? CREAM;
    return circle(x + Math.cos(turn) * away, y + Math.sin(turn) * away, dice(0.1, 0.2) * r, colour);
  });
  // At least 62 units past the plate's edge, so a glass with a radius of 38 never touches it.
  const glass = { x: x + r + dice(62, 84), y: y - dice(60, 96) };
  return (
    plate(x, y, r) +
    bites +
    shadow(glass.x, glass.y, 38) +
    circle(glass.x, glass.y, 38, CREAM, 'opacity=".5"') +
    circle(glass.x, glass.y, 30, FOOD[(start + 4) % 5] ?? INK, 'opacity=".85"') +
    plate(x - r - dice(80, 110), y + dice(60, 110), 62) +
    box(x + r + 26, y + 10, 7, 130, CREAM, 'rx="3.5" opacity=".9"') +
    box(x + r + 44, y + 10, 7, 130, CREAM, 'rx="3.5" opacity=".9"')
  );
};

const coffee: Scene = ({ dice }) => {
  const [x, y, r] = [dice(260, 340), dice(185, 215), dice(100, 118)];
  // A heart. Its curves use relative coordinates, so only the starting point has to follow the
  // cup.
  const milk = `M${x} ${y + 46}c-66-38-58-96-22-92 14 2 22 16 22 16s8-14 22-16c36-4 44 54-22 92z`;
  // Saucer, shadow, handle, cup, coffee, milk. The handle comes before the cup, which hides its
  // inner part and leaves only the outer one showing.
  return (
    plate(x, y, r * 1.35) +
    shadow(x, y, r * 0.9) +
    circle(x + r * 1.02, y, r * 0.26, CREAM) +
    circle(x, y, r * 0.92, CREAM) +
    circle(x, y, r * 0.78, '#6B3F22') +
    path(milk, '#F1DDBF', `transform="rotate(${dice(-25, 25).toFixed(0)} ${x} ${y})"`)
  );
};

const grocery: Scene = ({ dice }) =>
  times(24, (index) => {
    // Six columns and four rows: index 13 is column 1 in row 2.
    const [column, row] = [index % 6, Math.floor(index / 6)];
    // Every other row moves by 56, half a column, so the fruit interlocks. With a radius of at
    // most 56, neighbors in a row touch but don't overlap.
    const [x, y, r] = [column * 112 + (row % 2) * 56 - 10, row * 104 + 36, dice(47, 56)];
    const [peel, flesh] = dice(0, 1) < 0.5 ? ['#E38B29', '#F7C35F'] : ['#7FA23C', '#DDE8A2'];
    const slices = times(8, (slice) => {
      // Eight spokes, 45 degrees apart. Adding the column turns them a little, so that cut fruit
      // side by side doesn't look the same.
      const turn = (slice * Math.PI) / 4 + column;
      return `<path d="M${x} ${y}L${x + Math.cos(turn) * r * 0.78} ${y + Math.sin(turn) * r * 0.78}" stroke="${CREAM}" stroke-width="4"/>`;
    });
    const isCut = dice(0, 1) < 0.4;
    const fruit = circle(x, y, r, peel) + circle(x - r * 0.3, y - r * 0.35, r * 0.24, '#fff', 'opacity=".25"');
    const half = circle(x, y, r, peel) + circle(x, y, r * 0.88, CREAM) + circle(x, y, r * 0.8, flesh) + slices;
    return shadow(x, y, r) + (isCut ? half : fruit);
  });

/** Waves of land or water, the near ones deeper. */
const ridges = ({ deep, dice }: Brush, from: number, sharp: boolean) =>
  times(4, (index) => {
    const y = from + index * 52;
    // Peaks shrink toward the viewer from 92 to 44, waves from 26 to 17.
    const height = (sharp ? 92 : 26) - index * (sharp ? 16 : 3);
    const points = times(7, (step) => {
      const [x, top] = [step * 100 + 50, y - dice(0.2, 1) * height];
      // A sharp ridge runs straight from peak to peak. A soft one returns to the base line after
      // each step, which makes separate swells.
      return sharp ? `L${x} ${top.toFixed(0)}` : `S${x - 25} ${top.toFixed(0)} ${x + 50} ${y}`;
    });
    // Closed along the bottom of the stage. Opacity rises from 0.28 to 0.82, and each nearer ridge
    // lies over the one behind it.
    return path(`M0 ${y}${points}L700 ${y}V400H0z`, deep, `opacity="${(0.28 + index * 0.18).toFixed(2)}"`);
  });

const travel: Scene = (brush) => {
  const { dice } = brush;
  const [x, y, r] = [dice(150, 450), dice(90, 150), dice(34, 52)];
  const sun = circle(x, y, r * 2.6, '#FFE9B8', 'opacity=".4" filter="url(#soft)"') + circle(x, y, r, '#FFF3D6');
  return sun + ridges(brush, dice(205, 235), dice(0, 1) < 0.6);
};

const houses = ({ dice, deep }: Brush, ground: number, tallest: number, walls: string[]) => {
  let x = -20;
  let drawn = '';
  // Starts left of the stage and goes on until a house reaches past its right edge, so no gap is
  // left on either side.
  for (let index = 0; x < 600; index++) {
    const [width, height] = [dice(86, 128), dice(0.6, 1) * tallest];
    const top = ground - height;
    const [columns, rows] = [Math.floor(width / 34), Math.floor((height - 30) / 48)];
    // Shares what the windows leave free: a wall 100 wide has two windows of 18, and the other 64
    // make three gaps of about 21.
    const gap = (width - columns * 18) / (columns + 1);
    const wall = walls[index % walls.length] ?? deep;
    // The wall goes 60 below the ground line, so the ground has to be drawn after the houses to
    // cover its foot.
    drawn += box(x, top, width, height + 60, wall) + box(x - 3, top - 7, width + 6, 10, deep, 'opacity=".7"');
    const left = x;
    drawn += times(columns * rows, (window) => {
      // Windows are numbered row by row.
      const [column, row] = [window % columns, Math.floor(window / columns)];
      const isLit = dice(0, 1) < 0.45;
      const at = { x: left + gap + column * (18 + gap), y: top + 22 + row * 48 };
      return box(at.x, at.y, 18, 28, isLit ? '#FFE3A1' : INK, `rx="2" opacity="${isLit ? 0.95 : 0.35}"`);
    });
    x += width + 2;
  }
  return drawn;
};

/**
 * The trunk comes first, and three overlapping circles hide its top.
 */
const tree = (x: number, ground: number, size: number, leaves: string) =>
  box(x - 3, ground - size, 6, size, '#5B4630') +
  circle(x, ground - size * 1.25, size * 0.55, leaves) +
  circle(x - size * 0.3, ground - size * 0.95, size * 0.4, leaves) +
  circle(x + size * 0.3, ground - size * 0.98, size * 0.42, leaves);

/**
 * Houses, then the ground over their feet, then trees in front of both.
 */
const home: Scene = (brush) =>
  houses(brush, 345, 280, ['#C98F62', '#E6CFA6', '#B67A52', '#D9B98A']) +
  box(0, 345, 600, 60, '#7E6A4C') +
  times(3, (index) => tree(110 + index * 190 + brush.dice(-30, 30), 352, brush.dice(46, 64), '#6F8B4E'));

const neighborhood: Scene = (brush) =>
  houses(brush, 330, 210, ['#3E8F88', '#D8E7DC', '#E2B48A', '#5AA79F']) +
  box(0, 330, 600, 80, '#1F5752') +
  times(4, (index) => tree(70 + index * 150 + brush.dice(-25, 25), 340, brush.dice(40, 58), '#2F6F57'));

const fitness: Scene = ({ light, deep, dice }) => {
  const [x, r] = [dice(230, 370), dice(80, 100)];
  // Puts the ball's lowest point at 330, on the mat and just above the middle of its shadow.
  const y = 330 - r;
  const panes = times(3, (index) =>
    path(`M${index * 150 + 40} 0h90l-70 290h-90z`, '#fff', 'opacity=".2" filter="url(#soft)"'),
  );
  // 500 wide at the back and 592 at the front, which makes it look flat on the floor.
  const mat = `M${x - 250} 318h500l46 40H${x - 296}z`;
  return (
    panes +
    box(0, 290, 600, 110, deep, 'opacity=".55"') +
    path(mat, CREAM, 'opacity=".85"') +
    `<ellipse cx="${x + 14}" cy="332" rx="${r}" ry="12" fill="${INK}" opacity=".35" filter="url(#soft)"/>` +
    circle(x, y, r, deep) +
    circle(x - r * 0.2, y - r * 0.22, r * 0.72, light, 'opacity=".35" filter="url(#soft)"') +
    times(2, (index) => {
      // Measured from the ball's edge, so the weights keep clear of it whatever its size.
      const left = x + r + 34 + index * 62;
      return (
        box(left, 300, 40, 10, INK, 'opacity=".7"') +
        box(left - 8, 290, 14, 30, INK, 'rx="4"') +
        box(left + 34, 290, 14, 30, INK, 'rx="4"')
      );
    })
  );
};

const pharmacy: Scene = ({ deep, dice }) =>
  box(0, 300, 600, 100, deep, 'opacity=".6"') +
  times(5, (index) => {
    // Bottles stand 102 apart and are at most 78 wide, so at least 24 stays free between them.
    const [x, width, height] = [64 + index * 102, dice(58, 78), dice(110, 200)];
    // Every bottle ends at 312, whatever its height, so they all stand on one line.
    const top = 312 - height;
    // The upper bound stays below 4, so rounding down gives 0 to 3, one for each color.
    const glass = ['#8A5A2B', '#F4F1E8', '#2F8B93', '#DDB36B'][Math.floor(dice(0, 3.99))] ?? CREAM;
    return (
      box(x + 8, top + 12, width, height, INK, 'rx="12" opacity=".25" filter="url(#soft)"') +
      box(x, top, width, height, glass, 'rx="12"') +
      box(x + width * 0.22, top - 24, width * 0.56, 26, INK, 'rx="5" opacity=".8"') +
      box(x, top + height * 0.35, width, height * 0.36, CREAM, 'opacity=".9"') +
      box(x + 6, top + 10, 7, height - 24, '#fff', 'rx="3.5" opacity=".35"')
    );
  });

const ride: Scene = (brush) => {
  const { dice } = brush;
  const bend = dice(-120, 120);
  // The road is 12 wide at the horizon and 480 at the bottom. `bend` moves the far end one way and
  // the middle half as far the other way, which gives the curve.
  const road = `M${300 + bend} 215C${300 + bend} 270 ${170 - bend / 2} 300 60 400H540C${430 - bend / 2} 300 ${312 + bend} 270 ${312 + bend} 215z`;
  const lane = `M${306 + bend} 222C${306 + bend} 272 ${300 - bend / 2} 310 300 400`;
  return (
    houses(brush, 222, 150, ['#3B2C78', '#5A47A6', '#2E2260']) +
    box(0, 215, 600, 200, '#241A4D') +
    path(road, '#3A3357') +
    `<path d="${lane}" fill="none" stroke="#FFE3A1" stroke-width="5" stroke-dasharray="22 20"/>`
  );
};

const events: Scene = ({ dice, deep }) =>
  times(5, (index) => {
    // Each beam widens from 12 at the top to 160 at the bottom, where it may lean up to 150 to
    // either side.
    const [x, lean] = [60 + index * 120, dice(-150, 150)];
    return path(`M${x - 6} 0h12L${x + lean + 80} 400H${x + lean - 80}z`, '#FFF0D0', 'opacity=".2"');
  }) +
  box(0, 300, 600, 100, deep, 'opacity=".5"') +
  times(17, (index) => {
    // Bodies 50 wide stand about 38 apart, so they mostly overlap into one crowd along the whole
    // width.
    const [x, y] = [index * 38 + dice(-8, 8), dice(318, 346)];
    return circle(x, y, 17, INK) + box(x - 25, y + 15, 50, 90, INK, 'rx="22"');
  });

/**
 * Three faint circles with radii of 150, 220 and 290, partly off the stage. They only tint
 * whatever background lies beneath.
 */
const card: Scene = ({ dice }) =>
  times(3, (index) => circle(dice(350, 640), dice(-60, 200), 150 + index * 70, '#fff', 'opacity=".07"'));

export const scenes: Record<string, Scene> = {
  card,
  coffee,
  dining,
  events,
  fitness,
  grocery,
  home,
  neighborhood,
  pharmacy,
  ride,
  travel,
};
