import assert from 'node:assert/strict';
import { DEV_ID } from '../../local-service/subsystems/start/members.ts';
import { journey } from '../lib/journey.ts';
import { readBooks } from '../rent/steps.ts';
import { enterCode } from '../sign-in/steps.ts';
import { confirmSsn } from './portal-steps.ts';

journey(
  'A home with no way to pay connects by one-time code, waits for its deposits, then pays with points and a card',
  async ({ app, service }) => {
    await app.signIn(DEV_ID);
    await app.press('Rent', 'tab');
    await app.press('Disconnect');
    await app.press('Yes, disconnect');
    await app.see('Earn points on this home');
    await app.press('Set up payments');
    await app.press('Rent', 'radio');
    await app.press('Continue');
    await app.press(/^Online portal/, 'radio');
    await app.press('Continue');
    await app.press('tenants.keyline.example');
    await app.press('Continue');
    await app.fill('Username', 'draman');
    await app.press('Log in with one-time code');
    await confirmSsn(app);
    await app.press('Continue in the background');

    await app.see("We're retrieving your current balance");
    await app.see('Enter your one-time code');
    await enterCode(app, service, 'SMS');
    await app.see('Microdeposit verification required');
    assert.equal(await app.find('Make a payment').count(), 0);
    assert.equal((await service.requests('POST', '/bill-pay/connection')).length, 0);

    await service.setClock(new Date((await service.now()).getTime() + 3 * 60_000));
    await app.press('Make a payment');
    await app.press(/^Checking ••••/);
    await app.press(/^Zelk Card/, 'radio');
    await app.see('Only with your Zelk Card');
    await app.press(/^Zelk Card ••••/);
    await app.press(/^Everyday Visa/, 'radio');
    // The slider is off until it is known how many points the payment takes.
    await app.see('of 6,420 points');
    await app.find('Points to use', 'slider').press('End');
    await app.see('6,420');
    const payButton = app.find(/^Pay \$1,7[0-5]/);
    const total = (await payButton.innerText()).replace(/\D/g, '');
    await payButton.click();
    await app.see('Payment successfully submitted');
    const [payment] = (await readBooks(service, DEV_ID)).made;
    assert.ok(payment && payment.funding.creditCents > 0);
    assert.equal(payment.funding.methodCents + payment.feeCents, Number(total));
    await app.see(((payment.amountCents + payment.feeCents) / 100).toLocaleString('en-US'));
  },
  { seconds: 240 },
);

journey('A home or wallet that couldn’t be loaded isn’t taken for a missing one', async ({ app, service }) => {
  const refusal = { status: 500, code: 'SYSTEM_ERROR' };
  await app.signIn(DEV_ID);
  await service.refuse('/resident/unit', refusal, { times: 'always' });
  await app.open('/rent/bill-pay');
  await app.see('We couldn’t load your home');
  await service.clearFaults();
  await app.press('Try again');
  await app.find('Rent', 'radio').waitFor();

  await service.refuse('/wallet', refusal, { times: 'always' });
  await app.open('/rent');
  await app.press('Make a payment');
  await app.see('Pay by check');
  assert.equal(await app.isSeen('Checks need a Zelk Card'), false);
});
