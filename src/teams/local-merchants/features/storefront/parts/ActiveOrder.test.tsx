import { renderScreen } from '@app/navigation/test-support';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { HOUR_MS } from '@core/services/time/durations';
import { act, screen } from '@testing-library/react';
import { ActiveOrder } from './ActiveOrder';

test.each([
  ['is on its way', 'PACKING', 1, 'We’re packing your bag'],
  ['was canceled a moment ago', 'CANCELED', 1, 'This order was canceled'],
  ['was canceled yesterday', 'CANCELED', 20, undefined],
  ['was delivered', 'DELIVERED', 1, undefined],
])(
  'whoever comes back to the store and has an order that %s reads of it while that matters',
  async (_, status, hours, title) => {
    const order = { id: '7', status, placedAt: new Date(Date.now() - hours * HOUR_MS).toISOString() };
    const get = async () => ({ data: { orders: [order] } });
    const store = createAppStore({ fetcher: { get }, handleError() {} } as unknown as ThunkExtra);
    renderScreen(store, { StorefrontHome: <ActiveOrder /> });
    await act(() => new Promise((resolve) => setTimeout(resolve, 50)));
    expect(screen.queryByText(/canceled|packing|Delivered/)?.textContent).toBe(title);
  },
);
