import { coreFetcher } from '@app/teams/platform/features/network/fetcher';
import { act, renderHook, waitFor } from '@testing-library/react';
import { useSessionManagement } from './use-session-management';

jest.mock('@core/features/store/hooks', () => ({ useAppDispatch: () => () => {} }));

const device = (id: string, current = false) => ({ device: id, current, sessions: [{ id, lastAccess: 1, current }] });

// The identity server refuses to end the same session twice, so the member would be told of failures for ever.
test.each([
  ['after its answer was lost', [device('here', true)], true, ['here']],
  ['although it was refused', [device('here', true), device('phone')], false, ['here', 'phone']],
  ['and the list says nothing', [], false, ['here', 'phone']],
])('another device is logged out %s', async (_, listedThen, isOut, left) => {
  jest.spyOn(console, 'log').mockImplementation();
  const get = jest
    .spyOn(coreFetcher, 'get')
    .mockResolvedValue({ data: [device('here', true), device('phone')] } as never);
  jest.spyOn(coreFetcher, 'delete').mockRejectedValue(new Error('Network Error'));
  const { result } = renderHook(useSessionManagement);
  await waitFor(() => expect(result.current.sessions).toHaveLength(2));

  get.mockResolvedValue({ data: listedThen } as never);
  await act(async () => expect(await result.current.logOut('phone')).toBe(isOut));
  expect(result.current.sessions.map(({ sessionId }) => sessionId)).toEqual(left);
});

test('this device is logged out although the answer was lost, unless its session goes on or nobody can tell', async () => {
  jest.spyOn(console, 'log').mockImplementation();
  const get = jest.spyOn(coreFetcher, 'get').mockResolvedValue({ data: [device('here', true)] } as never);
  jest.spyOn(coreFetcher, 'delete').mockRejectedValue(new Error('Network Error'));
  const { result } = renderHook(useSessionManagement);
  await waitFor(() => expect(result.current.sessions).toHaveLength(1));

  const goHome = jest.fn();
  await act(async () => expect(await result.current.logOutCurrent('here', goHome)).toBe(false));
  get.mockRejectedValue(new Error('Network Error'));
  await act(async () => expect(await result.current.logOutCurrent('here', goHome)).toBe(false));
  expect(goHome).not.toHaveBeenCalled();
  get.mockRejectedValue({ response: { status: 401 } });
  await act(async () => expect(await result.current.logOutCurrent('here', goHome)).toBe(true));
  expect(goHome).toHaveBeenCalledTimes(1);
});
