// Runs on whatever Node the machine has, before anything is installed: nothing but Node's own modules here.
import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { existsSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { fileURLToPath } from 'node:url';
import { withProgress } from './progress.mjs';

export const ROOT = fileURLToPath(new URL('../..', import.meta.url));
const NEEDED = [22, 18];

const readJson = (path) => {
  try {
    return JSON.parse(readFileSync(join(ROOT, path), 'utf8'));
  } catch {
    return null;
  }
};

/** Everything that the lock file names is there in that version; packages for other machines may be missing. */
function isInstalled() {
  const wanted = readJson('package-lock.json')?.packages;
  const found = readJson('node_modules/.package-lock.json')?.packages;
  if (!wanted || !found) return false;
  return Object.entries(wanted).every(
    ([path, { version, optional }]) => path === '' || optional || found[path]?.version === version,
  );
}

/** Counts the packages that are unpacked so far; npm itself prints nothing until it has finished. */
function describeInstall() {
  const paths = Object.entries(readJson('package-lock.json')?.packages ?? {})
    .filter(([path, { optional }]) => path !== '' && !optional)
    .map(([path]) => path);
  return () => {
    const unpacked = paths.filter((path) => existsSync(join(ROOT, path, 'package.json')));
    // npm unpacks nothing for the first minute or so, and a count that stays at 0 looks stuck.
    if (unpacked.length === 0) return `fetching ${paths.length} packages`;
    return `${unpacked.length} of ${paths.length} packages`;
  };
}

async function install() {
  const npm = process.platform === 'win32' ? 'npm.cmd' : 'npm';
  const child = spawn(npm, ['ci', '--no-audit', '--no-fund', '--no-progress', '--loglevel=error'], {
    cwd: ROOT,
    stdio: ['ignore', 'ignore', 'inherit'],
    shell: process.platform === 'win32',
    // Tools for sending crash reports' source maps; nothing here uses them.
    env: { ...process.env, SENTRYCLI_SKIP_DOWNLOAD: '1' },
  });
  const finished = once(child, 'exit').then(([status]) => {
    if (status !== 0) throw new Error(`npm exited with ${status}`);
  });
  await withProgress('Installing (a few minutes, the first time only)', finished, describeInstall()).catch(failInstall);
}

function failInstall(error) {
  console.error(`
The installation failed: ${error.message}. What helps:
  1. Check the connection to the package registry: npm ping
  2. Behind a proxy, tell npm: npm config set proxy http://…
  3. Start afresh: delete the folder node_modules and run this command again.`);
  process.exit(1);
}

function isRecent(version) {
  const [major = 0, minor = 0] = version.split('.').map(Number);
  return major > NEEDED[0] || (major === NEEDED[0] && minor >= NEEDED[1]);
}

/**
 * Installs what is missing, then makes sure that the calling script runs on the project's own Node: it ends this
 * process and starts the script again there when the machine's is older.
 */
export async function prepare() {
  if (!isInstalled()) await install();
  if (isRecent(process.versions.node)) return;

  const own = join(ROOT, 'node_modules', 'node', 'bin', process.platform === 'win32' ? 'node.exe' : 'node');
  if (!existsSync(own)) {
    console.error(
      `This needs Node ${NEEDED.join('.')} or newer; this machine has ${process.versions.node}, and the copy that comes with the project is missing.\nInstall a newer Node from nodejs.org, or delete the folder node_modules and run this command again.`,
    );
    process.exit(1);
  }
  const child = spawn(own, process.argv.slice(1), { stdio: 'inherit' });
  // Ctrl-C reaches both; the one that works decides when to end. Other signals reach this process alone.
  process.on('SIGINT', () => {});
  for (const signal of ['SIGTERM', 'SIGHUP']) process.on(signal, () => child.kill(signal));
  await new Promise(() => child.on('exit', (code) => process.exit(code ?? 1)));
}
