import type { BrowserContext, Locator } from 'playwright-core';
import { App } from '../../journeys/lib/app.ts';
import { PHONE } from '../../journeys/lib/phone.ts';
import { startService } from '../lib/service.ts';
import { type Bench, median } from './figures.ts';

const SHORT = 20;
const TARGET = 1.5;

export interface LongList {
  name: string;
  /** How many items the long list has. */
  size: number;
  /** How many the short one has; 20 by default. */
  shortSize?: number;
  /** Who is signed in; Ada by default. */
  memberId?: string;
  /**
   * Gives the list `count` items, through the service at `app.url` or `app.page.context().route`. Each size has a
   * service and a browser context of its own.
   */
  seed: (app: App, count: number) => Promise<unknown>;
  /** Goes from a blank page to the screen before the list, and returns the control that opens it. */
  findOpener: (app: App) => Promise<Locator>;
  /** Text that appears with the first rows, whatever the size, and is not on the page before. */
  firstRow: RegExp;
}

/** Times in the page, from the click to the frame after the text appears, so the driver's polling doesn't count. */
const watchOpening = (text: RegExp) => `{
  const isShown = () => ${text}.test(document.getElementById('root').textContent);
  if (isShown()) throw new Error('The text of the first row is on the page before the list opens.');
  addEventListener('click', ({ timeStamp }) => {
    new MutationObserver((_, observer) => {
      if (!isShown()) return;
      observer.disconnect();
      requestAnimationFrame(() => setTimeout(() => { window.openedIn = performance.now() - timeStamp; }));
    }).observe(document.body, { childList: true, characterData: true, subtree: true });
  }, { capture: true, once: true });
}`;

async function timeOpening(list: LongList, context: BrowserContext, url: string): Promise<number> {
  const page = await context.newPage();
  const opener = await list.findOpener(new App(page, url));
  await opener.waitFor();
  await page.waitForLoadState('networkidle');
  const devtools = await context.newCDPSession(page);
  await devtools.send('Emulation.setCPUThrottlingRate', { rate: 4 });
  await page.evaluate(watchOpening(list.firstRow));
  await opener.click();
  const time = await page.waitForFunction('window.openedIn', undefined, { timeout: 60_000 });
  const milliseconds = Number(await time.jsonValue());
  await page.close();
  return milliseconds;
}

/** The benchmark "a list of `size` opens in at most 1.5 times the time of 20". */
export const longListBench = (list: LongList): Bench => ({
  name: `${list.name}, processor slowed four times`,
  async run({ browser, folder, runs }) {
    const prepare = async (count: number) => {
      const service = await startService({ folder });
      const context = await browser.newContext(PHONE);
      const app = new App(await context.newPage(), service.url);
      await app.signIn(list.memberId);
      await list.seed(app, count);
      await app.page.close();
      return { service, context, times: [] as number[] };
    };
    const { shortSize = SHORT } = list;
    const [short, long] = [await prepare(shortSize), await prepare(list.size)];

    // In turns, so that a busy moment of this machine touches both.
    for (let run = 0; run < runs; run++) {
      for (const { context, service, times } of [short, long])
        times.push(await timeOpening(list, context, service.url));
    }
    for (const { context, service } of [short, long]) {
      await context.close();
      service.stop();
    }

    const size = list.size.toLocaleString('en-US');
    return [
      { label: `Opens with ${shortSize}`, value: median(short.times), unit: 'ms' },
      { label: `Opens with ${size}`, value: median(long.times), unit: 'ms' },
      { label: `${size} to ${shortSize}`, value: median(long.times) / median(short.times), unit: '×', target: TARGET },
    ];
  },
});
