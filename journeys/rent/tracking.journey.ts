/*
 * Journeys through what comes after a payment: the ledger and history, checks, invoices and failed
 * card payments that are retried, covered or canceled. They act through the app and then look into
 * the service's world for funds and the state of debits, since a friendly screen alone doesn't
 * prove that money moved once. Faults and delays are set before the press they should hit. The
 * last one turns on an outage flag before the member signs in.
 */
import assert from 'node:assert/strict';
import type { Tracked } from '../../local-service/subsystems/rent/past-payments.ts';
import { ADA_ID, BEN_ID, CORA_ID, DEV_ID } from '../../local-service/subsystems/start/members.ts';
import type { Accounts } from '../../local-service/subsystems/wallet/accounts.ts';
import type { App } from '../lib/app.ts';
import type { ServiceControl } from '../lib/control.ts';
import { journey } from '../lib/journey.ts';
import { letPaymentsArrive, openRent, otherDevice, readBooks, reviewRent } from './steps.ts';

const LONG = { seconds: 240 };

/**
 * The first of the member's tracked payments, or undefined when there are none. Journeys that use
 * it rely on the payment in question being first.
 */
const tracked = async (service: ServiceControl, memberId: string) =>
  Object.values((await service.world<Record<string, Record<string, Tracked>>>('trackedPayments'))[memberId] ?? {})[0];

/**
 * In cents; undefined when the member or the account is unknown.
 */
const fundsOf = async (service: ServiceControl, memberId: string, accountId: number) =>
  (await service.world<Record<string, Accounts>>('accounts'))[memberId]?.funds[accountId];

/**
 * Unlike openRent, this doesn't wait for “Balance due”, which the outage screen leaves out.
 */
async function openRentTab(app: App, memberId: string) {
  await app.signIn(memberId);
  await app.press('Rent', 'tab');
}

journey(
  'A member reads the ledger, exports the history and looks at a cashed check',
  async ({ app }) => {
    await openRent(app);
    await app.press('See all');
    await app.press(/^Resident ledger/);
    await app.press(/^Water and parking/);
    await app.press('Done');
    await app.press('Back');

    await app.press('Download PDF');
    await app.see(/All Payments between/);
    await app.goBack();

    await app.press(/^Not completed/);
    await app.press(/Returned/);
    await app.see('Returned by your bank');

    // Opened by its address, so the check's screen must load without the history having led to it.
    await app.open('/rent/checks/check-7128');
    await app.press('Front of check');
    await app.find('Front of check', 'img').waitFor();
  },
  LONG,
);

journey(
  'A mailed check is canceled in two steps, and comes back when the service refuses',
  async ({ app, service }) => {
    // Runs the whole way from the first press, because after a refusal the member has to start
    // over.
    const cancel = async () => {
      await app.press('Cancel check');
      await app.see(/the shipping fees are not refundable/);
      await app.press('Continue with cancellation');
      await app.see('You must notify recipient of cancellation');
      await app.press('Complete cancellation');
    };
    await openRent(app, BEN_ID);
    await app.press(/^Final rent, Pier Street/);
    await app.press('Track check');

    // Refuses one request; the second round of cancel then gets through.
    await service.refuse('/check/:checkId/cancellation', { status: 409, code: 'TOO_LATE' });
    await cancel();
    await app.see('We couldn’t cancel this check. Please try again.');
    // The canceled state must not stay on screen once the service has said no.
    await app.seeNoMore('Check canceled');

    await cancel();
    await app.see('Your check was canceled');
    await app.see('Check canceled');
    // The $960.00 of the check comes back: $4,120.75 becomes $5,080.75. Shipping fees aren't part
    // of it.
    assert.equal(await fundsOf(service, BEN_ID, 3201), 4_120_75 + 960_00);
  },
  LONG,
);

