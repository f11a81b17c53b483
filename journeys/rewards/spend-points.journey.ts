/*
 * Spends points in the ways the rewards page offers: rent credit, a student loan, a deposit shared
 * with other residents, and shopping. The journeys provoke a refusal, a double press or a lost
 * response, then compare what the page says with the entries in the service's books. A fault is
 * set just before the press it is meant for, and a single matching entry proves that nothing was
 * bought twice.
 */
import assert from 'node:assert/strict';
import { ADA_ID, CORA_ID } from '../../local-service/subsystems/start/members.ts';
import { journey } from '../lib/journey.ts';
import { openRewards, pointsInBooks } from './steps.ts';

const PURCHASE = '/loyalty/credits/rent/purchase';
const LOAN_PAYMENT = '/wallet/liabilities/:accountId/payments';
const FAILED = 'Could not process redemption. Please try again.';

journey('Points buy rent credit once', async ({ app, page, service }) => {
  await app.signIn();
  await openRewards(app);
  await app.press(/^Rent credit/);
  await app.press(/^Enter another amount/);
  // The field is invisible, so it must take the keys without a click.
  await page.locator('input[aria-label=Points]:focus').waitFor();
  // The amounts try both limits: 999 is one below the minimum, and 30,000 is more than the balance
  // of 24,180.
  await app.fill('Points', '999');
  await app.see('Redeem at least 1,000 points.');
  await app.fill('Points', '30000');
  await app.see('You have 24,180 points available.');
  assert(await app.find('Continue').isDisabled());
  // Rent credit is worth 0.55 cents a point, as 5,000 points for $27.50 in the next journey show.
  // So 2,273 points make 1,250.15 cents, which the page has to show as $12.50.
  await app.fill('Points', '2273');
  await app.press('Continue');
  await app.findReady('Redeem 2,273 points').waitFor();
  // Whoever looks at other ways to use the points comes back to the same amount.
  await page.goBack();
  await app.press(/^Rent credit/);

  await service.refuse(PURCHASE, { status: 422, code: 'UNAVAILABLE' });
  await app.press('Redeem 2,273 points');
  await app.see(FAILED);
  // With the answer held back, the second click lands while the first purchase is still under way.
  // The single entry in the books shows that it bought nothing.
  await service.delay(PURCHASE, 300);
  await app.findReady('Redeem 2,273 points').dblclick();
  await app.see(
    'Your rent credit of $12.50 has been issued and will be automatically applied to your next rent payment.',
  );
  await app.press('Done');
  // 24,180 less 2,273 leaves 21,907, so the refused attempt took no points.
  await app.find(/^Zelk Points.*21,907/).waitFor();
  assert.deepEqual(await pointsInBooks(service, ADA_ID, 'Rent credit'), [-2273]);
});

journey('Rent credit is bought once when the response is lost', async ({ app, service }) => {
  await app.signIn();
  await openRewards(app);
  await app.press(/^Rent credit/);
  // The purchase is made but its answer is lost. The page has to end with the ordinary
  // confirmation all the same, and the books with one entry.
  await service.loseAnswer(PURCHASE);
  await app.press('Redeem 5,000 points');
  await app.see(
    'Your rent credit of $27.50 has been issued and will be automatically applied to your next rent payment.',
  );
  assert.deepEqual(await pointsInBooks(service, ADA_ID, 'Rent credit'), [-5000]);
});

journey('Points pay a student loan, which then can’t be paid again', async ({ app, page, service }) => {
  await app.signIn();
  await openRewards(app);
  await app.press(/^Student loans/);
  await app.see('$241');
  await app.see('Coming soon');
  await app.press('Pay with points');
  await app.press(/^5,000/, 'radio');
  await app.findReady('Redeem 5,000 points').waitFor();
  // Leaving the payment page and coming back must keep the chosen 5,000, because the presses below
  // name that amount without choosing it again.
  await page.goBack();
  await app.press('Pay with points');

  // Two presses are refused and the third goes through. The message changes between them: the
  // first asks to try again, the second to try again later.
  await service.refuse(LOAN_PAYMENT, { status: 422, code: 'SERVICER_UNAVAILABLE', retry: false }, { times: 2 });
  await app.press('Redeem 5,000 points');
  await app.see(FAILED);
  await app.press('Redeem 5,000 points');
  await app.see('Could not process redemption. Please try again later.');
  await app.press('Redeem 5,000 points');
  await app.see(/Your payment is on its way to Brightpath/);
  await app.press('Done');
  await app.see(/Good news! Your \$50\.00 redemption/);
  // The $50 comes off the $241 that was due and leaves $191. The button has to be gone by then, so
  // the same loan can't be paid a second time.
  await app.see('$191');
  assert.equal(await app.find('Pay with points').count(), 0);
  assert.deepEqual(await pointsInBooks(service, ADA_ID, 'Student loan payment'), [-5000]);
});

