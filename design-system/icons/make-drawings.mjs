// Writes the icon tables in drawings/ from Phosphor's drawings and our own: node design-system/icons/make-drawings.mjs
import { execFileSync } from 'node:child_process';
import { mkdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { createRequire } from 'node:module';
import path from 'node:path';
import { aliases, composed, firstScreens, plain, strokesOnly } from './glyphs.mjs';
import { ownGlyphs } from './own-glyphs.mjs';
import { isClockwise, transformPath } from './path-data.mjs';
import { sheetOf } from './sheet-of.ts';

/**
 * Drawings are written beside this script, whatever folder the command is started in.
 */
const folder = import.meta.dirname;
/**
 * Resolves the package's entry file and takes the folder two above the one it lies in as the
 * package root, since src/defs is read from there.
 */
const phosphor = path.join(path.dirname(createRequire(import.meta.url).resolve('phosphor-react-native')), '../..');
const weights = ['regular', 'bold', 'fill'];

const pascal = (name) => name.replace(/(^|-)(\w)/g, (_, _dash, letter) => letter.toUpperCase());

/** A path's first move counts from the corner, also when the path stands behind another one. */
const fromCorner = (data) =>
  data.replace(/^m(-?[\d.]+)[\s,]*(-?[\d.]+)(?=([\s,]*[-\d.])?)/, (_, x, y, more) => `M${x} ${y}${more ? 'l' : ''}`);

/** All paths of one weight, joined. */
function drawn(name, wanted) {
  // Names in strokesOnly take their bold drawing where a filled one is asked for.
  const weight = wanted === 'fill' && strokesOnly.has(name) ? 'bold' : wanted;
  const source = readFileSync(path.join(phosphor, 'src/defs', `${pascal(name)}.tsx`), 'utf8');
  // Cuts the source at the opening of each weight's entry, so a piece begins with the weight and
  // its closing quote. A weight that isn't found leaves part undefined and stops the run on the
  // next line.
  const part = source.split(/\n {2}\[\n {4}'/).find((piece) => piece.startsWith(`${weight}'`));
  return [...part.matchAll(/\sd="([^"]+)"/g)].map((match) => fromCorner(match[1])).join('');
}

/**
 * Maps a token to a function that gives its path for a weight. The loops run in order and a later
 * one replaces an equal token, so our own glyphs win over composed, aliased and plain ones.
 */
const glyphs = new Map();
for (const name of plain) glyphs.set(name, (weight) => drawn(name, weight));
for (const [token, name] of Object.entries(aliases)) glyphs.set(token, (weight) => drawn(name, weight));
for (const [token, pieces] of Object.entries(composed)) {
  glyphs.set(token, (weight) => {
    // The first piece is the ground; its direction decides whether an inside piece has to be
    // turned round.
    const ground = drawn(pieces[0][0], weight);
    // A piece may name its own weight and then keeps it in all three; the remaining options go on
    // to transformPath.
    const draw = ([name, { isInside, weight: own = weight, ...change } = {}]) => {
      const piece = drawn(name, own);
      // What lies on a filled drawing is cut out of it: it must run the other way round.
      const isHole = isInside && weight === 'fill' && isClockwise(piece) === isClockwise(ground);
      return transformPath(piece, { ...change, isHole });
    };
    return pieces.map(draw).join('');
  });
}
// A glyph without a bold or fill drawing repeats its regular one there.
for (const [token, own] of Object.entries(ownGlyphs)) glyphs.set(token, (weight) => own[weight] ?? own.regular);

const names = [...glyphs.keys()].sort();
const inFirst = new Set(firstScreens);
const table = (entries) => JSON.stringify(Object.fromEntries(entries), null, 2);
const firstTable = (entries) =>
  `/** Made by make-drawings.mjs. */\nexport const drawings: Record<string, string> = ${table(entries)};\n`;
/** A function, because a screen needs a few drawings of a sheet and the others shall not stay in memory. */
const sheetTable = (entries) =>
  `/** Made by make-drawings.mjs. */\nexport const readDrawings = (): Record<string, string> => (${table(entries)});\n`;

const entry = (name, weight) => [`${name}-${weight}`, glyphs.get(name)(weight)];
const all = names.flatMap((name) => weights.map((weight) => [name, weight]));
const isFirst = ([name, weight]) => inFirst.has(`${name}-${weight}`);

/**
 * Groups what the first screens don't need by weight and sheet: a bold glyph starting with e goes
 * to 'bold-f', because e lies after c and not beyond f.
 */
const late = Map.groupBy(
  all.filter((pair) => !isFirst(pair)),
  ([name, weight]) => `${weight}-${sheetOf(name)}`,
);
const sheets = [...late.keys()].sort();
/**
 * Both loader files have the same keys. With require a sheet is there at once, with import it
 * comes as a promise, and the code reading them relies on that difference.
 */
const loaders = (load) =>
  `/** Made by make-drawings.mjs. */\nexport const sheets = {\n${sheets.map((sheet) => `  '${sheet}': () => ${load}('./${sheet}'),`).join('\n')}\n};\n`;

const files = {
  'first.ts': firstTable(all.filter(isFirst).map((pair) => entry(...pair))),
  ...Object.fromEntries(
    [...late].map(([sheet, pairs]) => [`${sheet}.ts`, sheetTable(pairs.map((pair) => entry(...pair)))]),
  ),
  'sheets.ts': loaders('require'),
  'sheets.web.ts': loaders('import'),
  'names.ts': `/** Made by make-drawings.mjs. */\nexport type GlyphName =\n${names.map((name) => `  | '${name}'`).join('\n')};\n`,
};
// Empties the folder first, so that a sheet which no longer gets any drawings doesn't stay behind.
rmSync(path.join(folder, 'drawings'), { recursive: true, force: true });
mkdirSync(path.join(folder, 'drawings'));
for (const [name, text] of Object.entries(files)) writeFileSync(path.join(folder, 'drawings', name), text);
execFileSync('biome', ['check', '--write', path.join(folder, 'drawings')], { stdio: 'inherit' });
/**
 * Runs after the files are written, so the error fails the command but leaves the tables in place.
 * The weight is cut off before the lookup: 'bell-bold' passes as soon as 'bell' is known.
 */
const missing = firstScreens.filter((token) => !glyphs.has(token.replace(/-(regular|bold|fill)$/, '')));
if (missing.length > 0) throw new Error(`No drawing for ${missing.join(', ')}`);
