/**
 * The rent soak: `node scripts/bench/rent.mjs [submissions] [seed]`. The app's own modules pay against the local
 * service; the work is split over processes, each with its own service and clock.
 */
import { fork } from 'node:child_process';
import { once } from 'node:events';
import { fileURLToPath } from 'node:url';
import { require as requireTs } from 'tsx/cjs/api';
import { bundleApp } from './bundle-app.mjs';

const WORKERS = 4;
const TESTING = '@app/teams/payments/features/housing-checkout/submission/testing';
/**
 * `rent.mjs 400 7` means 400 submissions with seed 7. Without a seed the clock gives one below
 * 100,000, and the summary prints it so that a run can be repeated.
 */
const [submissions = 10_000, seed = Date.now() % 100_000] = process.argv.slice(2).map(Number);

/**
 * The part of a worker process. If the soak throws, the service is still stopped, but no result is
 * sent, which the parent reports as unfinished.
 */
async function work() {
  const { ServiceForTests } = requireTs(
    '../../src/teams/platform/features/session/service-for-tests.ts',
    import.meta.url,
  );
  const { runSoak } = requireTs(
    '../../src/teams/payments/features/housing-checkout/submission/testing/soak.ts',
    import.meta.url,
  );
  const load = await bundleApp(`export { startHeadlessApp } from '${TESTING}/headless-app';`);
  const service = await ServiceForTests.start();
  try {
    const startApp = (disk, hooks) => load(disk).startHeadlessApp(hooks);
    const result = await runSoak({ service, startApp, submissions, seed });
    // Waits until the message is handed over; the exit below could otherwise cut it off.
    await new Promise((resolve) => process.send(result, resolve));
  } finally {
    await service.stop();
  }
  process.exit(0);
}

async function startWorker(index) {
  // Rounding down after adding the index shares out the remainder: 10 submissions become 2, 2, 3
  // and 3.
  const share = Math.floor((submissions + index) / WORKERS);
  // Each worker has a seed of its own, so that they don't all play the same soak.
  const worker = fork(fileURLToPath(import.meta.url), [share, seed + index, '--worker'].map(String));
  let result;
  worker.on('message', (message) => {
    result = message;
  });
  await once(worker, 'close');
  // A worker that died must not pass for one without violations.
  if (!result) throw new Error(`The soak with seed ${seed + index} did not finish`);
  return result;
}

/**
 * Adds counts by name: `{ a: 1 }` and `{ a: 2, b: 1 }` give `{ a: 3, b: 1 }`.
 */
function addUp(tallies) {
  const total = {};
  for (const [name, count] of tallies.flatMap(Object.entries)) total[name] = (total[name] ?? 0) + count;
  return total;
}

async function main() {
  const results = await Promise.all(Array.from({ length: WORKERS }, (_, index) => startWorker(index)));
  const { madeTwice, differs, reportedWrongly } = addUp(results.map(({ violations }) => violations));
  // A name that no worker reports makes the sum NaN, which counts as missed.
  const isReached = madeTwice + differs + reportedWrongly === 0;
  console.log(
    `${isReached ? 'reached' : 'MISSED '}  ${submissions} submissions (seed ${seed}): ${madeTwice} made twice, ` +
      `${differs} differ from what was pressed, ${reportedWrongly} reported wrongly (none)`,
  );
  const events = Object.entries(addUp(results.map((result) => result.events))).sort();
  for (const [name, count] of events) console.log(`${String(count).padStart(16)}  ${name}`);
  process.exit(isReached ? 0 : 1);
}

// The workers run this same file, and the flag tells the two roles apart.
await (process.argv.includes('--worker') ? work() : main());
