import { openCardPage } from '../card/card.ts';
import { openCheck, pauseKitchen } from '../dining/steps.ts';
import { CLAIMS, openMyHome } from '../home/lease-steps.ts';
import type { App } from '../lib/app.ts';
import { journey } from '../lib/journey.ts';
import { openRent, pay, payFromBank, RENT, reviewRent } from '../rent/steps.ts';

const CARD_PAYMENTS = '/zelk-card/cards/:cardId/account/payments';

async function payCard(app: App) {
  await app.press('Pay');
  await app.press(/^Other amount/, 'radio');
  await app.fill('Amount', '5.55');
  await app.press('Continue');
  await app.press('Review');
  await app.press('Pay $5.55');
}

journey('A card payment counts when the service confirms it with next to nothing', async ({ app, service }) => {
  await openCardPage(app);
  const fields = { paymentId: null, status: null, amount: null, scheduledAt: null };
  await service.changeAnswer(CARD_PAYMENTS, fields, { method: 'POST' });
  await payCard(app);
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
  await app.press(/^Salmon Sushi/);
  await app.see('Your delivery order');
});

journey(
  'A declined, a pending and a failed payment each read as what they are',
  async ({ app, service }) => {
    await openRent(app);
    await reviewRent(app, /^Checking/);
    await app.page.request.post(`${app.url}/-/partner/bank/approval`, { data: { declinesNext: true } });
    await payFromBank(app, '$2,140.00');
    await app.see('Your bank declined this payment. Try another payment method.');
    await service.changeAnswer(RENT, { status: 'Pending' });
    await payFromBank(app, '$2,140.00');
    await app.see('Payment submitted');

    await openCardPage(app);
    await service.changeAnswer(CARD_PAYMENTS, { status: 'FAILED' }, { method: 'POST' });
    await payCard(app);
    await app.see('This didn’t go through. Please try again.');
  },
  { seconds: 240 },
);

journey('Members find their way and pay rent without any optional field', async ({ app, service }) => {
  await app.signIn();
  await service.dropOptionalFields();
  await app.reload();
  await app.see('Osteria Lina');
  await app.press('Nearby', 'tab');
  await app.see('Around this area');
  await app.press('Wallet', 'tab');
  await app.see('Card balance');
  await app.press('Rent', 'tab');
  await app.see('Balance due');
  await reviewRent(app, /^Checking/);
  await pay(app, '$2,140.00');
  await app.see('Payment submitted');
});
