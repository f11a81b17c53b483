import { asCents } from '@core/services/format/money';
import { act, renderHook, waitFor } from '@testing-library/react';
import { Provider } from 'react-redux';
import { zelkApiSlice } from '../../services-query/zelk-api';
import { createAppStore } from '../store/create-store';
import type { ThunkExtra } from '../store/thunk-extra';
import { ZelkCashUseCase } from './use-cases';
import { useZelkCash } from './use-zelk-cash';

test('a balance that a purchase outside the app has changed is there when the member comes back', async () => {
  let zelkCashBalanceCents = 15_00;
  const get = async () => ({ data: { zelkCashBalanceCents, eligibleToUseAmountCents: zelkCashBalanceCents } });
  const store = createAppStore({ fetcher: { get }, handleError: () => {} } as unknown as ThunkExtra);
  const { result } = renderHook(() => useZelkCash({ useCase: ZelkCashUseCase.BALANCE }), {
    wrapper: ({ children }) => <Provider store={store}>{children}</Provider>,
  });
  await waitFor(() => expect(result.current.balance).toBe(asCents(15_00)));

  zelkCashBalanceCents = 20_00;
  act(() => void store.dispatch(zelkApiSlice.internalActions.onFocus()));
  await waitFor(() => expect(result.current.balance).toBe(asCents(20_00)));
});
