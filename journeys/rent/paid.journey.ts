import assert from 'node:assert/strict';
import { journey } from '../lib/journey.ts';
import {
  chooseMethod,
  enterAmount,
  letPaymentsArrive,
  openRent,
  pay,
  payFromBank,
  RENT,
  readBooks,
  reviewRent,
} from './steps.ts';

journey(
  'Rent is paid from a bank account, and everything shows it at once',
  async ({ app, service }) => {
    await openRent(app);
    await app.see('$2,140.00');
    await reviewRent(app, /^Checking/);
    await app.see('+250 Zelk Points');
    await payFromBank(app, '$2,140.00');
    await app.see('Submitting your payment of $2,140.00...');
    await app.see('Issuing reward on this payment...');
    await app.see('Reporting this payment to build your credit...');
    await app.see('Payment submitted');
    await app.see('+250 Zelk Points once it arrives');

    const { made, funds, balance } = await readBooks(service);
    assert.equal(made.length, 1);
    const { amountCents, feeCents, status, bankAccountId } = made[0] ?? {};
    assert.deepEqual(
      { amountCents, feeCents, status, bankAccountId },
      {
        amountCents: 2140_00,
        feeCents: 0,
        status: 'PENDING',
        bankAccountId: 3101,
      },
    );
    assert.deepEqual([funds[3101], balance], [9842_16 - 2140_00, 2140_00]);

    await app.press('Done');
    await app.see('$2,140.00 is on its way to your property');
    await app.see('January rent');
    await app.press('See all');
    await app.see('Payment history');
    await app.see('Processing');
    await app.press('Back');

    // Days later it has arrived: nothing is due, and the points are there.
    await letPaymentsArrive(app);
    await app.reload();
    await app.see('You have no outstanding charges at this time.');
    await app.press('For you', 'tab');
    await app.see('24,430');
    assert.equal((await readBooks(service)).balance, 0);

    // The property takes more, so another amount can still be paid.
    await app.press('Rent', 'tab');
    await app.press('Pay another amount');
    await enterAmount(app, '100');
    await app.press('Continue');
    await chooseMethod(app, /^Checking/);
    await pay(app, '$100.00');
    await app.see('You’re paying more than your balance due');
    await app.press('Proceed with payment');
    await app.see('Payment submitted');
    const books = await readBooks(service);
    assert.deepEqual([books.made.length, books.balance], [2, -100_00]);
    assert.equal((await service.requests('POST', RENT)).length, 2);
  },
  { seconds: 240 },
);

journey(
  'Points, Zelk Cash and the program’s card pay one rent together',
  async ({ app, service }) => {
    await openRent(app);
    await reviewRent(app, /^Zelk Card/);
    await app.see('+500 Zelk Points');
    await app.press('Use Zelk Cash', 'switch');
    await app.see('Pay $2,140.00');
    await app.press('Use Zelk Cash', 'switch');
    await app.press(/^Enter points/);
    await app.fill('Points', '500');
    await app.see('Minimum points payment is 1000 points');
    await app.fill('Points', '30000');
    await app.see('You have 24,180 points available');
    await app.fill('Points', '10000');
    await app.see('$55.00 off this payment');
    await app.press('Use these points');
    await pay(app, '$2,070.00');
    await app.see('Payment submitted');
    const [payment] = (await readBooks(service)).made;
    assert.deepEqual(payment?.funding, { pointsCents: 55_00, creditCents: 0, cashCents: 15_00, methodCents: 2070_00 });
    assert.deepEqual([payment?.pointsUsed, payment?.pointsEarned], [10_000, 500]);
  },
  { seconds: 240 },
);
