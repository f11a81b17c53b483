/*
 * Opens the demo screens one after another on a slowed processor, to see how fast they appear and
 * what they leave behind. Each demo member gets a browser context in which that member's screens
 * are opened and left in two rounds. After each round the page's memory, listeners, intervals and
 * query subscriptions are read, and at the end an idle page is watched for repeated requests. What
 * the second round adds to the first is taken as left behind, since the first also fills caches. A
 * button added to the page opens the screens and shares the globals `next` and `opening` with this
 * code.
 */
import type { Browser, CDPSession, Page } from 'playwright-core';
import { App } from '../../journeys/lib/app.ts';
import { PHONE } from '../../journeys/lib/phone.ts';
import { DEMO_MEMBERS } from '../../local-service/subsystems/start/members.ts';
import { type DemoScreen, exposeApp, findDemoScreens, getParams } from '../lib/demo-screens.ts';
import { type Bench, type Figure, median } from './figures.ts';
import { readHeap } from './heap.ts';

const SLOWED = 4;
const REST_MS = 200;
/**
 * A request has to repeat within this time to be noticed as a poll; one sent every 30 seconds is
 * not.
 */
const IDLE_MS = 20_000;
const SLOWEST = 8;

interface PreparedScreen {
  name: string;
  params?: object;
}

/** Milliseconds after the press. */
interface Opening {
  name: string;
  /** The next picture, as the browser itself counts it. */
  press: number;
  /** The screen's own content, or the shape of it. Nothing when it led back to the home tabs. */
  content: number | null;
}

/** What a closed screen must not leave behind. */
interface Remains {
  memory: number;
  /** Everything in the page that listens to something. */
  listeners: number;
  /**
   * Intervals started and not cleared, from the set that `COUNT_INTERVALS` keeps.
   */
  intervals: number;
  subscriptions: number;
}

/** Runs in the page before the app. */
const COUNT_INTERVALS = `{
  const { setInterval, clearInterval } = window;
  window.intervals = new Set();
  window.setInterval = (...work) => {
    const id = setInterval(...work);
    intervals.add(id);
    return id;
  };
  window.clearInterval = (id) => {
    intervals.delete(id);
    clearInterval(id);
  };
}`;

/** Runs in the page: a button that opens the screen \`next\` from inside the app, and the clock for it. */
const ADD_OPENER = `{
  const opener = Object.assign(document.createElement('button'), { id: 'opener', ariaLabel: 'Open' });
  opener.style = 'position: fixed; top: 0; left: 0; width: 12px; height: 12px; z-index: 100000; opacity: 0.01';
  document.body.append(opener);
  new PerformanceObserver((list) => {
    for (const { name, target, duration } of list.getEntries()) {
      if (name === 'click' && target === opener) opening.press = duration;
    }
  }).observe({ type: 'event', durationThreshold: 16 });
  const isShown = () => {
    const screen = document.querySelector('[data-screen-layer]:not([inert])');
    // Nothing but a sheet takes the screens beneath it out of reach.
    return !screen || (screen.textContent.trim() !== '' || screen.querySelectorAll('*').length > 25);
  };
  opener.onclick = ({ timeStamp }) => {
    appNavigation.navigate(next.name, next.params);
    requestAnimationFrame(function look() {
      if (appNavigation.getRootState().routes.length === 1) opening.content = null;
      else if (isShown()) opening.content = performance.now() - timeStamp;
      else requestAnimationFrame(look);
    });
  };
}`;

/**
 * Opens one screen through the button from `ADD_OPENER`, which must be in the page already, and
 * returns the times that the page wrote down.
 */
async function open(page: Page, { name, params }: PreparedScreen): Promise<Opening> {
  // A new `opening` each time, so that no time of the previous screen is taken for this one's.
  await page.evaluate((next) => Object.assign(window, { next, opening: { name: next.name } }), { name, params });
  // The middle of the button, which is 12 pixels square in the top left corner. A real click is
  // needed for the browser to time it.
  await page.mouse.click(6, 6);
  // Only `undefined` means still waiting: null is the result of a screen that led back to the home
  // tabs.
  await page.waitForFunction('opening.content !== undefined');
  // The browser reports the click's duration separately and maybe after the content shows.
  await page.waitForTimeout(REST_MS);
  // The browser reports no press that was faster than its shortest.
  return page.evaluate('({ press: 16, ...opening })');
}

/**
 * Back to the home tabs, so that each screen opens from the same place and the last one can be let
 * go.
 */
async function leave(page: Page) {
  await page.evaluate(`appNavigation.navigate('HomeTabs', { screen: 'CatalogHome' })`);
  await page.waitForTimeout(REST_MS);
}

async function openAll(page: Page, screens: PreparedScreen[]): Promise<Opening[]> {
  const openings: Opening[] = [];
  for (const screen of screens) {
    openings.push(await open(page, screen));
    await leave(page);
  }
  return openings;
}

/** Runs in the page: how many parts of the app wait for the answers to their queries. */
function countSubscriptions(): number {
  // Declared inside because the function is sent to the page as text and can use nothing else from
  // this module.
  type Slice = { subscriptions?: Record<string, object> };
  const { appStore } = window as unknown as { appStore: { getState: () => Record<string, Slice> } };
  // Slices without `subscriptions` add nothing. In the others, each query holds an object with one
  // key per subscriber: `{ q1: { a, b }, q2: { c } }` counts 3.
  const queries = Object.values(appStore.getState()).flatMap((slice) => Object.values(slice?.subscriptions ?? {}));
  return queries.reduce((sum, subscribers) => sum + Object.keys(subscribers).length, 0);
}

