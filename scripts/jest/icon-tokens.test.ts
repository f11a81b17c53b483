import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { drawings as first } from '../../design-system/icons/drawings/first';
import { sheets } from '../../design-system/icons/drawings/sheets.ts';
import { toIconToken } from '../../design-system/icons/icon-names';
import { findSourceFiles, ROOT } from './source-files';

// Icon tokens also arrive as data, so their type takes any string and a typo would only show as an empty ring.

const WITH_WEIGHT = /(?<!class=)['"]([a-z][a-z0-9-]*-(?:regular|bold|fill))['"]/g;
const AS_ICON = /\b(?:icon|leftIcon|rightIcon)(?:=|: )['"]([a-z][a-z0-9-]*)['"]/g;

const drawn = new Set([first, ...Object.values(sheets).map((load) => load().readDrawings())].flatMap(Object.keys));

function findMissing(patterns: RegExp[], folders?: string[]) {
  return findSourceFiles(/./, folders).flatMap((file) => {
    const source = readFileSync(join(ROOT, file), 'utf8');
    const names = patterns.flatMap((pattern) => [...source.matchAll(pattern)]).map(([, name = '']) => name);
    return names.filter((name) => !drawn.has(toIconToken(name))).map((name) => `${file}: ${name}`);
  });
}

test('every icon that the code or the demo’s data names has a drawing', () => {
  expect(findMissing([WITH_WEIGHT, AS_ICON])).toEqual([]);
  // The service also names uploaded pictures, which have no weight.
  expect(findMissing([WITH_WEIGHT], ['local-service'])).toEqual([]);
});