journey(
  'A photographed check pays the rent once, after a blurry photo is retaken',
  async ({ app, page, service }) => {
    const elsewhere = otherDevice(app, page);
    // Good for photos after the first one. The first is taken by hand below, because it also has
    // to press Allow.
    const photograph = async (side: RegExp) => {
      await app.press(side);
      await app.press('Use a sample check');
    };
    await openRent(app);
    await app.press('Pay by check');
    // With an empty amount, scanning is held back by a prompt, which must be gone before the
    // amount is filled in.
    await app.fill('Amount to pay', '');
    await app.press('Scan check');
    await app.press('Enter amount');
    await app.seeNoMore('Enter amount before sending check');
    await app.fill('Amount to pay', '500');
    await app.press('Scan check');

    await app.press(/^Back of check/);
    await app.press('Allow');
    await app.press('Use a sample check');
    await app.press(/^Front of check/);
    await app.simulate('Photo is blurry');
    await app.see(/The front of your check is blurry/);
    // Both sides have a photo by now, yet a blurry one doesn't count, so the check can't be sent.
    assert.equal(await app.find('Submit $500.00 check').isDisabled(), true);
    await photograph(/^Front of check/);
    // Paid between the photos and the submission, which makes the balance on this screen out of
    // date by $100.00.
    await elsewhere.pay(100);
    await app.press('Submit $500.00 check');
    await app.see(/^Your balance due changed from \$2,140.00 to \$2,040.00/);
    await app.press('Got it');
    // The notice only informs and submits nothing, so the member presses again; the photos are
    // still there.
    await app.press('Submit $500.00 check');
    await app.see('Check submitted');
    await app.press('Done');
    // The check for $500.00 and the other phone's $100.00 together.
    await app.see('$600.00 is on its way to your property');

    await app.press('Pay by check');
    await app.fill('Amount to pay', '500');
    await app.press('Scan check');
    await photograph(/^Back of check/);
    await app.press(/^Front of check/);
    await app.simulate('Same check as last time');
    await app.press('Submit $500.00 check');
    await app.see('This check has already been submitted.');
    // Newest first: the check, then the other phone's payment. The check that was photographed
    // twice has added nothing.
    assert.deepEqual(
      (await readBooks(service)).made.map(({ amountCents }) => amountCents),
      [500_00, 100_00],
    );
  },
  LONG,
);

journey(
  'An invoice is paid once, after a refusal and a double press',
  async ({ app, service }) => {
    const payment = '/invoices/:invoiceId/payment';
    await openRentTab(app, DEV_ID);
    await app.press('Settle now');
    await app.see('Select a housing payment to settle:');
    await app.press('Continue');
    // The refusal is meant for the first press alone, and the form must remain usable after it.
    await service.refuse(payment, { status: 422, code: 'DECLINED' });
    await app.press('Pay now');
    await app.see('We couldn’t submit your payment. Please try again.');

    // The delay keeps the first request running while the second press of the double click lands,
    // which is when a double payment could happen.
    await service.delay(payment, 1000);
    await app.findReady('Pay now').dblclick();
    await app.see('Payment submitted');
    await app.press('Close');
    await app.see('Your invoice payment is processing');
    // One request was refused and one came from the double click. A third would mean that both
    // clicks had been sent.
    assert.equal((await service.requests('POST', payment)).length, 2);
    assert.equal(await fundsOf(service, DEV_ID, 3401), 5_273_08 - 205_00);

    // A link can't make up a receipt.
    await app.open('/rent/invoices/paid?invoice=1&paymentMethod=1');
    // Arriving at the rent tab shows that the receipt isn't built from the numbers in the address.
    await app.arriveAt('/rent');
  },
  LONG,
);

