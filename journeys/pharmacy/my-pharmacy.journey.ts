/*
 * Covers the pharmacy pages: consent to prescription rewards, the hand-over to a partner's page,
 * repeat orders, and a claim whose outcome is learned from the purchase list. The recurring
 * question is what happens when the member doesn't know whether a request worked. A lost answer
 * means that the service acted, a dropped request that it didn't, and in both cases trying again
 * must end in one order.
 */
import assert from 'node:assert/strict';
import { ADA_ID } from '../../local-service/subsystems/start/members.ts';
import { journey } from '../lib/journey.ts';
import { CLAIM, healthOf, newestEntries } from './steps.ts';

const AUTHORIZATION = '/pharmacy/hipaa-authorization';
const ORDERS = '/pharmacy/orders';

journey(
  'Prescription rewards need an authorization, and the partner takes over a prescription',
  async ({ app, service }) => {
    await app.signIn();
    await app.open('/neighborhood/categories/PHARMACY.CATEGORY');
    await app.press('Earn points on prescriptions', 'switch');
    await app.pressDouble('Enable rewards');
    await app.findReady('Agree').waitFor();
    await app.checkScreen('the authorization');
    await service.refuse(AUTHORIZATION, { status: 500, code: 'INTERNAL_ERROR' }, { method: 'POST' });
    await app.press('Agree');
    await app.see('We couldn’t turn on prescription rewards. Please try again.');
    await app.press('Agree');
    await app.see('You’ll earn points on prescriptions');
    // givenAt is the record of consent: set after agreeing, and undefined again once rewards are
    // turned off.
    assert.ok((await healthOf(service, ADA_ID)).prescriptionRewards.givenAt);
    await app.press('Earn points on prescriptions', 'switch');
    await app.see(/Walgreens stops sharing/);
    // The name can match the switch on the page as well as the one just opened, so the last is
    // clicked.
    await app.find('Earn points on prescriptions', 'switch').last().click();
    await app.see('Prescription rewards turned off');
    assert.equal((await healthOf(service, ADA_ID)).prescriptionRewards.givenAt, undefined);

    // A browser blocks a page that comes too long after the press, and opens it on the next one.
    await app.page.evaluate('window.realOpen = open; window.open = () => null');
    // With open returning null, as it does for a blocked window, the press must end in a message
    // that can be tapped.
    await app.press('Fill Rx');
    await app.see('We couldn’t open the page. Tap to try again.');
    await app.page.evaluate('window.open = realOpen');
    // Listening starts before the press. Started afterwards, it could miss a page that opens at
    // once.
    const opening = app.page.context().waitForEvent('page');
    await app.press(/^We couldn’t open the page/);
    const partner = await opening;
    await partner.getByRole('link', { name: 'Request transfer' }).click();
    await partner.getByRole('link', { name: 'Back to Zelk' }).click();
    await partner.getByText('You’re back at Zelk').waitFor();
  },
);

journey('Eligible items are ordered again once, though the answer was lost', async ({ app, service }) => {
  await app.signIn();
  await app.open('/pharmacy/purchases');
  await app.press(/^Order again from/);
  await app.press(/^First Aid Kit/, 'checkbox');
  await app.press('Continue with $18.99');
  await service.loseAnswer(ORDERS, { times: 'always', method: 'POST' });
  // The double click tries to send the order twice while no answer comes back.
  await app.findReady('Order for $18.99').dblclick();
  await app.press('Got it');
  await service.clearFaults();
  await app.press('Order for $18.99');
  await app.see('Order placed');
  await app.press('Done');
  await app.find('Nearby', 'tab').waitFor();

  // The second order's request never arrives, and its receipt shows once another try does.
  await app.open('/pharmacy/purchases');
  await app.press(/^Order again from/);
  await app.press('Continue with $18.99');
  // Unlike the lost answer above, a dropped request leaves no order behind, so the later press has
  // to place it.
  await service.drop(ORDERS, { times: 'always', method: 'POST' });
  await app.press('Order for $18.99');
  await app.press('Got it');
  await service.clearFaults();
  await app.press('Order for $18.99');
  await app.see('Order placed');

  // Two orders were meant and each was tried more than once. Exactly two entries of $18.99 show
  // that no attempt was doubled or lost.
  const placed = ['Walgreens', -18_99];
  assert.deepEqual(await newestEntries(service, ADA_ID, 2), [placed, placed]);
  const { orders } = await healthOf(service, ADA_ID);
  assert.deepEqual(
    orders.map(({ totalCents }) => totalCents),
    [18_99, 18_99],
  );
  const tracked: string = await app.page.evaluate('JSON.stringify(globalThis.recordedAnalytics.records())');
  assert.doesNotMatch(tracked, /Pain Relief|First Aid|18\.99/);
});

journey('The list of purchases tells what became of a claim whose answer was lost', async ({ app, service }) => {
  await app.signIn();
  await app.open('/pharmacy/purchases');
  await app.press('Reimburse $30.48');
  await app.press('I agree to the reimbursement terms', 'checkbox');
  // This fault isn't lifted later, so the list has to find out what became of the claim without a
  // clean answer to it.
  await service.loseAnswer(CLAIM, { times: 'always' });
  await app.press('Reimburse $30.48');
  await app.press('Got it');
  await app.press('Close');
  await app.see('Your reimbursement went through');
  assert.equal((await healthOf(service, ADA_ID)).claims.at(-1)?.amountCents, 30_48);
});
