/*
 * Shared steps for the listing journeys: the service paths to watch, a locator for the visible
 * rows, and a search typed into the field. Expected merchants come from the local service's own
 * table, matched to rows by id.
 */
import type { Page } from 'playwright-core';
import { MERCHANTS, type Merchant } from '../../local-service/subsystems/town/merchants.ts';
import type { App } from '../lib/app.ts';

export const INTERPRET = '/interpretation/search';
export const LISTING = '/marketplace/composite-display';

export const rows = (page: Page) =>
  page.locator('[data-testid=listing-result] [data-testid^=result-]').filter({ visible: true });

/** Waits until the listing has rows, and only of such merchants. */
export async function seeOnly(page: Page, fits: (merchant: Merchant) => boolean) {
  // The predicate runs here, not in the browser, which receives plain ids only.
  const allowed = MERCHANTS.filter(fits).map(({ id }) => `result-${id}`);
  await page.waitForFunction((ids) => {
    const all = [...document.querySelectorAll('[data-testid=listing-result] [data-testid^=result-]')];
    const shown = all.filter((row) => row.checkVisibility());
    // Without the length check an empty list would pass, as `every` holds for no rows.
    return shown.length > 0 && shown.every((row) => ids.includes(row.getAttribute('data-testid') ?? ''));
  }, allowed);
}

export const isJapanese = ({ specialty }: Merchant) => specialty === 'Japanese';

export async function search(app: App, text: string) {
  await app.find('Search', 'searchbox').last().fill(text);
  await app.page.keyboard.press('Enter');
}