journey('A loan payment whose response is lost is found, not repeated', async ({ app, service }) => {
  await app.signIn();
  await app.open('/wallet/student-loans/loan-2/pay');
  await service.loseAnswer(LOAN_PAYMENT, { times: 'always' });
  await app.press('Redeem 10,000 points');
  // Which of the two texts shows depends on how far the payment has got, and either one proves
  // that it was found. Here 10,000 points are worth $100, a cent each.
  await app.see(/Good news! Your \$100\.00 redemption|Your payment is on its way/);
  assert.equal(await app.isSeen(FAILED), false);
  assert.deepEqual(await pointsInBooks(service, ADA_ID, 'Student loan payment'), [-10_000]);
});

journey('A property’s points are divided among the residents', async ({ app, page, service }) => {
  await app.signIn();
  await openRewards(app);
  await app.press(/^2,500 points from your property/);
  await app.see('1,250 pts');
  await app.press('Custom', 'radio');
  await app.see('2,500 pts remaining');
  // Added up plainly, 2,600 and -100 make exactly the 2,500 in the bucket. The page must still
  // refuse them: a negative share counts for nothing, which leaves 100 points too many.
  await app.fill('Points for Ada Moreno', '2,600');
  await app.fill('Points for Noor Haddad', '-100');
  await app.see('That’s 100 pts more than you can deposit.');
  assert(await app.find('Review deposit').isDisabled());
  await app.fill('Points for Ada Moreno', '2000');
  await app.fill('Points for Noor Haddad', '500');
  await app.press('Review deposit');
  await app.press(/studio\.test/, 'radio');
  // The second press lands where the next page has its own button.
  await app.pressDouble('Continue');
  // The pause gives a stray second press time to do harm. Had it set off the deposit, the button
  // pressed next would no longer be there.
  await page.waitForTimeout(1000);
  await app.press('Deposit 2,500 points');

  await app.see('How was your deposit?');
  // Without an exact match, the 5 would also be found inside longer texts.
  await page.getByRole('dialog').getByText('5', { exact: true }).click();
  await app.press('Submit');
  await app.see('Thanks for your feedback!');
  await app.press('Done');
  // Only Ada's share reaches her own balance: 24,180 and 2,000 make 26,180. The other 500 are
  // looked up in the other resident's books.
  await app.find(/^Points 26,180/, 'tab').waitFor();
  await app.seeNoMore('2,500 points from your property');
  assert.deepEqual(await pointsInBooks(service, 'noor-work', 'Points from your property'), [500]);
});

journey('The shopping page follows whether Amazon is linked', async ({ app, page, service }) => {
  // Opened before sign-in, the page offers to link an account. The member who signs in next is
  // already linked and gets the shop.
  await app.open('/rewards/shop/amazon');
  await app.find('Link your Amazon account').waitFor();
  await app.signIn(CORA_ID);
  await openRewards(app);
  await app.press(/^Shop with points/);
  await app.press(/^Gas stations/);
  await app.see('Northstar Fuel');
  await app.press('Back');
  await app.press(/^Amazon/);
  await app.find('Shop at Amazon').waitFor();

  // Without the member's tier, the table still shows every tier and stops asking.
  await service.refuse('/loyalty/user', { status: 500, code: 'DOWN' }, { times: 'always' });
  // Requests made before the reload are left out of the count. The pause of a second below lets an
  // endless repetition show itself, and a few retries still stay under the limit of ten.
  const askedBefore = (await service.requests('GET', '/loyalty/user')).length;
  await app.reload();
  await app.see('Rodediza');
  // Nor may it ask a linked member to link again.
  await app.see('We couldn’t check your Amazon account');
  assert.equal(await app.isSeen('Link your Amazon account'), false);
  await page.waitForTimeout(1000);
  const asked = (await service.requests('GET', '/loyalty/user')).length - askedBefore;
  assert.ok(asked < 10, `The record was asked for ${asked} times`);
});
