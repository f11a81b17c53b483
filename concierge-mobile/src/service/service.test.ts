import { createNextState } from '@reduxjs/toolkit';
import { DINING_SUGGESTED_PROMPTS_FALLBACK } from '../fallback-prompts';
import { listMessages, makeOptimisticInboundMessage } from '../messages';
import { resetConciergeState } from '../state';
import { createTestStore, pageOf, TEST_CONFIG } from '../test-support';
import { adminApi } from './admin-api';
import { assistantApi } from './assistant-api';
import { conversationsApi } from './conversations-api';
import { getOlderOffset, MESSAGES_PAGE_SIZE, mergeMessagesPage, putMessage } from './pages';

beforeEach(() => jest.useFakeTimers({ advanceTimers: true }));
afterEach(() => jest.useRealTimers());

test('a full page has more, even when the chat drops one of its items', () => {
  const page = pageOf([{ type: 'agent-note' }, ...Array(MESSAGES_PAGE_SIZE - 1).fill({})]);
  expect([page.ids.length, page.hasMore]).toEqual([MESSAGES_PAGE_SIZE - 1, true]);
  expect(pageOf([{}]).hasMore).toBe(false);
});

test('older messages begin after those that the service has sent, numbered or not', () => {
  const unnumbered = pageOf([{ seq: undefined }, { seq: undefined }]);
  const sending = makeOptimisticInboundMessage({
    id: 'x',
    clientKey: 'x',
    conversationId: 'a',
    text: '',
    state: 'failed',
  });
  const offsets = [pageOf([{}, { type: 'agent-note' }, {}], 'open', 7), unnumbered].map((page) =>
    getOlderOffset(createNextState(page, (data) => putMessage(data, sending))),
  );
  expect(offsets).toEqual([3, 2]);
});

test('a card that is incomplete or leads nowhere is left out of its answer', () => {
  const card = (url: unknown, title: unknown = 'Card') => ({ id: 'c', title, action: { label: 'Open', url } });
  const cards = [card('zelkrewards://rent'), card('javascript:alert(1)'), card(7), card('https://a.example', {}), null];
  const [answer] = listMessages(pageOf([{ type: 'outbound', subtype: 'ai', cards: cards as never }]));
  expect(answer?.cards).toEqual(cards.slice(0, 1));
});

test('a refetch keeps failed sends and newer messages, but not a failed copy of one that arrived', () => {
  const merged = createNextState(pageOf([{}, {}, {}]), (cached) => {
    for (const id of ['lost', 'arrived']) {
      putMessage(
        cached,
        makeOptimisticInboundMessage({ id, clientKey: id, conversationId: 'a', text: id, state: 'failed' }),
      );
    }
    mergeMessagesPage(cached, pageOf([{ clientKey: 'arrived' }], 'open', 2));
  });
  expect(listMessages(merged).map(({ id }) => id)).toEqual(['m2', 'm3', 'lost']);
});

test('an unreadable entry of a list costs only itself', async () => {
  const { dispatch, request } = createTestStore();
  const { getSuggestedPrompts, searchConcierge } = assistantApi.endpoints;
  const { getConversations } = conversationsApi.endpoints;
  const lists = {
    prompts: [null, { id: 'p', text: 'Hi' }],
    results: [null, { id: 'r' }],
    conversations: [null, { conversationId: 'c' }],
  };
  request.mockResolvedValue({ data: lists });
  const prompts = await dispatch(getSuggestedPrompts.initiate());
  const results = await dispatch(searchConcierge.initiate({ query: 'x' }));
  const conversations = await dispatch(getConversations.initiate({ offset: 0 }));
  expect([prompts.data?.prompts, results.data, conversations.data?.ids]).toEqual([
    [{ id: 'p', text: 'Hi' }],
    [{ id: 'r' }],
    ['c'],
  ]);
});

test('suggested prompts fall back to those of the merchant type', async () => {
  const { dispatch, request } = createTestStore({ ...TEST_CONFIG, merchantData: { type: 'DINING' } });
  const { getSuggestedPrompts } = assistantApi.endpoints;
  request.mockResolvedValueOnce({ data: { prompts: [] } }).mockRejectedValueOnce(new Error('Offline'));
  for (const count of [10, 5]) {
    const { data } = await dispatch(getSuggestedPrompts.initiate({ count }));
    expect(data?.prompts).toEqual(DINING_SUGGESTED_PROMPTS_FALLBACK);
  }
  expect(request.mock.calls.map(([sent]) => (sent as { params?: object }).params)).toEqual([
    { merchantType: 'DINING' },
    { merchantType: 'DINING', count: '5' },
  ]);
});

test('a recording in which the service found no words has an empty text', async () => {
  const { dispatch, request } = createTestStore();
  request.mockResolvedValueOnce({ data: {} });
  const { data } = await dispatch(assistantApi.endpoints.transcribeAudio.initiate({ audioBlob: new Blob() }));
  expect(data).toEqual({ text: '' });
});

test('a link’s context id cannot change the path, and nothing is sent without a configuration', async () => {
  const { dispatch, request } = createTestStore();
  const { resolveDeeplinkContext } = assistantApi.endpoints;
  await dispatch(resolveDeeplinkContext.initiate('../user?x'));
  dispatch(resetConciergeState());
  expect((await dispatch(resolveDeeplinkContext.initiate('b'))).error).toMatchObject({ code: 'NOT_CONFIGURED' });
  expect(request.mock.calls).toMatchObject([[{ url: '/c/contexts/..%2Fuser%3Fx', auth: true }]]);
});

test('a merchant’s new contacts show at once, and go when the service refuses them', async () => {
  const { dispatch, request, store } = createTestStore();
  const { listMerchantEscalationContacts: list, updateMerchantEscalationContacts: update } = adminApi.endpoints;
  const groups = () => list.select({ conciergeId: 'c' })(store.getState() as never).data?.groups;
  request.mockResolvedValueOnce({ data: { groups: [] } }).mockRejectedValue(new Error('Offline'));
  await dispatch(list.initiate({ conciergeId: 'c' }));
  const updating = dispatch(update.initiate({ conciergeId: 'c', merchantId: 'm', body: { userIds: ['u'] } }));
  expect(groups()).toMatchObject([{ id: 'optimistic-m', userIds: ['u'] }]);
  await updating;
  await jest.advanceTimersByTimeAsync(0);
  expect(groups()).toEqual([]);
});
