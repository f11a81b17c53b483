/*
 * Browser journeys that play a member paying, scheduling and automating card payments, then
 * compare the screens with what the local service stored. Actions go through `app`, while
 * `service` refuses requests, loses answers, moves the clock and shows its log and its stored
 * state. A fault is armed just before the press that should meet it, so the order of these lines
 * decides which request it hits. Checks on stored payments matter as much as the texts, since a
 * screen can report success while a payment is missing or doubled.
 */
import assert from 'node:assert/strict';
import { DAY_MS } from '../../core/src/services/time/durations.ts';
import type { Billing } from '../../local-service/subsystems/card/payments.ts';
import { ADA_ID } from '../../local-service/subsystems/start/members.ts';
import type { App } from '../lib/app.ts';
import type { ServiceControl } from '../lib/control.ts';
import { journey } from '../lib/journey.ts';
import { addPurchases, entriesOf, openCardPage } from './card.ts';

const ACCOUNT = '/zelk-card/cards/:cardId/account';
const PAYMENTS = `${ACCOUNT}/payments`;

/**
 * Takes the first billing record whatever its key, which fits a world with a single card account.
 * With no record the result is undefined, hence the `?.` where it is used.
 */
const billingOf = async (service: ServiceControl) =>
  Object.values(await service.world<Record<string, Billing>>('card-payments'))[0];
/**
 * Refused attempts count too, in the order they were sent, so callers can pick a body by its
 * position.
 */
const sentPayments = async (service: ServiceControl) =>
  (await service.requests('POST', PAYMENTS)).map(({ body }) => body as Record<string, unknown>);

/**
 * Stops on the last step, before anything is sent. The amount is typed as a member would write it,
 * so '7' leads to a button that says $7.00.
 */
async function review(app: App, amount: string) {
  await app.press('Pay');
  await app.press(/^Other amount/, 'radio');
  await app.fill('Amount', amount);
  await app.press('Continue');
  await app.press('Review');
}

journey('A repeated card payment goes through only once it is confirmed', async ({ app, service }) => {
  await openCardPage(app);
  await review(app, '5.55');
  // Without `times` the refusal is spent on one request, so pressing the same button again goes
  // through.
  await service.refuse(PAYMENTS, { status: 409, code: 'NOT_NOW' }, { method: 'POST' });
  await app.press('Pay $5.55');
  await app.see('Something went wrong while submitting your payment');
  await app.press('Pay $5.55');
  await app.see('Payment submitted');
  assert.equal(await app.isSeen('Something went wrong'), false);

  // Back leads to the card and not into the steps of the finished payment.
  await app.goBack();
  await review(app, '5.55');
  // The second payment of $5.55 looks like a duplicate, and the app needs the recent payments to
  // ask about it. Failing that read shows that the question is put off until the list loads, not
  // skipped.
  await service.refuse(`${ACCOUNT}/incomplete-payments`, { status: 409, code: 'NOT_NOW', retry: true });
  await app.press('Pay $5.55');
  await app.see('We couldn’t load your recent payments');
  await app.press('Try again');
  await app.see('One time payment');
  await app.checkScreen('the duplicate sheet');
  await app.press('Pay $5.55 anyway');
  await app.see('Payment submitted');

  // Four payments were sent: the one refused with NOT_NOW, which is skipped here, the first that
  // went through, the one stopped as a possible duplicate, and its confirmed repeat.
  const [, first, refused, confirmed] = await sentPayments(service);
  // A new payment needs a new key, or the service could take it for the earlier one. Confirming a
  // duplicate keeps the key of the stopped attempt and adds the flag.
  assert.notEqual(first?.idempotencyKey, refused?.idempotencyKey);
  assert.deepEqual([confirmed?.idempotencyKey, confirmed?.confirmPotentialDuplicate], [refused?.idempotencyKey, true]);
  const entries = await entriesOf(service, /^Zelk Card payment/);
  assert.equal(entries.filter(({ received }) => received.card?.cents === 5_55).length, 2);
});

journey(
  'Going back during a repeated payment still asks about the amount that was pressed',
  async ({ app, service }) => {
    await openCardPage(app);
    await review(app, '5.55');
    await app.press('Pay $5.55');
    await app.press('Done');

    await review(app, '5.55');
    // The promise runs its callback at once, so `release` is the real resolver before the route
    // can use it. The empty function only gives the variable a value until then.
    let release = () => {};
    const held = new Promise<void>((resolve) => {
      release = resolve;
    });
    // Set after the first payment, so that one passes freely. The second waits in the browser
    // until `release()`, which leaves time to walk back and edit the form while it is under way.
    await app.page.route('**/account/payments', (route) => held.then(() => route.continue()));
    await app.press('Pay $5.55');
    await app.press('Back');
    await app.see('Choose a bank account');
    await app.press('Back');
    // The form now says 90, but the pending request is for $5.55. The question that follows must
    // name the amount that was sent, and the stored payments must be 555 cents twice, with no
    // 9000.
    await app.fill('Amount', '90');
    release();
    await app.press('Pay $5.55 anyway');
    await app.see('Payment submitted');
    assert.deepEqual(
      (await billingOf(service))?.payments.map(({ cents }) => cents),
      [5_55, 5_55],
    );
  },
);

