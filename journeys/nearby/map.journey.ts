/*
 * Exercises the Nearby map together with the sheet over it: pins, place rows, merchant pages and
 * categories. Pins are found by their accessible names, which end in the category and, for a
 * chosen pin, in "selected", so the same name links a pin to its row and its merchant page. The
 * map redraws after searches and moves, so `settle` comes before steps that measure pins or read
 * their names. Faults, lost connections and missing location permission are set up by the journeys
 * that need them.
 */
import assert from 'node:assert/strict';
import type { Page } from 'playwright-core';
import { CORA_ID } from '../../local-service/subsystems/start/members.ts';
import type { App } from '../lib/app.ts';
import { journey } from '../lib/journey.ts';

const SEARCH = '/public/merchants/map-search';
const DINING_PIN = /, Dining$/;

/**
 * Leaves out the home marker, which shares the class but is no merchant and would upset the name
 * and overlap checks.
 */
const pins = (page: Page) => page.locator('button.map-marker:not([aria-label="Your home"])');
const pinNames = (page: Page) => pins(page).evaluateAll((all) => all.map((pin) => pin.ariaLabel ?? ''));
/**
 * A sheet that isn't drawn gives NaN, and a comparison with NaN is false, so an assertion on it
 * fails instead of passing by chance.
 */
const sheetTop = async (page: Page) => (await page.getByTestId('neighborhood-sheet').boundingBox())?.y ?? Number.NaN;

/**
 * Waits for a pin first and for the progress bar to go second. A hidden bar alone could also mean
 * that nothing has been drawn yet. An area without places never gets past the first wait.
 */
async function settle(app: App) {
  await pins(app.page).first().waitFor();
  await app.find('Searching', 'progressbar').waitFor({ state: 'hidden' });
}

async function openNearby(app: App) {
  await app.signIn();
  await app.press('Nearby', 'tab');
  await settle(app);
}

/** Pauses before letting go, so that nothing glides on. */
async function drag(page: Page, [fromX, fromY]: [number, number], [toX, toY]: [number, number]) {
  await page.mouse.move(fromX, fromY);
  await page.mouse.down();
  await page.mouse.move(toX, toY, { steps: 10 });
  await page.waitForTimeout(150);
  await page.mouse.up();
}

/** Measures what the browser drew, so it also catches a label that outgrows the room reserved for it. */
async function assertNoOverlap(page: Page) {
  const boxes = await pins(page).evaluateAll((all) =>
    all.map((pin) => ({ name: pin.ariaLabel, ...pin.getBoundingClientRect().toJSON() })),
  );
  // Keeps each pin that overlaps another by more than one pixel in both directions. If one ends at
  // 100 and its neighbour starts at 99, 99 + 1 < 100 is false and they pass; a start at 98 counts
  // as touching, provided they also overlap vertically.
  const touching = boxes.filter((a) =>
    boxes.some(
      (b) => a !== b && a.left + 1 < b.right && b.left + 1 < a.right && a.top + 1 < b.bottom && b.top + 1 < a.bottom,
    ),
  );
  assert.deepEqual(touching, []);
}

journey(
  'A member explores the map: labels, the list, a chip, a pin and another area',
  async ({ app, page, service }) => {
    await openNearby(app);
    await app.see('Around Alder Heights');
    await assertNoOverlap(page);
    // Pins that contain text are the ones with a drawn label. Without enough of them, the overlap
    // check would say little about labels.
    assert.ok((await pins(page).filter({ hasText: /\w/ }).count()) >= 4);

    await app.press('Dining');
    await app.see('Dining nearby');
    // Waits until the pins of other categories are gone. This also holds for a map with no pins at
    // all, so `settle` follows to make sure that some are there.
    await page.waitForFunction(() =>
      [...document.querySelectorAll('button.map-marker')].every((pin) => /Dining$|Your home/.test(pin.ariaLabel ?? '')),
    );
    await settle(app);
    await assertNoOverlap(page);

    // Takes whichever pin comes first and cuts off its category: "Osteria Lina, Dining" becomes
    // "Osteria Lina". The bare name finds the heading, and the suffix is added again to find the
    // pin.
    const name = (await pinNames(page))[0]?.replace(DINING_PIN, '') ?? '';
    await app.press(`${name}, Dining`);
    await page.getByTestId('merchant-page').getByRole('heading', { name }).first().waitFor();
    await app.checkScreen('a merchant over the map');
    const pin = await app.find(`${name}, Dining, selected`).boundingBox();
    const sheet = await page.getByTestId('merchant-sheet').boundingBox();
    // The pin's lower edge must lie above the sheet's upper edge: a pin at 200 that is 40 high
    // passes with a sheet at 300, but not with one at 240.
    assert.ok(pin && sheet && pin.y + pin.height < sheet.y, 'The pin is clear of the sheet');
    await app.press('Close');
    await page.getByTestId('merchant-sheet').waitFor({ state: 'detached' });

    // Counted before the drag, so the later comparison proves that moving the map and pressing the
    // button led to a new search.
    const searches = (await service.requests('POST', SEARCH)).length;
    await drag(page, [20, 200], [350, 200]);
    await app.press('Search this area');
    await app.seeNoMore('Search this area');
    await settle(app);
    assert.ok((await service.requests('POST', SEARCH)).length > searches);
    await assertNoOverlap(page);
  },
);

