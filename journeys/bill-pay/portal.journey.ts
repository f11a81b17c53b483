import assert from 'node:assert/strict';
import type { VirtualAccount } from '../../core/src/features/virtual-account/requests.ts';
import { DEV_ID } from '../../local-service/subsystems/start/members.ts';
import { App } from '../lib/app.ts';
import { journey } from '../lib/journey.ts';
import { readBooks } from '../rent/steps.ts';
import { enterCode } from '../sign-in/steps.ts';
import {
  confirmSsn,
  connectPortal,
  finishConnecting,
  logIn,
  openPortalChoice,
  PORTAL_PASSWORD,
  PORTAL_PAYMENTS,
} from './portal-steps.ts';

const DISCONNECT_FAILED = 'We couldn’t disconnect this';
const LONG = { seconds: 240 };

journey(
  'A renter gets past a refused address and a wrong login, connects the portal and pays through it',
  async ({ app, service }) => {
    await openPortalChoice(app);
    await app.press('Continue');
    await app.see('Required');
    for (const url of ['https://Venmo.com/rosa', 'classic.keyline.example']) {
      await app.fill('Payment portal URL', url);
      await app.press('Continue');
      await app.see("This site isn't supported");
      await app.press('Try another address');
      await app.seeNoMore("This site isn't supported");
    }
    await app.fill('Payment portal URL', ' https://residents.porchlight.example/login ');
    await app.press('Continue');
    await app.page.locator('[data-fs-class=fs-mask] input[type=password]').waitFor();
    await logIn(app, 'wrong');
    await confirmSsn(app);
    await app.see('Your portal didn’t accept that login');
    await logIn(app, PORTAL_PASSWORD);
    await app.see('Enter your one-time code');
    await app.fill('Code', '000000');
    await app.see('That code didn’t work');
    await finishConnecting(app, service);

    const [, login] = await service.requests('POST', '/bill-pay/connection');
    assert.deepEqual(login?.body, {
      url: 'https://residents.porchlight.example/login',
      username: 'draman',
      password: '[masked]',
      address: '163 Mill Street, 3R, Brooklyn, NY, 11201',
      source_id: 'source-porchlight',
    });
    const kept = [await service.world('portalConnections'), await app.page.evaluate('JSON.stringify(localStorage)')];
    assert.ok(!JSON.stringify(kept).includes(PORTAL_PASSWORD));

    await app.press('Make a payment');
    await app.find('Pay $1,714.35').waitFor();
    await app.findReady('Pay $1,714.35').dblclick();
    await app.see('Payment successfully submitted');
    await app.see('$1,714.35');
    await app.press('Done');
    await app.see('Payment of $1,712.40 processing');
    await app.see('Paid with Zelk');
    const { made, funds } = await readBooks(service, DEV_ID);
    assert.equal(made.length, 1);
    assert.equal(funds[3401], 5_273_08 - 1_714_35);
    // The rewards call it by the same name as the Rent tab.
    await app.open('/rewards/activity');
    await app.see(made[0]?.description ?? '');
  },
  LONG,
);

journey(
  'Too many wrong codes at a refresh lead to a new login, a lost payment answer pays once, and the portal can go',
  async ({ app, service }) => {
    await connectPortal(app, service, 'my.stoopside.example');
    await app.press('Refresh');
    for (let wrongCodes = 1; wrongCodes < 5; wrongCodes += 1) {
      await app.fill('Code', '000000');
      await app.see('That code didn’t work');
    }
    await app.fill('Code', '000000');
    await app.seeNoMore('Enter your one-time code');
    await app.see('That was too many wrong codes');
    await app.press('Log in again');
    await logIn(app, PORTAL_PASSWORD);
    await finishConnecting(app, service);

    await app.press('Refresh');
    await app.see('Enter your one-time code');
    await enterCode(app, service, 'SMS');
    await app.seeNoMore('Enter your one-time code');

    await app.press('Make a payment');
    await app.press('Change amount');
    await app.fill('Amount to pay', '0.99');
    await app.press('Save amount');
    await app.see('Payments must be at least $1');
    await app.fill('Amount to pay', '6000');
    await app.press('Save amount');
    await app.press('Pay $6,001.95');
    await app.see('There isn’t enough money in this account.');
    await app.press('Change amount');
    await app.fill('Amount to pay', '500');
    await app.press('Save amount');
    await service.loseAnswer(PORTAL_PAYMENTS, { times: 'always' });
    await app.press('Pay $501.95');
    await app.see('Your payment went through');
    await app.see('$1,212.40');
    assert.equal((await readBooks(service, DEV_ID)).made.length, 1);

    await service.refuse('/bill-pay/connection', { status: 409, code: 'NOT_NOW' }, { method: 'DELETE' });
    await app.press('Disconnect');
    await app.press('Yes, disconnect');
    await app.see(DISCONNECT_FAILED);
    await app.press('Keep it');
    await app.press('Disconnect');
    await app.see('Disconnect this way to pay?');
    await app.seeNoMore(DISCONNECT_FAILED);
    await app.press('Yes, disconnect');
    await app.see('Mailed check');
    assert.deepEqual(await service.world('portalConnections'), []);
  },
  LONG,
);

