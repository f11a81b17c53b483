/*
 * Drives a test store with actions, channel publications and a mocked request, and checks what the
 * listeners make of them as time passes. This import has to stay although it names nothing,
 * because loading the module is what registers the listeners. Most tests start from
 * awaitingAnswer, whose conversation 'a' is already waiting for an answer, and then move the fake
 * clock to just before and just after a timeout.
 */
import './listeners';
import { receivePublication } from './channel/publications';
import { conversationsAdapter, makeConversation } from './conversations';
import { UNREAD_COUNT_PLACEHOLDER_ARGS, zelkConciergeApi } from './service/api';
import { sendChatMessage } from './service/chat-actions';
import {
  CONVERSATIONS_CACHE_ARGS,
  conversationsApi,
  selectConversationRow,
  selectMessagesData,
} from './service/conversations-api';
import {
  connectionStateChanged,
  conversationAwaitingResponse,
  resetConciergeState,
  setConversationTyping,
  setConversationVisible,
  setCurrentConversation,
  updateConversationThinking,
} from './state';
import { createTestStore, pageOf, TEST_CONFIG } from './test-support';

const conversationId = 'a';
const answer = { type: 'outbound', subtype: 'ai', body: 'Hi' } as const;
const thinking = updateConversationThinking({ conversationId, status: 'Looking', states: [] });

/**
 * The messages are cached before the wait begins, since a timeout is recorded only if
 * conversationAwaitingReply still finds an open question when the timer fires.
 */
function awaitingAnswer(config = TEST_CONFIG) {
  const { dispatch, state, store, request } = createTestStore(config);
  const entry = { endpointName: 'getConversationMessages', arg: { conversationId }, value: pageOf([{}]) } as const;
  dispatch(conversationsApi.util.upsertQueryEntries([entry]));
  dispatch(conversationAwaitingResponse({ conversationId }));
  const received = new Set<string>();
  const publish = (event: object) => dispatch(receivePublication({ conversationId, ...event }, received));
  return {
    dispatch,
    state,
    store,
    request,
    publish,
    // Every chunk belongs to 'm2', the id under which the tests later publish the whole answer.
    chunk: (seq: number, delta: string) => publish({ type: 'answer_partial', messageId: 'm2', seq, delta }),
    hasTimedOut: () => conversationId in state().conversationTimedOutAt,
  };
}

// The fake timers also replace Date, which the listeners' timers read to notice that they fire
// late.
beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test('the wait for an answer ends after 45 seconds of silence, not of thinking', () => {
  const { dispatch, hasTimedOut, state } = awaitingAnswer();
  jest.advanceTimersByTime(40_000);
  // A thinking status at 40 seconds starts the wait anew, so it ends at 85 seconds in all and not
  // at 45.
  dispatch(thinking);
  jest.advanceTimersByTime(44_999);
  expect(hasTimedOut()).toBe(false);
  jest.advanceTimersByTime(1);
  expect([hasTimedOut(), state().conversationThinking]).toEqual([true, {}]);
});

test('whoever returns to a phone that slept isn’t told to ask again before the answer could arrive', () => {
  const { chunk, hasTimedOut, state } = awaitingAnswer();
  chunk(0, 'Try ');
  // Moves the clock without firing anything, as a sleeping phone does. Both the 30 second stream
  // timer and the 45 second wait then find themselves ten minutes late, and start over instead of
  // giving up.
  jest.setSystemTime(Date.now() + 600_000);
  jest.advanceTimersByTime(45_000);
  expect([hasTimedOut(), state().streamingAnswers.m2?.text]).toEqual([false, 'Try ']);
  // The restarted stream timer is due 60 seconds after the chunk, within this second span. It
  // drops the partial answer and ends the wait.
  jest.advanceTimersByTime(45_000);
  expect([hasTimedOut(), state().streamingAnswers]).toEqual([true, {}]);
});

test('the wait for an answer begins when the message has arrived, however long its photos take', async () => {
  const { dispatch, request, state } = createTestStore();
  const hasTimedOut = () => Object.keys(state().conversationTimedOutAt).length > 0;
  const answerAfter = (ms: number, data: object) =>
    request.mockImplementationOnce(() => new Promise((resolve) => setTimeout(resolve, ms, { data })));
  // The send takes 60 seconds, longer than the whole wait of 45, so a timer that ran from the
  // start of sending would already have fired.
  answerAfter(60_000, { conversationId, messageId: 'm1', seq: 1 });
  void dispatch(sendChatMessage('Hello'));
  // The async variant lets promises settle between timers, which the steps after the response
  // depend on.
  await jest.advanceTimersByTimeAsync(60_000);
  expect([hasTimedOut(), Object.keys(state().conversationThinking)]).toEqual([false, [conversationId]]);
  // While the first message waits for its answer, a second one is refused.
  expect(await dispatch(sendChatMessage('Again'))).toMatchObject({ ok: false });
  // 44 seconds and then 1 more make up the 45 that count from the arrival of the message.
  await jest.advanceTimersByTimeAsync(44_000);
  expect(hasTimedOut()).toBe(false);
  await jest.advanceTimersByTimeAsync(1000);
  expect(hasTimedOut()).toBe(true);
});

