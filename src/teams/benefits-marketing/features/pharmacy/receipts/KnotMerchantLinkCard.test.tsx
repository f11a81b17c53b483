import { renderScreen } from '@app/navigation/test-support';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { zelkApiSlice } from '@core/services-query/zelk-api';
import { act, screen } from '@testing-library/react';
import { KnotMerchantLinkCard } from './KnotMerchantLinkCard';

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
