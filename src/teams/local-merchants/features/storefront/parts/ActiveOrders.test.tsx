import { renderScreen } from '@app/navigation/test-support';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { HOUR_MS } from '@core/services/time/durations';
import { act, screen } from '@testing-library/react';
import { ActiveOrders } from './ActiveOrders';

afterEach(() => jest.useRealTimers());

async function readRows(orders: { status: string; hours: number }[]) {
  const records = orders.map(({ status, hours }, index) => ({
    id: `${index}`,
    status,
    placedAt: new Date(Date.now() - hours * HOUR_MS).toISOString(),
  }));
  const get = async () => ({ data: { orders: records } });
  const store = createAppStore({ fetcher: { get }, handleError() {} } as unknown as ThunkExtra);
  renderScreen(store, { StorefrontHome: <ActiveOrders /> });
  await act(() => new Promise((resolve) => setTimeout(resolve, 50)));
  return screen.queryAllByText(/canceled|packing|on the way|Delivered/).map(({ textContent }) => textContent);
}

test.each([
  ['is on its way', 'PACKING', 1, ['We’re packing your bag']],
  ['was canceled a moment ago', 'CANCELED', 1, ['This order was canceled']],
  ['was canceled yesterday', 'CANCELED', 20, []],
  ['was delivered', 'DELIVERED', 1, []],
])(
  'whoever comes back to the store and has an order that %s reads of it while that matters',
  async (_, status, hours, titles) => {
    expect(await readRows([{ status, hours }])).toEqual(titles);
  },
);

test('an order is still followed after another one was placed', async () => {
  const orders = [
    { status: 'PACKING', hours: 0 },
    { status: 'IN_DELIVERY', hours: 0.3 },
    { status: 'DELIVERED', hours: 30 },
  ];
  expect(await readRows(orders)).toEqual(['We’re packing your bag', 'Your order is on the way']);
});

test('an order is followed to the door also after a newer one was canceled', async () => {
  jest.useFakeTimers();
  const placedAt = new Date().toISOString();
  let status = 'IN_DELIVERY';
  const get = async () => ({
    data: {
      orders: [
        { id: 'friend', status: 'CANCELED', placedAt },
        { id: 'home', status, placedAt: new Date(Date.now() - HOUR_MS / 4).toISOString() },
      ],
    },
  });
  const store = createAppStore({ fetcher: { get }, handleError() {} } as unknown as ThunkExtra);
  renderScreen(store, { StorefrontHome: <ActiveOrders /> });
  await act(() => jest.advanceTimersByTimeAsync(50));
  expect(screen.queryByText('Your order is on the way')).toBeTruthy();
  status = 'DELIVERED';
  await act(() => jest.advanceTimersByTimeAsync(30_000));
  expect(screen.queryByText('Delivered. Enjoy!')).toBeTruthy();
});
