import { createHash } from 'node:crypto';
import { existsSync, mkdirSync, readdirSync, readFileSync, renameSync, rmSync, statSync } from 'node:fs';
import { join } from 'node:path';
import { DAY_MS } from '../../core/src/services/time/durations.ts';
import { ROOT } from './prepare.mjs';
import { bin, runNode } from './run.ts';

const KEPT = join(ROOT, 'build', 'app');
const SOURCES = [
  'app.config.ts',
  'assets',
  'babel.config.js',
  'concierge-mobile',
  'core',
  'design-system',
  'index.ts',
  'metro.config.js',
  'node_modules/.package-lock.json',
  'platform',
  'public',
  'scripts/first-script/merge-chunks.js',
  'scripts/first-script/serializer.js',
  'scripts/lib/minifier.js',
  'scripts/lib/open-source-notices.js',
  'src',
  'travel-core',
  'tsconfig.json',
];

/** Only tests load these, or only a phone's native build does. */
const NOT_IN_BROWSER = /\.test\.tsx?$|[\\/]demo-params\.ts$|[\\/]native-modules[\\/]/;

function filesOf(path: string): string[] {
  const whole = join(ROOT, path);
  if (!existsSync(whole)) return [];
  if (!statSync(whole).isDirectory()) return [path];
  return readdirSync(whole, { withFileTypes: true, recursive: true })
    .filter((entry) => entry.isFile())
    .map((entry) => join(entry.parentPath, entry.name).slice(ROOT.length))
    .filter((file) => !NOT_IN_BROWSER.test(file))
    .sort();
}

/** Changes with whatever the browser build is made from. */
function fingerprint(): string {
  const hash = createHash('sha256');
  for (const file of SOURCES.flatMap(filesOf)) hash.update(file).update(readFileSync(join(ROOT, file)));
  for (const [name, value] of Object.entries(process.env).sort()) {
    if (name.startsWith('EXPO_PUBLIC_')) hash.update(`${name}=${value}`);
  }
  return hash.digest('hex').slice(0, 16);
}

export class BuildError extends Error {}

/** Exports the app for one platform into a folder. */
export async function exportApp(
  platform: 'web' | 'ios' | 'android',
  folder: string,
  { root = ROOT, env }: { root?: string; env?: Record<string, string> } = {},
): Promise<void> {
  const args = [bin('expo/bin/cli'), 'export', '--platform', platform, '--output-dir', folder];
  const { code, output } = await runNode(args, { cwd: root, env });
  if (code !== 0) throw new BuildError(output);
}

/** Some 270 files need Babel. */
const MOST_BABEL_FILES = 1000;

/** If Expo's native transformer doesn't take the files, Babel does, without a word and at several times the cost. */
function checkTransformer(eventLog: string) {
  const count = readFileSync(eventLog, 'utf8').split('"transform:babel"').length - 1;
  if (count <= MOST_BABEL_FILES) return;
  throw new BuildError(
    `Babel transformed ${count} files, because Expo's native transformer didn't take them.\nSee \`nativeTransformer\` in app.config.ts, and babel.config.js.`,
  );
}

async function findOrBuildApp(): Promise<string> {
  const folder = join(KEPT, fingerprint());
  if (existsSync(folder)) return folder;

  const unfinished = `${folder}.${process.pid}`;
  const eventLog = `${unfinished}.jsonl`;
  mkdirSync(KEPT, { recursive: true });
  try {
    await exportApp('web', unfinished, { env: { LOG_EVENTS: eventLog } });
    checkTransformer(eventLog);
  } catch (error) {
    rmSync(unfinished, { recursive: true, force: true });
    throw error;
  } finally {
    rmSync(eventLog, { force: true });
  }
  // Another command may have finished the same build meanwhile.
  if (existsSync(folder)) rmSync(unfinished, { recursive: true });
  else renameSync(unfinished, folder);
  dropOldBuilds(folder);
  return folder;
}

let build: Promise<string> | undefined;

/**
 * The folder of the browser build of the sources as they are at the first call; made only when there is none yet. All
 * journeys of a run get the same one, also when a source changes meanwhile.
 */
export function buildApp(): Promise<string> {
  build ??= findOrBuildApp();
  return build;
}

function dropOldBuilds(current: string) {
  for (const name of readdirSync(KEPT)) {
    const path = join(KEPT, name);
    if (path !== current && Date.now() - statSync(path).mtimeMs > DAY_MS)
      rmSync(path, { recursive: true, force: true });
  }
}
