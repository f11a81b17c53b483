/** SVG markup in painting order. `false` is skipped, so a part can be left out with `&&`. */
export type Art = string | false | readonly Art[];
export type Point = readonly [x: number, y: number];

export function markup(art: Art): string {
  if (art === false) return '';
  return typeof art === 'string' ? art : art.map(markup).join('');
}

export const rect = (x: number, y: number, width: number, height: number, fill: string, radius = 0) =>
  `<rect x="${x}" y="${y}" width="${width}" height="${height}"${radius ? ` rx="${radius}"` : ''} fill="${fill}"/>`;

export const circle = (x: number, y: number, radius: number, fill: string) =>
  `<circle cx="${x}" cy="${y}" r="${radius}" fill="${fill}"/>`;

export const oval = (x: number, y: number, radiusX: number, radiusY: number, fill: string) =>
  `<ellipse cx="${x}" cy="${y}" rx="${radiusX}" ry="${radiusY}" fill="${fill}"/>`;

export const hoop = (x: number, y: number, radius: number, color: string, width: number) =>
  `<circle cx="${x}" cy="${y}" r="${radius}" fill="none" stroke="${color}" stroke-width="${width}"/>`;

export const shape = (path: string, fill: string) => `<path d="${path}" fill="${fill}"/>`;

/** Ends and corners are round; the root element says so once. */
export const line = (path: string, color: string, width: number) =>
  `<path d="${path}" fill="none" stroke="${color}" stroke-width="${width}"/>`;

/** A rectangle with a half circle for its top. */
export const arch = (x: number, y: number, width: number, height: number, fill: string) =>
  shape(`M${x} ${y + height}V${y + width / 2}a${width / 2} ${width / 2} 0 0 1 ${width} 0V${y + height}z`, fill);

/** Moves art that was drawn around the origin. */
export function at(x: number, y: number, art: Art, scale = 1, degrees = 0): string {
  const resize = scale === 1 ? '' : ` scale(${scale})`;
  const turn = degrees === 0 ? '' : ` rotate(${degrees})`;
  return `<g transform="translate(${x} ${y})${resize}${turn}">${markup(art)}</g>`;
}

export const stretch = (x: number, y: number, art: Art) => `<g transform="scale(${x} ${y})">${markup(art)}</g>`;
export const mirror = (art: Art) => stretch(-1, 1, art);
export const bothSides = (art: Art): Art => [art, mirror(art)];
export const fade = (opacity: number, art: Art) => `<g opacity="${opacity}">${markup(art)}</g>`;

export const times = <Item>(count: number, make: (index: number) => Item) =>
  Array.from({ length: count }, (_, index) => make(index));

/** Calls `make` with evenly spaced positions from `from` up to `to`. */
export const every = <Item>(from: number, to: number, step: number, make: (position: number, index: number) => Item) =>
  times(Math.floor((to - from) / step) + 1, (index) => make(from + index * step, index));

/** Copies around the origin, each turned to point outward. */
export const around = (count: number, radius: number, make: (index: number) => Art) =>
  times(count, (index) => {
    const angle = (index / count) * 2 * Math.PI;
    return at(radius * Math.sin(angle), -radius * Math.cos(angle), make(index), 1, (index / count) * 360);
  });

/** Many round dots as one element. */
export const dots = (points: readonly Point[], color: string, size: number) =>
  line(points.map(([x, y]) => `M${Math.round(x)} ${Math.round(y)}h.1`).join(''), color, size);

/** Parallel lines across the whole stage, as one element. */
export const columns = (top: number, bottom: number, step: number, color: string, width: number) =>
  shape(every(-540, 540, step, (x) => `M${x} ${top}h${width}V${bottom}h${-width}z`).join(''), color);
export const rows = (top: number, bottom: number, step: number, color: string, width: number) =>
  shape(every(top, bottom, step, (y) => `M-540 ${y}H540v${width}H-540z`).join(''), color);

/** Fills the stage's whole width, by default down to its lower edge. */
export const band = (top: number, fill: string, bottom = 460) => rect(-540, top, 1080, bottom - top, fill);

/** A top-to-bottom blend. Its id comes from its colors, so use each pair once in a picture. */
export function blend(from: string, to: string, paint: (fill: string) => Art): Art {
  const id = `g${from.slice(1)}${to.slice(1)}`;
  const stops = `<stop offset="0" stop-color="${from}"/><stop offset="1" stop-color="${to}"/>`;
  return [`<defs><linearGradient id="${id}" x2="0" y2="1">${stops}</linearGradient></defs>`, paint(`url(#${id})`)];
}

/** Light and shadow are translucent shapes, because phones' SVG decoders have no blur. */
export const glow = (x: number, y: number, radius: number, color = '#FFE3A3') =>
  [1, 0.72, 0.46].map((share) => fade(0.14, circle(x, y, radius * share, color)));
export const shadow = (x: number, y: number, radiusX: number, radiusY = radiusX / 9) =>
  fade(0.18, oval(x, y, radiusX, radiusY, '#2A1810'));

/** Fills a graphic's whole frame. */
export const sheet = (width: number, height: number, fill: string) =>
  rect(-width / 2, -height / 2, width, height, fill);
