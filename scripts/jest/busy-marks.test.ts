import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { findSourceFiles, ROOT } from './source-files';

// A busy mark that is taken off in the line after an `await` stays on when the awaited call throws: the button is dead.

/** From `setIsBusy(true)` to `setIsBusy(false)` in the same block. In a `finally`, the second is indented further. */
const BY_HAND = /^( +)(?:void )?(\w*(?:set[A-Z]\w*))\(true\);\n(?:(?:\1.*)?\n)*?\1\2\(false\);$/gm;

const findUses = (source: string) =>
  [...source.matchAll(BY_HAND)].filter(([block]) => /\bawait\b/.test(block)).map(([, , setter]) => setter);

test('every busy mark comes off again, however the work ends: use `useTask`, or a `finally`', () => {
  const uses = findSourceFiles(/./, ['src', 'core', 'travel-core', 'concierge-mobile', 'design-system']).flatMap(
    (file) => findUses(readFileSync(join(ROOT, file), 'utf8')).map((setter) => `${file}: ${setter}`),
  );
  expect(uses).toEqual([]);
});

test.each([
  ['  setBusy(true);\n  await save();\n\n  setBusy(false);\n', 1],
  ['  setBusy(true);\n  try {\n    await save();\n  } finally {\n    setBusy(false);\n  }\n', 0],
  ['  setOpen(true);\n  draw();\n  setOpen(false);\n', 0],
])('%j', (source, count) => expect(findUses(source)).toHaveLength(count));
