/*
 * Journeys that pay rent while something gets in the way: identity checks, lost or slow answers, a
 * dropped connection, a member who leaves, a fee that doesn't load. Several of them go to the
 * review first, set a fault on the rent endpoint and only then pay, so that the fault meets the
 * payment itself. Afterwards they check what the member reads and, in many cases, that the books
 * hold exactly one payment.
 */
import assert from 'node:assert/strict';
import { journey } from '../lib/journey.ts';
import { enterCode, field } from '../sign-in/steps.ts';
import { openRent, pay, payFromBank, RENT, readBooks, reviewRent } from './steps.ts';

/**
 * A set, so that repeated tries under one id count once: its size tells how many different
 * payments were asked for.
 */
const requestIdsOf = (requests: { body?: unknown }[]) =>
  new Set(requests.map(({ body }) => (body as { requestId: string }).requestId));

journey(
  'A payment resumes after step-up verification',
  async ({ app, service }) => {
    await openRent(app);
    await reviewRent(app, /^Checking/);
    // Set after the review has loaded and before the press, so that the payment is what gets
    // challenged.
    await service.challenge(RENT, 'STEP_UP_REQUIRED', {
      requestVerificationId: 'held-payment',
      alternativeLoginMethods: ['sms'],
    });
    await payFromBank(app, '$2,140.00');
    await app.see('Verify your identity');
    await app.press(/^Text me a code/);
    await app.see(/^We’ll submit your payment right after/);
    await field(app, 'Code').waitFor();
    await enterCode(app, service, 'SMS');
    await app.see('Payment submitted');
    const requests = await service.requests('POST', RENT);
    // The first try is turned away with 403, and the one after the code succeeds. The member
    // doesn't press Pay again in between.
    assert.deepEqual(
      requests.map(({ status }) => status),
      [403, 200],
    );
    // The retry has an identical body; only its credentials differ.
    assert.deepEqual(requests[1]?.body, requests[0]?.body);
    assert.equal((await readBooks(service)).made.length, 1);
  },
  { seconds: 240 },
);

journey(
  'Canceling the one-time code charges nothing, and the payment can be retried',
  async ({ app, service }) => {
    await openRent(app);
    await reviewRent(app, /^Debit/);
    await service.challenge(RENT, 'REQUEST_TOKEN_REQUIRED', { requestHash: 'held-payment' });
    // $2,140.00 of rent and the $3.00 fee for the debit card. This path has no question about the
    // program's card, hence pay and not payFromBank.
    await pay(app, '$2,143.00');
    await app.see('Verify it’s you');
    await app.press('Close');
    await app.see('You didn’t finish the identity check, so nothing was booked, charged or canceled.');
    await app.press('Got it');
    // Without this the challenge could meet the second try as well.
    await service.clearFaults();
    await pay(app, '$2,143.00');
    await app.see('Payment submitted');
    assert.equal((await readBooks(service)).made.length, 1);
  },
  { seconds: 240 },
);

journey(
  'A lost response is not shown as a failure, and the payment is made once',
  async ({ app, service }) => {
    await openRent(app);
    await reviewRent(app, /^Checking/);
    await service.loseAnswer(RENT, { times: 'always' });
    await payFromBank(app, '$2,140.00');
    // The rent tab looks the payment up.
    await app.see('Your payment went through');
    await app.see('$2,140.00 is on its way to your property');
    // However often the app asked, it used one request id, which lets the service recognize a
    // repeat.
    assert.equal(requestIdsOf(await service.requests('POST', RENT)).size, 1);
    assert.equal((await readBooks(service)).made.length, 1);
  },
  { seconds: 240 },
);

journey(
  'A payment in progress is shown and resolved after a reload',
  async ({ app, service }) => {
    await openRent(app);
    await reviewRent(app, /^Checking/);
    // Nine seconds leave room to reload while the payment is still running.
    await service.delay(RENT, 9000);
    await payFromBank(app, '$2,140.00');
    await app.see('Submitting your payment of $2,140.00...');
    await app.reload();
    // The reloaded app still knows of the payment and warns against paying again until the outcome
    // is found.
    await app.see('Your payment may still be going through');
    await app.see('Check your payment history before you pay again.');
    await app.see('Your payment went through');
    await app.see('$2,140.00 is on its way to your property');
    assert.equal(app.path, '/rent');
    assert.equal((await readBooks(service)).made.length, 1);
  },
  { seconds: 240 },
);

