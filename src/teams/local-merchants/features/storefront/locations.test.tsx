import { memberKey } from '@core/features/auth/member-keys';
import { setAuthTokens } from '@core/features/auth/state';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import type { DeliveryLocationDetails } from '@core/features/storefront/types';
import { zelkStorage } from '@platform/key-value/zelk-storage';
import { renderHook, waitFor } from '@testing-library/react';
import { Provider } from 'react-redux';
import { useDeliveryLocation } from './locations';

jest.mock('@react-navigation/native', () => ({ useIsFocused: () => true }));

const latest: DeliveryLocationDetails = {
  id: 'work',
  isHome: false,
  deliveryTitle: '1 Wall St',
  deliveryAddress: { addressLine1: '1 Wall St', city: 'New York', state: 'NY', postalCode: '10005' },
  coordinates: { latitude: 40.7, longitude: -74 },
  locality: 'Financial District',
  fulfillmentLocation: 7,
};

test.each([
  ['another store', async () => ({ data: { id: 9 } }), 9],
  ['nobody knows which store', () => Promise.reject(new Error('offline')), 7],
])('the last address comes back when %s serves it now', async (_, findStore, store) => {
  zelkStorage.setObject(memberKey('storefront.recentAddresses'), [latest]);
  const fetcher = { get: async () => ({ data: {} }), post: findStore };
  const { dispatch, ...rest } = createAppStore({ fetcher, handleError: () => {} } as unknown as ThunkExtra);
  dispatch(setAuthTokens({ idToken: 'a', accessToken: 'b' }));
  const { result } = renderHook(useDeliveryLocation, {
    wrapper: ({ children }) => <Provider store={{ dispatch, ...rest }}>{children}</Provider>,
  });
  await waitFor(() => expect(result.current).toEqual({ status: 'found', fulfillmentLocation: store }));
});