journey(
  'A portal balance that was paid in another window is not paid again',
  async ({ app, service }) => {
    await connectPortal(app, service);
    await app.press('Make a payment');
    await app.find('Pay $1,714.35').waitFor();

    const other = new App(await app.page.context().newPage(), app.url);
    await other.open(app.path);
    await other.find('Pay $1,714.35').waitFor();
    await app.press('Pay $1,714.35');
    // Whoever leaves once the payment is accepted misses its receipt, but still hears of it.
    await app.see('Issuing reward on this payment...');
    await app.goBack();
    await app.see('Your payment was submitted');

    await other.press('Pay $1,714.35');
    await other.see('Your balance due changed from $1,712.40 to $0.00.');
    await other.find('Enter an amount').waitFor();
    assert.equal((await readBooks(service, DEV_ID)).made.length, 1);
  },
  LONG,
);

journey(
  'A renter gets account numbers for a card, and a failed change of method is taken back',
  async ({ app, service }) => {
    await openPortalChoice(app);
    await app.press('Use account numbers instead');
    // No review will say it: the landlord draws each payment.
    await app.press(/^Everyday Visa.*3% fee per payment/, 'radio');
    await app.press('Continue');
    await app.press('Show routing number');
    await confirmSsn(app);
    await app.fill('Billing ZIP code', '11201');
    await app.press('Confirm card');
    await app.see('000000518');
    await app.seeNoMore('Billing ZIP code');
    await app.press('Done');
    await app.see('Your Zelk account');

    await service.refuse('/virtual-account', { status: 422, code: 'INVALID_BANK_ACCOUNT' }, { method: 'PATCH' });
    await app.press(/^Everyday Visa/);
    await app.press(/^Checking/, 'radio');
    await app.see('Failed to update payment method');
    await app.press(/^Everyday Visa/);
    await app.press(/^Checking/, 'radio');
    await app.press('Switch to Zelk Card');
    await app.seeNoMore('Switch to Zelk Card');
    await app.press(/^Pay with points/);
    await app.fill('Points', '1000');
    await app.press('Save points');
    await app.see('1,000 points on each payment');
    const accountNumber = await app.page
      .getByText(/^77\d{10}$/)
      .filter({ visible: true })
      .innerText();
    const data = { accountNumber, amountCents: 300_00, payee: 'Mill Street LLC' };
    await app.page.request.post(`${app.url}/-/partner/bank/debits`, { data });
    await app.reload();
    await app.see('Payment of $300.00 processing');
    await app.find(/^Zelk Card ••••/).waitFor();
    assert.equal((await readBooks(service, DEV_ID)).made[0]?.pointsUsed, 1000);

    await app.press('Use Zelk Cash', 'switch');
    await app
      .find('Use Zelk Cash', 'switch')
      .and(app.page.locator('[aria-checked=true]:not([aria-disabled=true])'))
      .waitFor();
    const accounts = await service.world<Record<string, Record<string, VirtualAccount>>>('virtualAccounts');
    const [account] = Object.values(accounts[DEV_ID] ?? {});
    assert.equal(account?.useZelkCash, true);
  },
  LONG,
);

journey(
  'A portal that refuses the login after the member went on says so on the Rent tab',
  async ({ app, service }) => {
    await openPortalChoice(app);
    await app.press('residents.porchlight.example');
    await app.press('Continue');
    await logIn(app, 'wrong');
    await confirmSsn(app);
    await app.press('Continue in the background');
    await app.see('Your portal didn’t accept that login');
    await app.press('Try again');
    await logIn(app, PORTAL_PASSWORD);
    await finishConnecting(app, service);
    const logins = await service.requests('POST', '/bill-pay/connection');
    const sources = logins.map(({ body }) => (body as { source_id?: string }).source_id);
    assert.deepEqual(sources, ['source-porchlight', 'source-porchlight']);
  },
);

journey(
  'A portal that is still being connected stays with the home when the member goes back',
  async ({ app, service }) => {
    await openPortalChoice(app);
    await app.press('residents.porchlight.example');
    await app.press('Continue');
    await logIn(app, PORTAL_PASSWORD);
    await confirmSsn(app);
    await app.see('Enter your one-time code');
    await enterCode(app, service, 'SMS');
    await app.see('Syncing your charges');
    await app.press('Back');
    await app.see('Keep this portal');
    await app.open('/rent');
    await app.see('Water and trash');
  },
);
