/** @jest-environment node */
import { World } from '../../kit/world.ts';
import { activityOf } from '../books/activity.ts';
import { availableCreditsOf, creditsOf } from '../books/balances.ts';
import { charge, grantCredit, refund } from '../books/transactions.ts';
import { ADA_ID } from '../start/members.ts';
import { accountsOf } from '../wallet/accounts.ts';
import { checkoutPage, type Form } from './checkout-page.ts';
import { toOrderLines } from './orders.ts';
import { payByCard } from './payment.ts';

/** Ada starts with a Collection credit of $25. The pins come to $21.74 with shipping and tax. */
function shop() {
  const world = new World(() => new Date('2026-12-10T15:00:00Z'));
  const lines = toOrderLines(world, [{ variantId: 'moving-day-pins--rust', quantity: 1 }]);
  return {
    world,
    pay: (credit?: string) => payByCard(world, ADA_ID, lines, { method: '2101', credit }),
    credits: () => availableCreditsOf(world, ADA_ID, 'COLLECTION').map(({ valueCents }) => valueCents),
  };
}

test('what an order leaves of a credit stays with the member', () => {
  const { world, pay, credits } = shop();
  expect(pay('collection-25')).toMatchObject({ creditCents: 21_74, totalCents: 0, paymentMethod: 'your credit' });
  expect(credits()).toEqual([3_26]);
  const spent = creditsOf(world, ADA_ID).find(({ id }) => id === 'collection-25');
  expect(spent).toMatchObject({ description: '$21.74 Collection credit', valueCents: 21_74, isAvailable: false });
  const [latest, earlier] = activityOf(world, ADA_ID, ['CREDITS']);
  expect(latest).toMatchObject({ title: 'Zelk Collection', transactionAmount: -21.74, benefits: [{ amount: -21.74 }] });
  expect(earlier?.title).not.toMatch(/Zelk Collection|Unused/);

  refund(world, ADA_ID, latest?.uuid ?? '');
  expect(credits()).toEqual([25_00]);
});

test('a health card pays for health care alone', () => {
  const { world, pay } = shop();
  const card = accountsOf(world, ADA_ID).wallet.creditCards.find(({ id }) => id === 2101);
  Object.assign(card ?? {}, { thirdPartyCardType: 'HSA_OR_FSA_DEBIT_CARD' });
  expect(() => pay()).toThrow('Choose how you’d like to pay.');
});

test.each(['points', '2199'])('after %s can’t pay anymore, the page turns to what can', (method) => {
  const { world } = shop();
  charge(world, ADA_ID, { description: 'Elsewhere', category: 'REWARDS', tenders: { points: 24_000 } });
  const order = {
    memberId: ADA_ID,
    lines: [{ variantId: 'moving-day-pins--rust', quantity: 1 }],
    shippingAddress: null,
  };
  const { body } = checkoutPage(world, order, 'You don’t have enough points.', { method } as Form);
  const [, value, state] = /name="method" value="(\w+)"[^>]* checked( disabled)?>/.exec(String(body)) ?? [];
  expect([value, state]).toEqual(['2101', undefined]);
  // Only whoever chose a card could also turn the credit off.
  expect(/name="credit"[^>]* checked>/.test(String(body))).toBe(method === 'points');
});

test('a credit that was used elsewhere is refused, also if the member has another one', () => {
  const { world, pay, credits } = shop();
  pay('collection-25');
  grantCredit(world, ADA_ID, { kind: 'COLLECTION', description: '', valueCents: 5_00, expiresAt: '2027-12-10' });
  expect(() => pay('collection-25')).toThrow('Your credit isn’t available anymore.');
  expect(credits()).toEqual([3_26, 5_00]);
});
