/** @jest-environment node */
import type { Exchange } from '../../kit/types.ts';
import { World } from '../../kit/world.ts';
import { booksOf } from '../books/balances.ts';
import { ADA_ID } from '../start/members.ts';
import { placeOrder } from './orders.ts';
import { receiptRoutes } from './receipts.ts';
import { transactionsOf } from './records.ts';

const PURCHASE = '9a4c11d2-7e35-4b60-8f1d-000000002401';
const ORDER = {
  transactionId: PURCHASE,
  itemIds: ['item-1', 'item-2'],
  creditCardId: 2101,
  totalCents: 30_48,
  requestId: 'request-1',
};

let now: Date;
let caller: { world: World; memberId: string; now: () => Date };

beforeEach(() => {
  now = new Date('2026-12-26T20:00:00.000Z');
  caller = { world: new World(() => now), memberId: ADA_ID, now: () => now };
});

const order = (fields: Partial<typeof ORDER> = {}) =>
  placeOrder({ ...caller, body: { ...ORDER, ...fields } } as Parameters<typeof placeOrder>[0]);
const entries = () => booksOf(caller.world, ADA_ID).entries;

test('an order is charged once and can be claimed after it has posted', () => {
  const before = entries().length;
  expect(order()).toBe(order());
  expect(entries().slice(before)).toMatchObject([{ totalCents: 30_48, spent: { card: { id: 2101, cents: 30_48 } } }]);
  expect(transactionsOf(caller)[0]).toMatchObject({ isPending: true, hsaFsaTransferableAmountCents: 30_48 });
  now = new Date(now.getTime() + 60_000);
  expect(transactionsOf(caller)[0]).toMatchObject({ isPending: false });
});

test('an order earns what its own store promises', () => {
  const atRiverside = { transactionId: PURCHASE.replace(/1$/, '2'), totalCents: 25_28, requestId: 'request-2' };
  expect([order().points, order(atRiverside).points]).toEqual([60, 75]);
});

test.each<[code: string, fields: Partial<typeof ORDER>]>([
  ['PRICE_CHANGED', { totalCents: 30_47 }],
  ['ITEM_UNAVAILABLE', { itemIds: ['item-3'] }],
  ['PAYMENT_METHOD_NOT_ACCEPTED', { creditCardId: 2102 }],
  ['TRANSACTION_NOT_FOUND', { transactionId: 'another' }],
])('%s leaves the books alone: %j', (code, fields) => {
  const before = entries().length;
  expect(() => order(fields)).toThrow(expect.objectContaining({ refusal: expect.objectContaining({ code }) }));
  expect(entries().length).toBe(before);
});

test('a linked store adds what its receipts say about purchases that the member has made', async () => {
  const call = (path: string, fields: object) =>
    receiptRoutes.find((route) => route.path === path)?.handle({ ...caller, ...fields } as unknown as Exchange<never>);
  const known = transactionsOf(caller).length;
  const [moves, merchantId] = [entries().length, 'linas-pantry'];
  const { sessionId } = (await call('/knot-receipt/sessions', { body: { merchantId } })) as { sessionId: string };
  await call('/receipt-linking/sessions/:sessionId', { params: { sessionId }, body: { status: 'linked' } });
  const found = transactionsOf(caller).filter(({ location }) => location.startsWith('Lina’s Pantry'));
  expect([transactionsOf(caller).length - known, entries().length - moves]).toEqual([found.length, 0]);
  expect(found.length).toBeGreaterThan(0);
  for (const { transactionAmountCents, transferableItems, nonTransferableItems } of found) {
    const sum = [...transferableItems, ...nonTransferableItems].reduce((total, item) => total + item.amountCents, 0);
    expect(sum).toBe(transactionAmountCents);
  }
});
