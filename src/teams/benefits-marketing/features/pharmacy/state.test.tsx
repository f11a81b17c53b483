import { homeChanged } from '@core/features/residence/actions';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { act, renderHook, waitFor } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { usePharmacies } from './state';

test('a member who moves gets the pharmacies near the new home', async () => {
  let id = 'near-old-home';
  const pharmacy = {
    name: 'Walgreens',
    address: '81 Cedar Street',
    latitude: 40.7,
    longitude: -74,
    distanceMiles: 0.3,
  };
  const get = async () => ({ data: [{ ...pharmacy, id }] });
  const store = createAppStore({ fetcher: { get } } as unknown as ThunkExtra);
  const wrapper = ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>;
  const { result } = renderHook(usePharmacies, { wrapper });
  await waitFor(() => expect(result.current.currentData?.[0]?.id).toBe(id));

  id = 'near-new-home';
  act(() => void store.dispatch(homeChanged()));
  await waitFor(() => expect(result.current.currentData?.[0]?.id).toBe(id));
});
