import assert from 'node:assert/strict';
import type { Autopay } from '../../local-service/subsystems/autopay/world.ts';
import { ADA_ID, BEN_ID } from '../../local-service/subsystems/start/members.ts';
import type { App } from '../lib/app.ts';
import type { ServiceControl } from '../lib/control.ts';
import { journey } from '../lib/journey.ts';
import { openRent, readBooks } from '../rent/steps.ts';

const CORVANTA = '/property/rentals/autopay';
const SHARE = 'Your share (%)';

async function storedAutopay(service: ServiceControl, memberId = ADA_ID) {
  const { byUnit } = await service.world<{ byUnit: Record<string, Autopay> }>('autopay');
  return Object.values(byUnit).find((autopay) => autopay.memberId === memberId && autopay.isOn);
}

/** Up to a month later, which a session doesn't outlast. */
async function returnOnRunDay(app: App, service: ServiceControl, memberId = ADA_ID) {
  const { nextRun } = (await storedAutopay(service, memberId)) ?? {};
  await service.setClock(`${nextRun}T17:00:00Z`);
  await app.signIn(memberId);
}

const setRoommates = (app: App, data: object[]) =>
  app.page.request.put(`${app.url}/-/partner/property/households/${ADA_ID}/autopay`, { data });

async function chooseMethod(app: App, current: RegExp, next: RegExp) {
  await app.press(current);
  await app.press(next, 'radio');
}

journey('A member completes a roommate’s split and turns it off again', async ({ app, service }) => {
  await openRent(app);
  await app.press(/^Autopay\s*Off/);
  await app.see('• Noor Haddad has set their autopay to 40%');
  assert.equal(await app.isSeen('Fixed amount'), false);

  await app.fill(SHARE, '61');
  await app.press('Turn on autopay');
  await app.see('Maximum 60% available');
  assert.equal(await app.page.getByLabel(SHARE).inputValue(), '61');
  assert.equal((await service.requests('POST', CORVANTA)).length, 0);

  await app.fill(SHARE, '35');
  await app.press('Turn on autopay');
  await app.see('Waiting on your household');
  await app.see("The remaining 25% of your unit's balance is required for autopay to run");

  await app.press('Change autopay');
  await app.fill(SHARE, '60');
  await app.see('You can now enroll in autopay fully');
  await app.press('Save changes');
  await app.see('Autopay on');
  const { percent, accountId, day } = (await storedAutopay(service)) ?? {};
  assert.deepEqual({ percent, accountId, day }, { percent: 60, accountId: 3101, day: 1 });

  await service.refuse('/payment/autopay/:id', { status: 409, code: 'NOT_NOW' });
  await app.press('Turn off autopay');
  await app.see(/Turning off your portion will deactivate it for all residents/);
  await app.press('Yes, turn it off');
  await app.see('Something went wrong while deleting your Autopay. Please try again');
  await app.seeNoMore('Turn off autopay?');
  await app.press('Turn off autopay');
  await app.press('Yes, turn it off');
  await app.see('Successfully turned off autopay');
  await app.find(/^Autopay\s*Off/).waitFor();
  assert.equal(await storedAutopay(service), undefined);
});

journey('Autopay with points pays the rent once when its day has come', async ({ app, service }) => {
  await openRent(app, BEN_ID);
  await app.press(/^Autopay\s*On/);
  await app.press('Change points');
  await app.fill('Points', '1000');
  await app.press('Save points');
  await app.see('1,000 points each month');

  await app.press('Change autopay');
  await app.press(/^Payment day/);
  await app.press('3rd', 'radio');
  await app.checkScreen('autopay days');
  await app.press('Done');
  await app.press('Save changes');
  await app.see('Your autopay was updated');

  await returnOnRunDay(app, service, BEN_ID);
  await app.open('/rent');
  await app.see('Balance due');
  const { made } = await readBooks(service, BEN_ID);
  const runs = made.filter(({ isAutoPay }) => isAutoPay);
  assert.deepEqual(
    runs.map(({ amountCents, pointsUsed, madeAt }) => [amountCents, pointsUsed, madeAt.slice(8, 10)]),
    [[1500_00, 1000, '03']],
  );
});

