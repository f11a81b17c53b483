/*
 * Covers how a category's listing is narrowed by chips, the filter sheet, typed searches, links
 * and the phone's position. A search passes through two requests, first `INTERPRET` and then
 * `LISTING`, and the journeys refuse or delay either one to see what stays on screen. Results are
 * judged by the merchants in the visible rows, and requests are counted or read where the screen
 * can't tell.
 */
import assert from 'node:assert/strict';
import type { Point } from '../../core/src/features/location/distance.ts';
import type { App } from '../lib/app.ts';
import { journey } from '../lib/journey.ts';
import { INTERPRET, isJapanese, LISTING, rows, search, seeOnly } from './listing-steps.ts';

async function openDining(app: App) {
  await app.press('Nearby', 'tab');
  await app.press('Dining');
  await app.press('Explore dining');
  await rows(app.page).first().waitFor();
}

/**
 * Needs a page of the app to be open already, because local storage belongs to the page's origin.
 * The reload starts the app again with the override in place.
 */
async function turnOnRedesign({ page }: App) {
  await page.evaluate(() => localStorage.setItem('zelk\\app.marketplaceRedesignOverride', 'enabled'));
  await page.reload();
}

// Registers the same journey twice, once per layout, with `where` keeping the two titles apart.
// The path check after opening the category proves that the intended layout is the one under test.
for (const isRedesign of [false, true]) {
  const where = isRedesign ? 'on its own screen' : 'in the sheet';

  journey(
    `A member narrows the dining category ${where}: quick filter, filter sheet, search`,
    async ({ app, page, service }) => {
      await app.signIn();
      if (isRedesign) await turnOnRedesign(app);
      await openDining(app);
      assert.equal(app.path.includes('/categories/'), isRedesign);
      await app.see(/in Alder Heights$/);
      await app.checkScreen('the dining category');

      await app.press('Zelk Cash');
      await seeOnly(page, ({ benefits }) => benefits.some(({ type }) => type === 'zelk-cash'));
      // A second press takes the filter off again, and the wait for a named row shows that the
      // list has refilled before the filter sheet opens.
      await app.press('Zelk Cash');
      await page.getByTestId('result-corner-cup').waitFor();

      await app.press('Filters');
      await app.press('Guest count: 8');
      await app.press('Clear');
      // Combines both conditions on one element: the chip for 8 guests must itself be unpressed,
      // not just some chip in the sheet.
      await app.find('Guest count: 8').and(page.locator('[aria-pressed=false]')).waitFor();
      await app.press('Guest count: 4');
      await app.press('Italian');
      await app.checkScreen('the filter sheet');
      await app.press('Apply');
      await seeOnly(page, ({ specialty }) => specialty === 'Italian');
      // The two filters are the party of 4 and the Italian cuisine. The 8 guests chosen earlier
      // were cleared and don't count.
      await app.see('Filters · 2');

      // The search replaces the cuisine and keeps the party.
      await search(app, 'sushi tomorrow at 8');
      await seeOnly(page, isJapanese);
      // The `\s` also accepts a no-break space between the time and PM, which a plain space in the
      // pattern would not.
      await app.see(/^4 guests · .*8:00\sPM$/);
      await app.see('Seasonal sushi, served piece by piece');

      await search(app, 'xylophone repair');
      await app.see("Adjust your filters to explore this month's benefits.");
      await app.press('Clear filters');
      await page.getByTestId('result-corner-cup').waitFor();
      assert.equal(await app.find('Search', 'searchbox').last().inputValue(), '');
      // One interpretation for the sushi search and one for the xylophone search. Clearing the
      // filters must not have sent a third.
      assert.equal((await service.requests('POST', INTERPRET)).length, 2);
    },
  );
}

journey('A link’s filters reach the category’s own screen', async ({ app, page }) => {
  await app.signIn();
  await turnOnRedesign(app);
  await app.open('/neighborhood/dining?diningPartySize=4');
  await app.arriveAt('/neighborhood/categories/DINING.CATEGORY');
  await app.see(/^4 guests/);
  await page.getByTestId('result-osteria-lina').getByRole('button').first().click();
  await app.see('Book a table');
  // The party of 4 came in with the link, so finding it in the booking form shows that it was
  // carried from the listing to the merchant.
  assert.match((await app.find(/^Guests/, 'combobox').textContent()) ?? '', /4 guests/);
  await app.open('/neighborhood/fitness?brand=soulcycle');
  await seeOnly(page, ({ id }) => id === 'soulcycle');
});

