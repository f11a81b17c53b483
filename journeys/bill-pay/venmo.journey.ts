import assert from 'node:assert/strict';
import { DEV_ID } from '../../local-service/subsystems/start/members.ts';
import { openRentTab } from '../home/steps.ts';
import type { App } from '../lib/app.ts';
import { journey } from '../lib/journey.ts';
import { cardCharges, payWithConsent, pressPay, reviewAmount } from './payee-steps.ts';

const PAYMENTS = '/venmo/payments';

async function linkVenmo(app: App) {
  await openRentTab(app, DEV_ID);
  await app.press('Pay another way');
  await app.press(/Venmo/, 'radio');
  await app.press('Continue');
  await app.press('Link Venmo');
  await app.press('Agree');
  await app.see('Who are you paying?');
}

/** A pressed notification opens another screen over the checkout. */
async function lookAtCards(app: App) {
  await app.page.evaluate(() => {
    localStorage.setItem('push.pressed', '{"url":"zelkrewards://wallet/card/choose"}');
    dispatchEvent(new Event('storage'));
  });
  await app.see('You already have a Zelk Card.');
}

async function uploadLease(app: App) {
  const choosing = app.page.waitForEvent('filechooser');
  await app.press('Choose a PDF');
  await (await choosing).setFiles({ name: 'lease.pdf', mimeType: 'application/pdf', buffer: Buffer.from('%PDF-1.4') });
}

journey(
  'Rent goes to a phone contact by Venmo once the lease is uploaded, with points bought once',
  async ({ app, service }) => {
    await linkVenmo(app);
    await app.press('Use my contacts');
    await app.press('Allow');
    await app.fill('Search', '5550186');
    await app.seeNoMore('Amara Singh');
    await app.press(/^Nikos Petrakis/);
    await app.press('Yes, continue');
    await app.fill('Note (optional)', 'January rent');
    await reviewAmount(app, '1650');
    await app.press(/^Enter points/);
    await app.fill(/^Points$/, '2000');
    await app.press('Use these points');
    await app.find('Pay $1,639.00').waitFor();
    await lookAtCards(app);
    await app.goBack();

    await payWithConsent(app, '$1,639.00');
    await app.see('Upload your lease');
    await service.refuse('/uploads/:id', { status: 403, code: 'SIGNATURE_EXPIRED' });
    await uploadLease(app);
    await app.see('Failed to upload lease document. Please try again.');
    assert.deepEqual(await cardCharges(service), []);

    await uploadLease(app);
    await app.see('Lease uploaded');
    await pressPay(app, '$1,639.00');
    await app.see('Your landlord should be able to see the deposit immediately.');
    await app.see('Nikos Petrakis • (718) 555-0186');
    await app.press('Done');
    await app.press('Payment history');
    await app.press(/^January rent/);
    await app.see('Payment delivered');
    assert.deepEqual(await cardCharges(service), [1639_00]);
  },
  { seconds: 300 },
);

journey(
  'A Venmo payment to a new recipient is sent once, although its response is lost',
  async ({ app, service }) => {
    await linkVenmo(app);
    await app.press(/^Add a recipient/);
    await app.fill('Name', 'Mill Street LLC');
    await app.fill('Username, phone or email', 'mill-street');
    await app.pressDouble('Continue');
    await app.see('@mill-street');
    await app.press('Yes, continue');
    const autopay = { status: 'ACTIVE', amount: 1650, paymentDayOfMonth: 20 };
    await service.changeAnswer('/payment/autopay', autopay);
    await reviewAmount(app, '180');
    await pressPay(app, '$180.00');
    await app.press('Make an extra payment');
    await app.press('I understand');
    await uploadLease(app);
    await app.see('Lease uploaded');
    await service.loseAnswer(PAYMENTS, { times: 'always' });
    await pressPay(app, '$180.00');
    await app.see('Your payment went through');
    assert.deepEqual(await cardCharges(service), [180_00]);
  },
  { seconds: 240, phone: { timezoneId: 'America/Los_Angeles' } },
);
