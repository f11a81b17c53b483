import { readdirSync } from 'node:fs';
import { join } from 'node:path';
import { App } from '../../journeys/lib/app.ts';
import { PHONE } from '../../journeys/lib/phone.ts';
import { type Bench, type BenchTools, median } from '../bench/figures.ts';
import { measureStart, type StartFigures } from '../bench/start.ts';
import { buildApp, exportApp } from '../lib/app-build.ts';
import { findBrowser, launchBrowser, NO_BROWSER } from '../lib/browser.ts';
import { ROOT } from '../lib/prepare.mjs';
import { runNode } from '../lib/run.ts';
import { startService } from '../lib/service.ts';

const RUNS = 7;
const FOLDER = join(ROOT, 'scripts', 'bench');

const verdict = (value: number, target: number) => (value <= target ? 'met' : 'MISSED');

const ROWS: { label: string; unit: string; target: number; read: (figures: StartFigures) => number }[] = [
  { label: 'First press answered', unit: 'ms', target: 1.3, read: ({ answered }) => answered },
  { label: 'First scripts', unit: 'kB', target: 1.6, read: ({ scripts }) => scripts / 1000 },
  { label: 'Memory after start', unit: 'MB', target: 1.5, read: ({ memory }) => memory / 1e6 },
];

async function compareStarts({ browser, url: appUrl }: BenchTools) {
  const emptyFolder = join(ROOT, 'build', 'bench', 'empty');
  await exportApp('web', emptyFolder, join(FOLDER, 'empty-app'));
  const emptyService = await startService({ folder: emptyFolder });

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
    empty.push(await measureStart(nobody, emptyService.url));
  }
  emptyService.stop();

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

async function printFigures(file: string, tools: BenchTools) {
  const { name, run }: Bench = (await import(join(FOLDER, file))).bench;
  console.log(`\n${name}`);
  for (const { label, value, unit, target } of await run(tools)) {
    const goal = target === undefined ? '' : `   target ${target} ${verdict(value, target)}`;
    console.log(`${label.padEnd(24)}${value.toFixed(unit === '×' ? 2 : 1).padStart(10)} ${unit}${goal}`);
  }
}

async function inBrowser(measure: (tools: BenchTools) => Promise<void>) {
  const browserPath = await findBrowser();
  if (!browserPath) {
    console.error(NO_BROWSER);
    process.exit(1);
  }
  const folder = await buildApp();
  const service = await startService({ folder });
  const browser = await launchBrowser(browserPath);
  await measure({ browser, url: service.url, folder, runs: RUNS });
  await browser.close();
  service.stop();
}

async function inNode(title: string, file: string) {
  console.log(`\n${title}`);
  const { code, output } = await runNode([join(FOLDER, file)]);
  console.log(output.trim());
  if (code !== 0) process.exitCode = code;
}

function findBenchmarks(): { name: string; run: () => Promise<void> }[] {
  const ending = /\.bench\.(ts|mjs)$/;
  const files = readdirSync(FOLDER).filter((file) => ending.test(file));
  return [
    { name: 'start', run: () => inBrowser(compareStarts) },
    ...files.map((file) => ({
      name: file.replace(ending, ''),
      run: () => inBrowser((tools) => printFigures(file, tools)),
    })),
    { name: 'requests', run: () => inNode('The road of a request', 'road.mjs') },
    { name: 'rent-soak', run: () => inNode('Rent soak', 'rent.mjs') },
  ];
}

/** `npm run bench` runs every benchmark; `npm run bench -- map` runs those with that word in their name. */
export async function bench(words: string[]) {
  const all = findBenchmarks();
  const chosen = all.filter(({ name }) => words.length === 0 || words.some((word) => name.includes(word)));
  if (chosen.length === 0) {
    console.error(`There is no benchmark "${words.join(' ')}": ${all.map(({ name }) => name).join(', ')}.`);
    process.exit(2);
  }
  console.log(`Building and measuring: ${chosen.map(({ name }) => name).join(', ')} …`);
  for (const { run } of chosen) await run();
  process.exit();
}
