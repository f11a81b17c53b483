import { join } from 'node:path';
import type { Page } from 'playwright-core';
import type { App } from '../../journeys/lib/app.ts';
import { ServiceControl } from '../../journeys/lib/control.ts';
import { currentScreen, type DemoScreen, forEachSheet, getParams, openScreen } from '../lib/demo-screens.ts';

const PAGES = 4;
const QUIET_MS = 300;
const PATIENCE_MS = 10_000;
const UNANSWERED_MS = 1000;
/** Progress with a value, as of a status, isn't waited for. */
const LOADING = '[role=progressbar]:not([aria-valuenow])';
const LOADING_PATIENCE_MS = 30_000;
/** A screen with no more text than this shows a message at most. */
const FEW_LETTERS = 100;

/** Phones shrink no text that stands beside something, unless its style says so. */
export const LIKE_PHONES = ':where(#root div[dir]) { flex-shrink: 0; max-width: 100% }';

/** What the service does to the requests of each screen. */
export const ANSWERS = {
  slow: (service) => service.delay('/*', 6000, { times: 'always' }),
  failing: (service) => service.refuse('/*', { status: 500, code: 'SYSTEM_ERROR' }, { times: 'always' }),
  sparse: (service) => service.dropOptionalFields(),
  unknown: (service) => service.sendUnknownValues(),
} satisfies Record<string, (service: ServiceControl) => Promise<unknown>>;

interface Settings {
  modes: readonly ('light' | 'dark')[];
  folder: string;
  /** In percent. */
  textSize: string;
  /** Milliseconds before each picture. */
  wait: number;
  answers?: keyof typeof ANSWERS;
  hasSheets: boolean;
}

/** Gives a function that waits until the page has asked for nothing for a moment. */
export function watchRequests(page: Page) {
  let open = 0;
  let last = 0;
  const count = (step: number) => () => {
    open = Math.max(0, open + step);
    last = Date.now();
  };
  page.on('request', count(1));
  page.on('requestfinished', count(-1));
  page.on('requestfailed', count(-1));
  return async () => {
    const started = Date.now();
    while (Date.now() - started < PATIENCE_MS) {
      if (open === 0 && Date.now() - Math.max(last, started) >= QUIET_MS) return;
      await page.waitForTimeout(50);
    }
    open = 0;
  };
}

/** On a busy machine, the app may still be drawing long after the last answer. */
async function waitUntilLoaded(page: Page) {
  const loading = page.locator(LOADING).filter({ visible: true }).first();
  await loading.waitFor({ state: 'hidden', timeout: LOADING_PATIENCE_MS }).catch(() => {});
}

/** Runs in the page: what reaches beyond its sides and can't be scrolled to. A map's pins may. */
function findOverflow(): string[] {
  const width = document.documentElement.clientWidth;
  const scrolls = (element: Element | null): boolean =>
    element !== null &&
    ((element.scrollWidth > element.clientWidth && /auto|scroll/.test(getComputedStyle(element).overflowX)) ||
      scrolls(element.parentElement));
  const isOutside = (element: Element) => {
    const hasText = [...element.childNodes].some((node) => node.nodeType === Node.TEXT_NODE && node.nodeValue?.trim());
    if (!hasText && !element.matches('button, input, [role=button]')) return false;
    const { left, right, height } = element.getBoundingClientRect();
    return height > 1 && right - left > 1 && (right > width + 1 || left < -1) && element.checkVisibility();
  };
  const outside = [...document.querySelectorAll('#root :not(.leaflet-container *)')].filter(
    (element) => isOutside(element) && !scrolls(element),
  );
  return outside.map((element) => element.textContent || (element.getAttribute('aria-label') ?? ''));
}

const toOneLine = (text: string) => text.replace(/\s+/g, ' ').trim();

const readText = async (page: Page) => toOneLine(await page.evaluate('document.body.innerText'));

/** What a screen shows may come after its requests, as by a socket. */
async function waitForText(page: Page, shows: string) {
  const started = Date.now();
  while (Date.now() - started < PATIENCE_MS && !(await readText(page)).includes(toOneLine(shows))) {
    await page.waitForTimeout(QUIET_MS);
  }
}

/** What a member would find strange on the screen, apart from its look. */
async function findFaults(page: Page, { shows }: Partial<DemoScreen>): Promise<string[]> {
  const text = await readText(page);
  const alerts = await page.locator('[role=alert]:visible').allInnerTexts();
  const overflow = await page.evaluate(findOverflow);
  const isLoading = (await page.locator(LOADING).filter({ visible: true }).count()) > 0;
  return [
    text === '' && 'Shows nothing',
    !shows && text !== '' && text.length < FEW_LETTERS && `Shows only: ${text}`,
    isLoading && 'Is still loading',
    text.includes('Something went wrong') && 'Shows “Something went wrong”',
    shows && !text.includes(toOneLine(shows)) && `Doesn’t show “${shows}”`,
    ...alerts.map((alert) => `Shows an error: ${alert.replace(/\s+/g, ' ')}`),
    ...overflow.map((part) => `Reaches beyond the side: ${part.slice(0, 80)}`),
  ].filter((fault) => typeof fault === 'string');
}

