import assert from 'node:assert/strict';
import { journey } from '../lib/journey.ts';
import { openRent, otherDevice, readBooks } from './steps.ts';

journey(
  'A member cancels a payment on its way, and reports one that they didn’t make',
  async ({ app, service, page }) => {
    const device = otherDevice(app, page);
    await openRent(app);
    const { funds } = await readBooks(service);
    await device.pay(200);
    await app.reload();
    await app.press('See all');
    await app.press(/\$200\.00/);
    await app.press('Cancel payment');
    await service.refuse('/payment/:paymentId/cancellation', { status: 409, code: 'TOO_LATE' });
    await app.press('Yes, cancel payment');
    await app.see('We couldn’t cancel this payment. Please try again.');
    await app.press('Cancel payment');
    await app.press('Yes, cancel payment');
    await app.see('Your payment was canceled');
    await app.see('Payment canceled');
    await app.see('Refund');
    const canceled = await readBooks(service);
    assert.deepEqual(
      canceled.made.map(({ status }) => status),
      ['CANCELED'],
    );
    assert.deepEqual(canceled.funds, funds);

    await app.press('Back');
    await app.press(/\+250 pts/);
    await app.press('I didn’t make this payment');
    await app.press('Report payment');
    await app.see(/You told us that you didn’t make this payment/);
    await app.seeNoMore('I didn’t make this payment');
  },
);
