/*
 * Times presses on the Nearby tab while its map holds a crowd of 2,000 merchants. The crowd is
 * made here and handed to the app by a route on the map search, while requests for a single
 * merchant go on to the local service. `timePress` watches the page from a click until given
 * conditions hold and returns one time for each. A run collects five such times in a fixed order,
 * and the figures are the medians by position.
 */
import type { Locator, Page } from 'playwright-core';
import { App } from '../../journeys/lib/app.ts';
import { PHONE } from '../../journeys/lib/phone.ts';
import { MERCHANTS } from '../../local-service/subsystems/town/merchants.ts';
import { TOWN_CENTER } from '../../local-service/subsystems/town/plan.ts';
import { noise } from '../../local-service/subsystems/town/random.ts';
import { toMerchantEntity } from '../../local-service/subsystems/town/views.ts';
import { type BenchTools, type Figure, median } from './figures.ts';

const COUNT = 2000;
const SPAN_DEGREES = 0.04;
const TARGET_MS = 200;
const REST_MS = 1500;

/** The town's merchants over and over, scattered around its center. */
function createCrowd() {
  // Only these three categories are copied. The presses below rely on Dining pins being there and
  // on the Fitness chip.
  const models = MERCHANTS.filter(({ category }) => ['DINING', 'FITNESS', 'PHARMACY'].includes(category));
  return Array.from({ length: COUNT }, (_, index) => models[index % models.length]).flatMap((model, index) => {
    // The number after `~` makes each copy's id unique, and the id in turn picks its position. The
    // route for single merchants cuts the same ending off.
    const id = `${model?.id}~${index}`;
    // The span is centered on the town: a noise of 0 lands 0.02 degrees south of the center, a
    // noise of 0.75 lands 0.01 north.
    const latitude = TOWN_CENTER.latitude + (noise(id, 'north') - 0.5) * SPAN_DEGREES;
    const longitude = TOWN_CENTER.longitude + (noise(id, 'east') - 0.5) * SPAN_DEGREES;
    return model ? toMerchantEntity({ ...model, id, latitude, longitude }) : [];
  });
}

/**
 * Milliseconds from the click to the picture in which each condition first holds. For the first picture, that is the
 * browser's own count, which includes drawing it. A timer would also count what the app does after the picture.
 */
async function timePress(page: Page, control: Locator, conditions: string[]): Promise<number[]> {
  // The conditions are source text, since they run in the page, and the times come back in their
  // order. None may hold yet, so callers have to undo the previous press first.
  await page.evaluate(`{
    const checks = [${conditions.map((condition) => `() => Boolean(${condition})`).join(', ')}];
    if (checks.some((check) => check())) throw new Error('The result shows before the press.');
    window.heldAfter = [];
    window.firstPicture = undefined;
    new PerformanceObserver((list, observer) => {
      const click = list.getEntries().find(({ name }) => name === 'click');
      if (!click) return;
      firstPicture = click.duration;
      observer.disconnect();
    }).observe({ type: 'event', durationThreshold: 16 });
    addEventListener('click', ({ timeStamp }) => requestAnimationFrame(function look() {
      checks.forEach((check, index) => { if (check()) heldAfter[index] ??= performance.now() - timeStamp; });
      if (heldAfter.filter(Boolean).length < checks.length) requestAnimationFrame(look);
    }), { capture: true, once: true });
  }`);
  // Without `force`, the test tool examines the page in the middle of the press.
  await control.click({ force: true });
  // The browser reports the click's duration apart from the frame loop, so either may come last
  // and both are awaited.
  await page.waitForFunction(`firstPicture && heldAfter.filter(Boolean).length === ${conditions.length}`);
  await page.waitForTimeout(REST_MS);
  // What a frame callback sees isn't drawn yet. With a first picture after 48 ms, a condition seen
  // at 30 counts as 48, and one seen at 120 stays 120.
  return page.evaluate('heldAfter.map((time) => Math.max(time, firstPicture))');
}

