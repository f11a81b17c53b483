import type { BrowserContext } from 'playwright-core';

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