journey(
  'A failed card payment is retried',
  async ({ app, service }) => {
    await openRentTab(app, CORA_ID);
    await app.press('Resolve now');
    await app.see('Action required: 1 card balance payment failed');
    // The digits are left open because the countdown keeps running.
    await app.see(/Re-trying payment in \d\d : \d\d : \d\d/);
    await app.press('Continue');
    await app.see('What would you like to do?');
    await app.press('Continue');
    await app.press('Retry payment');
    await app.see('A fee may apply if retry is unsuccessful');
    await app.press('I understand and wish to proceed', 'checkbox');
    await service.refuse('/payment/:paymentId/retry', { status: 422, code: 'DECLINED' });
    await app.press('Confirm retry');
    await app.see('Unable to retry payment. Please try again.');
    // The consent given before the refusal still holds, so the checkbox isn't pressed again.
    await app.press('Confirm retry');
    await app.see('Retry succeeded');
    // $18,406.52 less $640.00, taken once although Confirm retry was pressed twice.
    assert.equal(await fundsOf(service, CORA_ID, 3301), 18_406_52 - 640_00);
  },
  LONG,
);

journey(
  'A failed card payment is resolved by paying the card',
  async ({ app, page, service }) => {
    // Settlement at once is switched on before paying, so that the payment has arrived by the time
    // the bank returns it.
    await letPaymentsArrive(app);
    await openRent(app);
    await reviewRent(app, /^Zelk/);
    await app.press(/^Pay \$/);
    await app.press('Done');
    await page.request.post(`${app.url}/-/partner/bank/returns`, { data: { memberId: ADA_ID } });
    await app.open('/rent');
    await app.see('A payment needs your attention');
    // Read after the return and before the card is paid, so that the difference at the end is the
    // card payment alone.
    const before = (await fundsOf(service, ADA_ID, 3101)) ?? 0;

    await app.press('Wallet', 'tab');
    await app.press('Pay');
    await app.press(/^Outstanding balance/, 'radio');
    await app.press('Continue');
    await app.press('Review');
    // The amount is read off the button before the press, as the button goes away with its screen.
    const shown = await app.readButton(/^Pay \$/);
    await app.press(/^Pay \$/);
    await app.press('Done');
    await app.press('Rent', 'tab');
    await app.seeNoMore('A payment needs your attention');
    // Nobody retried the debit; paying the card's balance is what covered it.
    assert.equal((await tracked(service, ADA_ID))?.failedDebits.at(-1)?.state, 'COVERED');
    // Dropping all but the digits turns the label into cents: “Pay $1,234.56” would give 123456.
    // This needs a label with two decimals.
    assert.equal(await fundsOf(service, ADA_ID, 3101), before - Number(shown.replace(/\D/g, '')));
  },
  LONG,
);

journey(
  'A failed card payment is canceled',
  async ({ app, service }) => {
    await openRentTab(app, CORA_ID);
    await app.press(/^HOA dues/);
    await app.press('Resolve payment');
    await app.press('Cancel the payment', 'radio');
    await app.press('Continue');
    await app.press('Cancel payment');
    await app.press('Confirm & cancel');
    await app.see('Payment reversed');
    assert.equal((await tracked(service, CORA_ID))?.failedDebits[0]?.state, 'REVERSED');
    // The same $18,406.52 that the retry journey starts from: canceling debits nothing.
    assert.equal(await fundsOf(service, CORA_ID, 3301), 18_406_52);
  },
  LONG,
);

journey(
  'An old app is asked to update during an outage',
  async ({ app, page }) => {
    // The payload carries its JSON as text, so the value is turned into a string here and once
    // more with the request. The minimum version is set far too high for the app to meet.
    const value = JSON.stringify({ minAppVersion: '999.0.0', outagePayments: ['inn-rent'] });
    await page.request.put(`${app.url}/-/flags/api/admin/flags/app.is-payment-outage-enabled`, {
      data: { enabled: true, variant: { name: 'outage', enabled: true, payload: { type: 'json', value } } },
    });
    await openRentTab(app, ADA_ID);
    await app.see('Update your app to continue making payments.');
    await app.find('Update now').waitFor();
    // Checked last, when the update screen is known to stand; earlier, the balance might merely
    // not have loaded.
    assert.equal(await app.isSeen('Balance due'), false);
  },
  LONG,
);