// One account with enough money and one without, as a refusal has to survive the lost connection
// just as a success does.
for (const [method, outcome] of [
  [/^Checking/, 'Payment submitted'],
  [/^Household/, 'There wasn’t enough money in this account'],
] as const) {
  journey(`Whoever loses the connection right after paying reads: ${outcome}`, async ({ app, page }) => {
    // Anything requested while offline fails, so errors of every kind are expected here.
    app.expectError(/.*/);
    await openRent(app);
    await reviewRent(app, method);
    // The request reaches the service and its answer is fetched before the connection drops; only
    // then is the answer handed to the page. The outcome must therefore show without loading
    // anything more.
    await page.route(/\/payment\/rent$/, async (route) => {
      const response = await route.fetch();
      await page.context().setOffline(true);
      await route.fulfill({ response });
    });
    await payFromBank(app, '$2,140.00');
    await app.see(outcome);
  });
}

journey(
  'Whoever leaves a running payment keeps their screen and gets a notice',
  async ({ app, page, service }) => {
    await openRent(app);
    await reviewRent(app, /^Checking/);
    // Long enough for the member to go back two screens and start on another amount before the
    // answer comes.
    await service.delay(RENT, 5000);
    await payFromBank(app, '$2,140.00');
    await app.see('Submitting your payment of $2,140.00...');
    // Each press of Back leaves one screen.
    await page.goBack();
    await app.see('Pay with');
    await page.goBack();
    await app.press('Pay another amount');
    await app.fill('Amount to pay', '12');
    await app.see('Your payment was submitted');
    // The notice came up over the form without clearing the 12 that was typed or moving the member
    // elsewhere.
    assert.equal(await page.getByLabel('Amount to pay').inputValue(), '$12');
    assert.equal((await readBooks(service)).made.length, 1);
  },
  { seconds: 240 },
);

journey(
  'Browser Back from the receipt shows the balance, not the checkout',
  async ({ app, page }) => {
    await openRent(app);
    await reviewRent(app);
    await payFromBank(app, '$2,140.00');
    await app.see('Payment submitted');
    // The checkout must not come back here, since it would invite a second payment.
    await page.goBack();
    await app.see('$2,140.00 is on its way to your property');
  },
  { seconds: 240 },
);

journey(
  'Paying is disabled until the fee and rent credit have loaded',
  async ({ app, service }) => {
    await openRent(app);
    await app.press('Pay rent');
    await app.press(/^Debit/, 'radio');
    // Shows that Debit normally has a fee, which the later part must not leave out without a word.
    await app.see('$3.00 fee');
    await app.press('Back');

    const fees = '/payment/rent/fee-schedule';
    const credit = '/loyalty/credits/rent';
    // The reload drops the fee and credit that were already loaded; otherwise the refusals set
    // next might go unnoticed.
    await app.reload();
    await service.refuse(fees, { status: 500, code: 'DOWN' }, { times: 'always' });
    await service.refuse(credit, { status: 500, code: 'DOWN' }, { times: 'always' });
    await app.press('Pay rent');
    await app.press(/^Debit/, 'radio');
    await app.press('Continue');
    await app.see('We couldn’t load your rent credit');
    await app.see('Try again to see your total');
    assert.equal(await app.find('Pay').isDisabled(), true);
    // This gives up the rent credit only. The fee is still unknown, so the next obstacle appears
    // in its place.
    await app.press('Pay without it');
    await app.see('We couldn’t load the fee');
    // The faults have to go before Try again is pressed, or the fee would be refused once more.
    await service.clearFaults();
    await app.press('Try again');
    await pay(app, '$2,143.00');
    await app.see('Payment submitted');
    const [payment] = (await readBooks(service)).made;
    // The fee is booked beside the rent, not within it: 2140_00 and 3_00 make the $2,143.00 on the
    // button.
    assert.deepEqual([payment?.amountCents, payment?.feeCents], [2140_00, 3_00]);
  },
  { seconds: 240 },
);