journey('A failed search or filter in a category keeps the previous results', async ({ app, page, service }) => {
  await app.signIn();
  await app.open('/neighborhood/dining');
  await search(app, 'sushi');
  await seeOnly(page, isJapanese);

  await service.refuse(INTERPRET, { status: 400, code: 'INVALID_REQUEST', message: 'No.' });
  await search(app, 'pizza');
  await app.see('That search didn’t go through');
  await seeOnly(page, isJapanese);

  await service.refuse(LISTING, { status: 400, code: 'INVALID_REQUEST', message: 'No.' });
  // The steps count on the first refusal being used up by the pizza search. This retry then gets
  // past the interpretation and fails at the listing instead, and the next retry gets through
  // both.
  await app.press('Try again');
  await app.see('We couldn’t update these results.');
  await seeOnly(page, isJapanese);
  await app.press('Try again');
  await seeOnly(page, ({ specialty }) => specialty === 'Pizza');

  // An answer that comes after a later search is dropped.
  await service.delay(INTERPRET, 1500);
  await search(app, 'tacos');
  await search(app, 'sushi');
  // Outlasts the 1500 ms delay, so a late answer for tacos would have arrived by now and shown
  // itself in the rows.
  await page.waitForTimeout(2000);
  await seeOnly(page, isJapanese);
});

journey('A guest who opens a category is invited to sign in', async ({ app }) => {
  await app.open('/neighborhood/dining');
  await app.page.getByTestId('category-sheet').getByText('See what you can earn nearby').waitFor();
});

journey('A link to a category lists the places near a member whom the phone finds late', async (tools) => {
  const { app, page, service } = tools;
  await page.context().setGeolocation({ latitude: 40.706, longitude: -73.975 });
  // Has to be registered before the app's page loads, since an init script only runs on later
  // navigations. The original function is bound because it fails when called without its
  // `geolocation` object. Each request for the position is held back for 2 seconds.
  await page.addInitScript(() => {
    const { geolocation } = navigator;
    const read = geolocation.getCurrentPosition.bind(geolocation);
    geolocation.getCurrentPosition = (...request) => void setTimeout(() => read(...request), 2000);
  });
  await app.signIn();
  await app.open('/neighborhood/dining');
  await rows(page).first().waitFor();
  const places = (await service.requests('POST', LISTING)).map(
    ({ body }) => (body as { coordinates?: Point }).coordinates,
  );
  // The set folds repeated requests into distinct latitudes. A listing asked for too early,
  // without coordinates, would add `undefined`, and one for another place a second number, so
  // either would fail the comparison.
  assert.deepEqual([...new Set(places.map((place) => place?.latitude))], [40.706]);
});

journey('A chosen day and filter stay in sight above a category’s list', async ({ app, page }) => {
  // The list draws both rows anew at its top while it scrolls below them.
  const seeChosen = (group: string) =>
    page.waitForFunction((label) => {
      // Both copies of a row may be in the document at once, so one pressed chip that can really
      // be seen is enough.
      const chosen = [...document.querySelectorAll(`[aria-label="${label}"] [aria-pressed=true]`)];
      return chosen.some((chip) => {
        const { left, right, top, bottom } = chip.getBoundingClientRect();
        // A chip cut off at the side doesn't count: on a screen 390 pixels wide, one reaching from
        // 350 to 420 fails.
        const isWhole = left >= 0 && right <= innerWidth;
        // Asks the browser what is drawn at the chip's centre, which rules out a chip that lies
        // under something else or beyond the top or bottom edge.
        return isWhole && chip.contains(document.elementFromPoint((left + right) / 2, (top + bottom) / 2));
      });
    }, group);
  await app.signIn();
  await app.open('/neighborhood/categories/FITNESS.CATEGORY');
  await rows(page).first().waitFor();
  await page.getByRole('group', { name: 'Day' }).getByRole('button').last().click();
  // Pins the locator to the test id of the row that is first now. `rows(page).first()` is looked
  // up anew at each use and would move on to another row while the list scrolls.
  const scrollBelow = async () =>
    app.scrollAway(page.getByTestId((await rows(page).first().getAttribute('data-testid')) ?? '').first());
  await scrollBelow();
  // The press leads back to the top, where the other row is.
  await page.getByRole('group', { name: 'Filters' }).last().getByText('Spots available').click();
  await seeChosen('Filters');
  await rows(page).first().waitFor();
  await scrollBelow();
  await seeChosen('Day');
  await seeChosen('Filters');
});
