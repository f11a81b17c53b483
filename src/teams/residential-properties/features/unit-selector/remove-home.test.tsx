import { useLeaseManagementData } from '@core/features/lease-management/hooks';
import { createAppStore } from '@core/features/store/create-store';
import { setStore } from '@core/features/store/current-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { NavigationContainer } from '@react-navigation/native';
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { Provider } from 'react-redux';
import { UnitSelector } from './parts/UnitSelector';

const LeaseCount = () => `${useLeaseManagementData().leases.length} leases`;

test('the lease of a removed home leaves with it, also where another home is the current one', async () => {
  let homes = ['alder', 'birch'];
  const get = async ({ url }: { url: string }) => {
    if (url === '/front-end/unit-switcher') {
      return { data: { units: homes.map((uuid) => ({ uuid, address: uuid, inNetworkUnit: true })) } };
    }
    if (url.endsWith('/offers')) return { data: { leases: homes.map((leaseId) => ({ leaseId })) } };
    return { data: url === '/resident/unit' ? { uuid: 'alder', inNetwork: true } : {} };
  };
  const remove = async () => {
    homes = ['alder'];
    return { data: undefined };
  };
  const store = createAppStore({ fetcher: { get, delete: remove }, handleError() {} } as unknown as ThunkExtra);
  setStore(store);
  render(
    <Provider store={store}>
      <NavigationContainer>
        <UnitSelector />
        <LeaseCount />
      </NavigationContainer>
    </Provider>,
  );
  async function press(text: string | RegExp) {
    const target = await screen.findByText(text);
    await act(async () => fireEvent.click(target));
  }
  await press('Remove a home');
  await press(/birch/);
  await press('Remove home');
  await waitFor(() => expect(screen.getByText('1 leases')).toBeTruthy());
});
