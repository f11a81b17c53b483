/*
 * Measures how long the flight list takes to show a new number of flights after a stops filter is
 * applied. A route swells the local service's answer to 500 offers before the search page opens,
 * and the processor is slowed only once that list is up. Each timing then opens the filter, picks
 * a choice, arms a watcher in the page and presses Apply. The median of these times is the one
 * figure.
 */
import type { FlightOffer } from '@travel/flights/types';
import type { Page } from 'playwright-core';
import { DAY_MS } from '../../core/src/services/time/durations.ts';
import { App } from '../../journeys/lib/app.ts';
import { PHONE } from '../../journeys/lib/phone.ts';
import { type Bench, median } from './figures.ts';

const COUNT = 500;
const TARGET_MS = 200;

/** Each offer flies an itinerary of its own, so the list is as long as it can be. */
const multiply = (offers: FlightOffer[]): FlightOffer[] =>
  Array.from({ length: COUNT }, (_, index) => {
    // Reuses the offers in turn: of 3, index 4 takes the second. The answer must hold at least one
    // offer, since there is nothing to copy otherwise.
    const offer = offers[index % offers.length] as FlightOffer;
    const [outbound] = offer.slices;
    return { ...offer, id: `offer-${index}`, slices: [{ ...outbound, comparisonKey: `flight-${index}` }] };
  });

/** Times in the page, from the next press to the frame after the number of flights has changed. */
const watchFilter = `{
  const read = () => /\\d+ flights/.exec(document.getElementById('root').textContent)?.[0];
  const before = read();
  window.filteredIn = undefined;
  addEventListener('click', ({ timeStamp }) => {
    new MutationObserver((_, observer) => {
      if (!read() || read() === before) return;
      observer.disconnect();
      requestAnimationFrame(() => setTimeout(() => { window.filteredIn = performance.now() - timeStamp; }));
    }).observe(document.body, { childList: true, characterData: true, subtree: true });
  }, { capture: true, once: true });
}`;

/**
 * The button is named after the filter in force, hence the three names. The watcher takes the next
 * click, so it is armed after the radio is pressed. It ends only when the number of flights
 * changes, so two calls in a row need filters with different results.
 */
async function timeFilter(page: Page, app: App, stops: string): Promise<number> {
  await app.press(/^(Stops|Nonstop only|1 stop or fewer)$/);
  await app.press(stops, 'radio');
  await page.evaluate(watchFilter);
  await app.press('Apply');
  const time = await page.waitForFunction('window.filteredIn', undefined, { timeout: 60_000 });
  // The next call presses the filter button again, so the sheet has to be gone first.
  await app.find('Apply').waitFor({ state: 'hidden' });
  return Number(await time.jsonValue());
}

export const bench: Bench = {
  name: `Filtering ${COUNT} flights, processor slowed four times`,
  async run({ browser, url, runs }) {
    const context = await browser.newContext(PHONE);
    const page = await context.newPage();
    const app = new App(page, url);
    await app.signIn();
    // Has to be in place before the search page opens. The service still answers; only `offers` is
    // replaced.
    await context.route('**/travel/flights/search', async (route) => {
      const response = await route.fetch();
      const answer = (await response.json()) as { offers: FlightOffer[] };
      await route.fulfill({ json: { ...answer, offers: multiply(answer.offers) } });
    });
    // The first ten characters of the ISO time are the date in UTC, such as 2030-01-31.
    const day = new Date(Date.now() + 40 * DAY_MS).toISOString().slice(0, 10);
    await app.open(`/travel/flights?origin=JFK&destination=LAX&departureDate=${day}`);
    await app.see(/\d+ flights/);
    await (await context.newCDPSession(page)).send('Emulation.setCPUThrottlingRate', { rate: 4 });

    const times: number[] = [];
    for (let run = 0; run < runs; run++) {
      // The two filters alternate so that the number changes with each press. Five runs give ten
      // times.
      times.push(await timeFilter(page, app, 'Nonstop only'), await timeFilter(page, app, '1 stop or fewer'));
    }
    await context.close();
    return [{ label: 'A filter shows', value: median(times), unit: 'ms', target: TARGET_MS }];
  },
};