journey('The sheet follows the finger, and every pin is in its list and works by keyboard', async ({ app, page }) => {
  await openNearby(app);
  const names = await pinNames(page);
  const start = await sheetTop(page);
  await page.mouse.move(195, start + 10);
  await page.mouse.down();
  await page.mouse.move(195, start - 110, { steps: 12 });
  await page.waitForTimeout(200);
  // The pointer went from 10 below the sheet's top to 110 above it, so the sheet should have risen
  // by 120. With a start at 500 it should be near 380, give or take less than 25. The button is
  // still down here, so this measures the following, not where the sheet comes to rest.
  assert.ok(Math.abs(start - 120 - (await sheetTop(page))) < 25);
  await page.mouse.move(195, 10, { steps: 12 });
  await page.mouse.up();
  await app.find('Search places').waitFor({ state: 'hidden' });

  await app.findReady(/^Show all \d+ places$/).press('Enter');
  const rowOf = (name: string) =>
    page
      .getByTestId('place-row')
      .filter({ hasText: name.replace(/, \w+$/, '') })
      .first();
  // These names were read before the sheet was dragged, so each pin of the first map must have its
  // row in the full list.
  for (const name of names) await rowOf(name).waitFor();

  await rowOf(names[0] ?? '').press('Enter');
  await page.getByTestId('merchant-page').waitFor();
  await page.keyboard.press('Tab');
  // Tab must keep the focus inside the merchant's sheet and not let it slip to the map or list
  // behind.
  assert.ok(await page.getByTestId('merchant-sheet').evaluate((sheet) => sheet.contains(document.activeElement)));
  await page.keyboard.press('Escape');
  await page.getByTestId('merchant-sheet').waitFor({ state: 'detached' });
  // Back at the height that it had.
  await app.press('Show less');

  await settle(app);
  // Pins are placed again while the sheet uncovers the map, and a replaced pin can't take the focus.
  const placed = () => pins(page).evaluateAll((all) => all.map((pin) => pin.outerHTML).join());
  // Compares the markup of all pins with a reading taken 700 ms earlier and ends when the two are
  // equal. The empty start value forces at least one round, since `settle` has made sure of a pin.
  for (let before = ''; before !== (await placed()); await page.waitForTimeout(700)) before = await placed();
  await pins(page).first().press('Enter');
  await page.getByTestId('merchant-page').waitFor();
});

