/*
 * Drives the flight search in a browser against a service whose answers can be made to fail, and
 * checks what guests and members see. The first journey fills in the form, while the others open a
 * results address built from airports and dates counted from today. The first one also keeps the
 * offers from the service's own answer and derives from them the flight to press and the total to
 * expect, so times and prices aren't written into the test. Faults are set before the step that
 * sends the search, since they must be in place when the request arrives.
 */
import assert from 'node:assert/strict';
import type { FlightOffer } from '@travel/flights/types';
import { DAY_MS } from '../../core/src/services/time/durations.ts';
import type { App } from '../lib/app.ts';
import { journey } from '../lib/journey.ts';
import { enterAda } from '../shell/member.ts';

/**
 * Counts from now, so the dates stay in the future whenever the journeys run. The first ten
 * characters of the ISO text are the day in UTC, which near midnight can differ from the local
 * day.
 */
const inDays = (days: number) => new Date(Date.now() + days * DAY_MS).toISOString().slice(0, 10);

const SEARCH = '/travel/flights/search';
/**
 * An empty return date makes the `&&` yield an empty string, so a one-way search carries no
 * `returnDate` at all. With `inDays(47)` the trip lasts seven days, as departure is fixed at 40.
 */
const resultsPath = (origin: string, destination: string, returnDate = '') =>
  `/travel/flights?origin=${origin}&destination=${destination}&departureDate=${inDays(40)}${returnDate && `&returnDate=${returnDate}`}`;

async function chooseAirport(app: App, field: RegExp, text: string, airport: RegExp) {
  await app.press(field);
  // Keys go in one by one, 40 ms apart, so the app sees each partial text as it would from a
  // person. The filter skips search boxes that are in the page but hidden.
  await app.page.getByRole('searchbox').filter({ visible: true }).pressSequentially(text, { delay: 40 });
  await app.press(airport);
}

/** The offers as the service sends them, by an answer that the app waits for. */
async function searchAndRead(app: App, press: () => Promise<unknown>): Promise<FlightOffer[]> {
  // Waiting starts before the press. The other way round, a quick answer could arrive unnoticed
  // and the wait would never end well.
  const [response] = await Promise.all([app.page.waitForResponse((answer) => answer.url().endsWith(SEARCH)), press()]);
  const { offers } = (await response.json()) as { offers: FlightOffer[] };
  return offers;
}

/**
 * Cuts the hour and minute out of the text instead of parsing a date, so no time zone shifts them.
 * "…T00:05" gives hour 0, and 0 % 12 || 12 makes it "12:05 AM"; "…T13:05" gives "1:05 PM".
 */
const clock = (time: string) => {
  const [hour = 0, minute = ''] = [Number(time.slice(11, 13)), time.slice(14, 16)];
  return `${hour % 12 || 12}:${minute} ${hour < 12 ? 'AM' : 'PM'}`;
};

journey(
  'A round trip is found from the Travel tab, in airport time, and leads to checkout',
  async ({ app, service, page }) => {
    await app.signIn();
    await app.open('/travel');
    await chooseAirport(app, /^From City/, 'new y', /^New York \(JFK\)/);
    const asked = await service.requests('GET', '/public/airports/autocomplete');
    // Five keys were pressed, but a single lookup with the full text may reach the service: one
    // for "n" or "ne" would show up here and fail the comparison.
    assert.deepEqual(
      asked.map(({ query }) => new URLSearchParams(query).get('query')).filter((query) => query !== 'ZLK'),
      ['new y'],
    );
    // Going to another tab and back checks that the chosen origin survives the switch.
    await app.press('Hotels', 'tab');
    await app.find(/^Where to/).waitFor();
    await app.press('Flights', 'tab');
    await app.see(/^New York \(JFK\)/);
    await chooseAirport(app, /^To City/, 'HND', /^Tokyo \(HND\)/);
    await app.press(/^Depart/);
    await app.press('Next month');
    await app.press(/^\w+day, \w+ 10\b/);
    await app.press(/^\w+day, \w+ 17\b/);
    await app.checkScreen('the dates');
    await app.press('Done');
    const offers = await searchAndRead(app, () => app.press('Search flights'));

    // One segment isn't enough to be nonstop, since a single flight can still have stops on its
    // way. Only the outbound slice is looked at.
    const nonstop = offers.find(({ slices: [{ segments }] }) => segments.length === 1 && !segments[0]?.stops);
    const segment = nonstop?.slices[0].segments[0];
    assert.ok(segment, 'Nobody flies nonstop.');
    const flight = new RegExp(`${clock(segment.departingAt)} – ${clock(segment.arrivingAt ?? '')}`);
    await app.press('Stops');
    await app.press('Nonstop only', 'radio');
    await app.press('Apply');
    await app.seeNoMore(/^1 stop/);
    await app.press(flight);
    await app.checkScreen('the fares');
    await app.press(/^Economy Flex/, 'radio');
    await app.press('Choose return flight');
    await app.see(/^Outbound .* Economy Flex/);
    // Going back must bring the fares up again. The flight is then chosen a second time, without
    // picking a fare.
    await app.press('Back');
    await app.find('Business/First', 'tab').waitFor();

    await app.press(flight);
    await app.press('Choose return flight');
    await app.press(/round trip/);
    // The total is the part after the first bullet on the button. Without a bullet it is
    // undefined, which equals no offer's price, so the check below fails. An amount of "1234.5" is
    // compared as "$1,234.50".
    const total = (await app.readButton(/^Continue/)).split(' • ')[1];
    assert.ok(
      offers.some(
        ({ totalAmount }) => `$${Number(totalAmount).toLocaleString('en-US', { minimumFractionDigits: 2 })}` === total,
      ),
    );
    await app.press(/^Continue/);
    await page.getByTestId('flight-results').waitFor({ state: 'hidden' });
  },
  { phone: { timezoneId: 'Europe/Berlin' } },
);

