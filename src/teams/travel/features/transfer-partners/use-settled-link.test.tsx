/*
 * Checks how `useSettledLink` decides whether an account was linked. After a lost answer it
 * compares the memberships before and after, and after a success it reloads them before it
 * resolves. The stubbed fetcher answers from `held`, which the tests change midway as if the
 * service had linked the account.
 */
import { setAuthTokens } from '@core/features/auth/state';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { useTransferPartnerMembership } from '@core/features/transfer-partners/use-partners';
import { act, renderHook, waitFor } from '@testing-library/react';
import { Provider } from 'react-redux';
import { useSettledLink } from './use-settled-link';

// An undefined `before` makes the first load fail, so nobody knows what was there and only a
// number proves a new link. Otherwise any difference does: 42 turning into 4711 is linked, 42
// staying 42 is not.
test.each([
  ['with a number', {}, { memberId: '4711' }, 'linked'],
  ['without a number', {}, { isRegistered: true }, 'linked'],
  ['that lacked its number before', { isRegistered: true }, { isRegistered: true }, 'failed'],
  ['with a number that was there before', { memberId: '42' }, { memberId: '42' }, 'failed'],
  ['with another number', { memberId: '42' }, { memberId: '4711' }, 'linked'],
  ['without a number, which may have been there before', undefined, { isRegistered: true }, 'failed'],
  ['that isn’t there', {}, {}, 'failed'],
])('after a lost answer, an account %s', async (_, before, after, outcome) => {
  let held: object | undefined = before;
  const get = jest.fn(async () => {
    if (!held) throw new Error('Network Error');
    return { data: { delta: held } };
  });
  const store = createAppStore({ fetcher: { get }, handleError: () => {} } as unknown as ThunkExtra);
  store.dispatch(setAuthTokens({ idToken: 'id', accessToken: 'access' }));
  const { result } = renderHook(() => useSettledLink('delta'), {
    wrapper: ({ children }) => <Provider store={store}>{children}</Provider>,
  });
  await waitFor(() => expect(get).toHaveBeenCalled());
  // Lets the first response reach the hook. If `held` changed earlier, the new account could pass
  // for the old one.
  await act(async () => {});
  held = after;
  const { error } = await act(() => result.current(Promise.resolve({ error: new Error('Network Error') })));
  expect(error ? 'failed' : 'linked').toBe(outcome);
});

/**
 * Both hooks run in one component, so the status is the one rendered by the time `settle`
 * resolves.
 */
const useLink = () => ({ settle: useSettledLink('delta'), status: useTransferPartnerMembership('delta').status });

test('an account counts as linked once the partner’s page knows it', async () => {
  let held = {};
  const store = createAppStore({
    fetcher: { get: async () => ({ data: held }) },
    handleError: () => {},
  } as unknown as ThunkExtra);
  store.dispatch(setAuthTokens({ idToken: 'id', accessToken: 'access' }));
  const { result } = renderHook(useLink, {
    wrapper: ({ children }) => <Provider store={store}>{children}</Provider>,
  });
  await waitFor(() => expect(result.current.status).toBe('unlinked'));
  held = { delta: { memberId: '4711', isRegistered: true } };
  // The answer carries no membership, so the status can only change through the reload that
  // `settle` waits for.
  await act(() => result.current.settle(Promise.resolve({ data: {} })));
  expect(result.current.status).not.toBe('unlinked');
});