journey(
  'Without a location the map uses the home; a failed search keeps its places; an empty area says what to do',
  async ({ app, page, service }) => {
    await openNearby(app);
    await app.find('Your home').waitFor();
    // The phone was given no permissions for this journey, so the press can't yield a position and
    // the map has to fall back on the home.
    await app.press('Show my location');
    await app.see(/Location is off, so we’re showing places near your home/);
    await settle(app);

    // Allows for up to 20 refused searches, so that a repeated request doesn't slip through and
    // hide the message. Whatever is left is lifted by `clearFaults` before the retry.
    await service.refuse(SEARCH, { status: 500, code: 'INTERNAL_ERROR' }, { times: 20 });
    await app.press('Fitness');
    await app.see('We couldn’t search this area');
    await page.getByTestId('place-row').first().waitFor();
    await service.clearFaults();
    await app.press('Try again');
    await app.seeNoMore('We couldn’t search this area');

    // Four swipes of 370 pixels move the map 1480 pixels in one direction, far enough to leave the
    // places behind.
    for (let swipe = 0; swipe < 4; swipe++) await drag(page, [10, 250], [380, 250]);
    await app.see('No places here yet');
    await app.press('Recenter map');
    await page.getByTestId('place-row').first().waitFor();

    await app.open('/neighborhood?merchantId=closed-long-ago');
    await app.see('We couldn’t find this place');
    await app.press('Explore nearby');
    await app.see('Around Alder Heights');

    // The only place around there.
    await app.open('/neighborhood?merchantId=sushi-kanade');
    await app.find('Sushi Kanade, Dining, selected').waitFor();
  },
  { phone: { permissions: [] } },
);

journey('A category opens over the map, gives way to a merchant and comes back', async ({ app, page }) => {
  await openNearby(app);
  await app.press('Dining');
  await app.press('Explore dining');
  const category = page.getByTestId('category-sheet');
  await category
    .getByRole('button', { name: /Osteria Lina/ })
    .first()
    .click();
  await page.getByTestId('merchant-page').waitFor();
  await app.find('Osteria Lina, Dining, selected').waitFor();
  await page.keyboard.press('Escape');
  await category.getByTestId('listing-filter-bar').waitFor();
  await app.checkScreen('a category over the map');
  await app.press('Close');
  await app.see('Around Alder Heights');
  assert.equal(await app.find('Dining').first().getAttribute('aria-pressed'), 'false');

  // The map went to one of three hotels, and took the others off the list.
  await app.press('Travel');
  await app.press(/^The Larkin/);
  await app.find(/^The Larkin, .*selected$/).waitFor();
  await app.press('Close');
  await app.find(/^Ferryman Inn/).waitFor();
});

journey('A place that can’t be loaded leaves the map and its list', async ({ app, page }) => {
  app.expectError(/.*/);
  await openNearby(app);
  const place = page.getByTestId('place-row').first();
  // Leaves the phone offline on return, so callers must reconnect it themselves before a retry can
  // work.
  async function pressOffline() {
    await page.context().setOffline(true);
    await place.click();
    await app.see('We couldn’t load this place');
  }
  await pressOffline();
  await app.press('Close');
  // The pointer reaches the row while the phone is still offline, so only the click itself comes
  // after the connection is back.
  await place.hover();
  await page.context().setOffline(false);
  await place.click();
  await page.getByTestId('merchant-page').waitFor();

  await app.press('Close');
  await app.reload();
  // The reload and the first search need the connection, so the map must have settled before
  // `pressOffline` cuts it again.
  await settle(app);
  await pressOffline();
  await page.context().setOffline(false);
  await app.press('Try again');
  await page.getByTestId('merchant-page').waitFor();
});

journey(
  'The map shows the next home, also if a category covered it when the member moved',
  async ({ app, page }) => {
    await app.signIn(CORA_ID);
    await app.press('Nearby', 'tab');
    await settle(app);
    await app.press('Dining');
    await app.press('Explore dining');
    await page.getByTestId('category-sheet').getByTestId('listing-filter-bar').waitFor();
    await app.press('Rent', 'tab');
    await app.press(/^Your home/);
    await app.press(/^214 Juniper Row/);
    await app.see('$1,960');
    await app.press('Nearby', 'tab');
    // The category was still open when the member left for the Rent tab. It has to close before
    // the new home can be looked for on the map.
    await app.press('Close');
    // Under the search bar it isn't a button.
    await app.find('Your home').waitFor();
  },
  { phone: { permissions: [] } },
);

journey('A member explores their benefits by category', async ({ app, page }) => {
  await openNearby(app);
  await app.press(/^Explore your benefits/);
  await app.see('Earn when you eat out');
  // Limited to the dialog and to the exact name, because the map behind it has a Fitness chip of
  // its own.
  await page.getByRole('dialog').getByRole('button', { name: 'Fitness', exact: true }).click();
  await app.see('Work out for less');
  await app.seeNoMore('Earn when you eat out');
  await app.press('Close');
  await app.arriveAt('/neighborhood');
});