journey('A guest compares flights, signs in for the prices and finds them with award prices', async ({ app, page }) => {
  await app.open(resultsPath('NYC', 'CDG'));
  await app.see('Sign in to');
  await app.see('view price');
  // Looked at after "view price" has appeared, so the flights are there and the absence of a
  // dollar amount means something.
  assert.equal(await app.isSeen(/\$\d/), false);
  await app.press(/^American Airlines/);
  await enterAda(app);
  await app.see(/^\$[\d,.]+$/);
  await app.see('Paris');

  // The list is where the press on a flight had scrolled it.
  await page.getByTestId('flight-results').hover();
  // The wheel acts on whatever lies under the pointer, hence the hover first.
  await page.mouse.wheel(0, -2000);
  await app.press('Award', 'tab');
  await app.find(/via /).first().waitFor();
  // Takes the largest scroll offset among all elements inside the results, so the test needn't
  // know which of them scrolls. Zero means that none is scrolled down.
  const scrolledBy = await page
    .getByTestId('flight-results')
    .evaluate((results) => Math.max(...[...results.querySelectorAll('*')].map(({ scrollTop }) => scrollTop)));
  assert.equal(scrolledBy, 0, 'Another order of the flights scrolled the list.');
  await app.press(/via /);
  await app.see(/^Book with /);
  await app.checkScreen('the transfer');
  await app.press('Transfer points');
  await app.seeNoMore(/^Book with /);
});

journey('A search that fails is tried again, and expired prices are refreshed', async ({ app, service, page }) => {
  await app.signIn();
  // Refusing once lets the first search fail and the one after "Try again" succeed.
  await service.refuse(SEARCH, { status: 500, code: 'SYSTEM_ERROR' }, { times: 1 });
  await app.open(resultsPath('BOS', 'SFO', inDays(47)));
  await app.see('Something went wrong. Please try again later.');
  await app.press('Try again');
  await app.see('round trip');

  await service.refuse(SEARCH, { status: 429, code: 'TOO_MANY_SEARCHES' }, { times: 1 });
  await app.reload();
  await app.see('Too many searches');

  // Passes the request on and changes just the expiry of each offer to the present moment, so the
  // prices have run out by the time they are shown. It applies once, so "Refresh prices" gets the
  // service's unchanged answer.
  await page.route(
    `**${SEARCH}`,
    async (route) => {
      const response = await route.fetch();
      const answer = (await response.json()) as { offers: FlightOffer[] };
      const expiresAt = new Date().toISOString();
      await route.fulfill({ json: { ...answer, offers: answer.offers.map((offer) => ({ ...offer, expiresAt })) } });
    },
    { times: 1 },
  );
  await app.press('Try again');
  await app.see('These prices have expired');
  await app.press('Refresh prices');
  await app.seeNoMore('These prices have expired');
  await app.see('round trip');
});

journey(
  'A small phone has room for the return flights in the largest text',
  async ({ app, page }) => {
    await app.signIn();
    await app.open(resultsPath('JFK', 'LHR', inDays(47)));
    // Added after the page is open, because loading a page would discard the style.
    await page.addStyleTag({ content: 'html { font-size: 300% }' });
    await app.press(/^JetBlue/);
    await app.press('Choose return flight');
    await app.see(/^Outbound /);
    await app.press(/^JetBlue/);
    await app.press(/^Continue/);
    await app.see('Review and book');
  },
  { phone: { viewport: { width: 320, height: 568 } } },
);