async function findRemains(page: Page, devtools: CDPSession): Promise<Remains> {
  // Queries tell the store about their subscribers after a moment.
  await page.waitForTimeout(2000);
  // Comes before the counts because it collects garbage, so listeners on discarded elements are
  // mostly gone by then. NaN if the heap doesn't come to rest.
  const memory = await readHeap(devtools);
  const { jsEventListeners } = await devtools.send('Memory.getDOMCounters');
  return {
    memory,
    listeners: jsEventListeners,
    intervals: await page.evaluate('intervals.size'),
    subscriptions: await page.evaluate(countSubscriptions),
  };
}

/**
 * `rounds` and `remains` run in step: index 0 is the first round, index 1 the second.
 */
interface Session {
  rounds: Opening[][];
  remains: Remains[];
  /** What the page asked for again and again when all screens were closed. */
  polls: string[];
}

async function openTwice(browser: Browser, url: string, member: string, screens: DemoScreen[]): Promise<Session> {
  const context = await browser.newContext(PHONE);
  // Added before the page exists, as intervals that the app starts before the wrapper is there
  // would go uncounted.
  await context.addInitScript(COUNT_INTERVALS);
  // A function sent to the page finds only the page's own globals, so a `__name` that it calls has
  // to exist there.
  await context.addInitScript('globalThis.__name = (given) => given');
  const page = await context.newPage();
  const prepared: PreparedScreen[] = [];
  // Fetched once and before any timing, so that both rounds open the same screens with the same
  // parameters.
  for (const screen of screens) prepared.push({ name: screen.name, params: await getParams(url, screen) });
  await new App(page, url).signIn(DEMO_MEMBERS.find(({ key }) => key === member)?.id);
  // This and the button live in the loaded page; a reload after this point would lose both.
  await page.evaluate(exposeApp);
  await page.evaluate(ADD_OPENER);
  const devtools = await context.newCDPSession(page);

  await devtools.send('Emulation.setCPUThrottlingRate', { rate: SLOWED });
  const first = await openAll(page, prepared);
  const remains = [await findRemains(page, devtools)];
  const second = await openAll(page, prepared);
  remains.push(await findRemains(page, devtools));
  const requests: string[] = [];
  // Listens only now, with the screens closed, so their own loading doesn't count.
  page.on('request', (request) => requests.push(request.url()));
  await page.waitForTimeout(IDLE_MS);
  await context.close();
  // Keeps an address that was asked for before: a, b, a, a gives just a. The whole address is
  // compared, so one whose query changes each time isn't found.
  const polls = new Set(requests.filter((address, index) => requests.indexOf(address) < index));
  return { rounds: [first, second], remains, polls: [...polls] };
}

export const bench: Bench = {
  name: 'Every screen, processor slowed four times, opened and left twice',
  async run({ browser, url }) {
    // All that "Loading" has to show is what the others show too early.
    const screens = findDemoScreens('all').filter(({ name }) => name !== 'Loading');
    const sessions: Session[] = [];
    // One session per member, as the screens of a member need that sign-in.
    for (const member of new Set(screens.map((screen) => screen.member))) {
      const own = screens.filter((screen) => screen.member === member);
      sessions.push(await openTwice(browser, url, member, own));
    }
    const openings = sessions.flatMap(({ rounds }) => rounds.flat());
    // Only the first round, when nothing of a screen is loaded yet, slowest first. Screens that
    // led back home have no content time and drop out. With 60 left, the figure for 95 of 100 is
    // at index 3, so three screens were slower.
    const firstTimes = sessions
      .flatMap(({ rounds: [first = []] }) => first)
      .flatMap(({ name, content }) => (content === null ? [] : [{ name, content }]))
      .sort((one, other) => other.content - one.content);
    // Adds one reading over all members. A missing one turns the sum into NaN and can't pass for
    // zero.
    const sum = (round: number, key: keyof Remains) =>
      sessions.reduce((total, { remains }) => total + (remains[round]?.[key] ?? Number.NaN), 0);
    // 40 listeners after the first round and 43 after the second make 3 left behind.
    const added = (key: keyof Remains) => sum(1, key) - sum(0, key);
    return [
      { label: 'Press shows', value: median(openings.map(({ press }) => press)), unit: 'ms', target: 100 },
      {
        label: 'Content in 95 of 100',
        value: firstTimes[Math.floor(firstTimes.length * 0.05)]?.content ?? Number.NaN,
        unit: 'ms',
        target: 500,
      },
      ...firstTimes
        .slice(0, SLOWEST)
        .map(({ name, content }): Figure => ({ label: `  ${name}`, value: content, unit: 'ms' })),
      { label: 'Memory, second round', value: sum(1, 'memory') / sum(0, 'memory'), unit: '×', target: 1.1 },
      { label: 'Listeners it left', value: added('listeners'), unit: '', target: 0 },
      { label: 'Intervals it left', value: added('intervals'), unit: '', target: 0 },
      { label: 'Subscriptions it left', value: added('subscriptions'), unit: '', target: 0 },
      { label: 'Polls it left', value: sessions.flatMap(({ polls }) => polls).length, unit: '', target: 0 },
    ];
  },
};
