/*
 * Journeys about payments that are followed up under awkward conditions: answers that get lost or
 * come late, a clock that moves while a sheet is open, another home being selected. Faults are set
 * on the service just ahead of the press they are meant for, and the outcome is read from the
 * screen and, where money or requests matter, from the service's own records. The last journey
 * follows a Livble payment to its installments.
 */
import assert from 'node:assert/strict';
import { DAY_MS } from '../../core/src/services/time/durations.ts';
import { ADA_ID, BEN_ID, CORA_ID, DEV_ID } from '../../local-service/subsystems/start/members.ts';
import type { Accounts } from '../../local-service/subsystems/wallet/accounts.ts';
import { openRentTab } from '../home/steps.ts';
import type { ServiceControl } from '../lib/control.ts';
import { journey } from '../lib/journey.ts';
import { confirmSsn, openLivble } from './partner-steps.ts';
import { letPaymentsArrive, openRent, otherDevice } from './steps.ts';

const LONG = { seconds: 240 };

/**
 * Undefined for a member the service holds no accounts for, hence the optional chaining where it
 * is used.
 */
const accountsOf = async (service: ServiceControl, memberId: string) =>
  (await service.world<Record<string, Accounts>>('accounts'))[memberId];

journey(
  'A retry from another bank debits it once, although the answer is lost',
  async ({ app, page, service }) => {
    const phone = otherDevice(app, page);
    await openRent(app);
    // Paid by card from the other phone, then settled, then returned by the bank: in that order it
    // leaves a failed payment for the app to resolve.
    await phone.pay(200, { creditCardId: 2101, creditCardIssuer: 'CARDLESS' });
    await letPaymentsArrive(app);
    await page.request.post(`${app.url}/-/partner/bank/returns`, { data: { memberId: ADA_ID } });

    await app.open('/rent/payments/failed');
    await app.press('Continue');
    await app.see('What would you like to do?');
    await app.press('Continue');
    await app.press(/^Household/, 'radio');
    await app.press('Retry payment');
    await app.see(/from Checking to Household\. .* your Household ending in 6650\./);
    await app.press('I understand and wish to proceed', 'checkbox');
    // With “always”, asking again doesn't help the app either; it has to find out in another way
    // that the retry went through.
    await service.loseAnswer('/payment/:paymentId/retry', { times: 'always' });
    await app.press('Confirm retry');
    await app.press('Got it');
    await app.see('Nothing to resolve');

    const accounts = await accountsOf(service, ADA_ID);
    // Household went from $312.40 to $112.40, so the $200.00 was taken once. Checking, the account
    // the retry moved away from, is compared too, to show that it wasn't debited in its place.
    assert.deepEqual([accounts?.funds[3101], accounts?.funds[3102]], [9_842_16, 312_40 - 200_00]);
    // After the retry, Household is the default account.
    assert.equal(accounts?.wallet.bankAccounts.find(({ defaultAccount }) => defaultAccount)?.id, 3102);
  },
  LONG,
);

journey(
  'A check that is mailed while its cancel sheet is open isn’t canceled on the old terms',
  async ({ app, service }) => {
    await openRent(app, BEN_ID);
    await app.press('Pay with cash');
    await app.see('Resident code');
    await app.press('Got it');

    // The present is kept so that it can be put back while the sheet is open. Two and a half days
    // earlier the check isn't mailed yet, and the sheet opens with the terms for a full refund.
    const now = await service.now();
    await service.setClock(new Date(now.getTime() - 2.5 * DAY_MS));
    // The check's steps say the same.
    await service.changeAnswer('/check/:checkId/check-tracking-history', { isMailed: null, isCashed: null });
    await app.press(/^Final rent, Pier Street/);
    await app.press('Track check');
    await app.press('Cancel check');
    await app.see(/You will receive a full refund/);
    // From here on the check counts as mailed, while the sheet still promises the full refund.
    await service.setClock(now);
    await app.press('Cancel check payment');
    await app.see(/This check was just mailed/);
    await app.press('Got it');
    // The old terms never reached the service as a cancellation. Opening the sheet again shows the
    // new ones.
    assert.deepEqual(await service.requests('POST', '/check/:checkId/cancellation'), []);
    await app.press('Cancel check');
    await app.see(/the shipping fees are not refundable/);
  },
  LONG,
);

journey(
  'An invoice whose answer is lost shows as processing and can’t be paid again',
  async ({ app, service }) => {
    await openRentTab(app, DEV_ID);
    await app.press('Settle now');
    await app.press('Continue');
    // The service takes the payment, but the app never hears so. It must neither call this a
    // failure nor offer the button again.
    await service.loseAnswer('/invoices/:invoiceId/payment', { times: 'always' });
    await app.press('Pay now');
    await app.press('Got it');
    await app.see('Your payment for this invoice is processing.');
    assert.equal(await app.find('Pay now').count(), 0);
    // $5,273.08 less one payment of $205.00 leaves $5,068.08.
    assert.equal((await accountsOf(service, DEV_ID))?.funds[3401], 5_273_08 - 205_00);
  },
  LONG,
);

journey(
  'Whoever leaves an invoice while it is being paid keeps the form they went on to',
  async ({ app, page, service }) => {
    const payment = '/invoices/:invoiceId/payment';
    await openRentTab(app, DEV_ID);
    await app.press('Settle now');
    await app.press('Continue');
    await service.delay(payment, 3000);
    // Listening starts before the press, so the answer can't be missed. It is awaited further
    // down, once the member is busy with another form.
    const answer = page.waitForResponse((response) => /\/invoices\/[^/]+\/payment$/.test(response.url()));
    await app.press('Pay now');
    await app.press('Back');
    await app.press('Back');
    await app.press('Make a payment');
    await app.fill('Amount to pay', '1650');
    // The late answer comes in while the amount is being typed. If it moved the member to a
    // receipt, the next press wouldn't lead to the review of this form.
    await answer;
    await app.press('Continue');
    await app.see('Review & Pay');
  },
  LONG,
);

journey(
  'A failed payment can be resolved whichever home is selected',
  async ({ app }) => {
    await openRentTab(app, CORA_ID);
    await app.see('A payment needs your attention');
    await app.press(/^Your home/);
    // The selected home changes after the notice has appeared, and the notice must still lead to
    // the failed payment.
    await app.press(/^214 Juniper Row/);
    await app.see('Balance due');
    await app.press('Resolve now');
    await app.see(/^Action required/);
  },
  LONG,
);

journey(
  'A Livble payment shows its installments with their due dates',
  async ({ app, page }) => {
    await openLivble(app);
    await confirmSsn(app, '6789');
    await app.press(/^4 payments/);
    await app.see('Payment submitted');
    await app.open('/rent/payments');
    // Waiting and pressing start together, because a wait begun after the press could miss the
    // response.
    const [account] = await Promise.all([page.waitForResponse(/bnpl\/livble\/account/), app.press(/Livble/)]);
    await app.see('Payment details');
    // The rent of $2,140.00 in 4 payments makes $535.00 each; with the first one paid, $1,605.00
    // is left.
    await app.see('$1,605.00 left to pay');
    const { installments } = (await account.json()).livbleServicingDetails;
    // The date is formatted inside the page, so that the browser's time zone decides the day, as
    // it does for the app. In another zone the same moment can fall on a neighboring day.
    const day = await page.evaluate(
      (dueAt) => new Date(dueAt).toLocaleDateString('en-US', { month: 'short', day: 'numeric' }),
      installments.at(-1).dueAt as string,
    );
    await app.see(`Due ${day}`);
  },
  LONG,
);
