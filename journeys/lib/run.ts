import { mkdirSync } from 'node:fs';
import { join, resolve } from 'node:path';
import type { Browser, Page } from 'playwright-core';
import type { LoggedRequest } from '../../local-service/kit/request-log.ts';
import { launchBrowser } from '../../scripts/lib/browser.ts';
import { startService } from '../../scripts/lib/service.ts';
import { App } from './app.ts';
import { ServiceControl } from './control.ts';
import { type Journey, journeys } from './journey.ts';
import { PHONE } from './phone.ts';

/** What a journey ended with; no problems means that it passed. */
export interface JourneyResult {
  name: string;
  problems: string[];
  seconds: number;
}

const [file = '', browserPath = '', source = '', script] = process.argv.slice(2);

function withinTime<T>(work: Promise<T>, seconds: number): Promise<T> {
  return new Promise((done, fail) => {
    const timer = setTimeout(() => fail(new Error(`Not finished after ${seconds} s.`)), seconds * 1000);
    work.then(done, fail).finally(() => clearTimeout(timer));
  });
}

/** For starting, asking and ending a browser and a service, which can hang too. */
const HANDLING_SECONDS = 60;

const limitOf = ({ options }: Journey) => options.seconds ?? 120;

async function closeAll(browser: Browser) {
  const contexts = browser.contexts();
  // An answer that a journey has still been changing is no failure.
  await Promise.all(
    contexts.flatMap((context) => context.pages()).map((page) => page.unrouteAll({ behavior: 'ignoreErrors' })),
  );
  await Promise.all(contexts.map((context) => context.close()));
}

const MANY = 10;

/** Paths that the app read again at once each time they had failed. */
function findEndlessReads(log: LoggedRequest[]): string[] {
  const times = new Map<string, number[]>();
  for (const { method, path, query, status, at } of log) {
    if (method === 'GET' && status >= 400) {
      const asked = `${path}${query}`;
      times.set(asked, [...(times.get(asked) ?? []), Date.parse(at)]);
    }
  }
  return [...times]
    .filter(([, all]) => all.some((time, index) => (all[index + MANY] ?? Number.POSITIVE_INFINITY) - time < 2000))
    .map(([asked]) => asked);
}

/**
 * Playwright loses what a page is just asking for when the last route goes. From a journey's first one on, another stays
 * that nothing matches; not before, since a page with routes loads everything anew.
 */
function keepRequests(page: Page) {
  const route = page.route.bind(page);
  page.route = async (...given) => {
    await page.context().route('http://nobody.test/', (unexpected) => unexpected.abort());
    return route(...given);
  };
}

async function runJourney(journey: Journey, browser: Browser): Promise<JourneyResult> {
  const { name, options } = journey;
  const started = performance.now();
  const appSource = source.startsWith('http') ? { appUrl: source } : { folder: source };
  const running = await startService({ ...appSource, hasPhoneSize: options.hasPhoneSize, script });
  const context = await browser.newContext({ ...PHONE, ...options.phone });
  // The compiler names functions by a helper; one that is handed to the page needs it there.
  await context.addInitScript('globalThis.__name = (given) => given');
  const page = await context.newPage();
  keepRequests(page);
  const app = new App(page, running.url);
  const service = new ServiceControl(running.url);
  const problems: string[] = [];

  try {
    await withinTime(journey.run({ app, service, page, browser }), limitOf(journey));
    await app.checkNewScreen();
  } catch (error) {
    problems.push(error instanceof Error ? (error.stack ?? error.message) : String(error));
  }
  problems.push(...app.problems);
  const log = await service.log();
  for (const { host, method, path } of log.filter(({ unknown }) => unknown)) {
    problems.push(`Nobody answers ${method} ${path} (${host})`);
  }
  problems.push(...findEndlessReads(log).map((asked) => `The app repeats a failing request without end: ${asked}`));
  // All that the service ever writes after its first line is a failure of its own.
  const written = running.output().split('\n').slice(1).join('\n').trim();
  if (written) problems.push(`The service failed:\n${written}`);

  if (problems.length > 0) {
    const folder = resolve('build', 'journeys');
    const picture = join(folder, `${name.replace(/[^a-z0-9]+/gi, '-')}.png`);
    mkdirSync(folder, { recursive: true });
    const isTaken = await page.screenshot({ path: picture, timeout: 5000 }).then(
      () => true,
      () => false,
    );
    if (isTaken) problems.push(`The last screen: ${picture}`);
  }
  // A journey may have opened others. A context that hangs ends with the browser.
  await withinTime(closeAll(browser), 10).catch(() => browser.close());
  running.stop();
  return { name, problems: [...new Set(problems)], seconds: (performance.now() - started) / 1000 };
}

async function main() {
  await import(resolve(file));
  let browser = await launchBrowser(browserPath);
  for (const journey of journeys) {
    if (!browser.isConnected()) browser = await launchBrowser(browserPath);
    const result = await withinTime(runJourney(journey, browser), limitOf(journey) + HANDLING_SECONDS);
    if (process.send) process.send(result);
    else console.log(result);
  }
  // What hangs now ends with this process.
  await withinTime(browser.close(), 10).catch(() => {});
  process.exit();
}

main().catch((error) => {
  console.error(error);
  process.exit(1);
});
