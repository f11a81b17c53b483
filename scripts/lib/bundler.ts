import { existsSync, mkdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { dirname, join } from 'node:path';
import { setTimeout as sleep } from 'node:timers/promises';
import { findFreePort } from './ports.ts';
import { ROOT } from './prepare.mjs';
import { bin, startNode } from './run.ts';

const FIRST_PORT = 8081;
/** Holds the address of this checkout's running bundler, for `--dev`. */
const ADDRESS_FILE = join(ROOT, 'build', 'bundler-address');

const isUp = (address: string) =>
  fetch(`${address}/status`).then(
    ({ ok }) => ok,
    () => false,
  );

/** Starts the bundler with hot reload and resolves with its address once the first bundle is built. */
export async function startBundler(): Promise<string> {
  const port = await findFreePort(FIRST_PORT);
  const address = `http://localhost:${port}`;
  // The bundler doesn't watch files when CI is set.
  const child = startNode([bin('expo/bin/cli'), 'start', '--port', String(port), '--localhost'], {
    env: { CI: undefined, BROWSER: 'none' },
  });
  child.stdout?.resume();
  child.stderr?.pipe(process.stderr);
  child.on('exit', () => {
    console.error('The bundler stopped.');
    process.exit(1);
  });

  while (!(await isUp(address))) await sleep(200);
  const page = await (await fetch(address)).text();
  const script = /<script src="([^"]+)"/.exec(page)?.[1];
  if (script) await (await fetch(address + script)).arrayBuffer();

  mkdirSync(dirname(ADDRESS_FILE), { recursive: true });
  writeFileSync(ADDRESS_FILE, address);
  process.on('exit', () => rmSync(ADDRESS_FILE, { force: true }));
  return address;
}

/** The address of the bundler that `npm run dev` started in this checkout. Exits when none is running. */
export async function findRunningBundler(): Promise<string> {
  const address = existsSync(ADDRESS_FILE) ? readFileSync(ADDRESS_FILE, 'utf8') : '';
  if (address && (await isUp(address))) return address;
  console.error('--dev needs `npm run dev` running in another terminal.');
  process.exit(2);
}
