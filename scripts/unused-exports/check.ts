import { mkdirSync, readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { ROOT } from '../lib/prepare.mjs';
import { bin, runNode } from '../lib/run.ts';
import { type Unused, updateList } from './list.ts';

const LIST = 'scripts/unused-exports/unused-exports.md';

interface Report {
  issues: { file: string; exports: { name: string }[]; types: { name: string }[] }[];
}

/** The folder of a feature, a kit or a group of components. */
const GROUP = /^(src\/teams(\/[^/]+){3}|core(\/[^/]+){3}|[^/]+(\/[^/]+){0,2})(?=\/)/;

/** Exported names that neither another file nor their own uses. Tests don't count. */
async function findUnused(): Promise<Unused[]> {
  const report = join(ROOT, 'build', 'unused-exports.json');
  mkdirSync(join(ROOT, 'build'), { recursive: true });
  const { code, output } = await runNode([
    bin('knip/bin/knip.js'),
    '--config=scripts/unused-exports/knip.config.mjs',
    '--production',
    '--include=exports,types',
    '--reporter=json',
    `--output-file=${report}`,
    '--no-exit-code',
  ]);
  if (code !== 0) throw new Error(output);
  return (JSON.parse(readFileSync(report, 'utf8')) as Report).issues.flatMap(({ file, exports, types }) => {
    const group = GROUP.exec(file)?.[0] ?? '.';
    const path = file.slice(group.length + 1);
    return [...exports, ...types].map(({ name }) => ({ group, name: name === 'default' ? `${path} (default)` : name }));
  });
}

const describe = (entries: Unused[]) => entries.map(({ group, name }) => `  ${group}: ${name}`).join('\n');

/** Compares the app's unused exports with the list of known ones. `update` mends what needs no decision. */
export async function checkUnusedExports({ update = false } = {}): Promise<string[]> {
  const list = join(ROOT, LIST);
  const { text, outdated, unlisted } = updateList(readFileSync(list, 'utf8'), await findUnused());
  if (update) writeFileSync(list, text);
  const problems: string[] = [];
  if (outdated.length > 0 && !update) {
    problems.push(
      `In use, moved or gone. Strike them from ${LIST}, or run \`npm test -- unused --update\`:\n${describe(outdated)}`,
    );
  }
  if (unlisted.length > 0) {
    problems.push(`Nothing in the app uses these. Use or delete them, or add them to ${LIST}:\n${describe(unlisted)}`);
  }
  return problems;
}
