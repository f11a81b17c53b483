import assert from 'node:assert/strict';
import type { BillPayHome } from '../../local-service/subsystems/bill-pay/homes.ts';
import { DEV_ID } from '../../local-service/subsystems/start/members.ts';
import type { App } from '../lib/app.ts';
import { journey } from '../lib/journey.ts';
import { cardCharges, openCabin, payWithConsent, pressPay, reviewAmount } from './payee-steps.ts';

const PAYMENTS = '/rpps/payments';

async function addLoan(app: App) {
  await app.press('Pay for a different bill');
  await app.press('Mortgage', 'radio');
  await app.pressDouble('Continue');
  await app.see('How should we pay your lender?');
  await app.press('Continue');
}

async function payMonth(app: App) {
  await app.press('Make a payment');
  await app.press('Monthly payment $1,184.50');
  await app.press('Continue');
  await payWithConsent(app, '$1,184.50');
}

journey(
  'A loan is verified and paid once, although the response is lost',
  async ({ app, service }) => {
    await openCabin(app);
    // Not every lender says how long its loan numbers are.
    await service.changeAnswer('/rpps/billers/:billerId', { loanNumberLength: null, location: null });
    await addLoan(app);
    await app.fill('Search lenders', 'gran');
    await app.press(/^Granite Home Loans/);
    await app.fill(/^Loan number/, '1234567890');
    await app.fill('Confirm loan number', '1234567809');
    await app.press('Verify loan');
    await app.see('The loan numbers don’t match');
    await app.fill('Confirm loan number', '1234567890');
    await app.press('Verify loan');
    await app.see('Your loan is connected');

    await app.press('Make a payment');
    await reviewAmount(app, '900');
    await service.loseAnswer(PAYMENTS, { times: 'always' });
    await payWithConsent(app, '$900.00');
    await app.see('Your payment went through');
    assert.deepEqual(await cardCharges(service), [900_00]);
  },
  { seconds: 240 },
);

journey(
  'A lender payment that never arrived is sent again under the same key, and another like it only after a yes',
  async ({ app, service }) => {
    const keys: (string | undefined)[] = [];
    app.page.on('request', (request) => {
      if (request.url().endsWith(PAYMENTS)) keys.push(request.headers()['idempotency-key']);
    });
    await openCabin(app);
    await service.drop(PAYMENTS, { times: 'always' });
    await payMonth(app);
    await app.see('Your payment may still be going through');
    await service.clearFaults();
    await payMonth(app);
    await app.see('Payment successfully submitted');

    assert.ok(keys.length > 1 && keys[0]);
    assert.equal(new Set(keys).size, 1);
    assert.deepEqual(await cardCharges(service), [1184_50]);

    // The receipt has taken the place of the review and of the form before it.
    await app.goBack();
    await payMonth(app);
    await app.see('Duplicate payment detected');
    await app.see(/to Keystone Loan Servicing is already on its way/);
    assert.deepEqual(await cardCharges(service), [1184_50]);
    await app.press('Yes, confirm & pay');
    await app.see('Payment successfully submitted');
    assert.deepEqual(await cardCharges(service), [1184_50, 1184_50]);
  },
  { seconds: 240 },
);

journey(
  'A lender payment is kept when its identity check is given up, and says what became of its points',
  async ({ app, service }) => {
    await openCabin(app);
    await app.press('Make a payment');
    await app.press('Monthly payment $1,184.50');
    await app.press('Continue');
    await app.press(/^Enter points/);
    await app.fill(/^Points$/, '2000');
    await app.press('Use these points');
    await service.challenge(PAYMENTS, 'REQUEST_TOKEN_REQUIRED', { requestHash: 'held-payment' });
    await payWithConsent(app, '$1,173.50');
    await app.see('Verify it’s you');
    await app.press('Close');
    await app.see('Your 2,000 points are now a credit of $11.00. We’ll use it when you pay.');
    await app.press('Got it');
    await service.clearFaults();
    await pressPay(app, '$1,173.50');
    await app.see('Payment successfully submitted');
    assert.deepEqual(await cardCharges(service), [1173_50]);
  },
  { seconds: 240 },
);

