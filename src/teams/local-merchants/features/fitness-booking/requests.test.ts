import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { fitnessBookingApi } from './requests';

test.each([
  ['was linked all the same', 504, { email: 'ada@studio.example' }, true],
  ['was not linked', 504, {}, false],
  ['was refused, though another one is linked', 409, { email: 'old@studio.example' }, false],
])('a studio account whose link request failed and %s', async (_case, status, account, isLinked) => {
  const post = () => Promise.reject({ isAxiosError: true, response: { status, data: {} } });
  const get = async () => ({ data: account });
  const store = createAppStore({ fetcher: { get, post }, handleError: jest.fn() } as unknown as ThunkExtra);
  const grant = { brand: 'soulcycle', code: 'c', codeVerifier: 'v', redirectUri: 'r' };
  const { linkFitnessPartnerAccount } = fitnessBookingApi.endpoints;
  const { data } = await store.dispatch(linkFitnessPartnerAccount.initiate(grant));
  expect(data).toEqual(isLinked ? account : undefined);
});

test('a linked studio account is known at once, so that no checkout asks for it again', async () => {
  const account = { email: 'ada@studio.example' };
  const get = jest.fn().mockRejectedValue(new Error('No connection'));
  get.mockResolvedValueOnce({ data: {} }).mockResolvedValueOnce({ data: account });
  const fetcher = { get, post: async () => ({ data: {} }) };
  const store = createAppStore({ fetcher, handleError: jest.fn() } as unknown as ThunkExtra);
  const { getFitnessPartnerAccount, linkFitnessPartnerAccount } = fitnessBookingApi.endpoints;
  await store.dispatch(getFitnessPartnerAccount.initiate({ brand: 'soulcycle' }));
  const grant = { brand: 'soulcycle', code: 'c', codeVerifier: 'v', redirectUri: 'r' };
  await store.dispatch(linkFitnessPartnerAccount.initiate(grant));
  expect(getFitnessPartnerAccount.select({ brand: 'soulcycle' })(store.getState() as never).data).toEqual(account);
});
