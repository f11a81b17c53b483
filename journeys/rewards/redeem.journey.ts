/*
 * Spends one member's Zelk Cash on four partner credits, each with its own trouble: a refusal and
 * a double click, a code to keep, an extra step, and a lost response. The balance runs on from one
 * purchase to the next, so the order matters: 120, 110, then 50 after two purchases, then 45. The
 * books have the last word on what was bought.
 */
import assert from 'node:assert/strict';
import { CORA_ID } from '../../local-service/subsystems/start/members.ts';
import { journey } from '../lib/journey.ts';
import { openRewards, redemptionsInBooks } from './steps.ts';

const WALGREENS = '/benefits/walgreens/redemptions';
const OTHER_BENEFIT = '/loyalty/zelk-cash/benefits/:itemId/redemptions';

journey('Zelk Cash buys each partner credit once', async ({ app, page, service }) => {
  // The amount goes into a pattern, so the dollar sign and the dot are escaped: 120 looks for a
  // tab that starts with "Credits $120.00".
  const seeBalance = (dollars: number) => app.find(new RegExp(`^Credits \\$${dollars}\\.00`), 'tab').waitFor();
  await app.signIn(CORA_ID);
  await openRewards(app, 'Credits');
  await seeBalance(120);

  await app.press('Redeem: $10 Walgreens credit');
  await service.refuse(WALGREENS, { status: 422, code: 'PARTNER_UNAVAILABLE' });
  await app.press('Redeem $10.00');
  await app.see('Failed to redeem. Please try again.');
  await app.checkScreen('benefit sheet');
  // The slow answer keeps the first request open while the second click lands, which is when a
  // duplicate could be sent.
  await service.delay(WALGREENS, 300);
  await app.findReady('Redeem $10.00').dblclick();
  await app.see('Successfully redeemed!');
  await seeBalance(110);
  // One request was the refused attempt and the other came from the double click. A third would
  // mean that both clicks were sent.
  assert.equal((await service.requests('POST', WALGREENS)).length, 2);
  assert(await app.find('Not eligible: $10 Walgreens credit').isDisabled());
  await app.seeNoMore('Successfully redeemed!');

  // What was redeemed before the member left is no obstacle to another benefit.
  await page.goBack();
  await app.see('Hello, Cora');
  await page.goForward();

  // The code shows without a toast, and again from the row after a reload.
  await app.press('Redeem: $10 GrubHub credit');
  await app.press('Redeem $10.00');
  const code = await page.getByText(/^ZELK-\w{8}$/).innerText();
  assert.equal(await app.isSeen('Successfully redeemed!'), false);
  await app.checkScreen('promo code');
  await app.reload();
  await app.press(/^\$10 GrubHub credit/);
  await app.see(code);
  await app.press('Done');

  await app.press('Redeem: $50 Equinox credit');
  await app.press('Continue');
  await app.press('Redeem $50.00');
  await seeBalance(50);
  await app.seeNoMore('Successfully redeemed!');

  // A lost response is never called a failure, and the page finds out how it ended.
  await app.press('Redeem: $5 Lyft credit');
  // The service carries out the redemption but its answer doesn't arrive, as the $5 entry in the
  // books shows at the end. The page therefore has to learn the outcome in some other way.
  await service.loseAnswer(OTHER_BENEFIT, { times: 'always' });
  await app.press('Redeem $5.00');
  await page.getByTestId('submission-sheet').getByText('$5.00 Lyft credit').waitFor();
  assert.equal(await app.isSeen('Failed to redeem'), false);
  await app.see('Your redemption went through');
  await app.reload();
  await seeBalance(45);

  // The list is compared whole and in order, so a repeated purchase fails it as surely as a
  // missing one. Amounts are in cents: 10_00 is $10.
  assert.deepEqual(await redemptionsInBooks(service, CORA_ID), [
    ['$10 Walgreens credit', 10_00],
    ['$10 GrubHub credit', 10_00],
    ['$50 Equinox credit', 50_00],
    ['$5 Lyft credit', 5_00],
  ]);
});
