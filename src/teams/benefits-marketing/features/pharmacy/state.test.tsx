import { homeChanged } from '@core/features/residence/actions';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { act, renderHook, waitFor } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { partnerPharmacyApi } from './requests';
import { usePharmacies, usePharmacyPage } from './state';

const mockRequest = jest.fn();
jest.mock('@core/services/content/content-client', () => ({
  ...jest.requireActual('@core/services/content/content-client'),
  getClient: () => ({ request: mockRequest }),
}));

test('a member who moves gets the pharmacies near the new home', async () => {
  let id = 'near-old-home';
  const pharmacy = {
    name: 'Walgreens',
    address: '81 Cedar Street',
    latitude: 40.7,
    longitude: -74,
    distanceMiles: 0.3,
  };
  let answer = Promise.resolve();
  const get = async () => {
    // The nearest comes first, whatever the service's order.
    const data = [
      { ...pharmacy, id: 'farther', distanceMiles: 2 },
      { ...pharmacy, id },
    ];
    await answer;
    return { data };
  };
  const store = createAppStore({ fetcher: { get } } as unknown as ThunkExtra);
  const wrapper = ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>;
  const { result } = renderHook(usePharmacies, { wrapper });
  await waitFor(() => expect(result.current.currentData?.[0]?.id).toBe(id));

  id = 'near-new-home';
  act(() => void store.dispatch(homeChanged()));
  await waitFor(() => expect(result.current.currentData?.[0]?.id).toBe(id));

  // Another move, while the stores near the home before are still loading.
  let arrive = () => {};
  answer = new Promise((resolve) => {
    arrive = resolve;
  });
  act(() => void store.dispatch(homeChanged()));
  id = 'near-newest-home';
  await act(async () => {
    store.dispatch(homeChanged());
    arrive();
  });
  await waitFor(() => expect(result.current.currentData?.[0]?.id).toBe(id));
});

test('prescription rewards are on or off at once, however long the service takes to be read again', async () => {
  const get = jest.fn().mockResolvedValueOnce({ data: { isAuthorized: false } });
  get.mockReturnValue(new Promise(() => {}));
  const change = async () => ({ data: null });
  const { dispatch, getState } = createAppStore({
    fetcher: { get, post: change, delete: change },
  } as unknown as ThunkExtra);
  const { getHipaaAuthorization, giveHipaaAuthorization, withdrawHipaaAuthorization } = partnerPharmacyApi.endpoints;
  await dispatch(getHipaaAuthorization.initiate());
  const isOn = () => getHipaaAuthorization.select()(getState() as never).data?.isAuthorized;

  await dispatch(giveHipaaAuthorization.initiate());
  expect(isOn()).toBe(true);
  await dispatch(withdrawHipaaAuthorization.initiate());
  expect(isOn()).toBe(false);
});

test('a page that was empty is asked for again at the next visit', async () => {
  const rewards = { id: 'rewards', title: 'Rewards', items: [{ id: 'points', title: 'Points' }] };
  mockRequest.mockResolvedValueOnce({ data: { pharmacyPage: {} } });
  mockRequest.mockResolvedValue({ data: { pharmacyPage: { rewards } } });
  const store = createAppStore({} as ThunkExtra);
  const wrapper = ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>;
  const first = renderHook(usePharmacyPage, { wrapper });
  await waitFor(() => expect(first.result.current.currentData).toEqual({}));
  first.unmount();
  const second = renderHook(usePharmacyPage, { wrapper });
  await waitFor(() => expect(second.result.current.currentData).toEqual({ rewards }));
  renderHook(usePharmacyPage, { wrapper });
  expect(mockRequest).toHaveBeenCalledTimes(2);
});
