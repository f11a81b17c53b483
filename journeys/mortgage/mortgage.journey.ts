import assert from 'node:assert/strict';
import type { Books } from '../../local-service/subsystems/books/types.ts';
import { CORA_ID } from '../../local-service/subsystems/start/members.ts';
import { otherDevice } from '../home/steps.ts';
import { journey } from '../lib/journey.ts';
import { AUTOPAY, openMortgage, PAYMENTS, readLoan } from './steps.ts';

const inLosAngeles = { phone: { timezoneId: 'America/Los_Angeles' }, seconds: 240 };
const inTokyo = { phone: { timezoneId: 'Asia/Tokyo' }, seconds: 240 };

journey(
  'A mortgage payment for today in Eastern time is made once, although its response is lost',
  async ({ app, service }) => {
    await openMortgage(app, service);
    await app.press('Make a payment');
    await app.see('Wed, March 10, 2027');
    await service.loseAnswer(PAYMENTS, { method: 'POST', times: 'always' });
    await app.press('Pay $3,202.62');
    await app.press('Got it');
    await service.clearFaults();
    await app.press('Pay $3,202.62');
    await app.see('Issuing rewards on this payment...');
    await app.see('Thank you for making your payment on March 10 with UWM, Cora Lindqvist!');
    await app.see('100 Zelk Points');
    await app.press('Done');
    await app.see('Due May 1');
    await app.press(/^Monthly payment/);
    await app.see('Payment initiated');
    const { made, debited } = await readLoan(service);
    assert.deepEqual([made.length, debited], [1, 3202_62]);
  },
  inLosAngeles,
);

journey(
  'A mortgage payment is scheduled, blocks its day, and can be edited and canceled',
  async ({ app, service }) => {
    await openMortgage(app, service);
    await app.press('Make a payment');
    await app.press(/Eastern time/);
    await app.press(/March 15, 2027/);
    await app.fill('Additional escrow', '125.50');
    await app.press('Schedule $3,328.12');
    await app.see('Thank you for making your payment on March 15');
    await app.press('Done');

    await app.press('Make a payment');
    await app.see('You already have a payment scheduled');
    await app.press('Continue to payment');
    await app.press(/Eastern time/);
    await app.press(/March 15, 2027/);
    await app.see('You already have a payment scheduled for this day');
    await app.press('Back');

    await app.press(/^Monthly payment/);
    await app.press('Edit payment');
    await app.press('Recording fee $18.00', 'checkbox');
    await app.fill('Additional principal', '100');
    const noRecord = { id: null, status: null, paymentDate: null, total: null, breakdown: null, fees: null };
    await service.changeAnswer(`${PAYMENTS}/:paymentId`, noRecord);
    await app.press('Update to $3,410.12');
    await app.see('Thank you for making your payment on March 15');
    await app.press('Done');
    const [edited] = (await readLoan(service)).made;
    assert.deepEqual([edited?.date, edited?.fees, edited?.parts.additionalPrincipal], ['2027-03-15', [], 100_00]);

    await app.press('Payment history');
    await app.press(/^Monthly payment.*Scheduled/);
    await app.press('Cancel payment');
    await app.press('Yes, cancel payment');
    await app.see('Payment canceled');
    await app.press('Done');
    await app.see('Canceled');
    const { made, debited } = await readLoan(service);
    assert.deepEqual([made.map(({ status }) => status), debited], [['cancellation completed'], 0]);
  },
  inTokyo,
);

journey(
  'Points go to mortgage principal, and only once their value is known',
  async ({ app, service }) => {
    await openMortgage(app, service);
    await app.press(/^Pay with points/);
    await app.press('Make a principal payment');
    await app.fill('Additional principal', '5.50');
    await app.see('Redemptions start at 1,000 points. Increase your amount to use points.');
    await app.fill('Additional principal', '55');
    await app.press('Pay down your principal with points', 'switch');
    await app.find('Pay 10,000 points').waitFor();
    await app.fill('Points', '999');
    await app.see('Minimum points payment is 1,000 points');

    await service.refuse('/payment/rent/points', { status: 400, code: 'UNAVAILABLE', retry: true });
    await app.fill('Points', '10000');
    await app.see('We couldn’t get the value of your points.');
    assert.equal(await app.find(/^Pay \$/).isDisabled(), true);
    await app.press('Try again');
    await app.press('Pay 10,000 points');
    await app.see('Paying with points...');
    await app.see('Thank you for making your payment');
    const { made, debited } = await readLoan(service);
    assert.deepEqual([made[0]?.points, made[0]?.parts.additionalPrincipal, debited], [10_000, 55_00, 0]);
  },
  inTokyo,
);

journey(
  'With Zelk Cash, the button names what the card is charged',
  async ({ app, service }) => {
    await openMortgage(app, service);
    await app.press('Make a payment');
    await app.press(/^Checking/);
    await app.press(/^Zelk Card/, 'radio');
    await app.see('Pay $3,202.62');
    await app.press('Use Zelk Cash', 'switch');
    await app.seeNoMore('Pay $3,202.62');
    const shown = await app.readButton(/^Pay \$/);
    await app.press(/^Pay \$/);
    await app.press('I understand');
    await app.see('Thank you for making your payment on March 10');
    const entries = (await service.world<Record<string, Books>>('books'))[CORA_ID]?.entries ?? [];
    const { card, zelkCashCents = 0 } = entries.at(-1)?.spent ?? {};
    assert.equal(card?.cents, Number(shown.replace(/\D/g, '')));
    assert.equal(card.cents + zelkCashCents, 3202_62);
  },
  inLosAngeles,
);