journey(
  'The card balance is paid as shown and once, though it changes and the answer is lost',
  async ({ app, service }) => {
    await openCardPage(app);
    await app.press('Pay');
    await app.press(/^Outstanding balance/, 'radio');
    await app.press('Continue');
    await app.press('Review');
    // The purchase comes after the review was opened, so the amount on the button is out of date.
    // The first press has to bring up the new balance instead of paying.
    await addPurchases(app, ADA_ID, 1);
    await app.press(/^Pay \$/);
    await app.see('Your outstanding balance is now');
    await app.press(/^(Got it|Review)/);

    // Read after the notice, so this is the amount the member has agreed to.
    const shown = await app.readButton(/^Pay \$/);
    // The service books the payment but its answer never arrives. The next press repeats the
    // request, and that must not book a second one.
    await service.fault(PAYMENTS, { kind: 'lose-answer', status: 502 }, { method: 'POST' });
    await app.press(/^Pay \$/);
    await app.press('Got it');
    await app.press(/^Pay \$/);
    await app.see('Payment submitted');
    await app.press('Done');
    await app.page.getByTestId('card-summary').getByText('$10,000.00').waitFor();

    // A balance payment is sent without an amount, also in the attempts that didn't succeed.
    assert.ok((await sentPayments(service)).every((body) => !('amount' in body)));
    // Dropping all but the digits turns a label such as "Pay $1,234.56" into 123456, the cents the
    // service stores. A list of one also proves that the repeat added nothing.
    assert.deepEqual(
      (await billingOf(service))?.payments.map(({ cents }) => cents),
      [Number(shown.replace(/\D/g, ''))],
    );
  },
);

journey('A card payment is scheduled, then canceled after a failed try', async ({ app, service }) => {
  await openCardPage(app);
  await review(app, '7');
  await app.press(/^Today/);
  await app.press('Next month');
  // Matches the day in a label that ends like "12, 2031". The 12th of next month exists in any
  // month and lies ahead whatever today is.
  await app.press(/ 12, \d{4}/);
  await app.press('Schedule $7.00');
  await app.see('Payment scheduled');
  // Noon UTC is still the 12th anywhere from UTC−12 to UTC+11, so the day doesn't shift with the
  // member's time zone.
  assert.match(String((await sentPayments(service))[0]?.scheduledAt), /-12T12:00:00\.000Z$/);
  await app.press('Done');

  await app.press('Scheduled payments 1 scheduled');
  // Neither a payment that doesn't name its status nor a wallet that can't be read says anything against it.
  await service.changeAnswer(`${ACCOUNT}/scheduled-payments`, { status: null }, { method: 'GET' });
  await service.refuse('/wallet', { status: 409, code: 'NOT_NOW' }, { times: 'always' });
  await app.reload();
  await app.press(/^\$7\.00/);
  await app.see('Scheduled');
  await app.see('Bank account');
  await service.refuse(`${ACCOUNT}/scheduled-payments/:paymentId`, { status: 409, code: 'NOT_NOW' });
  await app.press('Cancel payment');
  await app.see('Failed to cancel payment. Please try again.');
  await app.press('Cancel payment');
  await app.see('Payment has been canceled');
  await app.see('Nothing scheduled');
  // Canceling keeps the payment on record and changes its status.
  assert.equal((await billingOf(service))?.payments[0]?.status, 'CANCELED');
});

journey('A card payment that was canceled after a lost answer can be scheduled again', async ({ app, service }) => {
  await openCardPage(app);
  await review(app, '7');
  await app.press(/^Today/);
  await app.press('Next month');
  await app.press(/ 12, \d{4}/);
  // The payment gets scheduled although the app hears nothing, so there is something to find and
  // cancel further down.
  await service.fault(PAYMENTS, { kind: 'lose-answer', status: 502 }, { method: 'POST' });
  await app.press('Schedule $7.00');
  await app.press('Got it');
  await app.press('Back');
  await app.see('Choose a bank account');
  await app.press('Back');
  await app.read('Your card payment went through');
  await app.press('You have 1 scheduled payment');
  await app.press(/^\$7\.00/);
  await app.press('Cancel payment');
  await app.see('Nothing scheduled');
  await app.press('Back');

  // The form still holds the amount and the date from before. The first press only tells of the
  // canceled payment; the second one schedules a new one beside it.
  await app.press('Continue');
  await app.press('Review');
  await app.press('Schedule $7.00');
  await app.see('Your earlier payment was canceled');
  await app.press(/^(Got it|Review)/);
  await app.press('Schedule $7.00');
  await app.see('Payment scheduled');
  assert.deepEqual(
    (await billingOf(service))?.payments.map(({ status }) => status),
    ['CANCELED', 'SCHEDULED'],
  );
});

