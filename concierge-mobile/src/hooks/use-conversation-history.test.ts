/*
 * Runs the conversation history hook against a mocked service, asking for older conversations
 * while a refetch is in flight and after a further page has failed. The service tells pages apart
 * by offset alone: without one it sends 'latest' and says that there is more, with one it sends
 * 'older' and says that there is none.
 */
import { act, renderHook, waitFor } from '@testing-library/react';
import { createTestStore } from '../test-support';
import { useConversationHistory } from './use-conversation-history';

test('the end that is reached while the conversations are read again brings the older ones', async () => {
  const { wrapper, request } = createTestStore();
  const held: (() => void)[] = [];
  let isSlow = false;
  request.mockImplementation(async (sent) => {
    const { params } = sent as { url: string; params?: { offset?: number } };
    // A slow request waits until the test calls its resolver, which keeps the refetch in flight
    // while fetchMore is called.
    if (isSlow) await new Promise<void>((resolve) => held.push(resolve));
    const isFirst = !params?.offset;
    return { data: { conversations: [{ conversationId: isFirst ? 'latest' : 'older' }], hasMore: isFirst } };
  });
  const { result } = renderHook(() => useConversationHistory(), { wrapper });
  await waitFor(() => expect(result.current.hasMore).toBe(true));
  isSlow = true;
  act(() => void result.current.refetch());
  await waitFor(() => expect(held).toHaveLength(1));
  act(() => result.current.fetchMore());
  // Only the refetch is held. The older page is requested after it, and would hang as well if this
  // were still true.
  isSlow = false;
  act(() => held[0]?.());
  await waitFor(() => expect(result.current.conversations.map(({ id }) => id).sort()).toEqual(['latest', 'older']));
});

test('older conversations that couldn’t be loaded say so, and come when they are asked for again', async () => {
  const { wrapper, request } = createTestStore();
  let isDown = true;
  request.mockImplementation(async (sent) => {
    const isFirst = !(sent as { params?: { offset?: number } }).params?.offset;
    // The first page still loads, so hasMore stays true, without which hasMoreFailed couldn't
    // become true.
    if (!isFirst && isDown) throw { status: 503 };
    return { data: { conversations: [{ conversationId: isFirst ? 'latest' : 'older' }], hasMore: isFirst } };
  });
  const { result } = renderHook(() => useConversationHistory(), { wrapper });
  await waitFor(() => expect(result.current.hasMore).toBe(true));
  act(() => result.current.fetchMore());
  await waitFor(() => expect(result.current.hasMoreFailed).toBe(true));
  isDown = false;
  await act(async () => void (await result.current.retryMore()));
  expect(result.current.conversations).toHaveLength(2);
  expect(result.current.hasMoreFailed).toBe(false);
});