journey(
  'Whoever leaves a lender payment keeps their form, and hears that its answer was lost',
  async ({ app, page }) => {
    const { promise: hasLeft, resolve: leave } = Promise.withResolvers<void>();
    await page.route(`**${PAYMENTS}`, async (route) => {
      await hasLeft;
      await route.abort();
    });
    await openCabin(app);
    const sent = page.waitForRequest(`**${PAYMENTS}`);
    await payMonth(app);
    await sent;
    await page.goBack();
    await app.fill('Amount to pay', '900');
    leave();
    await app.see('Your payment may still be going through');
    assert.equal(await page.getByLabel('Amount to pay').inputValue(), '$900');
  },
  { seconds: 240 },
);

journey(
  'A payment without an answer is looked up at its own home only',
  async ({ app, page, service }) => {
    await page.clock.install();
    await openCabin(app);
    await service.loseAnswer(PAYMENTS, { times: 'always' });
    await service.refuse('/payment/history/:version', { status: 500, code: 'UNAVAILABLE' }, { times: 'always' });
    await payMonth(app);
    await app.see('Your payment may still be going through');

    await app.press(/^Your home/);
    await app.press(/^163 Mill Street/);
    await app.see('We couldn’t load your payments');
    await page.clock.fastForward('03:00');
    await service.clearFaults();
    await app.press('Try again');
    await app.see('Mailed check');
    assert.equal(await app.isSeen('Your payment didn’t go through'), false);
    await app.see(/^It’s for another of your homes/);
    await app.press(/^Your home/);
    await app.press(/^9 Birch Hollow Road/);
    await app.see('Your payment went through');
    assert.deepEqual(await cardCharges(service), [1184_50]);
  },
  { seconds: 240 },
);

journey(
  'Lender autopay survives a lost response, and is turned off',
  async ({ app, service }) => {
    await openCabin(app);
    await app.press(/^Autopay\s*Off/);
    await app.fill('Monthly amount', '100001');
    await app.press('Turn on autopay');
    await app.press('I understand');
    await app.see('The autopay amount exceeds the maximum allowed of $100,000.');
    await app.fill('Monthly amount', '1200');
    await service.loseAnswer('/rpps/autopay', { times: 'always' });
    await app.press('Turn on autopay');
    await app.see('Autopay is on');
    await app.press('Done');

    await app.press(/^Autopay\s*On/);
    await app.see('$1,200.00');
    await app.press('Turn off autopay');
    await app.press('Yes, turn off autopay');
    await app.find(/^Autopay\s*Off/).waitFor();
    assert.deepEqual(await cardCharges(service), []);
  },
  { seconds: 240, phone: { timezoneId: 'Asia/Tokyo' } },
);

journey(
  'Disconnecting one of two loans whose answer is lost removes that one alone',
  async ({ app, service }) => {
    await openCabin(app);
    await addLoan(app);
    await app.press(/^Granite Home Loans/);
    await app.fill(/^Loan number/, '1234567890');
    await app.fill('Confirm loan number', '1234567890');
    await app.press('Verify loan');
    await app.press('Done');
    await app.press(/7890$/, 'tab');
    await app.see('Granite Home Loans');

    await service.loseAnswer('/rpps/loans/:loanId', { times: 'always' });
    await app.press('Disconnect');
    await app.press('Yes, disconnect');
    await app.seeNoMore('Disconnect this way to pay?');
    await app.see('Keystone Loan Servicing');
    const homes = await service.world<Record<string, Record<string, BillPayHome>>>('billPayHomes');
    const loans = Object.values(homes[DEV_ID] ?? {}).flatMap((home) => home.loans);
    assert.deepEqual(
      loans.map(({ billerName }) => billerName),
      ['Keystone Loan Servicing'],
    );
  },
  { seconds: 240 },
);
