import { act, renderHook, waitFor } from '@testing-library/react';
import { MESSAGES_PAGE_SIZE } from '../service/pages';
import { createTestStore, START } from '../test-support';
import { useDerivedConversationState } from './use-derived-conversation-state';

const messageOf = (seq: number) => ({
  messageId: `m${seq}`,
  seq,
  type: 'inbound',
  text: `${seq}`,
  createdAt: new Date(START + seq * 1000).toISOString(),
});

test('whoever scrolls up while the conversation is read again gets its older messages', async () => {
  const { wrapper, request } = createTestStore();
  const held: (() => void)[] = [];
  let isSlow = false;
  request.mockImplementation(async (sent) => {
    const { params } = sent as { url: string; params?: { offset?: number } };
    if (isSlow) await new Promise<void>((resolve) => held.push(resolve));
    const latest = Array.from({ length: MESSAGES_PAGE_SIZE }, (_, index) => messageOf(index + 2));
    return { data: { messages: params?.offset ? [messageOf(1)] : latest } };
  });
  const { result } = renderHook(() => useDerivedConversationState('a'), { wrapper });
  await waitFor(() => expect(result.current.hasOlder).toBe(true));
  isSlow = true;
  act(() => void result.current.refetch());
  await waitFor(() => expect(held).toHaveLength(1));
  act(() => result.current.fetchOlder());
  isSlow = false;
  act(() => held[0]?.());
  await waitFor(() => expect(result.current.hasOlder).toBe(false));
});
