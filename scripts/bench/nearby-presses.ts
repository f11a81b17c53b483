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
  const models = MERCHANTS.filter(({ category }) => ['DINING', 'FITNESS', 'PHARMACY'].includes(category));
  return Array.from({ length: COUNT }, (_, index) => models[index % models.length]).flatMap((model, index) => {
    const id = `${model?.id}~${index}`;
    const latitude = TOWN_CENTER.latitude + (noise(id, 'north') - 0.5) * SPAN_DEGREES;
    const longitude = TOWN_CENTER.longitude + (noise(id, 'east') - 0.5) * SPAN_DEGREES;
    return model ? toMerchantEntity({ ...model, id, latitude, longitude }) : [];
  });
}

/** Times in the page, from the click to the frame after each condition first holds. */
async function timePress(page: Page, control: Locator, conditions: string[]): Promise<number[]> {
  await page.evaluate(`{
    const checks = [${conditions.map((condition) => `() => ${condition}`).join(', ')}];
    if (checks.some((check) => check())) throw new Error('The result shows before the press.');
    window.shownIn = [];
    addEventListener('click', ({ timeStamp }) => checks.forEach((check, index) => {
      new MutationObserver((_, observer) => {
        if (!check()) return;
        observer.disconnect();
        requestAnimationFrame(() => setTimeout(() => { shownIn[index] = performance.now() - timeStamp; }));
      }).observe(document.body, { attributes: true, childList: true, subtree: true });
    }), { capture: true, once: true });
  }`);
  await control.click();
  await page.waitForFunction(`shownIn.filter(Boolean).length === ${conditions.length}`);
  await page.waitForTimeout(REST_MS);
  return page.evaluate('shownIn');
}

const has = (selector: string) => `document.querySelector('${selector}')`;

/** The Nearby tab with 2,000 merchants: every search answers with all of them, whatever its limit. */
export async function measureNearbyPresses({ browser, url, runs }: BenchTools): Promise<Figure[]> {
  const context = await browser.newContext(PHONE);
  const crowd = createCrowd();
  await context.route('**/public/merchants/map-search', (route) => {
    const { categories } = route.request().postDataJSON();
    return route.fulfill({
      json: { merchants: crowd.filter(({ entityData }) => categories.includes(entityData.category)) },
    });
  });
  await context.route(/\/public\/merchants\/[^/]+~\d+/, (route) =>
    route.continue({ url: route.request().url().replace(/~\d+/, '') }),
  );
  const page = await context.newPage();
  const app = new App(page, url);
  await app.signIn();
  await app.find('Nearby', 'tab').click();
  const pins = page.locator('button.map-marker:not([aria-label="Your home"])');
  await pins.first().waitFor();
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
    await app.find('Close').click();
    await page.waitForTimeout(REST_MS);
    const ofChip = await timePress(page, chip, [
      has('[aria-pressed="true"][aria-label="Fitness"]'),
      `!${has('.map-marker[aria-label$=", Dining"]')}`,
    ]);
    await chip.click();
    await page.locator('.map-marker[aria-label$=", Dining"]').first().waitFor();
    await page.waitForTimeout(REST_MS);
    times.push([...ofPin, ...ofChip]);
  }
  await context.close();

  const medianOf = (index: number) => ({ value: median(times.map((run) => run[index] ?? Number.NaN)), unit: 'ms' });
  return [
    { label: 'Nearby: pin selected', ...medianOf(0), target: TARGET_MS },
    { label: 'Nearby: its sheet opens', ...medianOf(1) },
    { label: 'Nearby: chip selected', ...medianOf(2), target: TARGET_MS },
    { label: 'Nearby: pins narrowed', ...medianOf(3) },
  ];
}
