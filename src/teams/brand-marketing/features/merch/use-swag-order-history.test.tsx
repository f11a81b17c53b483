import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { act, renderHook, waitFor } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { merchApi } from './requests';
import { useSwagOrderHistory } from './use-swag-order-history';

const order = (id: string) => ({ id, orderNumber: id, lineItems: [], subtotalCents: 2500, totalCents: 2500 });
const PAGES: Record<string, object> = {
  first: { data: [order('1')], pagination: { hasMore: true, nextCursor: 'second' } },
  second: { data: [order('2')], pagination: { hasMore: true, nextCursor: 'third' } },
  third: { data: [order('3')], pagination: { hasMore: false } },
};

test.each(['first', 'second'])(
  'the end that is reached while the %s page is read again brings the next one',
  async (last) => {
    const held: (() => void)[] = [];
    let isSlow = false;
    const get = async ({ params }: { params: { cursor?: string } }) => {
      if (isSlow) await new Promise<void>((resolve) => held.push(resolve));
      return { data: PAGES[params.cursor ?? 'first'] };
    };
    const store = createAppStore({ fetcher: { get }, handleError() {} } as unknown as ThunkExtra);
    const wrapper = ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>;
    const { result } = renderHook(useSwagOrderHistory, { wrapper });
    const shown = () => result.current.orders.map(({ id }) => id).join();
    await waitFor(() => expect(shown()).toBe('1'));
    if (last === 'second') {
      act(() => void result.current.fetchNextPage());
      await waitFor(() => expect(shown()).toBe('1,2'));
    }
    isSlow = true;
    act(() => void store.dispatch(merchApi.util.invalidateTags(['SwagOrders'])));
    await waitFor(() => expect(held).not.toHaveLength(0));
    act(() => void result.current.fetchNextPage());
    isSlow = false;
    act(() => {
      for (const release of held) release();
    });
    await waitFor(() => expect(shown()).toBe(last === 'first' ? '1,2' : '1,2,3'));
  },
);
