/*
 * Turns on a spend boost from the card's benefits, then freezes the card and checks that the boost
 * no longer earns. The freeze comes last because the boost has to be running first.
 */
import assert from 'node:assert/strict';
import { journey } from '../lib/journey.ts';
import { creditAccountOf, openCardPage } from './card.ts';

journey('A spend boost is turned on once, and pauses while the card is frozen', async ({ app, service, page }) => {
  await openCardPage(app);
  await page.getByTestId('card-benefits-block').getByText('See all').click();
  await app.see('No foreign transaction fees');
  await app.press(/^Spend boost/);
  await app.see('2 of 2 remaining this year');
  // The double click must use up one boost, not both, leaving 1 of 2 redeemed on screen and one in
  // the account.
  await app.findReady('Turn on boost').dblclick();
  await app.see('(1 of 2 redeemed)');
  await app.see('On now');
  assert.equal((await creditAccountOf(service)).account.boosts?.length, 1);

  await app.press('Back');
  await app.press('Back');
  await app.press('Freeze');
  await app.see('Your card is frozen. New purchases will be declined.');
  await app.press(/^Spend boost/);
  await app.see('Not earning points');
  // Checked after the paused text has appeared, so the page already reflects the freeze.
  assert.equal(await app.isSeen('On now'), false);
});