journey('A fixed autopay survives a lost response and says why its run failed', async ({ app, service }) => {
  await setRoommates(app, []);
  await openRent(app);
  await app.press(/^Autopay\s*Off/);
  await chooseMethod(app, /^Checking/, /^Household/);
  await app.press('Fixed amount', 'radio');
  await app.fill('Monthly amount', '100000.01');
  await app.see(/^The autopay amount exceeds the maximum allowed of \$100,000/);
  await app.fill('Monthly amount', '900.50');
  await service.loseAnswer(CORVANTA, { method: 'POST' });
  await app.press('Turn on autopay');
  await app.see('Autopay is on');
  await app.see('$900.50');

  await returnOnRunDay(app, service);
  await app.open('/rent/autopay');
  await app.see(/^There isn’t enough money in this account/);
  await app.see('48 Alder Court, 5B');
  assert.equal((await readBooks(service)).funds[3102], 312_40);

  await app.press('See all');
  await app.press('Turn off');
  await app.press('Yes, turn it off');
  await app.see('You have no autopays');

  await app.open('/rent/payments');
  await app.press(/\$900\.50/);
  await app.see(/Nothing was charged\.$/);
});

journey('Removing a bank account names the autopay that it pays, which then asks for another', async ({ app }) => {
  const said: string[] = [];
  app.page.on('dialog', (dialog) => {
    said.push(dialog.message());
    void dialog.accept();
  });
  await setRoommates(app, []);
  await openRent(app);
  await app.press(/^Autopay\s*Off/);
  await chooseMethod(app, /^Checking/, /^Household/);
  await app.press('Turn on autopay');
  await app.see('Autopay is on');

  await app.open('/wallet');
  await app.press('Accounts', 'tab');
  await app.press(/^Household/);
  await app.press('Remove account');
  await app.find(/^Household/).waitFor({ state: 'hidden' });
  assert.match(said.join(), /It still pays for:\n• Rent autopay to Alder Court · Next on \w+ 1\n/);
  await app.press('Rent', 'tab');
  await app.find(/^Autopay\s*Needs a payment method/).waitFor();
});

journey('An autopay that can’t be loaded doesn’t read as off', async ({ app, service }) => {
  await service.refuse('/payment/autopay', { status: 500, code: 'INTERNAL_ERROR' }, { times: 100 });
  await openRent(app, BEN_ID);
  await app.press(/^Autopay\s*Couldn’t load/);
  await app.see('We couldn’t load your autopay');
  await service.clearFaults();
  await app.press('Try again');
  await app.see('Autopay on');
});

journey('Only what the service holds counts as saved or turned off', async ({ app, service, page }) => {
  await openRent(app, BEN_ID);
  await app.press(/^Autopay\s*On/);
  await app.press('Change autopay');
  await app.press(/^Payment day/);
  await app.press('3rd', 'radio');
  await app.press('Done');
  await page.route('**/payment/autopay', (route) =>
    route.request().method() === 'GET' ? route.fallback() : route.fulfill({ json: { status: 'FAILED' } }),
  );
  await app.press('Save changes');
  await app.see(/^We couldn’t confirm that your autopay was saved/);
  await page.unroute('**/payment/autopay');
  assert.equal((await storedAutopay(service, BEN_ID))?.day, 1);
  await app.press('Save changes');
  await app.see('3rd of each month');

  await service.fault('/payment/autopay/:id', { kind: 'lose-answer', status: 504 });
  await app.press('Turn off autopay');
  await app.press('Yes, turn it off');
  await app.see('Successfully turned off autopay');
  await app.find(/^Autopay\s*Off/).waitFor();
});

journey(
  'The next payment follows the service’s clock and skips a month that is paid',
  async ({ app, service }) => {
    await service.setClock('2031-03-01T04:50:00Z');
    await setRoommates(app, []);
    await openRent(app);
    await app.press(/^Autopay\s*Off/);
    // It is still February 28 in New York.
    await app.see('Next payment on March 1, 2031');
    await app.press('Turn on autopay');
    await app.see('Next payment March 1');

    await service.setClock('2031-03-02T17:00:00Z');
    await app.open('/rent/autopay');
    await app.see('Next payment April 1');
    await app.press('Change autopay');
    await app.press(/^Payment day/);
    await app.press('5th', 'radio');
    await app.press('Done');
    await app.see('Next payment on April 5, 2031');
    await app.press('Save changes');
    await app.see('Next payment April 5');
    assert.equal((await storedAutopay(service))?.nextRun, '2031-04-05');
  },
  { phone: { timezoneId: 'Asia/Tokyo' } },
);
