const counts = { m: 2, l: 2, h: 1, v: 1, c: 6, s: 4, q: 4, t: 2, a: 7, z: 0 };

function* commands(data) {
  const text = data.matchAll(/([a-zA-Z])([^a-zA-Z]*)/g);
  for (const [, letter, rest] of text) {
    const kind = letter.toLowerCase();
    const numbers = kind === 'a' ? arcNumbers(rest) : (rest.match(/-?(?:\d*\.\d+|\d+)(?:e-?\d+)?/g) ?? []).map(Number);
    const size = counts[kind];
    if (size === 0) yield [letter, []];
    for (let at = 0; size > 0 && at < numbers.length; at += size) {
      const follows = at > 0 && kind === 'm';
      const next = letter === 'm' ? 'l' : 'L';
      yield [follows ? next : letter, numbers.slice(at, at + size)];
    }
  }
}

/** The two flags of an arc may stand without blanks around them. */
function arcNumbers(text) {
  const numbers = [];
  let rest = text;
  while (rest.trim()) {
    const isFlag = numbers.length % 7 === 3 || numbers.length % 7 === 4;
    const match = /^[\s,]*(-?(?:\d*\.\d+|\d+))/.exec(rest);
    const piece = isFlag ? /^[\s,]*([01])/.exec(rest) : match;
    numbers.push(Number(piece[1]));
    rest = rest.slice(piece[0].length);
  }
  return numbers;
}

const round = (value) => Math.round(value * 100) / 100;

/** Turns, scales and moves a path within the 256-point box; the turn is about the middle. */
export function transformPath(data, { turn = 0, scale = 1, x = 0, y = 0 } = {}) {
  if (!turn && scale === 1 && !x && !y) return data;
  const angle = (turn * Math.PI) / 180;
  const [cos, sin] = [Math.cos(angle) * scale, Math.sin(angle) * scale];
  const vector = (dx, dy) => [dx * cos - dy * sin, dx * sin + dy * cos];
  const point = (px, py) => {
    const [dx, dy] = vector(px - 128, py - 128);
    return [128 + dx + x, 128 + dy + y];
  };
  let at = [0, 0];
  let start = [0, 0];
  const out = [];
  for (const [letter, numbers] of commands(data)) {
    const kind = letter.toLowerCase();
    const relative = letter === kind;
    if (kind === 'z') {
      at = start;
      out.push('Z');
      continue;
    }
    const absolute = (px, py) => (relative ? [at[0] + px, at[1] + py] : [px, py]);
    let points = [];
    if (kind === 'h') points = [relative ? [at[0] + numbers[0], at[1]] : [numbers[0], at[1]]];
    else if (kind === 'v') points = [relative ? [at[0], at[1] + numbers[0]] : [at[0], numbers[0]]];
    else if (kind === 'a') points = [absolute(numbers[5], numbers[6])];
    else for (let i = 0; i < numbers.length; i += 2) points.push(absolute(numbers[i], numbers[i + 1]));
    at = points.at(-1);
    if (kind === 'm') start = at;
    const moved = points.flatMap(([px, py]) => point(px, py)).map(round);
    if (kind === 'a') {
      const [rx, ry, rotation, large, sweep] = numbers;
      out.push(`A${[round(rx * scale), round(ry * scale), round(rotation + turn), large, sweep, ...moved].join(' ')}`);
    } else out.push(`${{ h: 'L', v: 'L' }[kind] ?? kind.toUpperCase()}${moved.join(' ')}`);
  }
  return out.join('');
}
