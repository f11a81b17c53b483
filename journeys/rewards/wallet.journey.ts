/*
 * Opens a redemption in the wallet, spends most of the same Zelk Cash in a second window, and then
 * confirms the first, which by now rests on an outdated balance.
 */
import assert from 'node:assert/strict';
import { ADA_ID } from '../../local-service/subsystems/start/members.ts';
import { App } from '../lib/app.ts';
import { journey } from '../lib/journey.ts';
import { redemptionsInBooks } from './steps.ts';

journey('Zelk Cash spent in another window isn’t spent again from the wallet', async ({ app, page, service }) => {
  await app.signIn();
  await app.open('/wallet');
  await page.locator('[role="img"][aria-label="Zelk Cash"]').scrollIntoViewIfNeeded();
  await app.see('Ways to earn Zelk Cash');
  await app.checkScreen('Zelk Cash card');
  await app.press('Redeem: $10 GrubHub credit');
  await app.see('After you redeem');

  // A page of the same context shares the sign-in, so both windows spend one member's money.
  const other = new App(await page.context().newPage(), app.url);
  await other.open('/rewards?tab=Credits');
  await other.press('Redeem: $10 Walgreens credit');
  await other.press('Redeem $10.00');
  await other.see('Successfully redeemed!');
  await other.page.close();

  await app.press('Redeem $10.00');
  // The other window took $10 and left $5, so a $10 credit is $5 short. The page must notice
  // before it sends anything, as the empty request list shows.
  await page.getByTestId('submission-sheet').getByText('You need $5 more in Zelk Cash').waitFor();
  assert.deepEqual(await service.requests('POST', '/benefits/grubhub/promo-codes'), []);
  assert.deepEqual(await redemptionsInBooks(service, ADA_ID), [['$10 Walgreens credit', 10_00]]);
});