test('a question that a former run of the app left unanswered doesn’t keep the member from writing', async () => {
  const { dispatch, request } = createTestStore();
  const entry = { endpointName: 'getConversationMessages', arg: { conversationId }, value: pageOf([{}]) } as const;
  // The question is only put in the cache. No conversationAwaitingResponse is dispatched for it,
  // so nothing in this run is waiting.
  dispatch(conversationsApi.util.upsertQueryEntries([entry]));
  dispatch(setCurrentConversation(conversationId));
  request.mockResolvedValueOnce({ data: { conversationId, messageId: 'm2', seq: 2 } });
  expect(await dispatch(sendChatMessage('Hello?'))).toMatchObject({ ok: true });
});

test('a status without its lines, sent as null, counts as one that has none', () => {
  const { publish, state } = awaitingAnswer();
  // With clientKey null, the status is filed under the conversation's own id.
  publish({ type: 'thinking', clientKey: null, status: null, states: null });
  expect(state().conversationThinking).toEqual({ a: { status: '', states: [] } });
});

// Receipts carry no seq in either case. The answers have 2 and 4 in the first case and none in the
// second, where the order can't come from numbers.
test.each([
  ['numbers its messages', true],
  ['numbers nothing', false],
])('an answer stands below its question where the service %s, and a receipt has no number', async (_, isNumbered) => {
  const { dispatch, request, store } = createTestStore();
  for (const turn of [1, 2]) {
    request.mockResolvedValueOnce({ data: { conversationId, messageId: `question${turn}` } });
    await dispatch(sendChatMessage('Hello'));
    // The clock moves on between messages, so that each question and answer has a time of its own
    // to be ordered by.
    jest.advanceTimersByTime(1000);
    const message = {
      ...answer,
      messageId: `answer${turn}`,
      seq: isNumbered ? 2 * turn : undefined,
      createdAt: new Date().toISOString(),
    };
    dispatch(receivePublication({ conversationId, type: 'message', message }, new Set()));
    jest.advanceTimersByTime(1000);
  }
  expect(selectMessagesData(store.getState(), conversationId)?.ids).toEqual([
    'question1',
    'answer1',
    'question2',
    'answer2',
  ]);
});

test('nothing times out without the feature, or after a reset', () => {
  // These features leave out thinkingTimeout, without which no wait is ever timed.
  const without = awaitingAnswer({ ...TEST_CONFIG, features: { search: {}, unreadTracking: {} } });
  jest.advanceTimersByTime(100_000);
  expect(without.hasTimedOut()).toBe(false);

  const { dispatch, state, chunk } = awaitingAnswer();
  // The chunk adds a stream timer to the wait that is already running, so the reset has timers of
  // two kinds to cancel.
  chunk(0, 'Hi');
  dispatch(resetConciergeState());
  const afterReset = state();
  jest.advanceTimersByTime(1000);
  // A timer that outlived the reset would show up in the count, or change the state afterwards.
  expect([jest.getTimerCount(), state()]).toEqual([0, afterReset]);
});

test('a gap holds back later chunks, and a stalled answer is dropped until it arrives whole', () => {
  const { chunk, publish, state, hasTimedOut } = awaitingAnswer();
  // Chunk 1 can't show before chunk 0, so the text is empty at first and then 'ab'. A second chunk
  // 0 changes nothing, and chunk 3 is held back because 2 is missing.
  const texts = ['1b', '0a', '0x', '3d'].map(([seq, delta]) => {
    chunk(Number(seq), delta as string);
    return state().streamingAnswers.m2?.text;
  });
  expect(texts).toEqual(['', 'ab', 'ab', 'ab']);
  // The stream timer gives up after 30 seconds, before the wait of 45 would have ended.
  jest.advanceTimersByTime(30_000);
  expect([state().streamingAnswers, hasTimedOut()]).toEqual([{}, true]);

  publish({ type: 'message', message: { messageId: 'm2', seq: 2, type: 'outbound', subtype: 'ai', body: 'abcd' } });
  // A chunk that comes after its whole message must not start the streaming answer again.
  chunk(2, 'c');
  expect([state().streamingAnswers, hasTimedOut()]).toEqual([{}, false]);
});

