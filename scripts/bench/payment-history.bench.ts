/*
 * Compares opening a history of 1,000 rent payments with opening one of 20. The payments are made
 * here and served by a route, and `longListBench` does the timing.
 */
import { DAY_MS } from '../../core/src/services/time/durations.ts';
import { longListBench } from './long-list.ts';

const WEEK_MS = 7 * DAY_MS;

const payment = (index: number) => {
  // One payment a week, newest first: index 3 is 21 days old and reads "Rent 4 paid".
  const time = new Date(Date.now() - index * WEEK_MS).toISOString();
  return {
    id: `payment-${index}`,
    status: 'Completed',
    paymentFlowType: 'IN_NETWORK_ACH',
    paymentMethodDetails: { moneyAccountType: 'BANK_ACCOUNT', name: 'Checking', lastFour: '4321' },
    paymentProgress: ['Payment submitted', 'Received by your property'].map((name) => ({
      name,
      isReached: true,
      isErrorState: false,
      timestamp: time,
    })),
    time,
    description: `Rent ${index + 1} paid`,
    recipientName: 'Alder Court',
    amountCents: 535_00,
    pointsEarned: 250,
  };
};

export const bench = longListBench({
  name: 'Payment history',
  size: 1000,
  // The route belongs to the context, not the page, because the page used for seeding is closed
  // before the timing starts.
  seed: (app, count) =>
    app.page
      .context()
      .route(/\/payment\/history\/v\d/, (route) =>
        route.fulfill({ json: { payments: Array.from({ length: count }, (_, index) => payment(index)) } }),
      ),
  async findOpener(app) {
    await app.open('/rent');
    await app.see('Rent 1 paid');
    return app.find('See all').first();
  },
  // The Rent tab already shows the first three.
  firstRow: /Rent 4 paid/,
});