/** Goes the way that a member takes, for what was chosen on the screen before. */
async function openFrom(app: App, { screen, params, press }: NonNullable<DemoScreen['from']>) {
  await openScreen(app.page, screen, params);
  for (const name of press) await app.press(name);
}

/** Opens every screen in a few pages at once, takes its pictures and prints what is wrong with it. */
export async function lookAtScreens(
  screens: DemoScreen[],
  openApp: (member: string) => Promise<App>,
  { modes, folder, textSize, wait, answers, hasSheets }: Settings,
): Promise<string[]> {
  const pictures: string[][] = screens.map(() => []);
  const stepsOnly: string[] = [];
  const seenSheets = new Set<string>();
  const hasContent = !answers || answers === 'sparse' || answers === 'unknown';
  /** From the first screen on, all that these have loaded was altered, so they needn't start anew for each. */
  const altered = new Set<App>();
  let next = 0;

  async function restart({ page, url }: App) {
    await page.goto(url);
    await page.waitForFunction('document.getElementById("root")?.innerText.trim()');
    await page.addStyleTag({ content: LIKE_PHONES });
    if (textSize !== '100') await page.addStyleTag({ content: `html { font-size: ${textSize}% }` });
  }

  async function takePicture(app: App, name: string): Promise<string[]> {
    const paths: string[] = [];
    for (const colorScheme of modes) {
      await app.page.emulateMedia({ colorScheme });
      await app.page.waitForTimeout(wait);
      const path = join(folder, `${name}.${colorScheme}.png`);
      await app.page.screenshot({ path });
      if (hasContent) await app.checkScreen(colorScheme);
      paths.push(path);
    }
    return paths;
  }

  /** Many screens share a sheet. One that shows what was pressed before is empty here. */
  async function takeSheetPictures(app: App, name: string, settle: () => Promise<void>): Promise<string[]> {
    const paths: string[] = [];
    await forEachSheet(app.page, async (index) => {
      await settle();
      const sheet = app.page.getByRole('dialog').last();
      const text = (await sheet.isVisible()) ? toOneLine(await sheet.innerText()) : '';
      if (text === '' || seenSheets.has(text)) return;
      seenSheets.add(text);
      paths.push(...(await takePicture(app, `${name}.sheet-${index + 1}`)));
    });
    return paths;
  }

  async function takePictures(app: App, screen: DemoScreen, settle: () => Promise<void>): Promise<string[]> {
    const { page } = app;
    const { name } = screen;
    const params = await getParams(app.url, screen);
    const isAltered = answers === 'sparse' || answers === 'unknown';
    if (isAltered) await ANSWERS[answers](new ServiceControl(app.url));
    // The app may have loaded its lists before the screen's booking was made, or before the answers were altered.
    if (typeof screen.params === 'function' || (isAltered && !altered.has(app))) await restart(app);
    if (isAltered) altered.add(app);
    if (answers && !isAltered) {
      // Delayed answers use up the browser's connections, so the screen's own files have to be here before.
      await openScreen(page, name, params);
      await settle();
      // What another screen has loaded would be shown at once.
      await restart(app);
      await settle();
      await ANSWERS[answers](new ServiceControl(app.url));
    }
    if (screen.from && !answers) await openFrom(app, screen.from);
    else await openScreen(page, name, params);
    if (answers === 'slow') await page.waitForTimeout(UNANSWERED_MS);
    else await settle();
    if ((await currentScreen(page)) !== name) {
      stepsOnly.push(name);
      return [];
    }
    if (hasContent) await waitUntilLoaded(page);
    if (!answers && screen.shows) await waitForText(page, screen.shows);
    const paths = await takePicture(app, name);
    if (hasContent) app.problems.push(...(await findFaults(page, answers ? {} : screen)));
    return hasSheets ? [...paths, ...(await takeSheetPictures(app, name, settle))] : paths;
  }

  async function work() {
    let app: App | undefined;
    let member = '';
    let settle = async () => {};
    for (let index = next++; index < screens.length; index = next++) {
      const screen = screens[index] as DemoScreen;
      if (!app || member !== screen.member) {
        await app?.page.context().close();
        member = screen.member;
        app = await openApp(member);
        settle = watchRequests(app.page);
        await restart(app);
      }
      app.problems.length = 0;
      try {
        pictures[index] = await takePictures(app, screen, settle);
      } catch (error) {
        app.problems.push(`Can’t be looked at: ${error instanceof Error ? error.message : error}`);
        await restart(app);
      }
      if (answers) await new ServiceControl(app.url).clearFaults();
      const problems = hasContent ? [...new Set(app.problems)] : [];
      if (problems.length > 0) console.log(`${screen.name}\n${problems.map((problem) => `  ! ${problem}`).join('\n')}`);
    }
  }

  await Promise.all(Array.from({ length: Math.min(PAGES, screens.length) }, work));
  if (stepsOnly.length > 0)
    console.log(`Lead elsewhere unless they are opened from inside their flow: ${stepsOnly.join(', ')}`);
  return pictures.flat();
}
