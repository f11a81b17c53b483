/*
 * Runs the invitation hooks and the permissions mutation on a real store with a stubbed fetcher,
 * mostly for the case where a change reaches the service but its answer doesn't come back. The
 * hooks must then judge by the list they read again, not by the error.
 */
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { act, renderHook } from '@testing-library/react';
import { Provider } from 'react-redux';
import { useUpdateAuthorizedUserPermissionsMutation } from './requests';
import { fullNameOf } from './rules';
import { useAuthorizedUsers, useSaveInvitation, useSendInvitation } from './use-authorized-users';

/** Every change gets lost on the way back. */
function renderWith<Result>(users: object[], hook: () => Result) {
  // The delay leaves time for the list to change before the request fails.
  const lose = async () => {
    await new Promise((resolve) => setTimeout(resolve, 20));
    throw new Error('Network Error');
  };
  // The list is copied at each read, so a read after the failure includes what was added to
  // `users` since the first.
  const fetcher = { get: async () => ({ data: [...users] }), post: lose, patch: lose };
  const store = createAppStore({ fetcher, handleError() {} } as unknown as ThunkExtra);
  return renderHook(hook, { wrapper: ({ children }) => <Provider store={store}>{children}</Provider> });
}

// The send fails in both rows. What differs is the status found afterwards: PENDING means that it
// went through, UNSENT lets the error stand.
test.each([
  ['PENDING', 'sent'],
  ['UNSENT', 'failed'],
])('after a lost answer, an invitation that is %s counts as %s', async (status, outcome) => {
  const sam = { invitationId: '1', firstName: 'Sam', lastName: 'O’Neil', status };
  const { result } = renderWith([sam], () => useSendInvitation('card'));
  const send = () =>
    result.current('1').then(
      () => 'sent',
      () => 'failed',
    );
  expect(await act(send)).toBe(outcome);
});

test.each([
  ['Sam', '1'],
  ['Kim', 'failed'],
])('after a lost answer, an invitation for Sam is found among those of the list: %s', async (firstName, outcome) => {
  // Starts empty, so the first look for an unsent invitation finds nothing and a new one is
  // created.
  const listed: object[] = [];
  const { result } = renderWith(listed, () => useSaveInvitation('card'));
  // The person is listed after 5 ms and the request fails after 20 ms, so the second look finds
  // them. Kim doesn't match Sam, so the original error is thrown.
  const save = () => {
    // The service has created it when its answer gets lost.
    setTimeout(() => listed.push({ invitationId: '1', firstName, lastName: 'Moreno', status: 'UNSENT' }), 5);
    const sam = { firstName: 'Sam', lastName: 'Moreno', dateOfBirth: '04/12/1993', email: 'sam@zelk.test' };
    return result.current(sam).catch(() => 'failed');
  };
  expect(await act(save)).toBe(outcome);
});

test('an added person and a correction are in the list before it has been read again', async () => {
  const get = jest.fn(async (): Promise<object> => ({ data: [] }));
  const post = async () => {
    // From here on reading the list never finishes, so the names can come only from what the
    // changes themselves put into the cache.
    get.mockReturnValue(new Promise(() => {}));
    return { data: { invitationId: '1' } };
  };
  const store = createAppStore({ fetcher: { get, post, put: post }, handleError() {} } as unknown as ThunkExtra);
  const { result } = renderHook(
    () => ({ save: useSaveInvitation('card'), names: useAuthorizedUsers('card').data?.map(fullNameOf) }),
    { wrapper: ({ children }) => <Provider store={store}>{children}</Provider> },
  );
  const mya = { firstName: 'Mya', lastName: 'Moreno', dateOfBirth: '04/12/1993', email: 'mia@zelk.test' };
  await act(() => result.current.save(mya));
  expect(result.current.names).toEqual(['Mya Moreno']);
  // The id makes this a correction of Mya's invitation, so the list must still hold one person.
  await act(() => result.current.save({ ...mya, firstName: 'Mia' }, '1'));
  expect(result.current.names).toEqual(['Mia Moreno']);
});

// The held limit of 200 equals the requested one, so the lost change counts as saved. Without a
// limit it didn't arrive.
test.each([
  [{ canMakePurchases: false, monthlyLimit: { amount: 200 } }, 'saved'],
  [{ canMakePurchases: false }, 'failed'],
])('after a lost answer, a limit of $200 counts by what the service holds: %j', async (permissions, outcome) => {
  const sam = { invitationId: '1', firstName: 'Sam', lastName: 'O’Neil', status: 'ACTIVE', permissions };
  const { result } = renderWith([sam], useUpdateAuthorizedUserPermissionsMutation);
  const [save] = result.current;
  const monthlyLimit = { amount: 200, currencyCode: 'USD' };
  // The trigger resolves with an `error` field instead of rejecting, so the outcome is read from
  // there.
  const { error } = await act(() => save({ cardId: 'card', invitationId: '1', monthlyLimit }));
  expect(error ? 'failed' : 'saved').toBe(outcome);
});
