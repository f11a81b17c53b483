/*
 * Puts points and linked accounts through interrupted or refused steps: unanswered purchases,
 * leaving in the middle of a payment, failed loads, a wrong code and a rejected deposit. Each
 * journey sets its fault first, acts, and then checks that the page says no more than it knows.
 * Where points are spent or deposited, the service's books decide whether the page was right.
 */
import assert from 'node:assert/strict';
import type { Message } from '../../local-service/subsystems/identity/messages.ts';
import { ADA_ID } from '../../local-service/subsystems/start/members.ts';
import { journey } from '../lib/journey.ts';
import { openRewards, pointsInBooks } from './steps.ts';

const PURCHASE = '/loyalty/credits/rent/purchase';
const LOAN_PAYMENT = '/wallet/liabilities/:accountId/payments';

journey(
  'An unanswered rent credit is found, another one is meant, and can’t be gone back to',
  async ({ app, service }) => {
    await app.signIn();
    await openRewards(app);
    await app.press(/^Rent credit/);
    // Every answer to the purchase is lost until the faults are cleared, so the page can't settle
    // the matter by sending it again.
    await service.loseAnswer(PURCHASE, { times: 'always' });
    await app.press('Redeem 5,000 points');
    await app.see('This may still be going through');
    await app.reload();
    await app.see('Your redemption went through');
    // The fault still holds, so this press must lead back to the earlier purchase and not make a
    // second one. The books have one entry at this point.
    await app.press('Redeem 5,000 points');
    await app.see('Your earlier attempt went through');
    assert.deepEqual(await pointsInBooks(service, ADA_ID, 'Rent credit'), [-5000]);
    await service.clearFaults();
    await app.press('Got it');
    // Once the member has acknowledged the earlier purchase, the same amount counts as a new one.
    // That is why the books end with two entries of -5,000.
    await app.press('Redeem 5,000 points');
    await app.see('Rent credit issued');
    await app.goBack();
    await app.seeNoMore('Rent credit issued');
    assert.equal(await app.find(/^Redeem 5,000/).count(), 0);
    assert.deepEqual(await pointsInBooks(service, ADA_ID, 'Rent credit'), [-5000, -5000]);
  },
);

journey(
  'Leaving during a loan payment keeps the screen, and a hostile loan id pays nothing',
  async ({ app, service }) => {
    await app.signIn();
    await openRewards(app);
    await app.press(/^Student loans/);
    await app.press('Pay with points');
    // The payment stays open for two and a half seconds, long enough to go back while it is still
    // unanswered.
    await service.delay(LOAN_PAYMENT, 2500);
    await app.press('Redeem 10,000 points');
    await app.goBack();
    await app.see('Your $100.00 loan payment is on its way');
    await app.see(/Good news! Your \$100\.00 redemption/);

    // Decoded, this id reads ../../cards?id=1 and would change the path of any request it was
    // pasted into. The page has to treat it as a loan that doesn't exist, and the books still hold
    // only the payment made above.
    await app.open('/wallet/student-loans/..%2F..%2Fcards%3Fid%3D1/pay');
    await app.see('We couldn’t find this loan');
    await app.press('See your loans');
    await app.arriveAt('/wallet/student-loans');
    assert.deepEqual(await pointsInBooks(service, ADA_ID, 'Student loan payment'), [-10_000]);
  },
);

journey('Points that couldn’t be loaded are not shown as 0', async ({ app, service }) => {
  await app.signIn();
  // Set after sign-in, so that only the pages opened from here on go without the member's record.
  // The loan itself still loads, which lets the journey tell unknown points from a balance of
  // zero.
  await service.refuse('/loyalty/user', { status: 500, code: 'SYSTEM_ERROR' }, { times: 'always' });
  await app.open('/wallet/student-loans');
  await app.see('$8,942.17');
  assert.equal(await app.isSeen('$0'), false);
  await app.press('Pay with points');
  await app.see('We couldn’t load your points');
  await service.clearFaults();
  await app.reload();
  await app.see('24,180 points available');
});

journey('Amazon is linked only with the emailed code', async ({ app, page, service }) => {
  await app.signIn();
  await app.open('/rewards/shop/amazon');
  // The wait begins before the press, because the new tab could open before a later listener was
  // in place.
  const opened = page.context().waitForEvent('page');
  await app.press('Link your Amazon account');
  const amazon = await opened;
  async function enter(label: string, text: string) {
    await amazon.getByLabel(label).fill(text);
    await amazon.getByRole('button').click();
  }
  await enter('Email', 'ada@zelk.test');
  await enter('Code', '000000');
  await amazon.getByText('That code didn’t work.').waitFor();
  // A wrong code leads back to the email step, so the address is entered again. The code field has
  // to be there before the messages are read, or the last one could still be the old code.
  await enter('Email', 'ada@zelk.test');
  await amazon.getByLabel('Code').waitFor();
  await enter('Code', (await service.world<Message[]>('messages')).at(-1)?.code ?? '');
  await amazon.getByText('You’re all set').waitFor();
  await amazon.close();

  // A headless browser never hides a tab by itself.
  for (const state of ['hidden', 'visible']) {
    // The property must stay configurable, or defining it again for the second state would throw.
    // Coming back into view is what makes the app check the link again.
    await page.evaluate(`
      Object.defineProperty(document, 'visibilityState', { value: '${state}', configurable: true });
      document.dispatchEvent(new Event('visibilitychange'));`);
  }
  await app.find('Shop at Amazon').waitFor();
});

journey(
  'A refused deposit moves nothing, and the bucket is read again however its sheet closes',
  async ({ app, page, service }) => {
    await app.signIn();
    await app.open('/rewards/deposit');
    await app.press('Review deposit');
    await app.press('Continue');
    await service.refuse('/residential/escrow/accounts/:accountId/deposits', {
      status: 409,
      code: 'SPLIT_DOES_NOT_MATCH_BALANCE',
    });
    await app.press('Deposit 2,500 points');
    await app.see('We couldn’t deposit your points');
    // From here on the bucket reads as empty. The page can only say so if closing the sheet with
    // Escape makes it ask again, since the earlier answer still held 2,500 points.
    await page.route('**/residential/escrow/accounts', (route) => route.fulfill({ json: { accounts: [] } }));
    await page.keyboard.press('Escape');
    await app.see('No points to deposit');
    assert.deepEqual(await pointsInBooks(service, ADA_ID, 'Points from your property'), []);
  },
);
