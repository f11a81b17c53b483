import type { Page } from 'playwright-core';
import { App } from '../../journeys/lib/app.ts';
import { PHONE } from '../../journeys/lib/phone.ts';
import { type Bench, median } from './figures.ts';
import { readHeap } from './heap.ts';

const TABS = ['Nearby', 'Travel', 'Rent', 'Wallet', 'For you'];
const HEADINGS: Record<string, RegExp> = { 'For you': /^Hello/, Nearby: /^Around /, Rent: /^Payments$/ };
const ROUNDS = 10;

/** Milliseconds from the press to the next picture on the screen, as the browser itself counts them. */
const watchPresses = (page: Page) =>
  page.evaluate(() => {
    const presses: number[] = [];
    Object.assign(window, { presses });
    new PerformanceObserver((list) => {
      for (const entry of list.getEntries()) if (entry.name === 'click') presses.push(entry.duration);
    }).observe({ type: 'event', durationThreshold: 16 } as PerformanceObserverInit);
  });

/** From the press until the tab's own screen has taken its place. */
async function switchTo(page: Page, tab: string): Promise<number> {
  const started = performance.now();
  await page.getByRole('tab', { name: tab, exact: true }).click();
  await page
    .getByRole('heading', { name: HEADINGS[tab] ?? tab })
    .first()
    .waitFor();
  await page.waitForTimeout(50);
  return performance.now() - started - 50;
}

export const bench: Bench = {
  name: 'Home tabs, processor slowed four times, fifty switches',
  async run({ browser, url }) {
    const page = await (await browser.newContext(PHONE)).newPage();
    await new App(page, url).signIn();
    const devtools = await page.context().newCDPSession(page);
    for (const tab of TABS) await switchTo(page, tab);
    await page.waitForTimeout(2000);

    await devtools.send('Emulation.setCPUThrottlingRate', { rate: 4 });
    await watchPresses(page);
    const before = await readHeap(devtools);
    const times: number[] = [];
    for (let round = 0; round < ROUNDS; round += 1) {
      for (const tab of TABS) times.push(await switchTo(page, tab));
    }
    const presses = await page.evaluate(() => (window as unknown as { presses: number[] }).presses);
    const after = await readHeap(devtools);
    await page.context().close();

    const half = times.length / 2;
    return [
      { label: 'Press shows', value: median(presses), unit: 'ms', target: 100 },
      { label: 'Slowest press', value: Math.max(...presses), unit: 'ms' },
      {
        label: 'Second half to first',
        value: median(times.slice(half)) / median(times.slice(0, half)),
        unit: '×',
        target: 1.1,
      },
      { label: 'Memory after to before', value: after / before, unit: '×', target: 1.1 },
    ];
  },
};
