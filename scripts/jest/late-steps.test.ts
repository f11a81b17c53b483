import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { findSourceFiles, ROOT } from './source-files';

// `goBack` does nothing once another screen lies over its own. After an `await`, the member would come back to a form that
// has been sent, and could send it again.

/** From an `await` to a `goBack()` in the same block or line. */
const LATE =
  /^( +)(?!\/\/)(?:.*\bawait\b.*\n(?:(?:\1.*)?\n)*?\1(?:if \(.*\) |else )?|if \(.*\bawait\b.*\) )(?:return )?goBack\(\);$/gm;

/** A block that asks for itself whether the member is there has its own way on. */
const findLate = (source: string) =>
  /\bgoBack = useLateGoBack\(\)/.test(source)
    ? []
    : [...source.matchAll(LATE)].filter(([block]) => !block.includes('isFocused()'));

test('a page that closes after an `await` also closes for whoever has gone elsewhere: take `goBack` from `useLateGoBack`', () => {
  const files = findSourceFiles(/./, ['src']).filter((file) => findLate(readFileSync(join(ROOT, file), 'utf8')).length);
  expect(files).toEqual([]);
});

test.each([
  ['  await save();\n\n  goBack();\n', 1],
  ['  const isSaved = await save();\n  if (isSaved) goBack();\n', 1],
  ['  if (await save()) goBack();\n', 1],
  ['  const goBack = useLateGoBack();\n  await save();\n  goBack();\n', 0],
  ['  await save();\n  if (!navigation.isFocused()) return;\n  goBack();\n', 0],
  ['  goBack();\n  await save();\n', 0],
])('%j', (source, count) => expect(findLate(source)).toHaveLength(count));
