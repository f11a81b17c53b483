/*
 * Measures how smoothly the map drags with 20 places and with 2,000, then adds the figures for
 * presses on Nearby. A loop in the page notes the time of each animation frame in
 * `window.frameTimes`. `panAround` empties that list, drags the map around a square and turns what
 * was noted meanwhile into frame lengths. The loop must be started once, after the page has loaded
 * and before the first drag.
 */
import type { Page } from 'playwright-core';
import { App } from '../../journeys/lib/app.ts';
import { PHONE } from '../../journeys/lib/phone.ts';
import type { Bench } from './figures.ts';
import { measureNearbyPresses } from './nearby-presses.ts';

const DRAG_PX = 160;
const SETTLE_MS = 400;
/** Around a square, so that each round ends where it began. */
const DIRECTIONS = [
  [1, 0],
  [0, 1],
  [-1, 0],
  [0, -1],
] as const;

type Recording = Window & { frameTimes: number[] };

/**
 * The loop runs until the page goes. Starting it twice would note each frame twice and add lengths
 * of zero.
 */
const recordFrames = (page: Page) =>
  page.evaluate(`{
    window.frameTimes = [];
    const tick = (time) => { frameTimes.push(time); requestAnimationFrame(tick); };
    requestAnimationFrame(tick);
  }`);

/**
 * `splice(0)` returns the times and empties the same array that the loop goes on filling.
 */
const takeFrameTimes = (page: Page) => page.evaluate(() => (window as unknown as Recording).frameTimes.splice(0));

/** The length of each frame during four drags, including the marker updates when the map comes to rest. */
async function panAround(page: Page): Promise<number[]> {
  const box = await page.getByRole('group', { name: 'Places near home' }).boundingBox();
  if (!box) throw new Error('The map is not on the screen.');
  const [x, y] = [box.x + box.width / 2, box.y + box.height / 2];
  await takeFrameTimes(page);
  for (const [right, down] of DIRECTIONS) {
    // Starts half the way before the center and ends half beyond it: 80 pixels left to 80 pixels
    // right for the first direction.
    await page.mouse.move(x - (right * DRAG_PX) / 2, y - (down * DRAG_PX) / 2);
    await page.mouse.down();
    await page.mouse.move(x + (right * DRAG_PX) / 2, y + (down * DRAG_PX) / 2, { steps: 30 });
    await page.mouse.up();
    // Two more frames, so that work that follows the release is still noted.
    await page.evaluate('new Promise((resolve) => requestAnimationFrame(() => requestAnimationFrame(resolve)))');
  }
  const times = await takeFrameTimes(page);
  // After `slice(1)`, `times[index]` is the frame before: 100, 116, 140 become 16 and 24.
  return times.slice(1).map((time, index) => time - (times[index] ?? time));
}

const mean = (values: number[]) => values.reduce((sum, value) => sum + value, 0) / values.length;
/**
 * Of 1,000 frames this is number 990 counted from zero, the tenth slowest. No frames give NaN.
 */
const slowTail = (values: number[]) => values.toSorted((a, b) => a - b)[Math.floor(values.length * 0.99)] ?? Number.NaN;

export const bench: Bench = {
  name: 'Panning a map and pressing on Nearby, processor slowed four times',
  async run(tools) {
    const { browser, url, runs } = tools;
    // The drags are made with the mouse, so the phone's touch setting is turned off.
    const page = await (await browser.newContext({ ...PHONE, hasTouch: false })).newPage();
    const app = new App(page, url);
    await app.open('/gallery/map');
    await app.see(/^Ready/);
    await recordFrames(page);
    // Loads the tiles, which is the same work for both.
    await panAround(page);
    const devtools = await page.context().newCDPSession(page);
    await devtools.send('Emulation.setCPUThrottlingRate', { rate: 4 });

    const few: number[] = [];
    const many: number[] = [];
    // In turns, so that a busy moment of this machine touches both.
    for (let run = 0; run < runs; run++) {
      few.push(...(await panAround(page)));
      await app.find('Show 2,000').click();
      // Time for the new places to appear. `panAround` throws away the frames noted until it
      // starts, so the switch itself doesn't count.
      await page.waitForTimeout(SETTLE_MS);
      many.push(...(await panAround(page)));
      await app.find('Show 20').click();
      await page.waitForTimeout(SETTLE_MS);
    }
    // Closed before the presses on Nearby are measured, as the endless frame loop would compete
    // with them.
    await page.context().close();

    return [
      { label: 'Mean frame, 20 places', value: mean(few), unit: 'ms' },
      { label: 'Mean frame, 2,000', value: mean(many), unit: 'ms' },
      { label: '2,000 to 20', value: mean(many) / mean(few), unit: '×', target: 1.5 },
      { label: 'Slowest 1 %, 20', value: slowTail(few), unit: 'ms' },
      { label: 'Slowest 1 %, 2,000', value: slowTail(many), unit: 'ms' },
      ...(await measureNearbyPresses(tools)),
    ];
  },
};
