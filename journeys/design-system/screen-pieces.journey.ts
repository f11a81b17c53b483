import assert from 'node:assert/strict';
import type { Locator } from 'playwright-core';
import { journey } from '../lib/journey.ts';

const isInWindow = (element: Locator) =>
  element.evaluate((node) => {
    const { top, bottom } = node.getBoundingClientRect();
    return top >= 0 && bottom <= innerHeight;
  });

journey('Back and the main action stay in view on a small phone with large text', async ({ app, page }) => {
  await page.setViewportSize({ width: 320, height: 568 });
  await app.open('/gallery/page?text=2');
  await app.press('Floor 14');
  assert.equal(await isInWindow(app.find('Which floor are you on?', 'heading')), false);
  assert.ok(await isInWindow(app.find('Back')));
  assert.ok(await isInWindow(page.getByRole('button', { name: 'Floor 14' }).last()));
});

journey('All of a sheet can be reached on a small phone with large text', async ({ app, page }) => {
  await page.setViewportSize({ width: 320, height: 568 });
  await app.open('/gallery/sheets?text=2');
  await app.press('Change phone number');
  const sheet = page.getByRole('dialog', { name: 'Change your phone number?' });
  for (const part of [sheet.getByText('front desk'), sheet.getByRole('button', { name: 'Keep this number' })]) {
    await part.scrollIntoViewIfNeeded();
    assert.ok(await isInWindow(part));
  }
});

// Runs in the real build because the React compiler can memoize away a form's state updates.
journey('A form focuses its first error and keeps its values after a failure', async ({ app, page }) => {
  const field = (name: string) => page.getByRole('textbox', { name });
  await app.open('/gallery/form');
  await app.fill('Email', 'ada@');
  await field('Email').press('Enter');
  await app.see('Enter your guest’s name');
  await app.see('Enter a valid email address');
  await field('Name').and(page.locator(':focus')).waitFor();

  await app.fill('Name', 'Ada');
  await app.seeNoMore('Enter your guest’s name');
  await app.fill('Email', 'ada@example.com');
  await app.press('Send invitation');
  await app.see('We couldn’t send the invitation. Please try again.');
  assert.equal(await field('Email').inputValue(), 'ada@example.com');
});

journey('Pulling a long list down refreshes it', async ({ app, page }) => {
  await app.open('/gallery/list-page');
  await app.see('Order 500');
  const touch = await page.context().newCDPSession(page);
  await touch.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints: [{ x: 200, y: 150 }] });
  for (const y of [200, 260, 320]) {
    await touch.send('Input.dispatchTouchEvent', { type: 'touchMove', touchPoints: [{ x: 200, y }] });
  }
  await touch.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] });
  await app.see('Order 501');
  assert.ok(await isInWindow(page.getByText('Order 501')));
});
