/*
 * Tests the way from an access request to a connected client, with the service and the feeds
 * client mocked. Each access request lands in `mockRequests` with its own `answer` and `fail`, so
 * a test decides when and in which order the answers arrive. `Content` prints the user id from the
 * context, so the text "feed of …" shows that the feed is open. Changing `mockHome` and rendering
 * `tree()` again plays a move to another home.
 */
import { connectFeedsClient } from '@platform/activity-feeds';
import { retryFailed } from '@platform/connectivity/failed-requests';
import { act, fireEvent, render, screen } from '@testing-library/react';
import { FeedsClientProvider, useFeedsAccess } from './access';

const mockHome = { propertyUuid: 'alder' };
/**
 * In the order of asking: index 0 is the first request of the running test, as `beforeEach`
 * empties the list.
 */
const mockRequests: { propertyUuid: string; answer: (access?: object) => void; fail: (status?: number) => void }[] = [];
/**
 * Defined once, because the provider's effect depends on its identity: a new function for each
 * render would send another request every time.
 */
const mockRequestAccess = (propertyUuid: string) => ({
  unwrap: () =>
    new Promise((resolve, reject) => {
      mockRequests.push({
        propertyUuid,
        answer: resolve,
        fail: (status) => reject({ status, code: 'REFUSED', message: '' }),
      });
    }),
});

const mockDispatch = jest.fn();
jest.mock('react-redux', () => ({ useSelector: () => mockHome.propertyUuid }));
jest.mock('@core/features/store/hooks', () => ({ useAppDispatch: () => mockDispatch }));
jest.mock('@core/features/residence/requests', () => ({ getCurrentUnitAndDetails: () => 'a look at the home' }));
jest.mock('./requests', () => ({
  useGetCommunityPostAccessMutation: () => [mockRequestAccess, { isLoading: false }],
}));
jest.mock('@platform/activity-feeds', () => ({ connectFeedsClient: jest.fn() }));
jest.mock('@app/teams/platform/features/session/session-manager', () => ({ sessionManager: {} }));

const connect = jest.mocked(connectFeedsClient);
const disconnect = jest.fn();
const Content = () => <p>{`feed of ${useFeedsAccess()?.userId}`}</p>;
const tree = () => (
  <FeedsClientProvider>
    <Content />
  </FeedsClientProvider>
);

beforeEach(() => {
  mockHome.propertyUuid = 'alder';
  mockRequests.length = 0;
  connect.mockReset().mockResolvedValue({ disconnect } as never);
});

test('access to one building opens nothing after a move, and a late answer for it changes nothing', async () => {
  const { rerender } = render(tree());
  await act(async () => mockRequests[0]?.answer({ userId: 'ada-at-alder', token: '1' }));
  expect(screen.getByText('feed of ada-at-alder')).toBeTruthy();

  mockHome.propertyUuid = 'juniper';
  rerender(tree());
  expect(screen.queryByText(/^feed of/)).toBeNull();
  expect(screen.getByText('Connecting to feed…')).toBeTruthy();
  // The access held is still Alder's, so the connected part unmounts at once, and its cleanup
  // closes the client.
  expect(disconnect).toHaveBeenCalledTimes(1);

  mockHome.propertyUuid = 'harbor';
  rerender(tree());
  // Harbor's answer comes before the older one for Juniper, which must not replace it.
  await act(async () => mockRequests[2]?.answer({ userId: 'ada-at-harbor', token: '3' }));
  await act(async () => mockRequests[1]?.answer({ userId: 'ada-at-juniper', token: '2' }));
  expect(mockRequests.map(({ propertyUuid }) => propertyUuid)).toEqual(['alder', 'juniper', 'harbor']);
  expect(screen.getByText('feed of ada-at-harbor')).toBeTruthy();
});

test('a refused request can be repeated, and an answer without a token is no access', async () => {
  render(tree());
  // Without a status the failure isn't a 403, so asking again stays possible.
  await act(async () => mockRequests[0]?.fail());
  fireEvent.click(screen.getByText('Try again'));
  await act(async () => mockRequests[1]?.answer({ userId: 'ada' }));
  expect(connect).not.toHaveBeenCalled();
  fireEvent.click(screen.getByText('Try again'));
  expect(mockRequests).toHaveLength(3);
});

test('a rejected token is renewed while the feed stays, until the service says that the member has moved out', async () => {
  render(tree());
  await act(async () => mockRequests[0]?.answer({ userId: 'ada', token: '1' }));
  // Calls the callback that the latest connection was given, as the client does when its token is
  // no longer accepted.
  const rejectToken = () => act(async () => connect.mock.lastCall?.[0].onTokenRejected?.());
  await rejectToken();
  await act(async () => mockRequests[1]?.fail());
  expect(screen.getByText('feed of ada')).toBeTruthy();
  expect(mockDispatch).not.toHaveBeenCalled();
  await rejectToken();
  await act(async () => mockRequests[2]?.fail(403));
  // The member may have switched to another home.
  expect(mockDispatch.mock.calls).toEqual([['a look at the home']]);
  expect(screen.queryByText('feed of ada')).toBeNull();
  expect(screen.getByText(/^Your property may not offer one/)).toBeTruthy();
});

test('what failed is tried again when the connection is back, and a client that works is left alone', async () => {
  render(tree());
  await act(async () => mockRequests[0]?.fail());
  await act(async () => retryFailed());
  connect.mockRejectedValueOnce(new Error('Offline'));
  await act(async () => mockRequests[1]?.answer({ userId: 'ada', token: '1' }));
  expect(screen.getByText('Try again')).toBeTruthy();
  await act(async () => retryFailed());
  expect(screen.getByText('feed of ada')).toBeTruthy();
  await act(async () => retryFailed());
  // Two connections for two requests: the first retry asked for access again, the second only
  // connected again, and the third found nothing that had failed.
  expect([connect.mock.calls.length, mockRequests.length]).toEqual([2, 2]);
});
