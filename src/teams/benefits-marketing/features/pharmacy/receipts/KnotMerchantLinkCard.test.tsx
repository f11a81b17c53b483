import { renderScreen } from '@app/navigation/test-support';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { zelkApiSlice } from '@core/services-query/zelk-api';
import { act, fireEvent, screen } from '@testing-library/react';
import { KnotMerchantLinkCard } from './KnotMerchantLinkCard';
import { showLinked } from './requests';

test('a member who returns to the app sees that a store has ended the connection', async () => {
  const store = { id: 'drugs', name: 'Goodwell Drugs', accountId: 'a', status: 'linked' };
  const appStore = createAppStore({
    fetcher: { get: async () => ({ data: [{ ...store }] }) },
  } as unknown as ThunkExtra);
  renderScreen(appStore, { Receipts: KnotMerchantLinkCard });
  await screen.findByText('Linked');
  store.status = 'failed';
  act(() => void appStore.dispatch(zelkApiSlice.internalActions.onFocus()));
  await screen.findByRole('button', { name: 'Reconnect Goodwell Drugs' });
});

test('a store is listed as linked or unlinked at once, also when the stores can’t be read again', async () => {
  const store = { id: 'drugs', name: 'Goodwell Drugs', accountId: 'a', status: 'linked' };
  const get = jest
    .fn()
    .mockRejectedValue(new Error('No connection'))
    .mockResolvedValueOnce({ data: [store] });
  const fetcher = { get, post: async () => ({ data: {} }) };
  const appStore = createAppStore({ fetcher, handleError() {} } as unknown as ThunkExtra);
  renderScreen(appStore, { Receipts: KnotMerchantLinkCard });
  fireEvent.click(await screen.findByRole('button', { name: 'Unlink Goodwell Drugs' }));
  fireEvent.click(await screen.findByRole('button', { name: 'Unlink account' }));
  await screen.findByText('Link your store accounts');
  act(() => void appStore.dispatch(showLinked('drugs')));
  await screen.findByText('Linked');
});
