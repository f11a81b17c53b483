import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { retryFailed } from '@platform/connectivity/failed-requests';
import { act, renderHook, waitFor } from '@testing-library/react';
import { useGetTripsQuery } from '@travel/trips/requests';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { useTripAdvisorMessages } from './use-advisor-chat';

jest.mock('@react-navigation/native', () => ({
  ...jest.requireActual<object>('@react-navigation/native'),
  useIsFocused: () => true,
}));

const position = { tripId: 'rome', isNearBottom: true, scrollToBottom() {} };

const write = (messageId: string, sendTime: string) => ({
  messageId,
  sendTime,
  messageSource: 'FROM_ADVISOR',
  messageType: 'TEXT',
  message: { text: messageId },
});

function withAnswers(fetcher: object) {
  const store = createAppStore({ fetcher, handleError() {} } as unknown as ThunkExtra);
  return ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>;
}

test('once a message shows up in the chat, the next one can be sent, also before the response to it', async () => {
  const messages: object[] = [];
  const post = jest.fn(async ({ body: { messageId, text } }) => {
    const sendTime = '2027-03-03T18:00:00Z';
    messages.push({ messageId, messageSource: 'FROM_USER', messageType: 'TEXT', sendTime, message: { text } });
    return new Promise(() => {});
  });
  const get = async () => ({ data: { messages: [...messages] } });
  const wrapper = withAnswers({ get, post });
  const { result } = renderHook(() => useTripAdvisorMessages(position), { wrapper });
  await waitFor(() => expect(result.current.isLoadingChatHistory).toBe(false));

  act(() => void result.current.handleSendMessage('Hello'));
  await waitFor(() => expect(result.current.isSendingMessage).toBe(true));
  expect(await act(() => result.current.handleSendMessage('Too soon'))).toBe(false);

  await act(async () => void (await result.current.reload()));
  expect(result.current.isSendingMessage).toBe(false);
  act(() => void result.current.handleSendMessage('A pool, please'));
  await waitFor(() => expect(post.mock.calls.map(([{ body }]) => body.text)).toEqual(['Hello', 'A pool, please']));
});

test('a new message from the advisor loads the trip again, in whatever order the messages come', async () => {
  const messages = [write('hello', '2027-03-03T18:00:00Z')];
  const get = jest.fn(async ({ url }: { url: string }) => ({
    data: url.endsWith('/messages') ? { messages: [...messages] } : { trips: [] },
  }));
  const wrapper = withAnswers({ get });
  const countTripLoads = () => get.mock.calls.filter(([{ url }]) => url.endsWith('/trips')).length;
  const { result } = renderHook(
    () => {
      useGetTripsQuery();
      return useTripAdvisorMessages(position);
    },
    { wrapper },
  );
  await waitFor(() => expect(countTripLoads()).toBe(2));
  messages.unshift(write('look at this hotel', '2027-03-03T19:00:00Z'));
  await act(async () => void (await result.current.reload()));
  await waitFor(() => expect(countTripLoads()).toBe(3));
});

test('ideas that arrive while the phone is put away are all there, however many they are', async () => {
  const all = Array.from({ length: 60 }, (_, index) =>
    write(`idea ${index}`, new Date(Date.UTC(2027, 2, 3, 18, index)).toISOString()),
  );
  let sent = 20;
  const get = async ({ url, params }: { url: string; params?: { pageSize: number; before?: string } }) => {
    if (!params) return { data: url.endsWith('/trips') ? { trips: [] } : {} };
    const end = params.before ? all.findIndex(({ messageId }) => messageId === params.before) : sent;
    const start = Math.max(0, end - params.pageSize);
    return { data: { messages: all.slice(start, end), hasMore: start > 0 } };
  };
  const wrapper = withAnswers({ get });
  const { result } = renderHook(() => useTripAdvisorMessages(position), { wrapper });
  const loadAll = async () => {
    while (result.current.hasMore) {
      const before = result.current.messages.length;
      act(() => result.current.loadMoreMessages());
      await waitFor(() => expect(result.current.messages.length).toBeGreaterThan(before));
    }
    return result.current.messages.map(({ messageId }) => messageId);
  };
  const expected = () => all.slice(0, sent).map(({ messageId }) => messageId);
  await waitFor(() => expect(result.current.messages).toHaveLength(15));
  expect((await loadAll()).toReversed()).toEqual(expected());

  sent = 60;
  await act(async () => void (await result.current.reload()));
  expect((await loadAll()).toReversed()).toEqual(expected());
});

test('earlier messages that couldn’t be loaded come once the connection is back', async () => {
  let isDown = true;
  const get = async ({ params }: { params?: { before?: string } }) => {
    if (!params?.before) return { data: { messages: [write('later', '2027-03-03T18:00:00Z')], hasMore: true } };
    if (isDown) throw { status: 503 };
    return { data: { messages: [write('earlier', '2027-03-03T17:00:00Z')], hasMore: false } };
  };
  const wrapper = withAnswers({ get });
  const { result } = renderHook(() => useTripAdvisorMessages(position), { wrapper });
  await waitFor(() => expect(result.current.hasMore).toBe(true));
  act(() => result.current.loadMoreMessages());
  await waitFor(() => expect(result.current.hasEarlierFailed).toBe(true));
  isDown = false;
  act(() => retryFailed());
  await waitFor(() => expect(result.current.messages.map(({ messageId }) => messageId)).toEqual(['later', 'earlier']));
});
