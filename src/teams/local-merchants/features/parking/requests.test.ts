import { setAuthTokens } from '@core/features/auth/state';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { parkingApi } from './requests';

const { listLinkedAccounts, createProviderAccount } = parkingApi.endpoints;
const car = { state: 'NY', plateNumber: 'ABC1234' };
const other = { state: 'IL', plateNumber: 'LAKE12' };

test.each([
  ['the first car', [], [car]],
  ['another car', [{ licensePlates: [other], phoneNumber: '+12125550148' }], [other, car]],
  ['a car that was registered before', [{ licensePlates: [other, car] }], [other, car]],
])('%s is listed once it is registered, also while the account can’t be read', async (_, accounts, licensePlates) => {
  const get = jest
    .fn()
    .mockResolvedValueOnce({ data: { accounts } })
    .mockRejectedValue({ response: { status: 500 } });
  const fetcher = { get, post: async () => ({ data: undefined }) };
  const store = createAppStore({ fetcher, handleError() {} } as unknown as ThunkExtra);
  store.dispatch(setAuthTokens({ idToken: 'i', accessToken: 'a' }));
  await store.dispatch(listLinkedAccounts.initiate());
  expect(await store.dispatch(createProviderAccount.initiate(car))).toEqual({ data: null });
  expect(listLinkedAccounts.select()(store.getState() as never).data).toMatchObject({ ...accounts[0], licensePlates });
});
