/*
 * Finds controls that jump away just as someone is about to press them. For each opening,
 * findMoves lets the app get ready at full speed, then holds back the service's answers at random
 * while the last step runs. A watcher inside the page compares what lies at each control's centre
 * over time, and its findings are collected once the requests have settled. Several workers take
 * openings from one shared queue, each with an app of its own that it keeps until the member
 * changes.
 */
import { setTimeout } from 'node:timers/promises';
import type { Route } from 'playwright-core';
import type { App } from '../../journeys/lib/app.ts';
import { type DemoScreen, getParams, openScreen } from '../lib/demo-screens.ts';
import { watchRequests } from './look-at-screens.ts';

const PAGES = 4;
/**
 * Requests whose address contains /-/ are delayed; others, such as those for scripts, pass at
 * once.
 */
const SERVICE = /\/-\//;
const LONGEST_MS = 2500;
const ROUNDS = 3;

/** Answers come in another order each time. */
async function answerLate(route: Route) {
  await setTimeout(Math.random() * LONGEST_MS);
  // Continuing fails when the page has moved on in the meantime, which doesn't matter here.
  await route.continue().catch(() => {});
}

/** Runs in the page: notes where another control comes to lie under a finger that was about to press one. */
function watch() {
  const controls =
    'a[href], button, [role=button], [role=checkbox], [role=link], [role=radio], [role=switch], [role=tab]';
  const aimingMs = 250;
  // The centre of each control that could be pressed, and since when it has been there.
  const places = new Map<Element, { name: string; x: number; y: number; since: number }>();
  const found = new Set<string>();
  const nameOf = (control: HTMLElement) =>
    (control.getAttribute('aria-label') ?? control.textContent ?? '').replace(/\s+/g, ' ').trim().slice(0, 60);
  const controlAt = (x: number, y: number) => document.elementFromPoint(x, y)?.closest<HTMLElement>(controls);
  const look = () => {
    const now = performance.now();
    for (const [control, { name, x, y, since }] of places) {
      const other = controlAt(x, y);
      if (other === control) continue;
      // Forgotten here, a control that merely moved is noted again below at its new centre, with a
      // new time.
      places.delete(control);
      // If “Pay” was noted at 0 ms and “Cancel” lies there at 300 ms, that is reported; at 200 ms
      // nobody would have aimed yet. A control of the same name doesn't count, as when one is
      // drawn anew.
      if (other && nameOf(other) !== name && now - since >= aimingMs)
        found.add(`“${name}” makes way for “${nameOf(other)}”`);
    }
    for (const control of document.querySelectorAll<HTMLElement>(controls)) {
      if (places.has(control) || control.matches('[aria-disabled=true], [aria-busy=true]')) continue;
      const box = control.getBoundingClientRect();
      const [x, y] = [box.left + box.width / 2, box.top + box.height / 2];
      // A control that is covered or outside the window isn't found at its own centre, so it isn't
      // watched.
      if (controlAt(x, y) === control) places.set(control, { name: nameOf(control), x, y, since: now });
    }
  };
  const timer = setInterval(look, 50);
  // The watcher goes on after evaluate has returned, so findMoves needs a global by which to stop
  // it and fetch the result.
  Object.assign(window, {
    endWatch() {
      clearInterval(timer);
      return [...found];
    },
  });
}

/** A screen, how the app gets ready for it, and the last step, which is watched. */
export interface Opening {
  name: string;
  /**
   * Left out for screens named on the command line; openApp then falls back to its default.
   */
  member?: string;
  prepare: (app: App) => Promise<(app: App) => Promise<unknown>>;
}

export function openingOf(screen: DemoScreen): Opening {
  let params: ReturnType<typeof getParams> | undefined;
  return {
    ...screen,
    async prepare({ page, url }) {
      // Keeps the promise, so the rounds share one set of params instead of asking for new ones.
      params ??= getParams(url, screen);
      const given = await params;
      await page.goto(url);
      return () => openScreen(page, screen.name, given);
    },
  };
}

async function findMoves(app: App, opening: Opening, settle: () => Promise<void>): Promise<string[]> {
  const { page } = app;
  const moves: string[] = [];
  for (let round = 0; round < ROUNDS; round++) {
    const open = await opening.prepare(app);
    // Has to come before the route, so that only the answers to the last step are late. The
    // watcher starts after that step, since a page load would wipe it out.
    await settle();
    await page.route(SERVICE, answerLate);
    await open(app);
    await page.evaluate(watch);
    await settle();
    await page.unroute(SERVICE);
    moves.push(...((await page.evaluate('window.endWatch()')) as string[]));
  }
  return [...new Set(moves)];
}

/** Prints which controls of each screen make way for others while its answers come in one by one. */
export async function findMovingControls(screens: Opening[], openApp: (member?: string) => Promise<App>) {
  // A copy, so the workers can empty it without touching the caller's list.
  const left = [...screens];
  async function work() {
    let app: App | undefined;
    let member: string | undefined;
    let settle = async () => {};
    for (let screen = left.shift(); screen; screen = left.shift()) {
      if (!app || member !== screen.member) {
        await app?.page.context().close();
        member = screen.member;
        app = await openApp(member);
        settle = watchRequests(app.page);
      }
      // An opening that fails becomes a line of its own, and the worker goes on with the next.
      const moves = await findMoves(app, screen, settle).catch((error) => [`Can’t be opened: ${error.message}`]);
      if (moves.length > 0) console.log(`${screen.name}\n${moves.map((move) => `  ! ${move}`).join('\n')}`);
    }
  }
  await Promise.all(Array.from({ length: Math.min(PAGES, left.length) }, work));
}
