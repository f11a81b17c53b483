import assert from 'node:assert/strict';
import { BEN_ID } from '../../local-service/subsystems/start/members.ts';
import { journey } from '../lib/journey.ts';
import { chooseMethod, enterAmount, openRent, pay, payFromBank, RENT, readBooks } from './steps.ts';

journey(
  'An amount that can’t be paid is refused with its reason, and nothing is stored',
  async ({ app, service }) => {
    await openRent(app);
    await app.press('Pay rent');
    await app.press('Change amount');
    for (const [amount, reason] of [
      ['0.99', 'Payments must be at least $1'],
      ['100000.01', 'Payments cannot be greater than $100,000'],
    ] as const) {
      await enterAmount(app, amount);
      await app.press('Save amount');
      await app.see(reason);
    }
    await app.press('Back');
    await app.see('$2,140.00');

    // More than is due: the member is asked once more, and can go back.
    await app.press('Change amount');
    await enterAmount(app, '2200');
    await app.press('Save amount');
    await app.press('Continue');
    await pay(app, '$2,200.00');
    await app.see('You’re paying more than your balance due');
    await app.checkScreen('overpayment');
    await app.press('Go back');
    assert.equal((await service.requests('POST', RENT)).length, 0);
    await pay(app, '$2,200.00');
    await app.press('Proceed with payment');
    await app.see('Payment submitted');
    assert.deepEqual(
      (await readBooks(service)).made.map(({ amountCents }) => amountCents),
      [2200_00],
    );
  },
  { seconds: 240 },
);

journey(
  'A strict property takes exactly what is due',
  async ({ app, service }) => {
    await openRent(app, BEN_ID);
    await app.press('Pay rent');
    await app.see('$1,500.00');
    assert.equal(await app.isSeen('Change amount'), false);
    await app.press('Continue');
    await app.see('$1.95');
    await app.see('12 Harbor Lane, 2A');
    await pay(app, '$1,501.95');
    await app.see('Payment submitted');
    const [payment] = (await readBooks(service, BEN_ID)).made;
    assert.deepEqual([payment?.amountCents, payment?.feeCents], [1500_00, 1_95]);
    await app.press('Done');
    // This property hears of a payment only when it arrives; the member sees it all the same.
    await app.see('$1,500.00 is on its way to your property');
  },
  { seconds: 240 },
);

journey('A part of the balance is paid from the Rent tab', async ({ app, service }) => {
  await openRent(app);
  await app.press('Pay another amount');
  await enterAmount(app, '500');
  await app.press('Continue');
  await chooseMethod(app, /^Checking/);
  await payFromBank(app, '$500.00');
  await app.see('Payment submitted');
  const { made } = await readBooks(service);
  assert.deepEqual(
    made.map(({ amountCents }) => amountCents),
    [500_00],
  );
  await app.press('Done');
  await app.see('$500.00 is on its way to your property');
});
