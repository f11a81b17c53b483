import { openCardPage } from '../card/card.ts';
import { openCheck, pauseKitchen } from '../dining/steps.ts';
import { CLAIMS, openMyHome } from '../home/lease-steps.ts';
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

journey('A claim, a deposit and a booking count without the record of them', async ({ app, service }) => {
  await openMyHome(app);
  for (const path of [CLAIMS, '/residential/escrow/accounts/:accountId/deposits', '/experience-bookings']) {
    await service.changeAnswer(path, { id: null, bundle: null, shares: null }, { method: 'POST' });
  }
  await app.press(/^Awards/);
  await app.press(/^Referral Offer/);
  await app.press('$60 off rent', 'radio');
  await app.press('Deposit award');
  await app.see('Award deposited');
  await app.see('$60 off rent');
  await app.press('Done');

  await app.press(/^2,500 points for your household/);
  await app.press('Continue');
  await app.press(/studio\.test/, 'radio');
  await app.press('Deposit 2,500 points');
  await app.see('Points deposited');
  await app.see('Noor Haddad');

  await app.open('/experiences/jazz-in-the-round');
  await app.press('1 guest');
  await app.press(/^8:00pm/);
  await app.press('Checkout');
  await app.press(/^Pay with 5,000 points/, 'checkbox');
  await app.press('Book for 5,000 points');
  await app.see('Your ticket is saved under Your bookings.');
  await app.press('Done');
  await app.see('Show this at the door');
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
