/*
 * Follows card purchases and points: covering a purchase, disputing one, and turning points into a
 * statement credit. Requests are refused, held or robbed of their answer on the way, and the
 * service's entries show whether points were spent once and for the value the member saw.
 * Listeners for dialogs and responses are set up before the press that causes them.
 */
import assert from 'node:assert/strict';
import type { App } from '../lib/app.ts';
import { journey } from '../lib/journey.ts';
import { entriesOf, openCardPage } from './card.ts';

const CREDITS = '/zelk-card/cards/:cardId/account/statement-credits';

/**
 * Several purchases can match, and the last one in the list is opened.
 */
async function openPurchase(app: App) {
  await openCardPage(app);
  await app.press('Activity');
  await app.page
    .getByTestId('card-transactions')
    .getByRole('button', { name: /^Alder Pharmacy|^Form Pilates|^Tidy Home/ })
    .last()
    .click();
}

/**
 * Hovering brings the thumb into view and puts the pointer on it, so its box is measured where it
 * will be grabbed. The move takes 12 steps because a drag is followed through the moves in
 * between, not just its end.
 */
async function swipe({ page }: App) {
  await page.getByTestId('swipe-thumb').hover();
  const box = await page.getByTestId('swipe-thumb').boundingBox();
  assert.ok(box);
  await page.mouse.down();
  await page.mouse.move(box.x + 330, box.y + 24, { steps: 12 });
  await page.mouse.up();
}

journey('A purchase is covered with points once, though the first answer is lost', async ({ app, service }) => {
  await openPurchase(app);
  await app.press(/^Cover with points/);
  await service.fault(CREDITS, { kind: 'lose-answer', status: 502 }, { method: 'POST' });
  // The app can't look up whether the first credit was made, so the repeat has to rely on its key.
  await service.refuse(CREDITS, { status: 503, code: 'UNAVAILABLE' }, { method: 'GET', times: 'always' });
  await swipe(app);
  await app.press('Got it');
  // The keyboard does the same as the swipe.
  await app.findReady('Swipe to redeem').press('Enter');
  await app.see('Your credit is on its way');
  await app.press('Done');
  await app.see('Covered with points');

  const keys = (await service.requests('POST', CREDITS)).map(
    ({ body }) => (body as { idempotencyKey: string }).idempotencyKey,
  );
  // Two requests with one key between them: the second is a repeat, not another credit.
  assert.deepEqual([keys.length, new Set(keys).size], [2, 1]);
  assert.equal((await entriesOf(service, /^Covered with points/)).length, 1);
});

journey('A purchase is disputed after a failed start', async ({ app, service, page }) => {
  await openPurchase(app);
  await service.refuse('/card/disputes/token', { status: 409, code: 'NOT_NOW' });
  // The dialog is accepted before the promise resolves, as an open dialog would block the page and
  // the press that raised it.
  const alerted = new Promise<string>((resolve) =>
    page.once('dialog', (dialog) => void dialog.accept().then(() => resolve(dialog.message()))),
  );
  await app.press('Report a problem');
  assert.match(await alerted, /^Unable to report a problem/);
  await app.press('Report a problem');
  // Earlier reads of the transaction also match the address, so only an answer that already says
  // disputed counts.
  const reading = page.waitForResponse(
    async (response) => /\/transactions\/[^/]+$/.test(response.url()) && (await response.json()).isDisputed,
  );
  await page.frameLocator('iframe').getByRole('button', { name: 'I was charged twice' }).click();
  await page.frameLocator('iframe').getByText('We’re looking into it').waitFor();
  // The transaction is up to date before the member is back on its page.
  await reading;
  // From here on reads of the transaction get no answer, so "In dispute" must come from what was
  // loaded before closing.
  await service.hold('/zelk-card/cards/:cardId/transactions/:transactionId', { times: 'always' });
  await app.press('Close');
  await app.see('In dispute');
  await app.seeNoMore('Report a problem');
  // Two disputes would be joined with a comma and fail the comparison.
  assert.equal(Object.values(await service.world<object>('disputes')).join(), 'I was charged twice');
});

journey('Points become a statement credit, after amounts that don’t work', async ({ app, service, page }) => {
  await openCardPage(app);
  await app.press(/^Get a statement credit/);
  await app.press(/^Edit points/);
  await app.goBack();
  await app.press(/^Edit points/);
  await app.fill('Points', '999');
  await app.see('Minimum of 1,000 points required');
  await app.fill('Points', '99000');
  await app.see('This amount is greater than your point balance');
  await app.fill('Points', '1200');
  await app.press('Save');
  await app.see('$6.60');
  // One answer prices the points at $6.00 instead of $6.60. The redemption stops for that change
  // and again when the next answer is back at $6.60, so a better price needs a new look too.
  await page.route('**/points/conversion?*', (route) => route.fulfill({ json: { pointsValue: 6 } }), { times: 1 });
  await app.press('Redeem 1,200 points');
  await app.see('1,200 points are now worth $6.00.');
  await app.press('Got it');
  await app.press('Redeem 1,200 points');
  await app.see('1,200 points are now worth $6.60.');
  await app.press('Got it');
  await service.refuse(CREDITS, { status: 422, code: 'INVALID_PAYMENT_AMOUNT' });
  await app.press('Redeem 1,200 points');
  await app.see('Invalid payment amount');
  await app.press('Close');
  await app.press('Redeem 1,200 points');
  await app.see('You redeemed 1,200 points.');
  const credits = await entriesOf(service, /^Statement credit/);
  // 1,200 points at 0.55 cents are 660 cents, credited once despite four presses before the one
  // that worked.
  assert.deepEqual(
    credits.map(({ spent, received }) => [spent.points, received.card?.cents]),
    [[1200, 6_60]],
  );
});

journey('A statement credit whose answer is lost is found after a reload', async ({ app, service }) => {
  await openCardPage(app);
  await app.press(/^Get a statement credit/);
  await service.fault(CREDITS, { kind: 'lose-answer', status: 502 }, { method: 'POST' });
  await app.press('Redeem 1,000 points');
  await app.press('Got it');
  // Opening the wallet anew drops the screen that was waiting, so the credit must be found from
  // outside it.
  await app.open('/wallet');
  await app.see('Statement credit for 1,000 points');
  await app.see(/statement credit went through/);
  assert.equal((await entriesOf(service, /^Statement credit/)).length, 1);
});
