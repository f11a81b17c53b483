import { createAppStore } from '../store/create-store';
import type { ThunkExtra } from '../store/thunk-extra';
import { equinoxApi } from './requests';

const { endpoints, util } = equinoxApi;
type Store = ReturnType<typeof createAppStore>;
const signup = { planId: 'select', idempotencyKey: 'key' } as Parameters<typeof endpoints.createMember.initiate>[0];

test.each<[string, (store: Store) => Promise<unknown>]>([
  ['signing up', ({ dispatch }) => dispatch(endpoints.createMember.initiate(signup))],
  ['linking', ({ dispatch }) => dispatch(endpoints.initiateLinking.initiate())],
  ['unlinking', ({ dispatch }) => dispatch(endpoints.unlinkMember.initiate())],
  ['redeeming', ({ dispatch }) => dispatch(endpoints.redeemEquinoxCredit.initiate({ idempotencyKey: 'key' }))],
])('the account is read again after %s', async (_, change) => {
  let linkStatus = 'NO_USER';
  const write = async () => {
    linkStatus = 'PENDING';
    return { data: {} };
  };
  const fetcher = { get: async () => ({ data: { linkStatus } }), post: write, delete: write };
  const store = createAppStore({ fetcher } as unknown as ThunkExtra);
  await store.dispatch(endpoints.getMemberDetails.initiate());
  await change(store);
  await Promise.all(store.dispatch(util.getRunningQueriesThunk()));
  expect(endpoints.getMemberDetails.select()(store.getState()).data).toEqual({ linkStatus: 'PENDING' });
  store.dispatch(util.resetApiState());
});

test.each([
  ['a disconnected account', endpoints.unlinkMember.initiate(), { linkStatus: 'USER_UNLINKED', availableCredit: 50 }],
  [
    'a claimed credit',
    endpoints.redeemEquinoxCredit.initiate({ idempotencyKey: 'key' }),
    { linkStatus: 'USER_LINKED' },
  ],
])('%s shows at once, also when the account can’t be read again', async (_, change, expected) => {
  const member = { data: { linkStatus: 'USER_LINKED', availableCredit: 50 } };
  const get = jest.fn().mockRejectedValue(new Error('No connection')).mockResolvedValueOnce(member);
  const write = async () => ({ data: {} });
  const fetcher = { get, post: write, delete: write };
  const store = createAppStore({ fetcher, handleError() {} } as unknown as ThunkExtra);
  await store.dispatch(endpoints.getMemberDetails.initiate());
  await store.dispatch(change as ReturnType<typeof endpoints.unlinkMember.initiate>);
  expect(endpoints.getMemberDetails.select()(store.getState()).data).toEqual(expected);
});
