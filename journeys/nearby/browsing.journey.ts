/*
 * Walks a signed-in member through the Nearby categories: by link, by tab, by scrolling and by
 * search. Row checks go through `seeOnly`, which waits for the list to settle on the expected
 * merchants, while paging is proven from the listing requests that the service recorded. Steps run
 * strictly in order, since each starts from the sheet or screen that the one before it left open.
 */
import assert from 'node:assert/strict';
import { journey } from '../lib/journey.ts';
import { LISTING, rows, search, seeOnly } from './listing-steps.ts';

journey('A link opens a quick filter, and the next category starts without it', async ({ app, page }) => {
  await app.signIn();
  await app.open('/neighborhood/dining?filter=coffee');
  await seeOnly(page, ({ specialty, blurb }) => /coffee/i.test(specialty + blurb));
  await app.press('Close');
  await page.waitForURL(({ search }) => !search.includes('filter'));

  await app.press('Fitness');
  await app.press('Explore fitness');
  await app.see('All your fitness credits in one place');
  await page.getByTestId('result-form-pilates').waitFor();
  await app.press('SoulCycle');
  await seeOnly(page, ({ id }) => id === 'soulcycle');
  await app.press(/Find a fitness studio$/);
  await app.arriveAt('/concierge');
});

journey(
  'The list starts at its top when Nearby is pressed again, or asked for on the home feed',
  async ({ app, page }) => {
    await app.signIn();
    await app.press('Nearby', 'tab');
    const first = page
      .getByTestId('neighborhood-sheet')
      .getByText(/^Around /)
      .first();
    // Scrolling away first gives the later check its meaning: the heading can only be in sight
    // again if the press brought the list back to its top.
    await app.scrollAway(first);
    await app.press('Nearby', 'tab');
    await app.seeInSight(first);
    await app.scrollAway(first);
    await app.press('For you', 'tab');
    await app.press('See all: Around your home');
    await app.seeInSight(first);
  },
);

journey('Every other category lists its merchants', async ({ app, page }) => {
  await app.signIn();
  await app.press('Nearby', 'tab');
  const merchants = {
    Parking: 'Keystone Garage',
    Pharmacy: 'Alder Pharmacy',
    Experiences: 'The Larkin',
    Rides: 'Bluebird Car Service',
  };
  for (const [category, merchant] of Object.entries(merchants)) {
    await app.press(category);
    // A category with places on the map narrows the map first.
    if (category === 'Parking' || category === 'Pharmacy') await app.press(/^Explore (?!your benefits)/);
    await page.getByTestId('category-sheet').getByText(merchant).first().waitFor();
    await app.press('Close');
  }
});

journey(
  'A category’s listing loads more as it scrolls, and a search can widen to all categories',
  async ({ app, page, service }) => {
    await app.signIn();
    await app.open('/neighborhood/categories/DINING.CATEGORY');
    await rows(page).first().hover();
    // Reads the recorded requests afresh at each call, so the loop below notices a larger page as
    // soon as it has been asked for.
    const limits = async () =>
      (await service.requests('POST', LISTING)).map(({ body }) => (body as { limit: number }).limit);
    // Wheels at most 30 times, 600 pixels and 150 ms a turn, and stops once a request asked for 40
    // rows. Running out of turns ends the loop quietly, so the assertion after it decides.
    for (let turn = 0; turn < 30 && !(await limits()).includes(40); turn++) {
      await page.mouse.wheel(0, 600);
      await page.waitForTimeout(150);
    }
    assert.ok((await limits()).includes(40));

    await search(app, 'parking with EV charging');
    await app.press('Search all categories');
    await app.arriveAt('/neighborhood/search/results');
    await seeOnly(page, ({ amenities }) => amenities.includes('EV charging'));
    await rows(page).first().getByRole('button').first().click();
    await page.getByTestId('merchant-page').waitFor();
  },
);
