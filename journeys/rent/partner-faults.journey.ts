import assert from 'node:assert/strict';
import { journey } from '../lib/journey.ts';
import { assertPaidWith, chooseFurther, confirmSsn, lastCode, openFlex, openLivble } from './partner-steps.ts';
import { enterAmount, otherDevice, readBooks } from './steps.ts';

const FLEX = /^Split your rent into 2 payments/;
const FLEX_PAYMENTS = '/flex/payments';
const SETTLEMENTS = '/livble/settlements';

journey('Flex pays what is due at the press, and the receipt says the same', async ({ app, page, service }) => {
  const other = otherDevice(app, page);
  await chooseFurther(app, FLEX);
  await app.press('Continue');
  await app.see('Your property receives');
  await other.pay(500);
  await app.press('Continue with Flex');
  await app.see('Your balance due is $1,640.00, so we’ve updated this payment.');
  await openFlex(app, service);
  await app.press('Sign up');
  await service.loseAnswer(FLEX_PAYMENTS);
  await app.findReady('Pay with Flex').dblclick();
  await app.see('Payment submitted');
  await app.see('$1,640.00');
  assert.deepEqual(
    (await readBooks(service)).made.map(({ amountCents }) => amountCents),
    [1640_00, 500_00],
  );
});

journey(
  'A Flex payment that is refused or never confirmed is no success, and is not made twice',
  async ({ app, service }) => {
    await chooseFurther(app, FLEX);
    await app.press('Continue');
    await openFlex(app, service);
    await app.press('Sign up');
    await service.refuse(FLEX_PAYMENTS, { status: 500, code: 'INTERNAL_SERVER_ERROR' }, { times: 'always' });
    await app.press('Pay with Flex');
    await app.see('Something went wrong');
    await app.find('Close').last().click();
    await app.see('You’re signed up for Flex');
    await assertPaidWith(service);

    await service.clearFaults();
    await service.loseAnswer(FLEX_PAYMENTS, { times: 'always' });
    await app.press('Done');
    await app.press('Pay rent');
    await app.press(/^More ways to pay/);
    await app.press(FLEX, 'radio');
    await app.press('Continue');
    await app.press('Continue with Flex');
    await app.press('Pay with Flex');
    await app.see('Something went wrong');
    await app.find('Close').last().click();
    await app.press('Continue with Flex');
    await app.see(/^There’s nothing left to pay/);
    await assertPaidWith(service, 'FLEX');
  },
);

journey('Livble splits nothing that was paid while its plans were on screen', async ({ app, page, service }) => {
  const other = otherDevice(app, page);
  await openLivble(app);
  await confirmSsn(app, '6789');
  await app.see('Choose your plan');
  await other.pay(2140);
  await app.press(/^4 payments/);
  await app.see('Livble ran into a problem. Please try again.');
  await app.press('Continue with Livble');
  await app.see(/^There’s nothing left to pay/);
  await assertPaidWith(service, 'BANK_ACCOUNT');
});

journey(
  'Livble splits a rent once, though its answers are lost and the report is held up',
  async ({ app, service }) => {
    await chooseFurther(app, /^Pay as low as/);
    await app.press('Continue');
    await app.press('Change amount');
    await enterAmount(app, '1000');
    await app.press('Save amount');
    await app.see('$1,000.00');
    await service.loseAnswer(SETTLEMENTS, { times: 'always' });
    await app.press('Continue with Livble');
    await confirmSsn(app, '6789');
    await app.press(/^4 payments/);
    await app.see('Livble ran into a problem. Please try again.');

    await service.clearFaults();
    await service.drop('/bnpl/livble/split-rent', { times: 'always' });
    await app.press('Continue with Livble');
    await confirmSsn(app, '6789');
    await app.press(/^4 payments/);
    await app.see('We’re confirming your Livble payment');
    await app.reload();
    await app.press('Pay rent');
    await app.see('Pay with');
    await app.see('We’re confirming your Livble payment');

    await service.clearFaults();
    await app.seeNoMore('We’re confirming your Livble payment');
    assert.deepEqual(
      (await readBooks(service)).made.map(({ amountCents }) => amountCents),
      [1000_00],
    );
    const { sessions } = await service.world<{ sessions: { settlement?: { id: string } }[] }>('payOverTime');
    assert.equal(new Set(sessions.map(({ settlement }) => settlement?.id)).size, 1);
  },
);

journey('Afterpay sends nothing for a balance that changed under the review', async ({ app, page, service }) => {
  const other = otherDevice(app, page);
  await chooseFurther(app, /^Pay \$1,070 now/);
  await app.press('Continue');
  await app.see('Due today*');
  await app.press('Continue');
  await app.press('Link Afterpay');
  await app.fill('Email or phone number', 'ada@example.com');
  await app.press('Send code');
  await app.find('Code', 'textbox').waitFor();
  await app.fill('Code', await lastCode(service));
  await other.pay(140);
  await app.press('Pay $1,070.00 today');
  await app.see(/Your balance due is \$2,000\.00/);
  assert.deepEqual(await service.requests('POST', '/bnpl/afterpay/payments'), []);
  await app.see('Pay $1,000.00 today');
});