test('nobody is at work in a conversation that was closed', () => {
  const { dispatch, state, chunk, publish } = awaitingAnswer();
  // All three signs of work are set first, so that closing the conversation has something to
  // clear.
  dispatch(thinking);
  dispatch(setConversationTyping(conversationId));
  chunk(0, 'You can');
  publish({ type: 'conversation_closed', closedAt: new Date().toISOString() });
  const { conversationThinking, conversationTyping, streamingAnswers } = state();
  expect([conversationThinking, conversationTyping, streamingAnswers]).toEqual([{}, {}, {}]);
});

// In the second case the page that was loaded already contains the answer, so its publication
// brings nothing new and nothing is counted.
test.each([
  ['new', [{}], true],
  ['one that the member opened while the channel was down', [{}, answer], false],
])('an answer that is %s marks its conversation as unread', (_, loaded, isUnread) => {
  const { dispatch, publish, store } = awaitingAnswer();
  const history = conversationsAdapter.getInitialState({ hasMore: false }, [
    makeConversation({ id: 'a', lastMessage: '' }),
  ]);
  // The row has to be cached, since without it the listener reads the history again instead of
  // marking the conversation. The messages replace those that awaitingAnswer stored.
  dispatch(
    conversationsApi.util.upsertQueryEntries([
      { endpointName: 'getConversations', arg: CONVERSATIONS_CACHE_ARGS, value: history },
      { endpointName: 'getUnreadCount', arg: UNREAD_COUNT_PLACEHOLDER_ARGS, value: {} },
      { endpointName: 'getConversationMessages', arg: { conversationId }, value: pageOf(loaded) },
    ]),
  );
  publish({ type: 'message', message: { ...answer, messageId: 'm2', seq: 2 } });
  const count = zelkConciergeApi.endpoints.getUnreadCount.select(UNREAD_COUNT_PLACEHOLDER_ARGS)(
    store.getState() as never,
  );
  expect(selectConversationRow(store.getState(), conversationId)?.hasUnread).toBe(isUnread);
  // The service had left out a count of none.
  expect(count.data).toEqual(isUnread ? { unreadConversationCount: 1 } : {});
});

test('an answer that was counted as unread before it came to the open conversation is counted no more', async () => {
  const { dispatch, publish, store, request } = awaitingAnswer();
  const history = conversationsAdapter.getInitialState({ hasMore: false }, [
    makeConversation({ id: conversationId, lastMessage: '' }),
  ]);
  // The count is already 1 before the answer is published here.
  dispatch(
    conversationsApi.util.upsertQueryEntries([
      { endpointName: 'getConversations', arg: CONVERSATIONS_CACHE_ARGS, value: history },
      { endpointName: 'getUnreadCount', arg: UNREAD_COUNT_PLACEHOLDER_ARGS, value: { unreadConversationCount: 1 } },
    ]),
  );
  dispatch(setCurrentConversation(conversationId));
  // The conversation is made both current and visible before the answer comes, so that it counts
  // as on screen and is marked as read.
  dispatch(setConversationVisible(true));
  request.mockResolvedValue({ data: { unreadConversationCount: 0 } });
  publish({ type: 'message', message: { ...answer, messageId: 'm2', seq: 2 } });
  // Gives the request and the cache update that follows it time to finish.
  await jest.advanceTimersByTimeAsync(100);
  const count = zelkConciergeApi.endpoints.getUnreadCount.select(UNREAD_COUNT_PLACEHOLDER_ARGS);
  expect(count(store.getState() as never).data).toEqual({ unreadConversationCount: 0 });
});

test('typing shows until 5 seconds after the last event', () => {
  const { dispatch, state } = awaitingAnswer();
  dispatch(setConversationTyping(conversationId));
  jest.advanceTimersByTime(3000);
  // The second event replaces the timer of the first, so typing ends at 8 seconds and not at 5.
  dispatch(setConversationTyping(conversationId));
  jest.advanceTimersByTime(4999);
  expect(state().conversationTyping).toEqual({ a: true });
  jest.advanceTimersByTime(1);
  expect(state().conversationTyping).toEqual({});
});

test.each([
  ['auth_expired', true],
  ['connection_lost', false],
] as const)('%s ends the wait: %s', (type, endsWait) => {
  const { dispatch, hasTimedOut } = awaitingAnswer();
  // The listener goes through the conversations that have a thinking entry, so there has to be one
  // for the wait to end.
  dispatch(thinking);
  dispatch(connectionStateChanged({ isConnected: false, error: { type, message: '' } }));
  expect(hasTimedOut()).toBe(endsWait);
});
