import assert from 'node:assert/strict';
import type { Page } from 'playwright-core';
import { MERCHANTS, type Merchant } from '../../local-service/subsystems/town/merchants.ts';
import type { App } from '../lib/app.ts';
import { journey } from '../lib/journey.ts';

const INTERPRET = '/interpretation/search';
const LISTING = '/marketplace/composite-display';

const rows = (page: Page) =>
  page.locator('[data-testid=listing-result] [data-testid^=result-]').filter({ visible: true });

/** Waits until the listing has rows, and only of such merchants. */
async function seeOnly(page: Page, fits: (merchant: Merchant) => boolean) {
  const allowed = MERCHANTS.filter(fits).map(({ id }) => `result-${id}`);
  await page.waitForFunction((ids) => {
    const all = [...document.querySelectorAll('[data-testid=listing-result] [data-testid^=result-]')];
    const shown = all.filter((row) => row.checkVisibility());
    return shown.length > 0 && shown.every((row) => ids.includes(row.getAttribute('data-testid') ?? ''));
  }, allowed);
}

const isJapanese = ({ specialty }: Merchant) => specialty === 'Japanese';

async function search(app: App, text: string) {
  await app.find('Search', 'searchbox').last().fill(text);
  await app.page.keyboard.press('Enter');
}

async function openDining(app: App) {
  await app.press('Nearby', 'tab');
  await app.press('Dining');
  await app.press(/^Explore /);
  await rows(app.page).first().waitFor();
}

async function turnOnRedesign({ page }: App) {
  await page.evaluate(() => localStorage.setItem('zelk\\app.marketplaceRedesignOverride', 'enabled'));
  await page.reload();
}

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
      await app.press('Zelk Cash');
      await page.getByTestId('result-corner-cup').waitFor();

      await app.press('Filters');
      await app.press('Guest count: 8');
      await app.press('Clear');
      await app.find('Guest count: 1').and(page.locator('[aria-pressed=true]')).waitFor();
      await app.press('Guest count: 4');
      await app.press('Italian');
      await app.checkScreen('the filter sheet');
      await app.press('Apply');
      await seeOnly(page, ({ specialty }) => specialty === 'Italian');
      await app.see('Filters · 2');

      // The search replaces the cuisine and keeps the party.
      await search(app, 'sushi tomorrow at 8');
      await seeOnly(page, isJapanese);
      await app.see(/^4 guests · .*8:00 PM$/);
      await app.see('Seasonal sushi, served piece by piece');

      await search(app, 'xylophone repair');
      await app.see("Adjust your filters to explore this month's benefits.");
      await app.press('Clear filters');
      await page.getByTestId('result-corner-cup').waitFor();
      assert.equal(await app.find('Search', 'searchbox').last().inputValue(), '');
      assert.equal((await service.requests('POST', INTERPRET)).length, 2);
    },
  );
}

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
  await app.press('Try again');
  await app.see('We couldn’t update these results.');
  await seeOnly(page, isJapanese);
  await app.press('Try again');
  await seeOnly(page, ({ specialty }) => specialty === 'Pizza');

  // An answer that comes after a later search is dropped.
  await service.delay(INTERPRET, 1500);
  await search(app, 'tacos');
  await search(app, 'sushi');
  await page.waitForTimeout(2000);
  await seeOnly(page, isJapanese);
});

journey('Every category lists its merchants, and starts without another’s filters', async ({ app, page }) => {
  await app.signIn();
  await app.open('/neighborhood/dining?filter=coffee');
  await seeOnly(page, ({ specialty, blurb }) => /coffee/i.test(specialty + blurb));
  await app.press('Close');

  await app.press('Fitness');
  await app.press(/^Explore /);
  await app.see('All your fitness credits in one place');
  await page.getByTestId('result-form-pilates').waitFor();
  await app.press('Soulcycle');
  await seeOnly(page, ({ id }) => id === 'soulcycle');

  const categories = {
    parking: 'Keystone Garage',
    pharmacy: 'Alder Pharmacy',
    rides: 'Bluebird Car Service',
    experiences: 'The Larkin',
  };
  for (const [category, merchant] of Object.entries(categories)) {
    await app.open(`/neighborhood/${category}`);
    await page.getByTestId('category-sheet').getByText(merchant).first().waitFor();
  }

  await app.open('/neighborhood/categories/NO_SUCH.CATEGORY');
  await app.see('We couldn’t find that category');
});

journey(
  'A category’s listing loads more as it scrolls, and a search can widen to all categories',
  async ({ app, page, service }) => {
    await app.signIn();
    await app.open('/neighborhood/categories/DINING.CATEGORY');
    await rows(page).first().hover();
    const limits = async () =>
      (await service.requests('POST', LISTING)).map(({ body }) => (body as { limit: number }).limit);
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

journey('A guest who opens a category is invited to sign in', async ({ app }) => {
  await app.open('/neighborhood/dining');
  await app.page.getByTestId('category-sheet').getByText('See what you can earn nearby').waitFor();
});
