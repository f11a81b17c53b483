import assert from 'node:assert/strict';
import type { Autopay } from '../../local-service/subsystems/autopay/world.ts';
import { DEV_ID } from '../../local-service/subsystems/start/members.ts';
import { currentHome, openRentTab } from '../home/steps.ts';
import type { App } from '../lib/app.ts';
import type { ServiceControl } from '../lib/control.ts';
import { journey } from '../lib/journey.ts';
import { cardCharges, openCabin, pressPay, reviewAmount } from './payee-steps.ts';

const RENT = '/payment/rent';

async function startCheck(app: App) {
  await openRentTab(app, DEV_ID);
  await app.press('Make a payment');
}

async function readAutopay(service: ServiceControl) {
  const { byUnit } = await service.world<{ byUnit: Record<string, Autopay> }>('autopay');
  return byUnit[(await currentHome(service, DEV_ID))?.uuid ?? ''];
}

async function turnOnAutopay(app: App) {
  await openRentTab(app, DEV_ID);
  await app.press(/^Autopay for check/);
  await app.fill('Monthly amount', '1650');
  await app.press('Turn on autopay');
  await app.find(/^Autopay for check\s*On/).waitFor();
}

journey(
  'A check is sent by FedEx to a changed address',
  async ({ app, service }) => {
    await startCheck(app);
    await app.press(/^Rosa Petrakis/);
    await app.press(/^Mail to/);
    await app.fill('Street address', 'PO Box 12');
    await app.press(/^FedEx 2-day/, 'radio');
    await app.press('Continue');
    await app.see('FedEx does not deliver to PO boxes');
    await app.fill('Street address', '20 Water Street');
    await app.pressDouble('Continue');
    await app.press('Confirm');

    await app.fill('Amount to pay', '0.99');
    await app.press('Continue');
    await app.see('Payments must be at least $1');
    await reviewAmount(app, '1650');
    await app.see('authorize Zelk to charge your Zelk Card');
    assert.equal(await app.isSeen('from your bank account'), false);
    // The receipt then says what was reviewed.
    await service.changeAnswer(RENT, { feeCents: null, chargedCents: null });
    await pressPay(app, '$1,669.95');
    await app.see('Payment successfully submitted');
    await app.see('$1,669.95');
    await app.press('Done');
    await app.press('Payment history');
    await app.press(/^Rent, 163 Mill Street 3R/);
    await app.see('Check created');

    assert.deepEqual(await cardCharges(service), [1669_95]);
    assert.equal((await currentHome(service, DEV_ID))?.landlord?.address?.lineOne, '20 Water Street');
  },
  { seconds: 240 },
);

journey(
  'Neither a check nor its autopay goes by FedEx to a PO box',
  async ({ app, service }) => {
    const address = { lineOne: 'PO Box 12', city: 'Brooklyn', state: 'NY', zip: '11201' };
    const landlord = { name: 'Rosa Petrakis', address, checkMailType: 'FEDEX_TWO_DAY' };
    await service.changeAnswer('/resident/unit', { landlord });
    await startCheck(app);
    await reviewAmount(app, '1650');
    await pressPay(app, '$1,669.95');
    await app.see('FedEx does not deliver to PO boxes');
    await app.open('/rent/check/autopay');
    await app.fill('Monthly amount', '1650');
    await app.press('Turn on autopay');
    await app.see('FedEx does not deliver to PO boxes');
    assert.deepEqual(await cardCharges(service), []);
    assert.notEqual((await readAutopay(service))?.isOn, true);
  },
  { seconds: 240 },
);

journey(
  'A check whose response is lost is mailed once, and a second one needs a confirmation',
  async ({ app, service }) => {
    await startCheck(app);
    await reviewAmount(app, '1650');
    await service.loseAnswer(RENT, { times: 'always' });
    await pressPay(app, '$1,650.00');
    await app.read('Your payment went through');
    assert.deepEqual(await cardCharges(service), [1650_00]);

    await service.clearFaults();
    await app.press('Make a payment');
    await reviewAmount(app, '1650');
    await pressPay(app, '$1,650.00');
    await app.see('A check for $1,650.00 is already on its way');
    assert.deepEqual(await cardCharges(service), [1650_00]);
  },
  { seconds: 240 },
);

journey(
  'A reload during a check payment leads to its outcome, not back to the form',
  async ({ app, service }) => {
    await startCheck(app);
    await reviewAmount(app, '1650');
    await service.delay(RENT, 2000);
    const sent = app.page.waitForRequest((request) => request.url().endsWith(RENT));
    await pressPay(app, '$1,650.00');
    await sent;
    await app.reload();
    await app.see('Your payment went through');
    assert.deepEqual(await cardCharges(service), [1650_00]);
  },
  { seconds: 240 },
);

journey(
  'Check autopay is turned on, warns of an extra payment and is turned off',
  async ({ app, service }) => {
    await turnOnAutopay(app);

    await app.press('Make a payment');
    await reviewAmount(app, '50');
    await pressPay(app, '$50.00');
    await app.press('Make an extra payment');
    await app.press('Done');

    await app.press(/^Autopay for check/);
    await app.press('Turn off autopay');
    await app.press('Yes, turn it off');
    await app.find(/^Autopay for check\s*Off/).waitFor();
    assert.deepEqual(await cardCharges(service), [50_00]);
  },
  { seconds: 240 },
);

journey(
  'A changed check autopay keeps its points',
  async ({ app, service }) => {
    await turnOnAutopay(app);
    await app.open('/rent/autopay');
    await app.press('Change points');
    await app.fill('Points', '1000');
    await app.press('Save points');
    await app.see('1,000 points each month');

    await app.open('/rent/check/autopay');
    await app.fill('Monthly amount', '1700');
    await app.press('Save changes');
    await app.see('Autopay updated');
    const { amountCents, points } = (await readAutopay(service)) ?? {};
    assert.deepEqual({ amountCents, points }, { amountCents: 1700_00, points: 1000 });
  },
  { seconds: 240 },
);

journey(
  'Disconnecting checks turns off their autopay',
  async ({ app, service }) => {
    await turnOnAutopay(app);
    await app.press('Disconnect');
    await app.press('Yes, disconnect');
    await app.see('Earn points on this home');

    assert.equal((await readAutopay(service))?.isOn, false);
  },
  { seconds: 240 },
);

journey(
  'A home offers checks only once its payee is saved',
  async ({ app, service }) => {
    await openCabin(app);
    // What the member saves counts even if the service doesn't send it back with the home.
    await service.changeAnswer('/resident/unit', { landlord: null });
    await app.open('/rent/check/payee');
    await app.fill('Payable to', 'Birch Hollow HOA');
    await app.press('Continue');
    await app.press('Use my address');
    await app.press('Continue');
    const address = { 'Street address': '1 Main Street', City: 'Kingston', State: 'NY', 'ZIP code': '00000' };
    for (const [label, text] of Object.entries(address)) await app.fill(new RegExp(`^${label}$`), text);
    await app.press('Continue');
    await app.press('Confirm');
    await app.see('We couldn’t find that mailing address');
    assert.deepEqual(await service.requests('PUT', '/unit/:unitUuid/checkout-settings/:kind'), []);

    await app.press(/^Mail to/);
    await app.fill('ZIP code', '12401');
    await app.press('Continue');
    await app.press('Confirm');
    await app.arriveAt('/rent');
    await app.see('Birch Hollow HOA');
    await app.find(/^Autopay for check/).waitFor();
  },
  { seconds: 240 },
);
