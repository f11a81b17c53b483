/*
 * Moves a balance from another card through every stage, and tries the cards that can't be used: a
 * Zelk Card, one from an unknown bank and one not activated yet. Card numbers go into the vault
 * fields by keyboard, both times they are asked for. The successful transfer loses its first
 * answer, so the books and the log are checked at the end for a single transfer and no trace of
 * the number.
 */
import assert from 'node:assert/strict';
import { cardNumberOf } from '../../local-service/subsystems/card/secrets.ts';
import { BEN_ID } from '../../local-service/subsystems/start/members.ts';
import type { App } from '../lib/app.ts';
import { journey } from '../lib/journey.ts';
import { addPurchases, creditAccountOf, entriesOf, openCardPage } from './card.ts';

const TRANSFERS = '/zelk-card/cards/:cardId/balance-transfers';
const VISA = '4111111111111111';

async function typeNumber({ page }: App, field: string, number: string) {
  // Clicks into the field and selects what is there, so that typing replaces it. Without this,
  // correcting the confirmation would add the new digits to the old ones.
  await page.getByTestId(`vault-${field}`).click();
  await page.keyboard.press('ControlOrMeta+A');
  await page.keyboard.type(number);
}

/**
 * The confirmation repeats the number unless a test passes another one to provoke a mismatch.
 */
async function enterCard(app: App, number: string, confirmation = number) {
  await typeNumber(app, 'accountNumberToken', number);
  await typeNumber(app, 'accountNumberConfirmationToken', confirmation);
}

journey('A balance is transferred once, though the answer is lost', async ({ app, service }) => {
  await openCardPage(app);
  await app.press(/^Simplify your payments/);
  await app.press('Get started');
  await enterCard(app, VISA, '4242424242424242');
  await app.see('The card numbers don’t match');
  await typeNumber(app, 'accountNumberConfirmationToken', VISA);
  await app.press('Continue');
  await app.press(/^Chase Card Services/, 'radio');
  await app.checkScreen('the banks');
  await app.press('Confirm bank');
  // An amount over the limit is tried first to bring up the message. The one typed next, 1200.50,
  // is accepted and carries a fee of 36.02, which makes the total on the review screen 1,236.52.
  await app.fill('Amount', '20000');
  await app.see('You can transfer up to');
  await app.fill('Amount', '1200.50');
  await app.press('Continue');
  await app.press(/^I’ve read and agree/, 'checkbox');
  // The button is in sight on the smallest phone, too.
  await app.page.setViewportSize({ width: 320, height: 568 });
  // The button's lower edge, y plus height, must lie within the window's 568 pixels. A null box
  // means that it isn't visible and fails as well.
  const button = await app.findReady('Review transfer').boundingBox();
  assert.ok(button && button.y + button.height <= 568);
  // The second press lands where the next stage has its own button.
  await app.pressDouble('Review transfer');
  await app.see('$1,236.52');
  await app.checkScreen('the review');
  // Set after the review is on screen and for POST only, so that reading the summary or the
  // history isn't affected.
  await service.fault(TRANSFERS, { kind: 'lose-answer', status: 502 }, { method: 'POST' });
  await app.press('Transfer $1,200.50');
  await app.press('Got it');
  // The offer is good for one transfer.
  await service.changeAnswer(`${TRANSFERS}/summary`, { eligible: false, offers: [] });
  // The member tries again after the offer is gone. The app has to recognise the first transfer as
  // done instead of reporting that there is no offer.
  await app.press('Transfer $1,200.50');
  await app.see(/We added a fee of \$36\.02 to your balance/);
  await app.press('Transfer history');
  await app.see('Check transfer from Visa ••••1111');
  await app.see('In progress');
  await app.press('Go back');
  await app.press('Back to wallet');
  await app.see('Balance transfer fee');

  const entries = await entriesOf(service, /^Balance transfer/);
  // In cents: 1200_50 is the transfer and 36_02 the fee. A repeated transfer would add entries and
  // fail the comparison.
  assert.deepEqual(
    entries.map(({ spent }) => spent.card?.cents),
    [1200_50, 36_02],
  );
  assert.ok(!JSON.stringify(await service.log()).includes(VISA));
});

journey(
  'The transfer terms open as a PDF, the Zelk Card is turned away, and an unknown bank is reported',
  async ({ app, service, page }) => {
    await openCardPage(app);
    await app.press('More');
    await app.press('Balance transfer');
    await app.press('Rates and terms');
    await app.see('We add 17.74% to the Prime Rate');
    await app.checkScreen('the terms');
    // Listening starts before the press, as the download may begin at once.
    const download = page.waitForEvent('download');
    await app.press('Share PDF');
    assert.equal((await download).suggestedFilename(), 'Balance transfer terms.pdf');
    await app.press('View PDF');
    // Waits for a canvas, which shows that the viewer has begun to lay out a page and hasn't just
    // opened empty.
    await page.getByTestId('pdf-viewer').locator('canvas').first().waitFor();
    await app.press('Back');
    await app.press('Done');

    await app.press('Get started');
    // Uses the member's own Zelk Card number, taken from the stored card, as the card to transfer
    // from.
    await enterCard(app, cardNumberOf((await creditAccountOf(service)).card));
    await app.press('Continue');
    await app.see('We can’t transfer from this card');
    await app.press('Try another card');
    await enterCard(app, '3530111333300000');
    await app.press('Continue');
    // The spaces around the name are there to be trimmed: the service must have noted the name
    // without them.
    await app.fill('Bank name', '  Harbor Credit Union ');
    await app.press('Submit bank name');
    await app.see('Thanks for letting us know');
    assert.deepEqual((await service.world<{ missedNames: string[] }>('balance-transfers')).missedNames, [
      'Harbor Credit Union',
    ]);
  },
);

journey('A card must be activated before a balance transfer', async ({ app }) => {
  // A count of 0 adds no purchases; the call is made for the card it gives this member, which
  // isn't activated yet.
  await addPurchases(app, BEN_ID, 0);
  await openCardPage(app, BEN_ID);
  await app.press(/^Simplify your payments/);
  await app.press('Get started');
  await app.see('You need to activate your card before you can initiate a balance transfer.');
  await app.press('Activate card');
  await app.see('Enter CVC instead');
});
