/**
 * Reads SVG path data, and turns, scales, moves or reverses it. The text is split into single
 * commands, these become outlines with absolute points, and the changed outlines are written back
 * as text. Working with absolute points lets each outline be reversed or moved without regard to
 * the one before it. The table here says how many numbers one round of a command takes, which is
 * how repeated rounds behind a single letter are told apart.
 */
const counts = { m: 2, l: 2, h: 1, v: 1, c: 6, s: 4, q: 4, t: 2, a: 7, z: 0 };

/** The two flags of an arc may stand without blanks around them. */
function arcNumbers(text) {
  // Reads number by number, because the place in the group of seven decides the pattern: the
  // fourth and fifth are flags of one digit. '8 8 0 01-8 8' gives 8, 8, 0, 0, 1, -8, 8, where a
  // plain number pattern would take 01 as one number.
  const numbers = [];
  let rest = text;
  while (rest.trim()) {
    const isFlag = numbers.length % 7 === 3 || numbers.length % 7 === 4;
    const piece = (isFlag ? /^[\s,]*([01])/ : /^[\s,]*(-?(?:\d*\.\d+|\d+))/).exec(rest);
    numbers.push(Number(piece[1]));
    rest = rest.slice(piece[0].length);
  }
  return numbers;
}

/**
 * Yields the lower-case letter, whether it was relative, and the numbers of one round.
 */
function* commands(data) {
  for (const [, letter, rest] of data.matchAll(/([a-zA-Z])([^a-zA-Z]*)/g)) {
    const kind = letter.toLowerCase();
    const numbers = kind === 'a' ? arcNumbers(rest) : (rest.match(/-?(?:\d*\.\d+|\d+)/g) ?? []).map(Number);
    // Closing takes no numbers, so the loop below would yield nothing for it.
    if (kind === 'z') yield ['z', false, []];
    for (let at = 0; kind !== 'z' && at < numbers.length; at += counts[kind]) {
      // Further pairs behind a move are lines: 'm10 10 5 0' is a move by 10 10 and then a line by
      // 5 0.
      const followsMove = at > 0 && kind === 'm';
      yield [followsMove ? 'l' : kind, letter === kind, numbers.slice(at, at + counts[kind])];
    }
  }
}

/** Closed outlines as lists of absolute segments: {kind: 'L' | 'C' | 'A', points, arc}. */
function outlines(data) {
  const all = [];
  let at = [0, 0];
  // The second control point of the curve just read, which a following s command mirrors.
  let handle;
  for (const [kind, isRelative, numbers] of commands(data)) {
    const absolute = (x, y) => (isRelative ? [at[0] + x, at[1] + y] : [x, y]);
    const pairs = [];
    // In a relative curve the control points and the end all count from the point before the
    // segment, so the current point must not change until the segment is complete.
    for (let i = 0; i + 1 < numbers.length; i += 2) pairs.push(absolute(numbers[i], numbers[i + 1]));
    const current = all.at(-1);
    if (kind === 'z') {
      // Closing adds no segment, as outlines are taken as closed anyway; it only takes the current
      // point back to the start.
      at = current.start;
      continue;
    }
    if (kind === 'm') {
      at = pairs[0];
      all.push({ start: at, segments: [] });
      handle = undefined;
      continue;
    }
    let segment;
    if (kind === 'l') segment = { kind: 'L', points: pairs };
    if (kind === 'h') segment = { kind: 'L', points: [[isRelative ? at[0] + numbers[0] : numbers[0], at[1]]] };
    if (kind === 'v') segment = { kind: 'L', points: [[at[0], isRelative ? at[1] + numbers[0] : numbers[0]]] };
    if (kind === 'c') segment = { kind: 'C', points: pairs };
    if (kind === 's') {
      // The first control point mirrors the last handle at the current point: at (10, 10) with a
      // handle at (8, 6) it is (12, 14). Without a curve before it, it is the current point
      // itself.
      const mirrored = handle ? [2 * at[0] - handle[0], 2 * at[1] - handle[1]] : at;
      segment = { kind: 'C', points: [mirrored, ...pairs] };
    }
    if (kind === 'a') {
      const [rx, ry, rotation, large, sweep, x, y] = numbers;
      segment = { kind: 'A', points: [absolute(x, y)], arc: { rx, ry, rotation, large, sweep } };
    }
    // Reached by q and t, whose numbers can be split but which have no segment here.
    if (!segment) throw new Error(`Path command ${kind} is not read here`);
    handle = segment.kind === 'C' ? segment.points[1] : undefined;
    current.segments.push(segment);
    at = segment.points.at(-1);
  }
  return all;
}

