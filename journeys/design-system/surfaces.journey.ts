import assert from 'node:assert/strict';
import type { Page } from 'playwright-core';
import { journey } from '../lib/journey.ts';

/** A finger that pulls from one place straight to another, in steps as a screen reports them. */
async function pull(page: Page, from: { x: number; y: number }, by: number) {
  const device = await page.context().newCDPSession(page);
  const touch = (type: string, y?: number) =>
    device.send('Input.dispatchTouchEvent', {
      type: type as 'touchMove',
      touchPoints: y === undefined ? [] : [{ x: from.x, y }],
    });
  await touch('touchStart', from.y);
  for (let step = 1; step <= 8; step++) await touch('touchMove', from.y + (by * step) / 8);
  await touch('touchEnd');
  await device.detach();
}

const headOf = async (page: Page, name: string) => {
  const sheet = page.getByRole('dialog', { name });
  // It can be taken once it stands still.
  await sheet.hover({ trial: true, position: { x: 40, y: 12 } });
  const box = await sheet.boundingBox();
  assert.ok(box);
  return { x: box.x + box.width / 2, y: box.y + 12 };
};

journey('Sheets and toasts answer to the keyboard and to the finger', async ({ app, page }) => {
  const focused = () => page.evaluate(() => document.activeElement?.textContent);
  const dialog = (name: string) => page.getByRole('dialog', { name });

  await app.open('/gallery/sheets');
  const opener = app.find('How points work');
  await opener.focus();
  await page.keyboard.press('Enter');
  await dialog('How points work').waitFor();
  await app.checkScreen('An open sheet');
  await app.find('See an example').focus();
  await page.keyboard.press('Enter');
  await app.see('A rent of $2,140 earns 2,140 points.');
  await page.keyboard.press('Escape');
  await dialog('An example').waitFor({ state: 'detached' });
  assert.equal(await focused(), 'See an example');
  for (let step = 0; step < 6; step++) {
    await page.keyboard.press('Tab');
    const isInside = await dialog('How points work').evaluate((sheet) => {
      const { activeElement } = document;
      return activeElement === document.body || sheet.contains(activeElement);
    });
    assert.ok(isInside, 'The focus left the sheet.');
  }
  await page.keyboard.press('Escape');
  await dialog('How points work').waitFor({ state: 'detached' });
  assert.equal(await focused(), 'How points work');

  // A text field keeps its keys to itself, all but the one that leads out.
  await app.press('Edit contact info');
  await app.fill('E-mail address', 'ada.moreno@example.com');
  await page.keyboard.press('Escape');
  await dialog('Edit contact info').waitFor({ state: 'detached' });

  await app.press('Places nearby');
  await app.see('Osteria Lina 1');
  const low = await headOf(page, 'Places nearby');
  await pull(page, low, -300);
  await app.find('Show less').waitFor();
  const high = await headOf(page, 'Places nearby');
  assert.ok(high.y < low.y - 200, 'The sheet did not follow the finger up.');
  await pull(page, high, 700);
  await dialog('Places nearby').waitFor({ state: 'detached' });

  await page.goto(`${app.url}/gallery/toasts`);
  for (const name of ['Saved', 'Until closed']) await app.press(name);
  await app.see('Unfreeze it in your wallet.');
  await app.checkScreen('Toasts');
  const saved = page.locator('[aria-live=polite]').getByText('Saved', { exact: true });
  await saved.hover();
  const place = await saved.boundingBox();
  assert.ok(place);
  await pull(page, { x: place.x + 20, y: place.y + 8 }, -60);
  await saved.waitFor({ state: 'detached' });
  await app.see('Unfreeze it in your wallet.');
  await page.locator('[aria-live=polite]').getByRole('button', { name: 'Close' }).click();
  await app.seeNoMore('Unfreeze it in your wallet.');
});