journey('Card autopay is set up and turned off', async ({ app, service }) => {
  await openCardPage(app);
  await app.press('Set up autopay');
  await app.press(/^Statement balance/, 'radio');
  await app.press('Continue');
  await app.press(/^Household/, 'radio');
  await app.press('Review');
  await app.press(/^On the due date/);
  await app.press(/ 22, \d{4}/);
  await app.press('Turn on autopay');
  await app.see('Autopay is set');
  const { amountType, bankAccountId, daysBeforeDue } = (await billingOf(service))?.autopay ?? {};
  // The picked 22nd is stored as a distance to the due date: 3 days before the 25th.
  assert.deepEqual([amountType, bankAccountId, daysBeforeDue], ['STATEMENT_BALANCE', '3102', 3]);

  await app.goBack();
  await app.press(/^Autopay (is on|pays next)/);
  await app.press('Turn off autopay');
  // The flag marks the message as fit for the member, so the screen shows the service's own words.
  await service.refuse(`${ACCOUNT}/autopay`, {
    status: 409,
    code: 'NOT_NOW',
    message: 'Try later',
    humanReadableMessage: true,
  });
  await app.press('Turn off');
  await app.see('Try later');
  // Autopay is removed but the answer is lost. The app must still come to report it as turned off,
  // without a further press.
  await service.fault(`${ACCOUNT}/autopay`, { kind: 'lose-answer', status: 502 }, { method: 'DELETE' });
  await app.press('Turn off');
  await app.see('You turned off autopay');
  await app.see('Set up autopay');
  assert.equal((await billingOf(service))?.autopay, undefined);
});

journey('Card autopay is saved again after a lost answer and a turn-off', async ({ app, service }) => {
  async function turnOn() {
    await app.press('Set up autopay');
    await app.press(/^Minimum payment/, 'radio');
    await app.press('Continue');
    await app.press('Review');
    await app.press('Turn on autopay');
  }
  await openCardPage(app);
  await service.fault(`${ACCOUNT}/autopay`, { kind: 'lose-answer', status: 502 }, { method: 'PUT' });
  await turnOn();
  await app.see('This may still be going through');
  // Leaving the unsure screen for the wallet shows that the lost save did take effect, since
  // autopay can be turned off there.
  await app.open('/wallet');
  await app.press(/^Autopay (is on|pays next)/);
  await app.press('Turn off autopay');
  await app.press('Turn off');
  // The same choices as before must be saved anew, not mistaken for the first attempt, whose
  // result has been turned off since.
  await turnOn();
  await app.see('Autopay is set');
  assert.equal((await billingOf(service))?.autopay?.amountType, 'MINIMUM_PAYMENT_DUE');
});

journey('A frozen card account is restored by a payment', async ({ app, service }) => {
  await addPurchases(app, ADA_ID, 5);
  // Seventy days without a payment freeze the account. The clock moves on from the service's own
  // time, and before the page opens, so the page loads the frozen state.
  await service.setClock(new Date((await service.now()).getTime() + 70 * DAY_MS));
  await openCardPage(app);
  await app.see('Your account is frozen');
  assert.ok(await app.find('Details').isDisabled());
  await app.press('Pay');
  await app.press(/^Minimum payment/, 'radio');
  await app.press('Continue');
  await app.press('Review');
  await app.press(/^Pay \$/);
  await app.press('Done');
  await app.see('We’re restoring your account');
});

journey(
  'A card statement opens as a PDF after a failed download, and the latest is saved',
  async ({ app, service, page }) => {
    await openCardPage(app);
    await app.press('More');
    await app.press('Statements');
    await service.refuse(`${ACCOUNT}/statements/:statementId/document`, { status: 409, code: 'NOT_NOW', retry: true });
    await app.press(/^\w+ \d{4}/);
    await app.see('We couldn’t open this statement');
    await app.press('Try again');
    // A canvas appears once a page of the PDF is being drawn, which says more than an open viewer.
    await page.getByTestId('pdf-viewer').locator('canvas').first().waitFor();
    await app.press('Back');
    // Listening starts before the press and isn't awaited yet. Otherwise the download could begin
    // unnoticed, or the journey would wait for one that nothing has started.
    const download = page.waitForEvent('download');
    await app.press('Save latest statement');
    assert.match((await download).suggestedFilename(), /^Zelk Card statement \d{4}-\d\d\.pdf$/);
  },
);
