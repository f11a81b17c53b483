/*
 * Measures the app and prints the figures, beside a target where there is one. Words on the
 * command line pick from a list that is partly read from the bench folder and partly written here.
 * Benchmarks that need a browser go through inBrowser, which builds the app, serves it and hands
 * over the tools; the others run as Node processes whose failing exit code is passed on. The start
 * is compared with that of an empty app on the same machine, so its targets are ratios rather than
 * milliseconds.
 */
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

interface Row {
  label: string;
  unit: string;
  target: number;
  /** The app's value, then the empty app's. */
  values: [number, number];
}

/**
 * The target applies to the unrounded ratio: 652 ms against 500 ms is 1.304, which prints as 1.30
 * and still misses a target of 1.3. The paddings match the heading that compareStarts prints.
 */
function printRow({ label, unit, target, values: [here, there] }: Row) {
  const amounts = [here, there].map((value, index) => value.toFixed(0).padStart(index ? 12 : 10));
  const times = here / there;
  const goal = `${target} ${verdict(times, target)}`;
  console.log(`${`${label} (${unit})`.padEnd(28)}${amounts.join('')}${times.toFixed(2).padStart(8)}   ${goal}`);
}

async function compareStarts({ browser, url: appUrl }: BenchTools) {
  const emptyFolder = join(ROOT, 'build', 'bench', 'empty');
  await exportApp('web', emptyFolder, { root: join(FOLDER, 'empty-app') });
  const emptyService = await startService({ folder: emptyFolder });

  const member = await browser.newContext(PHONE);
  const app = new App(await member.newPage(), appUrl);
  await app.signIn();
  // The browser context keeps the sign-in after its page has closed, so the app's starts are
  // measured signed in.
  await app.page.close();
  const nobody = await browser.newContext(PHONE);

  const starts: [StartFigures, StartFigures][] = [];
  // In turns, so that a busy moment of this machine touches both.
  for (let run = 0; run < RUNS; run++)
    starts.push([await measureStart(member, appUrl), await measureStart(nobody, emptyService.url)]);
  // Picks one figure out of the runs and takes a median for either app, ours first, as Row
  // expects.
  const medians = (read: (figures: StartFigures) => number): [number, number] => [
    median(starts.map(([ours]) => read(ours))),
    median(starts.map(([, empty]) => read(empty))),
  ];

  console.log(`\nStart, signed in, processor slowed four times, median of ${RUNS}`);
  console.log(`${''.padEnd(28)}${'app'.padStart(10)}${'empty app'.padStart(12)}${'times'.padStart(8)}   target`);
  printRow({ label: 'First press answered', unit: 'ms', target: 1.3, values: medians(({ answered }) => answered) });
  printRow({ label: 'First scripts', unit: 'kB', target: 1, values: medians(({ scripts }) => scripts / 1000) });
  emptyService.stop();
}

/**
 * The file has to export bench. Here a target is compared with the value itself, not with a ratio,
 * and a figure without a target gets no verdict.
 */
async function printFigures(file: string, tools: BenchTools) {
  const { name, run }: Bench = (await import(join(FOLDER, file))).bench;
  console.log(`\n${name}`);
  for (const { label, value, unit, target } of await run(tools)) {
    const goal = target === undefined ? '' : `   target ${target} ${verdict(value, target)}`;
    console.log(`${label.padEnd(24)}${value.toFixed(unit === '×' ? 2 : 1).padStart(10)} ${unit}${goal}`);
  }
}

async function inBrowser(measure: (tools: BenchTools) => Promise<void>, numbers: number[]) {
  const browserPath = await findBrowser();
  if (!browserPath) {
    console.error(NO_BROWSER);
    process.exit(1);
  }
  const folder = await buildApp();
  const service = await startService({ folder });
  const browser = await launchBrowser(browserPath);
  await measure({ browser, url: service.url, folder, runs: RUNS, numbers });
  await browser.close();
  service.stop();
}

async function inNode(title: string, file: string, numbers: number[] = []) {
  console.log(`\n${title}`);
  const { code, output } = await runNode([join(FOLDER, file), ...numbers.map(String)]);
  console.log(output.trim());
  // A later benchmark that succeeds leaves this code in place, and the bare process.exit() in
  // bench ends with it.
  if (code !== 0) process.exitCode = code;
}

function findBenchmarks(numbers: number[]): { name: string; run: () => Promise<void> }[] {
  // Turns map.bench.ts into the name map and skips files without this ending, such as figures.ts,
  // road.mjs and rent.mjs; the last two are listed by hand below.
  const ending = /\.bench\.(ts|mjs)$/;
  const files = readdirSync(FOLDER).filter((file) => ending.test(file));
  return [
    { name: 'start', run: () => inBrowser(compareStarts, numbers) },
    ...files.map((file) => ({
      name: file.replace(ending, ''),
      run: () => inBrowser((tools) => printFigures(file, tools), numbers),
    })),
    { name: 'requests', run: () => inNode('The road of a request', 'road.mjs') },
    { name: 'rent-soak', run: () => inNode('Rent soak', 'rent.mjs', numbers) },
  ];
}

/**
 * `npm run bench` runs every benchmark; `npm run bench -- map` runs those with that word in their name. Numbers are for
 * the benchmarks themselves: `npm run bench -- soak 10000` makes 10,000 submissions.
 */
export async function bench(args: string[]) {
  // Only unsigned whole numbers count as numbers, so 1.5 would be taken for a word.
  const words = args.filter((arg) => !/^\d+$/.test(arg));
  const numbers = args.filter((arg) => !words.includes(arg)).map(Number);
  const all = findBenchmarks(numbers);
  const chosen = all.filter(({ name }) => words.length === 0 || words.some((word) => name.includes(word)));
  if (chosen.length === 0) {
    console.error(`There is no benchmark "${words.join(' ')}": ${all.map(({ name }) => name).join(', ')}.`);
    process.exit(2);
  }
  console.log(`Building and measuring: ${chosen.map(({ name }) => name).join(', ')} …`);
  // One after the other, so that benchmarks don't slow each other down.
  for (const { run } of chosen) await run();
  process.exit();
}
