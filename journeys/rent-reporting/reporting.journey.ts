import assert from 'node:assert/strict';
import type { Wallet } from '@core/features/wallet/types';
import { journey } from '../lib/journey.ts';

const AMENDMENTS = '/rent-credit-reporting/payment-verification/amendments';
const TRANSACTIONS = '/rent-credit-reporting/payment-verification/transactions';

journey('A member verifies a payment from the bank and reads the history of each lease', async ({ app, service }) => {
  await app.signIn();
  await app.open('/rent-reporting');
  await app.press('Verify payment');
  await app.press('Verify with my bank');
  await app.see('Not supported');
  await app.press(/^Checking/);
  await app.press(/^Rent transfer/, 'checkbox');
  await service.refuse(TRANSACTIONS, { status: 422, code: 'UNAVAILABLE' });
  await app.press('Submit');
  await app.press('Try again');
  // The answer confirms it without a word on the month.
  await service.changeAnswer(TRANSACTIONS, { periodStatus: null }, { method: 'POST' });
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
    retry: true,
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

journey(
  'A lower rent whose response was lost is sent once and leaves reported months alone',
  async ({ app, service }) => {
    await app.signIn();
    await app.open('/rent-reporting/verify-payments?stepId=verifiedTransactionsSuccess');
    await app.press('That month was different');
    await app.press('My rent went down for good');
    await app.fill('New monthly rent', '1900');
    await service.fault(AMENDMENTS, { kind: 'lose-answer', status: 504 }, { times: 'always' });
    await app.press('Update rent');
    await app.see('Try again');
    await service.clearFaults();
    await app.press('Try again');
    await app.see('Nothing to verify');
    await app.press('Done');
    await app.see('Reporting $1,900.00 a month');
    await app.press('Reporting history');
    await app.see('$2,050.00');
  },
);

journey(
  'A broken bank link is repaired, and a payment that falls short goes to review',
  async ({ app, page, service }) => {
    await page.route('**/wallet{,?*}', async (route) => {
      const response = await route.fetch();
      if (!route.request().url().includes('/-/') || (await service.requests('POST', '/plaid/account')).length > 0) {
        return route.fulfill({ response });
      }
      const wallet: Wallet = await response.json();
      const bankAccounts = wallet.bankAccounts.map((account) =>
        account.defaultAccount ? { ...account, plaidErrorCode: 'ITEM_LOGIN_REQUIRED' } : account,
      );
      return route.fulfill({ json: { ...wallet, bankAccounts } });
    });
    await app.signIn();
    await app.open('/rent-reporting/verify-payments');
    await app.press('Verify with my bank');
    await app.press(/Re-link with Plaid/);
    await app.press(/^Everyday Checking/);
    await app.press(/^Checking\s*Verified/);
    await app.press(/^Corner Market/, 'checkbox');
    await app.press('Submit');
    await app.see('We need a closer look');
    await app.press('Done');
    await app.press('Reporting history');
    await app.see('In review');
  },
);

journey('The wallet’s Credit Boost page switches leases and leads to the home search', async ({ app }) => {
  await app.signIn();
  await app.open('/wallet?deepLinkTabId=CreditBoost');
  await app.see('$2,050.00');
  await app.press(/^48 Alder Court/);
  await app.press(/^210 Pine Street/, 'radio');
  await app.see('$1,780.00');
  await app.seeNoMore('$2,050.00');
  await app.press(/^Browse homes/);
  await app.seeNoMore('Recent payments');
});

journey('No score is requested for a member who turned it off', async ({ app, page, service }) => {
  const features = [{ feature: 'CREDIT_EDUCATION', subscribed: false }];
  await page.route('**/feature/subscription', (route) => route.fulfill({ json: { features } }));
  await app.signIn();
  await app.open('/rent-reporting');
  await app.see('Your credit score is turned off');
  assert.equal((await service.requests('POST', '/experian/get-credit-score')).length, 0);
});
