/*
 * Drives the Nearby tab's dining listing through one visit to a merchant sheet and back. The party
 * size set in the filters has to reach the sheet's guest field, and the sheet has to outlast a
 * switch of tabs. seeParty leaves the sheet open, and the steps after it count on that. Signing
 * out with the sheet open ends the run.
 */
import assert from 'node:assert/strict';
import { journey } from '../lib/journey.ts';
import { scrollTo } from '../placements/steps.ts';
import { rows, search } from './listing-steps.ts';

journey(
  'A restaurant on the map opens with the party looked for, and closes with its member',
  async ({ app, page }) => {
    const sheet = page.getByTestId('merchant-sheet');
    const seeParty = async (party: RegExp) => {
      await scrollTo(app, 'Osteria Lina');
      await rows(page).filter({ hasText: 'Osteria Lina' }).click();
      await sheet.getByTestId('book-a-table').waitFor();
      assert.match((await app.find(/^Guests/, 'combobox').textContent()) ?? '', party);
    };

    await app.signIn();
    await app.press('Nearby', 'tab');
    await app.press('Dining');
    await app.press('Explore dining');
    await rows(page).first().waitFor();
    await app.press('Filters');
    await app.press('Guest count: 6');
    await app.press('Apply');
    await seeParty(/6 guests/);
    await app.press('Wallet', 'tab');
    await app.press('Nearby', 'tab');
    await sheet.getByTestId('book-a-table').waitFor();
    await app.press('Close');
    await sheet.waitFor({ state: 'detached' });
    // Clearing the filters from this search also drops the party of 6, so the same place then
    // opens for 2 guests.
    await search(app, 'xylophone repair');
    await app.press('Clear filters');
    await rows(page).first().waitFor();
    await seeParty(/2 guests/);

    // A Playwright click fails when its locator matches several elements, so hidden matches are
    // filtered out.
    await page.getByTestId('profile-button').filter({ visible: true }).click();
    await app.press('Log out');
    await sheet.waitFor({ state: 'detached' });
    await scrollTo(app, 'Sign in');
    assert.doesNotMatch(app.path, /merchantId/);
  },
);
