import type { Cost } from './books.ts';
import type { Phone } from './phone.ts';
import type { Random } from './random.ts';

export interface Kind {
  name: string;
  /** The request that carries it out. */
  path: string;
  /** In dollars or points. A second try asks for the same. */
  drawAmount: (random: Random) => number;
  /** From anywhere in the app to the last screen, whose button is all that is left to press. */
  review: (phone: Phone, amount: number) => Promise<void>;
  button: RegExp;
  /** The keyboard does it with Enter. */
  isSwiped?: boolean;
  /** What the last screen says that it costs. */
  readReview: (screen: string) => Cost;
  receipt: RegExp;
  /** What the receipt says that it has cost. */
  readReceipt: (screen: string) => Cost;
}

const toNumber = (text = '') => Number(text.replace(/[^\d.]/g, ''));
const toCents = (text?: string) => Math.round(toNumber(text) * 100);
const find = (pattern: RegExp, screen: string) => pattern.exec(screen)?.[1];
const dollars = (least: number, most: number) => (random: Random) => random.between(least * 100, most * 100) / 100;

/** Leaves a ride in 20 days on the device, as a search does. Runs in the page. */
function storeRide() {
  localStorage['zelk\\travel.chauffeurRide'] ??= JSON.stringify({
    serviceType: 'transfer',
    departAt: new Date(Date.now() + 20 * 86_400_000).toISOString(),
    pickupTimezone: 'America/New_York',
    pickupAirportIata: 'JFK',
    dropoffAddress: '48 Alder Court, Brooklyn, NY 11201',
    dropoffLatitude: '40.6943',
    dropoffLongitude: '-73.9903',
  });
}

const rentWith = (method: string, points = 0): Kind => ({
  name: `rent with ${method}${points ? ' and points' : ''}`,
  path: '/payment/rent',
  drawAmount: dollars(20, 300),
  async review(phone, amount) {
    await phone.follow('/rent');
    await phone.press(/^Pay (rent|another amount)$/);
    await phone.press('Change amount');
    await phone.fill('Amount to pay', String(amount));
    await phone.press('Save amount');
    await phone.press(new RegExp(`^${method}`), 'radio');
    await phone.press('Continue');
    if (!points) return;
    await phone.press(/^Enter points/);
    await phone.fill('Points', String(points));
    await phone.press('Use these points');
  },
  button: /^Pay \$/,
  readReview: (screen) => ({
    cents: toCents(find(/\nPay (\$[\d,.]+)/, screen)),
    zelkCashCents: toCents(find(/\nZelk Cash\n−(\$[\d,.]+)/, screen)),
    points: toNumber(find(/Use points\n([\d,]+)\n/, screen)),
  }),
  receipt: /Payment submitted/,
  readReceipt: (screen) => ({ cents: toCents(find(/Payment submitted\s+(\$[\d,.]+)/, screen)) }),
});

export const KINDS: Kind[] = [
  rentWith('Checking'),
  rentWith('Debit'),
  rentWith('Zelk Card'),
  rentWith('Zelk Card', 1500),
  {
    name: 'card payment',
    path: '/zelk-card/cards/:cardId/account/payments',
    drawAmount: dollars(1, 20),
    async review(phone, amount) {
      await phone.follow('/wallet');
      await phone.press('Pay');
      await phone.press(/^Other amount/, 'radio');
      await phone.fill('Amount', String(amount));
      await phone.press('Continue');
      await phone.press('Review');
    },
    button: /^Pay \$/,
    readReview: (screen) => ({ cents: toCents(find(/\nPay (\$[\d,.]+)/, screen)) }),
    receipt: /Payment submitted/,
    readReceipt: (screen) => ({ cents: toCents(find(/Payment submitted\s+(\$[\d,.]+)/, screen)) }),
  },
  {
    name: 'rent credit',
    path: '/loyalty/credits/rent/purchase',
    drawAmount: (random) => random.between(1000, 2000),
    async review(phone, amount) {
      await phone.follow('/rewards/rent-credit');
      await phone.press(/^Enter another amount/);
      await phone.fill('Points', String(amount));
      await phone.press('Continue');
    },
    button: /^Redeem [\d,]+ points/,
    readReview: (screen) => ({ points: toNumber(find(/Redeem ([\d,]+) points/, screen)) }),
    receipt: /Rent credit issued/,
    readReceipt: () => ({}),
  },
  {
    name: 'points transfer',
    path: '/loyalty/wallet/exchange',
    drawAmount: () => 1000,
    async review(phone) {
      await phone.follow('/rewards/transfer/aeroplan/points');
      await phone.press('I understand that this transfer is final', 'checkbox');
    },
    button: /^Transfer [\d,]+ points/,
    readReview: (screen) => ({ points: toNumber(find(/\nTransfer ([\d,]+) points/, screen)) }),
    receipt: /Transfer complete/,
    readReceipt: (screen) => ({ points: toNumber(find(/Zelk Points used\s+([\d,]+)/, screen)) }),
  },
  {
    name: 'gift card',
    path: '/gift-cards/cards',
    drawAmount: (random) => random.pick([10, 15, 20]),
    async review(phone, amount) {
      await phone.follow('/rewards/gift-cards/brands/story-corner-books');
      await phone.fill('Gift card amount in dollars', String(amount));
    },
    button: /^Swipe to buy/,
    isSwiped: true,
    readReview: (screen) => ({ points: toNumber(find(/You pay\s+([\d,]+) pts/, screen)) }),
    receipt: /You paid/,
    readReceipt: (screen) => ({ points: toNumber(find(/You paid ([\d,]+) pts/, screen)) }),
  },
  {
    name: 'restaurant check',
    path: '/pos/order/:orderId/check/:checkId/payment',
    /** Of one check, which has to last for a round. */
    drawAmount: dollars(5, 10),
    async review(phone, amount) {
      await phone.follow('/dining?orderId=order-1042');
      await phone.press(/^Split the check/);
      await phone.press('Split check with custom amounts');
      await phone.fill('Your share, before tip', String(amount));
      await phone.press('Use this amount');
      // Until its sheet has closed, the button behind it still names the whole check.
      await phone.find('Use this amount').waitFor({ state: 'hidden' });
    },
    button: /^Pay \$/,
    readReview: (screen) => ({ cents: toCents(find(/\nPay (\$[\d,.]+)/, screen)) }),
    receipt: /Thanks for dining/,
    readReceipt: (screen) => ({ cents: toCents(find(/••••\d+\s+(\$[\d,.]+)/, screen)) }),
  },
  {
    name: 'chauffeur',
    path: '/travel/blacklane/bookings',
    drawAmount: () => 1,
    async review(phone) {
      await phone.page.evaluate(storeRide);
      await phone.follow('/travel/blacklane/checkout');
      await phone.press(/terms and conditions/, 'checkbox');
      const cash = phone.find('Zelk Cash', 'switch');
      if ((await cash.count()) > 0 && (await cash.isEnabled())) await cash.click();
    },
    button: /^Book for/,
    readReview: (screen) => ({
      cents: toCents(find(/Book for (\$[\d,.]+)/, screen)),
      zelkCashCents: toCents(find(/\nZelk Cash\n−(\$[\d,.]+)/, screen)),
    }),
    receipt: /Booking confirmed/,
    readReceipt: (screen) => ({ cents: toCents(find(/Total paid\s+(\$[\d,.]+)/, screen)) }),
  },
];