/** The same outline drawn the other way round: inside another one it becomes a hole. */
function reversed({ start, segments }) {
  // The start and all end points in order, so ends[index] is where segment index begins and
  // therefore where it ends when drawn backwards. Start A with segments to B and C becomes start C
  // with segments to B and A. Control points swap their order, and an arc flips its sweep.
  const ends = [start, ...segments.map(({ points }) => points.at(-1))];
  return {
    start: ends.at(-1),
    segments: segments
      .map(({ kind, points, arc }, index) => ({
        kind,
        points: [...points.slice(0, -1).reverse(), ends[index]],
        arc: arc && { ...arc, sweep: 1 - arc.sweep },
      }))
      .reverse(),
  };
}

/** True when the largest outline runs clockwise. */
export function isClockwise(data) {
  // Adds up cross products of neighbouring points, which gives twice the signed area; y grows
  // downwards, so a positive sum means clockwise. Curves count as straight lines between their
  // ends.
  const areas = outlines(data).map(({ start, segments }) => {
    let [fromX, fromY] = start;
    let area = 0;
    for (const { points, arc } of segments) {
      const [x, y] = points.at(-1);
      area += fromX * y - x * fromY;
      // Two half circles have no corners to go by: their direction is that of the arcs.
      if (arc) area += (arc.sweep ? 1 : -1) * arc.rx * arc.ry;
      [fromX, fromY] = [x, y];
    }
    // Adds the edge back to the start, which is not among the segments.
    return area + fromX * start[1] - start[0] * fromY;
  });
  // The outline with the largest area decides, so smaller holes running the other way don't change
  // the answer. A path without outlines counts as not clockwise.
  return areas.reduce((most, area) => (Math.abs(area) > Math.abs(most) ? area : most), 0) > 0;
}

/**
 * Two decimals keep the tables short; arc flags are 0 or 1 and pass through unchanged.
 */
const write = (numbers) => numbers.map((value) => Math.round(value * 100) / 100).join(' ');

/** Turns, scales and moves a path within the 256-point box; the turn is about the middle. */
export function transformPath(data, { turn = 0, scale = 1, x = 0, y = 0, isHole = false } = {}) {
  // Without a change the text is returned as written, with any relative commands still in it.
  if (!turn && scale === 1 && !x && !y && !isHole) return data;
  const angle = (turn * Math.PI) / 180;
  // The scale is folded into both factors, so one step turns and scales. A turn of 90 takes (128,
  // 24) to (232, 128), from the top to the right.
  const [cos, sin] = [Math.cos(angle) * scale, Math.sin(angle) * scale];
  const point = ([px, py]) => {
    const [dx, dy] = [px - 128, py - 128];
    // The move is added last and is neither turned nor scaled.
    return [128 + dx * cos - dy * sin + x, 128 + dx * sin + dy * cos + y];
  };
  return outlines(data)
    .map((outline) => (isHole ? reversed(outline) : outline))
    .map(({ start, segments }) => {
      const drawn = segments.map(({ kind, points, arc }) => {
        const numbers = points.flatMap(point);
        if (!arc) return `${kind}${write(numbers)}`;
        const { rx, ry, rotation, large, sweep } = arc;
        // Both radii take the same scale and the ellipse's own rotation grows by the turn, so an
        // arc remains an arc.
        return `A${write([rx * scale, ry * scale, rotation + turn, large, sweep, ...numbers])}`;
      });
      return `M${write(point(start))}${drawn.join('')}Z`;
    })
    .join('');
}
