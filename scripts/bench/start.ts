import type { BrowserContext, Page } from 'playwright-core';
import { readHeap } from './heap.ts';

export interface StartFigures {
  /** Milliseconds from the navigation until a press on a tab was answered. */
  answered: number;
  /** Bytes of the scripts that were loaded until then. */
  scripts: number;
}

const SLOWED = 4;

/** Presses the second tab as soon as it is there, as a person would: again only when nothing has happened for a while. */
const PRESS = `
  let pressed = -Infinity;
  (function watch() {
    const tab = document.querySelectorAll('[role=tab]')[1];
    if (tab?.getAttribute('aria-selected') === 'true') {
      window.answered = performance.now();
      return;
    }
    if (tab && performance.now() - pressed > 1000) {
      tab.click();
      pressed = performance.now();
    }
    setTimeout(watch, 16);
  })();
`;

const collect = `({
  answered: window.answered,
  scripts: performance.getEntriesByType('resource')
    .filter((entry) => entry.initiatorType === 'script' && entry.startTime < window.answered)
    .reduce((sum, entry) => sum + entry.decodedBodySize, 0),
})`;

const SETTLE_MS = 4000;

async function settle(page: Page) {
  await page.waitForLoadState('networkidle');
  await page.waitForTimeout(SETTLE_MS);
}

/** Bytes that live on the script heap once the app has started and settled, or once the named tab was opened too. */
export async function measureMemory(context: BrowserContext, url: string, tab?: number): Promise<number> {
  const page = await context.newPage();
  const session = await context.newCDPSession(page);
  await page.goto(url);
  const tabs = page.getByRole('tab');
  await tabs.first().waitFor();
  // A tab that is left before it has loaded stays half empty, so a press right away would measure how fast it came.
  await settle(page);
  if (tab !== undefined) {
    await tabs.nth(tab).click();
    await settle(page);
  }
  const memory = await readHeap(session);
  await page.close();
  return memory;
}

/** One start of an app on a slow phone, with nothing in the browser's cache. */
export async function measureStart(context: BrowserContext, url: string): Promise<StartFigures> {
  const page = await context.newPage();
  const session = await context.newCDPSession(page);
  await session.send('Network.enable');
  await session.send('Network.setCacheDisabled', { cacheDisabled: true });
  await session.send('Emulation.setCPUThrottlingRate', { rate: SLOWED });
  await page.addInitScript(PRESS);
  await page.goto(url);
  await page.waitForFunction('window.answered', undefined, { timeout: 60_000 });
  const figures: StartFigures = await page.evaluate(collect);
  await page.close();
  return figures;
}
