import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { findSourceFiles, ROOT } from './source-files';

// After an `await` the member may have gone elsewhere. A screen that opens by itself would fetch them back, and a web or
// partner's page would lie over the one that they are on.

const OPENS =
  /\b(navigateTo|open(Link|Url|WebUrl|ExternalLink)|requestSignature|startCardProvisioning|\w+Kit\.open(?!Settings)\w*)\b/;

const indentOf = (line: string) => line.length - line.trimStart().length;

/** The lines that open something in the block of an earlier `await`. What runs in a callback is somebody's press. */
function findLateNavigation(source: string): string[] {
  const lines = source.replace(/=>\n +/g, '=> ').split('\n');
  const found = new Set<string>();
  lines.forEach((awaiting, start) => {
    if (!/\bawait\b/.test(awaiting)) return;
    for (const line of lines.slice(start + 1)) {
      if (line && indentOf(line) < indentOf(awaiting)) return;
      if (line.includes('isFocused()')) return;
      if (!line.includes('=>') && OPENS.test(line)) found.add(line.trim());
    }
  });
  // What `then` is given runs as late.
  for (const [block] of source.matchAll(/^( *).*\.then\(.*(\n\1 .*)*/gm)) {
    const late = block.split('\n').find((line) => OPENS.test(line) && !line.includes('isFocused()'));
    if (late) found.add(late.trim());
  }
  return [...found];
}

test('nothing opens after a wait that the member has left: use `moveOnTo`, or ask `navigation.isFocused()`', () => {
  const found = findSourceFiles(/./, ['src', 'core', 'concierge-mobile']).flatMap((file) =>
    findLateNavigation(readFileSync(join(ROOT, file), 'utf8')).map((line) => `${file}: ${line}`),
  );
  expect(found).toEqual([]);
});

test.each([
  ['  await save();\n  if (isNew)\n    navigateTo("Done");\n', 1],
  ['  const answer = await load();\n  if (!navigation.isFocused()) return;\n  navigateTo("Done");\n', 0],
  ['  await save();\n  showAlert("Saved", () => navigateTo("Done"));\n', 0],
  ['  await save();\n  showAlert("Saved", () =>\n    navigateTo("Done"),\n  );\n', 0],
  ['  await save().then(\n    ({ uri }) => navigateTo("Viewer", { uri }),\n    showError,\n  );\n', 1],
  ['  await save().then(\n    () => navigation.isFocused() && navigateTo("Viewer"),\n  );\n', 0],
  ['  find().then(openWebUrl)\n    .catch(tell);\n', 1],
  ['    await save();\n  }\n\n  const open = () => {\n    navigateTo("Other");\n', 0],
])('%j', (source, count) => expect(findLateNavigation(source)).toHaveLength(count));
