import { readdirSync } from 'node:fs';
import { join } from 'node:path';
import type { Browser } from 'playwright-core';
import { App } from '../../journeys/lib/app.ts';
import { PHONE } from '../../journeys/lib/phone.ts';
import { measureStart, type StartFigures } from '../bench/start.ts';
import { buildApp, exportApp } from '../lib/app-build.ts';
import { findBrowser, launchBrowser, NO_BROWSER } from '../lib/browser.ts';
import { ROOT } from '../lib/prepare.mjs';
import { runNode } from '../lib/run.ts';
import { startService } from '../lib/service.ts';

const RUNS = 7;

/** What a file in `scripts/bench/` exports as `bench` to add figures of its own. */
export interface Bench {
  name: string;
  run: (tools: { browser: Browser; url: string; runs: number }) => Promise<Figure[]>;
}

export interface Figure {
  label: string;
  value: number;
  unit: string;
  /** The most that it should be. */
  target?: number;
}

export function median(values: number[]): number {
  const sorted = [...values].sort((a, b) => a - b);
  return sorted[Math.floor(sorted.length / 2)] ?? Number.NaN;
}

const verdict = (value: number, target: number) => (value <= target ? 'met' : 'MISSED');

const ROWS: { label: string; unit: string; target: number; read: (figures: StartFigures) => number }[] = [
  { label: 'First press answered', unit: 'ms', target: 1.5, read: ({ answered }) => answered },
  { label: 'First scripts', unit: 'kB', target: 1.6, read: ({ scripts }) => scripts / 1000 },
  { label: 'Memory after start', unit: 'MB', target: 1.5, read: ({ memory }) => memory / 1e6 },
];

async function compareStarts(browser: Browser, appUrl: string, emptyUrl: string) {
  const member = await browser.newContext(PHONE);
  const app = new App(await member.newPage(), appUrl);
  await app.signIn();
  await app.page.close();
  const nobody = await browser.newContext(PHONE);

  const ours: StartFigures[] = [];
  const empty: StartFigures[] = [];
  // In turns, so that a busy moment of this machine touches both.
  for (let run = 0; run < RUNS; run++) {
    ours.push(await measureStart(member, appUrl));
    empty.push(await measureStart(nobody, emptyUrl));
  }

  console.log(`\nStart, signed in, processor slowed four times, median of ${RUNS}`);
  console.log(`${''.padEnd(24)}${'app'.padStart(10)}${'empty app'.padStart(12)}${'times'.padStart(8)}   target`);
  for (const { label, unit, target, read } of ROWS) {
    const [here, there] = [median(ours.map(read)), median(empty.map(read))];
    const amounts = `${here.toFixed(0).padStart(10)}${there.toFixed(0).padStart(12)}`;
    const times = here / there;
    console.log(
      `${`${label} (${unit})`.padEnd(24)}${amounts}${times.toFixed(2).padStart(8)}   ${target} ${verdict(times, target)}`,
    );
  }
}

async function findBenches(): Promise<Bench[]> {
  const folder = join(ROOT, 'scripts', 'bench');
  const files = readdirSync(folder).filter((file) => /\.bench\.(ts|mjs)$/.test(file));
  const modules = await Promise.all(files.map((file) => import(join(folder, file))));
  return modules.map(({ bench }) => bench as Bench);
}

export async function bench() {
  const browserPath = await findBrowser();
  if (!browserPath) {
    console.error(NO_BROWSER);
    process.exit(1);
  }
  console.log('Building the app and an empty one …');
  const emptyFolder = join(ROOT, 'build', 'bench', 'empty');
  const folder = await buildApp();
  await exportApp('web', emptyFolder, join(ROOT, 'scripts', 'bench', 'empty-app'));

  const service = await startService({ folder });
  const emptyService = await startService({ folder: emptyFolder });
  const browser = await launchBrowser(browserPath);
  await compareStarts(browser, service.url, emptyService.url);

  for (const { name, run } of await findBenches()) {
    console.log(`\n${name}`);
    for (const { label, value, unit, target } of await run({ browser, url: service.url, runs: RUNS })) {
      const goal = target === undefined ? '' : `   target ${target} ${verdict(value, target)}`;
      console.log(`${label.padEnd(24)}${value.toFixed(1).padStart(10)} ${unit}${goal}`);
    }
  }
  await browser.close();

  console.log('\nThe road of a request');
  const road = await runNode([join(ROOT, 'scripts', 'bench', 'road.mjs')]);
  console.log(road.output.trim());

  console.log('\nRent soak');
  const soak = await runNode([join(ROOT, 'scripts', 'bench', 'rent.mjs')]);
  console.log(soak.output.trim());
  process.exit(road.code || soak.code);
}
