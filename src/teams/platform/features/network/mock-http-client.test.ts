import { mockHttpClient } from './mock-http-client';

test.each([
  ['/public/pos/checks', { checks: [{ id: 'check123', totalAmount: 5000 }] }],
  ['/public/pos/checks?page=1', {}],
  ['/public/pos/orders/1/checks/2', { check: { dueAmountCents: 5000 } }],
  ['/public/pos/orders/1/checks/2/member', { zelkMemberId: null }],
  ['/public/merchants/9', { name: 'Test Restaurant' }],
])('%s is answered with %j', async (url, expected) => {
  expect((await mockHttpClient.get({ url })).data).toMatchObject(expected);
});

test('a check that is not split has no split payment', async () => {
  expect(await mockHttpClient.get({ url: '/public/pos/orders/1/checks/2/split-payment' })).toEqual({ data: null });
});
