import assert from 'node:assert/strict';
import { journey } from '../lib/journey.ts';
import { assertPaidWith, chooseFurther, confirmSsn, lastCode, openFlex, openLivble } from './partner-steps.ts';
import { enterAmount, openRent, pay, readBooks } from './steps.ts';

journey('Venmo is linked in the checkout after a failed try, and pays the rent', async ({ app, page, service }) => {
  await chooseFurther(app, /^Venmo/);
  await app.simulate('Connection fails');
  await app.see('Venmo could not connect your account.');
  await page.getByRole('radio', { name: /^Checking/, checked: true }).waitFor();
  await app.press(/^More ways to pay/);
  await app.press(/^Venmo/, 'radio');
  await app.press('Agree');
  await app.press('Continue');
  await app.see('+250 Zelk Points');
  await pay(app, '$2,140.00');
  await app.see('Issuing reward on this payment...');
  await app.see('Payment submitted');
  await assertPaidWith(service, 'VENMO');
  // The balance doesn't cover the rent, so the backup account pays.
  assert.equal((await readBooks(service)).funds[3101], 9842_16 - 2140_00);
  assert.equal((await service.requests('POST', '/venmo/linked-accounts')).length, 1);
});

journey('A payment that the Venmo balance covers lowers it', async ({ app, service }) => {
  await chooseFurther(app, /^Venmo/);
  await app.press('Agree');
  await app.see(/^Balance \$212\.50/);
  await app.press('Change amount');
  await enterAmount(app, '200');
  await app.press('Save amount');
  await app.press('Continue');
  await pay(app, '$200.00');
  await app.press('Done');
  await app.press('Pay rent');
  await app.see(/^Balance \$12\.50/);
  assert.equal((await readBooks(service)).funds[3101], 9842_16);
});

journey('Afterpay rejects a wrong code, then pays the rent', async ({ app, service }) => {
  // A link that was just made counts, whatever the service says of it.
  await service.changeAnswer('/bnpl/eligibility', { isAfterpayLinked: null });
  await chooseFurther(app, /^Pay \$1,070 now/);
  await app.press('Continue');
  await app.see('Due today*');
  await app.press('Continue');
  await app.press('Link Afterpay');
  await app.fill('Email or phone number', 'Ada@Example.com');
  await app.press('Send code');
  await app.see(/a\*\*\*@example\.com/);
  const code = await lastCode(service);
  await app.fill('Code', code === '000000' ? '111111' : '000000');
  await app.see('That code isn’t right. Check it and try again.');
  await app.fill('Code', code);
  await app.press('Pay $1,070.00 today');
  await app.see('Payment submitted');
  await assertPaidWith(service, 'AFTERPAY');
});

journey('Livble rejects a wrong SSN, splits the rent and takes an installment', async ({ app, service }) => {
  await openLivble(app);
  await confirmSsn(app, '1111');
  await app.see(/don’t match our records/);
  await confirmSsn(app, '6789');
  await app.press(/^4 payments/);
  await app.see('Payment submitted');
  await assertPaidWith(service, 'LIVBLE');
  await app.press('Done');
  await app.see('$1,605.00 left to pay');
  await app.press('Make a payment');
  await app.press('Pay $535.00 now');
  await app.see('$1,070.00 left to pay');
});

journey('A split rent that doesn’t reach the service is sent again', async ({ app, service }) => {
  await openLivble(app);
  await service.refuse('/bnpl/livble/split-rent', { status: 500, code: 'INTERNAL_SERVER_ERROR' });
  await confirmSsn(app, '6789');
  await app.press(/^2 payments/);
  await app.see('We’re confirming your Livble payment');
  await app.see('$1,070.00 left to pay');
  await assertPaidWith(service, 'LIVBLE');
});

journey(
  'Flex, opened from the banner, leaves the checkout as it is when closed, then pays',
  async ({ app, service }) => {
    await openRent(app);
    await app.press(/^Split your rent into 2 payments/);
    await app.press('Continue');
    await openFlex(app, service);
    await app.press('Cancel');
    await app.see('Your property receives');
    await assertPaidWith(service);
    // The phone was verified a moment ago.
    await app.press('Continue with Flex');
    await app.press('Sign up');
    await app.press('Pay with Flex');
    await app.see('Payment submitted');
    await assertPaidWith(service, 'FLEX');
  },
);