/** A press that only changes a word: what this machine needs at the moment for any press at all. */
async function timePlainPress(page: Page): Promise<number> {
  // The button's id also makes it the global `plain` in the page, which the condition and the
  // removal below use.
  await page.evaluate(`{
    const button = Object.assign(document.createElement('button'), { id: 'plain', textContent: 'Off' });
    button.style = 'position: fixed; top: 0; left: 0; z-index: 1000';
    button.onclick = () => { button.textContent = 'On'; };
    document.body.append(button);
  }`);
  const [time = Number.NaN] = await timePress(page, page.locator('#plain'), [`plain.textContent === 'On'`]);
  await page.evaluate('plain.remove()');
  return time;
}

/**
 * Returns source text for `timePress` to run in the page, not an element. With `!` in front it
 * asks that nothing matches.
 */
const has = (selector: string) => `document.querySelector('${selector}')`;

/** The Nearby tab with 2,000 merchants: every search answers with all of them, whatever its limit. */
export async function measureNearbyPresses({ browser, url, runs }: BenchTools): Promise<Figure[]> {
  const context = await browser.newContext(PHONE);
  const crowd = createCrowd();
  // Filters by the categories in the request, so pressing a chip narrows the answer as a real
  // search would.
  await context.route('**/public/merchants/map-search', (route) => {
    const { categories } = route.request().postDataJSON();
    return route.fulfill({
      json: { merchants: crowd.filter(({ entityData }) => categories.includes(entityData.category)) },
    });
  });
  // The service doesn't know the copies, so a request for `abc~17` goes on as one for `abc`.
  await context.route(/\/public\/merchants\/[^/]+~\d+/, (route) =>
    route.continue({ url: route.request().url().replace(/~\d+/, '') }),
  );
  const page = await context.newPage();
  const app = new App(page, url);
  await app.signIn();
  await app.find('Nearby', 'tab').click();
  const pins = page.locator('button.map-marker:not([aria-label="Your home"])');
  await pins.first().waitFor();
  // Loading and its aftermath are over before the processor is slowed, so they don't run into the
  // first press.
  await page.waitForLoadState('networkidle');
  await page.waitForTimeout(REST_MS);
  await (await context.newCDPSession(page)).send('Emulation.setCPUThrottlingRate', { rate: 4 });

  const chip = page.locator('[aria-pressed][aria-label="Fitness"]');
  const times: number[][] = [];
  for (let run = 0; run < runs; run++) {
    const ofPin = await timePress(page, pins.first(), [
      has('.map-marker[aria-label$="selected"]'),
      has('[data-testid="merchant-sheet"]'),
    ]);
    // With the sheet still open, the next round's check before the press would throw.
    await app.find('Close').click();
    await page.waitForTimeout(REST_MS);
    // The chip reacts at once or not, while the pins follow the new search, so the two are timed
    // apart.
    const ofChip = await timePress(page, chip, [
      has('[aria-pressed="true"][aria-label="Fitness"]'),
      `!${has('.map-marker[aria-label$=", Dining"]')}`,
    ]);
    // Pressing again releases the chip. A Dining pin must be back before the next round, which
    // waits for the last of them to go.
    await chip.click();
    await page.locator('.map-marker[aria-label$=", Dining"]').first().waitFor();
    await page.waitForTimeout(REST_MS);
    // The order fixes the positions that `medianOf` reads: 0 and 1 for the pin, 2 and 3 for the
    // chip, 4 for the plain button.
    times.push([...ofPin, ...ofChip, await timePlainPress(page)]);
  }
  await context.close();

  const medianOf = (index: number) => ({ value: median(times.map((run) => run[index] ?? Number.NaN)), unit: 'ms' });
  return [
    { label: 'Nearby: pin selected', ...medianOf(0), target: TARGET_MS },
    { label: 'Nearby: its sheet opens', ...medianOf(1) },
    { label: 'Nearby: chip selected', ...medianOf(2), target: TARGET_MS },
    { label: 'Nearby: pins narrowed', ...medianOf(3) },
    { label: 'A plain button, for scale', ...medianOf(4) },
  ];
}
