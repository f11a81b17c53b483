import { openCardPage } from '../card/card.ts';
import { openCheck, pauseKitchen } from '../dining/steps.ts';
import { journey } from '../lib/journey.ts';

journey('A card payment counts when the service confirms it with next to nothing', async ({ app, service }) => {
  await openCardPage(app);
  const fields = { paymentId: null, status: null, amount: null, scheduledAt: null };
  await service.changeAnswer('/zelk-card/cards/:cardId/account/payments', fields, { method: 'POST' });
  await app.press('Pay');
  await app.press(/^Other amount/, 'radio');
  await app.fill('Amount', '5.55');
  await app.press('Continue');
  await app.press('Review');
  await app.press('Pay $5.55');
  await app.see('Payment submitted');
});

journey('A check and an order in states that the app doesn’t know stay usable', async ({ app, service }) => {
  await app.signIn();
  await pauseKitchen(app);
  await service.changeAnswer('/*', { checkState: 'IN_REVIEW' });
  await openCheck(app);
  await app.press(/^Pay \$/);
  await app.see('Thanks for dining at Osteria Lina');

  await service.clearFaults();
  await service.changeAnswer('/storefront/orders', { status: 'ON_HOLD' });
  await service.changeAnswer('/storefront/orders/:orderId', { status: 'ON_HOLD' });
  await app.open('/rewards/home-delivery/orders');
  await app.press(/On its way/);
  await app.see('Your order is on its way');
});