journey(
  'Mortgage autopay moves over from the servicer, is changed, and is turned off',
  async ({ app, service }) => {
    await openMortgage(app, service);
    const data = { externalRecurrence: 'MONTHLY' };
    await app.page.request.put(`${app.url}/-/partner/servicer/borrowers/${CORA_ID}/loan`, { data });
    await app.reload();
    await app.press('Make a payment');
    await app.press('Move autopay to Zelk');
    assert.equal(await app.find(/April 17, 2027/).isDisabled(), true);
    await app.press(/April 5, 2027/);
    await app.press(/^I authorize/, 'checkbox');
    await app.press('Move autopay to Zelk');
    await app.see('Setting up your autopay of $3,184.62...');
    await app.see('Next payment April 5');

    await app.press('Edit autopay');
    await app.fill('Additional principal', '200');
    await app.press(/^Checking/);
    await app.press(/^Zelk Card/, 'radio');
    await app.press('Use Zelk Cash', 'switch');
    await app.press(/^I authorize/, 'checkbox');
    await app.press('Update your autopay');
    await app.press('I understand');
    await app.see('Updating your autopay of $3,384.62...');
    await app.see('Zelk Mastercard');
    const { loan } = await readLoan(service);
    assert.equal(loan?.externalAutopay, undefined);
    assert.deepEqual([loan?.autopay?.nextDate, loan?.autopay?.useZelkCash], ['2027-04-05', true]);

    await app.press('Turn off autopay');
    await service.loseAnswer(AUTOPAY, { method: 'DELETE', times: 'always' });
    await app.press('Yes, turn off autopay');
    await app.see('We couldn’t confirm the cancellation.');
    await service.clearFaults();
    await app.press('Try again');
    await app.press('Done');
    await app.find(/^Autopay ?Off/).waitFor();
    assert.equal((await readLoan(service)).loan?.autopay, undefined);

    await app.page.request.put(`${app.url}/-/partner/servicer/borrowers/${CORA_ID}/loan`, {
      data: { status: 'PAID_IN_FULL' },
    });
    await app.reload();
    await app.see(/^Congratulations! Your loan has been successfully paid in full/);

    // Its borrower may have refinanced. The home can be added once more, and pays any lender.
    await app.press(/^Have a new lender/);
    await app.fill('Address', '27 Linden');
    await app.press(/^27 Linden Place/);
    await app.press("I don't have a unit number");
    await app.press('Confirm home');
    await app.press('Switch home');
    await app.press('I’ll do this later');
    await app.press('Done');
    await app.press('Set up payments');
    await app.press('Mortgage', 'radio');
    await app.press('Continue');
    await app.see('How should we pay your lender?');
  },
  inLosAngeles,
);

journey(
  'A payment for a home that was removed on another device says so, and charges nothing',
  async ({ app, service }) => {
    app.expectError(/LOAN_NOT_FOUND/);
    const send = otherDevice(app);
    await openMortgage(app, service);
    await app.press('Make a payment');
    await app.find('Pay $3,202.62').waitFor();
    await send('DELETE', '/property/unit/user');
    await app.press('Pay $3,202.62');
    await app.see(/^This home is no longer on your account/);
    assert.equal((await readLoan(service)).debited, 0);
  },
  inLosAngeles,
);

journey(
  'Autopay for a home that was removed on another device isn’t turned on, and the member reads why',
  async ({ app, service }) => {
    app.expectError(/LOAN_NOT_FOUND/);
    const send = otherDevice(app);
    await openMortgage(app, service);
    await app.press(/^Autopay/);
    await app.press(/April 1, 2027/);
    await app.press(/^I authorize UWM/, 'checkbox');
    await send('DELETE', '/property/unit/user');
    await app.press('Enroll in autopay');
    await app.see(/^This home is no longer on your account.*We haven’t submitted anything new/);
    assert.equal((await service.requests('POST', AUTOPAY)).length, 0);
  },
  inLosAngeles,
);

journey(
  'Whoever cancels a scheduled payment after its home was removed on another device reads why there is none',
  async ({ app, service }) => {
    app.expectError(/LOAN_NOT_FOUND/);
    const send = otherDevice(app);
    await openMortgage(app, service);
    await app.press('Make a payment');
    await app.press(/Eastern time/);
    await app.press(/March 15, 2027/);
    await app.press('Schedule $3,202.62');
    await app.press('Done');
    await app.press(/^Monthly payment/);
    await app.press('Cancel payment');
    await send('DELETE', '/property/unit/user');
    await app.press('Yes, cancel payment');
    await app.see(/^This home is no longer on your account/);
    await app.press('Got it');
    await app.see('Select your home to make a payment');
  },
  inLosAngeles,
);
