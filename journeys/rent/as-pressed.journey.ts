import assert from 'node:assert/strict';
import { App } from '../lib/app.ts';
import type { ServiceControl } from '../lib/control.ts';
import { journey } from '../lib/journey.ts';
import { chooseMethod, enterAmount, openRent, otherDevice, pay, RENT, readBooks, reviewRent } from './steps.ts';

/** What each payment charged to its method, newest first. */
const chargedCents = async (service: ServiceControl) =>
  (await readBooks(service)).made.map(({ funding, feeCents }) => funding.methodCents + feeCents);

async function reviewAmount(app: App, amount: string, method: RegExp) {
  await app.press('Pay rent');
  await app.press('Change amount');
  await enterAmount(app, amount);
  await app.press('Save amount');
  await chooseMethod(app, method);
}

journey(
  'After a request is lost, another payment charges only what its button says',
  async ({ app, service }) => {
    await openRent(app);
    await reviewRent(app, /^Debit/);
    await service.stop();
    await pay(app, '$2,143.00');
    await app.see('We couldn’t confirm the details');
    await app.press('Got it');
    await service.resume();

    await service.drop(RENT, { times: 'always' });
    await pay(app, '$2,143.00');
    await app.see('Your payment may still be going through');
    await app.checkScreen('rent tab with an open attempt');
    await service.clearFaults();

    await reviewAmount(app, '500', /^Zelk Card/);
    await app.see('Pay $485.00');
    await app.press('Use Zelk Cash', 'switch');
    await pay(app, '$500.00');
    await app.see('An earlier attempt is still pending');
    await app.see(/\$2,143.00 with .*9910/);
    await app.checkScreen('earlier attempt');
    await app.press('Not now');
    assert.deepEqual(await chargedCents(service), []);
    await pay(app, '$500.00');
    await app.press('Continue anyway');
    await app.see('Payment submitted');
    assert.deepEqual(await chargedCents(service), [500_00]);
  },
  { seconds: 240 },
);

journey(
  'The same amount is paid anew once a lost payment has been found',
  async ({ app, page, service }) => {
    await openRent(app);
    await reviewAmount(app, '700', /^Debit/);
    await service.loseAnswer(RENT, { times: 'always' });
    await pay(app, '$703.00');
    await app.read('Your payment went through');
    await service.clearFaults();
    await page.request.put(`${app.url}/-/partner/bank/settlement`, { data: { isAtOnce: true } });

    await reviewAmount(app, '700', /^Debit/);
    await pay(app, '$703.00');
    await app.press('Proceed with payment');
    await app.see('Payment submitted');
    assert.deepEqual(await chargedCents(service), [703_00, 703_00]);
  },
  { seconds: 240 },
);

journey(
  'A review left open in a second window shows what was paid meanwhile',
  async ({ app, page, service }) => {
    await openRent(app);
    await reviewRent(app, /^Debit/);

    const second = new App(await page.context().newPage(), app.url);
    await second.open('/rent');
    await reviewAmount(second, '2000', /^Debit/);
    await pay(second, '$2,003.00');
    await second.see('Payment submitted');
    await second.page.close();

    await pay(app, '$2,143.00');
    await app.see(/^Your balance due changed from \$2,140.00 to \$140.00/);
    await app.checkScreen('changed balance');
    await app.press('Got it');
    // Whoever pays all that is due still does.
    await pay(app, '$143.00');
    await app.see('Payment submitted');
    assert.deepEqual(await chargedCents(service), [143_00, 2003_00]);
  },
  { seconds: 240 },
);

journey(
  'Rent credit that changes during the review changes the button before anything is charged',
  async ({ app, page, service }) => {
    const elsewhere = otherDevice(app, page);
    await openRent(app);
    await reviewAmount(app, '1000', /^Debit/);
    await app.find('Pay $1,003.00').waitFor();
    await elsewhere.buyRentCredit(10_000);
    await pay(app, '$1,003.00');
    await app.see(/^Your total changed from \$1,003.00 to \$948.00/);
    await app.press('Got it');
    await app.find('Pay $948.00').waitFor();

    // The other phone spends the credit.
    await elsewhere.pay(100);
    await pay(app, '$948.00');
    await app.see(/Your total changed from \$948.00 to \$1,003.00/);
    await app.press('Got it');
    await pay(app, '$1,003.00');
    await app.see('Payment submitted');
    await app.see('$1,003.00');
    assert.deepEqual(await chargedCents(service), [1003_00, 45_00]);
  },
  { seconds: 240 },
);

journey(
  'A fee that changes during the review changes the button before anything is charged',
  async ({ app, page, service }) => {
    const feeSchedule = ({ pathname }: URL) => pathname.endsWith(`${RENT}/fee-schedule`);
    await page.route(feeSchedule, async (route) => {
      const current = await (await route.fetch()).text();
      const body = current.replace(/"(feeValue|netFeeAmount|grossFeeAmount)":3\b/g, '"$1":1');
      await route.fulfill({ contentType: 'application/json', body });
    });
    await openRent(app);
    await reviewRent(app, /^Debit/);
    await app.find('Pay $2,141.00').waitFor();

    await page.unroute(feeSchedule);
    await pay(app, '$2,141.00');
    await app.see(/^Your total changed from \$2,141.00 to \$2,143.00/);
    assert.deepEqual(await chargedCents(service), []);
    await app.press('Got it');
    await pay(app, '$2,143.00');
    await app.see('Payment submitted');
    assert.deepEqual(await chargedCents(service), [2143_00]);
  },
  { seconds: 240 },
);

journey(
  'A high payment needs confirming even when it is the balance due, and confirming does not force it',
  async ({ app, page, service }) => {
    await page.route('**/payment/tenant-ledger*', async (route) => {
      await route.fulfill({ json: { ...(await (await route.fetch()).json()), total: 12_000 } });
    });
    await openRent(app);
    await reviewRent(app, /^Debit/);
    await pay(app, '$12,003.00');
    await app.see('You’re making a $12,000.00 rent payment');
    assert.deepEqual(await chargedCents(service), []);
    await app.press('Proceed with $12,000.00 payment');
    await app.see('Payment submitted');
    assert.deepEqual(await chargedCents(service), [12_003_00]);
    assert.doesNotMatch(JSON.stringify(await service.requests('POST', RENT)), /forcePaymentInitiation/);
  },
  { seconds: 240 },
);

journey(
  'A 200 counts as paid unless it says otherwise',
  async ({ app, page }) => {
    await openRent(app);
    await reviewRent(app, /^Debit/);
    let body = '{"status":"Failed"}';
    await page.route(`**${RENT}`, (route) => route.fulfill({ contentType: 'application/json', body }));
    await pay(app, '$2,143.00');
    await app.see('Your payment didn’t go through');

    body = 'null';
    await pay(app, '$2,143.00');
    await app.see('Payment submitted');
  },
  { seconds: 240 },
);
