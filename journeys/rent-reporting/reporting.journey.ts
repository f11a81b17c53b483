import assert from 'node:assert/strict';
import { journey } from '../lib/journey.ts';

const TRANSACTIONS = '/rent-credit-reporting/payment-verification/transactions';

journey('A member verifies a payment from the bank and reads the history of each lease', async ({ app, service }) => {
  await app.signIn();
  await app.open('/rent-reporting');
  await app.press('Verify payment');
  await app.press('Verify with my bank');
  await app.see('Not supported');
  await app.press(/^Checking/);
  await app.press(/^Rent transfer/, 'checkbox');
  await service.refuse(TRANSACTIONS, { status: 500, code: 'INTERNAL_ERROR' });
  await app.press('Submit');
  await app.press('Try again');
  await app.press('Submit');
  await app.see('Payment verified');
  const sent = (await service.requests('POST', TRANSACTIONS)).at(-1)?.body as { remediationStepIds: string[] };
  assert.deepEqual(sent.remediationStepIds, ['paymentVerification', 'chooseBankAccount', 'chooseTransactions']);
  await app.press('Done');
  await app.see('Your leases');
  await app.seeNoMore('Verify payment');

  await app.press('Reporting history');
  await app.see('$2,050.00');
  await app.press(/^48 Alder Court/);
  await service.refuse('/rent-credit-reporting/enrollments/lease-pine-street/history', {
    status: 400,
    code: 'BAD_REQUEST',
  });
  await app.press(/^210 Pine Street/, 'radio');
  await app.see('We couldn’t load your reporting history');
  await app.seeNoMore('$2,050.00');
  await app.press('Try again');
  await app.see('$1,780.00');
});

journey('A link can’t bring its own step, and an old enrollment can’t be removed', async ({ app }) => {
  await app.signIn();
  await app.open('/rent-reporting/verify-payments?stepId=nope&stepData=Call%20us');
  await app.press('That month was different');
  await app.press('I moved out early');
  await app.fill('Move-out date', '01012001');
  await app.see(/^Move out date cannot be before the start date/);
  await app.press('Back');
  await app.press('I had a free month');
  await app.press('Confirm');
  await app.press('Done');

  await app.press(/^48 Alder Court/);
  await app.press('Remove enrollment');
  await app.press('Remove from credit report');
  await app.see('You may not delete your enrollment after 48 hours! Please reach out to CX for assistance');
});

journey('No score is requested for a member who turned it off', async ({ app, page, service }) => {
  const features = [{ feature: 'CREDIT_EDUCATION', subscribed: false }];
  await page.route('**/feature/subscription', (route) => route.fulfill({ json: { features } }));
  await app.signIn();
  await app.open('/rent-reporting');
  await app.see('Your credit score is turned off');
  assert.equal((await service.requests('POST', '/experian/get-credit-score')).length, 0);
});
