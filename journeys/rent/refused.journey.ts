/*
 * Journeys in which a rent payment is held up by a changed balance, a likely duplicate, an account
 * short of money or one not yet verified. Each goes through the screens with the shared steps,
 * gets past the obstacle and then compares the service's books with what should have been paid.
 */
import assert from 'node:assert/strict';
import { journey } from '../lib/journey.ts';
import {
  chooseMethod,
  enterAmount,
  openRent,
  otherDevice,
  pay,
  payFromBank,
  RENT,
  readBooks,
  reviewRent,
} from './steps.ts';

/**
 * One flag per request, in the order of the requests. A body without the field counts as false,
 * since the comparison takes nothing but true.
 */
const forced = async (requests: Promise<{ body?: unknown }[]>) =>
  (await requests).map(({ body }) => (body as { forcePaymentInitiation?: true }).forcePaymentInitiation === true);

journey(
  'A payment like one that is on its way is made only when the member wants both',
  async ({ app, page, service }) => {
    // Set up before the sign-in, so that its listener catches the authorization header of the
    // app's requests, which the other phone then sends as its own.
    const elsewhere = otherDevice(app, page);
    await openRent(app);
    await app.press('Pay rent');
    await app.press('Change amount');
    await enterAmount(app, '500');
    await app.press('Save amount');
    await app.press('Continue');
    // The review has to stand before the other phone pays; otherwise the app could load the new
    // balance and have no change to report.
    await app.find('Pay $500.00').waitFor();

    // Meanwhile the member pays the same on their other phone, and this one has not heard of it.
    await elsewhere.pay(500);
    await payFromBank(app, '$500.00');
    await app.see(/^Your balance due changed from \$2,140.00 to \$1,640.00/);
    await app.press('Got it');

    // Confirming the app's own warning doesn't override the service's.
    await pay(app, '$500.00');
    await app.press('Proceed with payment');
    await app.see(/^A payment of \$500.00 is already on its way/);
    await app.checkScreen('duplicate');
    await app.press('Cancel');
    // The one payment is the other phone's; the canceled one left nothing in the books.
    assert.equal((await readBooks(service)).made.length, 1);

    await pay(app, '$500.00');
    await app.press('Proceed with payment');
    await app.press('Yes, confirm & pay');
    await app.see('Payment submitted');
    assert.deepEqual(
      (await readBooks(service)).made.map(({ amountCents }) => amountCents),
      [500_00, 500_00],
    );
    // Only the request that follows “Yes, confirm & pay” carries the flag. Pressing “Proceed with
    // payment” doesn't set it.
    assert.deepEqual(await forced(service.requests('POST', RENT)), [false, false, false, true]);
  },
  { seconds: 240 },
);

journey(
  'An account with too little money makes way for another one',
  async ({ app, service }) => {
    await openRent(app);
    await reviewRent(app, /^Household/);
    await payFromBank(app, '$2,140.00');
    await app.see('There wasn’t enough money in this account');
    await app.see('Insufficient funds');
    await app.checkScreen('no funds');
    // The account that fell short can't be chosen again for this payment.
    assert.equal(await app.find(/^Household/, 'radio').isDisabled(), true);
    await app.press(/^Checking/, 'radio');
    await pay(app, '$2,140.00');
    await app.see('Payment submitted');
    const { made, funds } = await readBooks(service);
    assert.deepEqual(
      made.map(({ bankAccountId }) => bankAccountId),
      [3101],
    );
    // Household still has its $312.40, so the refused attempt for $2,140.00 took nothing from it.
    assert.equal(funds[3102], 312_40);
  },
  { seconds: 240 },
);

journey(
  'An account that was added in the middle pays once it is verified, and the payment waits as it was',
  async ({ app, service }) => {
    await openRent(app);
    await app.press('Pay rent');
    await app.press('Change amount');
    await enterAmount(app, '900');
    await app.press('Save amount');
    await app.press('Add a card or bank account');
    await app.press('Bank account', 'radio');
    await app.fill('Routing number', '220000000');
    await app.fill('Account number', '900012340905');
    await app.press('Add bank account');
    await app.see('Verify your bank account');
    await app.press('Back');
    await app.see(/••••0905$/);
    // It has taken the place of another account.
    await app.see('Accounts, Venmo, or pay over time');
    await app.see('$900.00');
    await app.see('Choose how to pay');
    // The amount of $900.00 outlives the detour, but no method stands chosen: the unverified
    // account isn't picked on the member's behalf, and Continue stays shut until another one is.
    assert.equal(await app.find('Continue').isDisabled(), true);
    await chooseMethod(app, /^Checking ••••4321/);
    await payFromBank(app, '$900.00');
    await app.see('Payment submitted');
    assert.deepEqual(
      (await readBooks(service)).made.map(({ amountCents, bankAccountId }) => [amountCents, bankAccountId]),
      [[900_00, 3101]],
    );
  },
  { seconds: 240 },
);
