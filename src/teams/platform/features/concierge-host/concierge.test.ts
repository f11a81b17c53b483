/** @jest-environment node */
import WebSocket from 'ws';
import { ServiceForTests } from '../session/service-for-tests';

jest.mock('react-native-mmkv', () => ({
  createMMKV: require('react-native-mmkv/lib/createMMKV/createMockMMKV').createMockMMKV,
}));
jest.mock('@platform/secure-storage', () => ({
  secureStorage: { getItem: async () => undefined, setItem: async () => {}, removeItem: async () => {} },
}));

jest.mock('@platform/connectivity', () => ({ onConnectivityChange: () => () => {} }));
jest.mock('@platform/app-state', () => ({
  ...jest.requireActual('@platform/app-state'),
  onAppStateChange: () => () => {},
}));

const ADA = { loginId: 'ada@zelk.test', password: 'alder-court-48' };
const BEN = { loginId: 'ben@zelk.test', password: 'harbor-lane-12' };
const MESSAGES = '/concierge/v1/messages';
const PHOTO = { uri: 'file:///sink.png', name: 'sink.png', type: 'image/png', size: 3 };
const readFile = async () => new Uint8Array([1, 2, 3]);

/** The app's modules read the service's address when they load. */
const loadApp = () => ({
  ...(require('../network/fetcher') as typeof import('../network/fetcher')),
  ...(require('../network/setup-http-interceptors') as typeof import('../network/setup-http-interceptors')),
  ...(require('../auth/logout') as typeof import('../auth/logout')),
  ...(require('../session/session-manager') as typeof import('../session/session-manager')),
  ...(require('./use-host-config') as typeof import('./use-host-config')),
  ...(require('@core/features/store/create-store') as typeof import('@core/features/store/create-store')),
  ...(require('@core/features/store/current-store') as typeof import('@core/features/store/current-store')),
  ...(require('@core/features/auth/actions') as typeof import('@core/features/auth/actions')),
  ...(require('@core/features/auth-mobile/actions') as typeof import('@core/features/auth-mobile/actions')),
  ...(require('@concierge/state') as typeof import('@concierge/state')),
  ...(require('@concierge/messages') as typeof import('@concierge/messages')),
  ...(require('@concierge/channel/session') as typeof import('@concierge/channel/session')),
  ...(require('@concierge/service/api') as typeof import('@concierge/service/api')),
  ...(require('@concierge/service/assistant-api') as typeof import('@concierge/service/assistant-api')),
  ...(require('@concierge/service/chat-actions') as typeof import('@concierge/service/chat-actions')),
  ...(require('@concierge/service/conversations-api') as typeof import('@concierge/service/conversations-api')),
});

let service: ServiceForTests;
let app: ReturnType<typeof loadApp>;
let store: ReturnType<typeof app.createAppStore>;
let dispatch: import('@concierge/service/api').ConciergeDispatch;
let release = () => {};
let sockets: WebSocket[];

const arrange = (path: string, body: object) =>
  fetch(`${service.origin}/-/api/concierge/v1/test/${path}`, { method: 'POST', body: JSON.stringify(body) }).then(
    (response) => response.json().catch(() => null),
  );

const state = () => app.selectConcierge(store.getState());
const currentId = () => state().currentConversationId ?? '';
const messages = (id = currentId()) => app.listMessages(app.selectMessagesData(store.getState(), id));
const unreadCount = () =>
  app.zelkConciergeApi.endpoints.getUnreadCount.select()(store.getState() as never).data?.unreadConversationCount;
const stored = async (id = currentId()) =>
  (await service.world('concierge.conversations')).find((held: { id: string }) => held.id === id);

async function until(isSo: () => unknown) {
  for (let tries = 0; tries < 1000 && !(await isSo()); tries += 1) await new Promise((done) => setTimeout(done, 10));
  expect(await isSo()).toBeTruthy();
}

const send = (text: string, options = {}) => dispatch(app.sendChatMessage(text, options, { readFile }));
const answered = () => until(() => messages().findLast(({ state }) => state !== 'failed')?.subtype === 'ai');
const open = (conversationId: string, offset?: number) => {
  dispatch(app.setCurrentConversation(conversationId));
  return dispatch(app.conversationsApi.endpoints.getConversationMessages.initiate({ conversationId, offset }));
};

async function ask(text: string) {
  expect(await send(text)).toMatchObject({ ok: true });
  await answered();
  return messages().at(-1);
}

async function signIn(member: typeof ADA) {
  const tokens = await store.dispatch(app.verifyAuthPwdPublic(member)).unwrap();
  app.sessionManager.setTokens(tokens);
  dispatch(app.setConciergeConfig(app.BASE_CONFIG));
  await dispatch(app.zelkConciergeApi.endpoints.getUnreadCount.initiate());
  await dispatch(app.conversationsApi.endpoints.getConversations.initiate({ offset: 0 }));
  release = app.retainChannel(dispatch, { accessToken: tokens.accessToken ?? '' });
  await until(() => state().isConnected);
}

beforeAll(async () => {
  globalThis.WebSocket = class extends WebSocket {
    constructor(url: string) {
      super(url);
      sockets.push(this);
    }
  } as never;
  service = await ServiceForTests.start();
  app = loadApp();
  store = app.createAppStore({ fetcher: app.coreFetcher, handleError: () => {} } as never);
  dispatch = store.dispatch;
  app.setStore(store);
  app.setUpLogout();
  app.setupHttpInterceptors();
});
afterAll(() => service.stop());

beforeEach(async () => {
  sockets = [];
  await service.reset();
  await arrange('settings', { pace: 0.02 });
  await signIn(ADA);
});
afterEach(() => {
  release();
  dispatch(app.resetConciergeState());
});

describe('an answer', () => {
  test('grows in order although its chunks arrive scrambled and repeated', async () => {
    await arrange('settings', { pace: 0.3, nextTurn: 'scramble' });
    const shown = new Set<string>();
    const stop = store.subscribe(() => Object.values(state().streamingAnswers).map(({ text }) => shown.add(text)));
    const sending = send('When is my rent due?');
    const pendingKey = currentId();
    expect(messages()).toMatchObject([{ text: 'When is my rent due?', state: 'sending' }]);
    await sending;
    await answered();
    stop();

    const [question, answer, ...others] = messages();
    expect([question?.state, others]).toEqual(['sent', []]);
    expect(answer?.text).toContain('**$2,140.00**');
    expect(answer?.cards).toMatchObject([{ action: { label: 'Pay rent', url: 'zelkrewards://rent/pay' } }]);
    expect(shown.size).toBeGreaterThan(2);
    expect([...shown].filter((text) => !answer?.text.startsWith(text))).toEqual([]);
    expect(currentId()).not.toBe(pendingKey);
    expect(app.selectConversationRow(store.getState(), pendingKey)).toBeUndefined();
    const { streamingAnswers, conversationThinking, pendingConversations } = state();
    expect([streamingAnswers, conversationThinking, pendingConversations]).toEqual([{}, {}, {}]);
  });

  test.each([
    ['what was missed is recovered', false],
    ['the history is lost', true],
  ])('is completed and read after the socket is cut, when %s', async (_name, losesHistory) => {
    await arrange('settings', { pace: 0.1, nextTurn: 'long' });
    dispatch(app.setConversationVisible(true));
    await send('How many points do I have?');
    await until(() => Object.keys(state().streamingAnswers).length > 0);
    await arrange('settings', { pace: 0 });
    await arrange('cut-sockets', { losesHistory });
    await until(() => sockets.length > 1 && state().isConnected);
    await answered();
    expect(messages().map(({ text }) => text)).toEqual((await stored()).messages.map(({ body }: never) => body));
    await until(() => Object.keys({ ...state().streamingAnswers, ...state().conversationThinking }).length === 0);
    await until(async () => (await stored()).unreadCount === 0 && unreadCount() === 0);
  });

  test('that failed is asked for again, and its error mark returns if that fails too', async () => {
    await arrange('settings', { nextTurn: 'error' });
    expect(await ask('What’s my card balance?')).toMatchObject({ isError: true });
    await service.push({ path: MESSAGES, times: 2, fault: { kind: 'refuse', status: 500, code: 'DOWN' } });
    await dispatch(app.retryFailedAnswer());
    expect(messages()[1]?.isError).toBe(true);
    await dispatch(app.retryFailedAnswer());
    await until(() => messages().at(-1)?.text.includes('Your Zelk Card balance'));
    expect(messages().filter(({ isError, state }) => isError || state === 'failed')).toEqual([]);
  });

  test('takes feedback, which is undone when the service refuses it', async () => {
    const messageId = (await ask('hello'))?.id ?? '';
    const rate = (rating: 'positive' | 'negative') =>
      dispatch(
        app.conversationsApi.endpoints.submitMessageFeedback.initiate({
          conversationId: currentId(),
          messageId,
          rating,
        }),
      );
    await rate('positive');
    await service.push({
      method: 'PUT',
      path: '/concierge/*',
      fault: { kind: 'refuse', status: 409, code: 'TOO_LATE' },
    });
    await rate('negative');
    await until(() => messages()[1]?.feedback === 'positive');
    expect((await stored()).messages[1].feedback).toBe('positive');
  });
});

describe('a send', () => {
  test('is refused while an answer is awaited, until the wait times out', async () => {
    const features = { ...app.BASE_CONFIG.features, thinkingTimeout: { timeoutMs: 1500 } };
    dispatch(app.setConciergeConfig({ ...app.BASE_CONFIG, features }));
    await arrange('settings', { nextTurn: 'silence' });
    await send('hello');
    expect(await send('hello?')).toMatchObject({ ok: false, errorMessage: expect.stringMatching(/^Please wait/) });
    await until(() => state().conversationTimedOutAt[currentId()]);
    await ask('hello?');
    expect(state().conversationTimedOutAt).toEqual({});
  });

  test('that failed keeps its pickup, blocks nothing, and is replaced by its repeat', async () => {
    const pickup = { type: 'MERCHANT', id: 'osteria-lina', title: 'Osteria Lina', subtitle: '', category: 'DINING' };
    dispatch(app.setActivePickup({ pickup }));
    await service.push({
      path: MESSAGES,
      times: 2,
      fault: { kind: 'refuse', status: 500, code: 'X', message: 'stack trace' },
    });
    expect(await send('What are the hours?')).toMatchObject({
      ok: false,
      errorMessage: expect.stringMatching(/^Something/),
    });
    expect(messages()).toMatchObject([{ state: 'failed' }]);
    expect((await ask('What are the hours?'))?.text).toContain('Open today from 11:30');
    expect(messages()).toMatchObject([{ state: 'sent', pickup }, { subtype: 'ai' }]);
    expect([state().activePickup, state().pendingConversations]).toEqual([null, {}]);
  });

  test('that fails late leaves the merchant alone that the member has moved on to', async () => {
    const pickupOf = (id: string) => ({
      pickup: { type: 'MERCHANT', id, title: id, subtitle: '', category: 'DINING' },
    });
    dispatch(app.setActivePickup(pickupOf('osteria-lina')));
    await service.push({ path: MESSAGES, times: 2, fault: { kind: 'refuse', status: 500, code: 'DOWN' } });
    const sending = send('What are the hours?');
    dispatch(app.setActivePickup(pickupOf('sora-table')));
    await sending;
    expect(state().activePickup).toEqual(pickupOf('sora-table'));
  });

  test.each([
    ['in the list', () => dispatch(app.resendFailedMessage(messages()[0]?.id ?? ''))],
    ['from the composer', () => send('hello')],
  ])('whose response is lost is stored once, and shown once after it is sent again %s', async (_place, sendAgain) => {
    release();
    await service.push({ path: MESSAGES, times: 2, fault: { kind: 'lose-answer', status: 504 } });
    expect(await send('hello')).toMatchObject({ ok: false });
    expect(await sendAgain()).toMatchObject({ ok: true });
    expect(messages()).toMatchObject([{ state: 'sent' }]);
    expect((await stored()).messages.filter(({ type }: never) => type === 'inbound')).toHaveLength(1);
  });

  test('that is accepted without a record counts as sent', async () => {
    await ask('hello');
    release();
    await service.push({
      path: MESSAGES,
      fault: { kind: 'change-answer', fields: { conversationId: null, messageId: null } },
    });
    expect(await send('How many points do I have?')).toEqual({ ok: true, conversationId: currentId() });
    expect(messages().at(-1)).toMatchObject({ state: 'sent' });
  });

  test('that arrived although it seemed to fail leaves the entry, once the channel is back', async () => {
    await ask('hello');
    release();
    await service.push({ path: MESSAGES, times: 2, fault: { kind: 'lose-answer', status: 504 } });
    expect(await send('How many points do I have?')).toMatchObject({ ok: false });
    dispatch(app.setInputValue({ value: 'How many points do I have?' }));
    release = app.retainChannel(dispatch, { accessToken: app.sessionManager.peekTokens().accessToken ?? '' });
    await answered();
    await until(() => app.draftOf(state(), currentId()).value === '');
    expect(messages().filter(({ state }) => state === 'failed')).toEqual([]);
  });

  test('into a conversation that was closed meanwhile fails with a text', async () => {
    await ask('hello');
    release();
    await app.coreFetcher.post({ url: `/concierge/v1/conversations/${currentId()}/close`, auth: true });
    const refusal = { ok: false, errorMessage: expect.stringContaining('has been closed') };
    expect([await send('one more thing'), await send('and another')]).toMatchObject([refusal, refusal]);
    expect(await service.countOf(MESSAGES)).toBe(2);
  });

  test('uploads its photos into one conversation, and posts nothing when an upload fails', async () => {
    await service.push({ method: 'PUT', path: '/uploads/:id', fault: { kind: 'refuse', status: 500, code: 'DOWN' } });
    const refusal = { ok: false, errorMessage: expect.stringMatching(/^We couldn’t upload/) };
    expect(await send('Look', { attachments: [PHOTO] })).toMatchObject(refusal);
    expect(await service.countOf(MESSAGES)).toBe(0);
    await send('Look', { attachments: [PHOTO, PHOTO] });
    const [sent, ...others] = messages().filter(app.isInboundMessage);
    expect([sent?.attachments?.length, others]).toEqual([2, []]);
    const download = await fetch(sent?.attachments?.[1]?.remoteUrl ?? '');
    expect([...new Uint8Array(await download.arrayBuffer())]).toEqual([1, 2, 3]);
  });

  test('carries the host’s metadata first, and again only when it changed', async () => {
    await ask('hello');
    await ask('hello');
    dispatch(app.setConciergeConfig({ ...app.BASE_CONFIG, additionalContextMetadata: { tier: 'Gold' } }));
    await ask('hello');
    const sent = (await stored()).messages.filter(({ type }: never) => type === 'inbound');
    expect(sent.map(({ contextMetadata }: never) => contextMetadata)).toEqual([
      app.BASE_CONFIG.additionalContextMetadata,
      undefined,
      { tier: 'Gold' },
    ]);
  });
});

test('the unread count follows conversations, not messages or openings', async () => {
  await ask('hello');
  await ask('hello');
  const first = currentId();
  dispatch(app.setConversationVisible(false));
  await until(() => unreadCount() === 1);

  const readBefore = '3f6d2b18-7c4e-4a95-b0d7-81e5a9c3f601';
  await open(readBefore);
  expect(unreadCount()).toBe(1);

  await service.push({
    method: 'POST',
    path: '/concierge/*',
    times: 2,
    fault: { kind: 'refuse', status: 500, code: 'DOWN' },
  });
  dispatch(app.setCurrentConversation(first));
  await until(async () => (await service.log()).some(({ status }) => status === 500));
  await until(() => unreadCount() === 1);
  dispatch(app.setConversationVisible(true));
  await until(async () => unreadCount() === 0 && (await stored()).unreadCount === 0);
});

test('older messages and conversations come in pages, each once', async () => {
  const { conversationId } = await arrange('conversations', { messageCount: 120 });
  for (const offset of [0, 50, 100]) await open(conversationId, offset);
  expect(messages().map(({ seq }) => seq)).toEqual(Array.from({ length: 120 }, (_, index) => index + 1));
  expect(app.selectMessagesData(store.getState(), conversationId)?.hasMore).toBe(false);

  for (let count = 0; count < 20; count += 1) await arrange('conversations', { messageCount: 2 });
  await dispatch(app.refreshHistory());
  const { data } = await dispatch(app.conversationsApi.endpoints.getConversations.initiate({ offset: 20 }));
  expect([data?.ids.length, data?.hasMore]).toEqual([24, false]);
});

describe('help from a person', () => {
  const escalation = () => app.selectCurrentEscalationState(store.getState());

  test('goes from the support AI through the queue to an agent, who closes the conversation', async () => {
    await send('I want to dispute a charge');
    await until(() => messages().at(-1)?.agentName === 'Zelk Agent');
    expect(escalation()).toMatchObject({ status: 'cx_ai' });
    await send('I was never there');
    await until(() => messages().at(-1)?.text.includes('I’m Maya'));
    expect(escalation()).toMatchObject({ route: 'live', stage: 'connected_to_agent', viaCxai: true });
    await send('That’s all, thanks');
    await until(() => escalation().status === 'closed');
    expect([escalation().route, state().conversationTyping]).toEqual(['live', {}]);
  });

  test('becomes an email ticket when no agent is free', async () => {
    await arrange('settings', { hasAgents: false });
    await send('Can I talk to a person?');
    await until(() => escalation().status === 'closed');
    expect(escalation().route).toBe('ticket');
    expect(await service.world('messages')).toContainEqual(expect.objectContaining({ to: ADA.loginId }));
  });
});

test('after a logout in mid-answer nothing is left, and nothing reaches the next member', async () => {
  await arrange('settings', { pace: 0.3, nextTurn: 'long' });
  await send('How many points do I have?');
  const conversationId = currentId();
  await until(() => Object.keys(state().streamingAnswers).length > 0);
  dispatch(app.setCurrentConversation(null));
  let finishReading = (_bytes: Uint8Array) => {};
  const slowRead = new Promise<Uint8Array>((resolve) => {
    finishReading = resolve;
  });
  const uploading = dispatch(app.sendChatMessage('Private', { attachments: [PHOTO] }, { readFile: () => slowRead }));
  await until(() => service.countOf('/concierge/v1/attachments'));

  await store.dispatch(app.logoutUser());
  await signIn(BEN);
  finishReading(new Uint8Array([1]));
  expect(await uploading).toMatchObject({ ok: false });
  await until(() => sockets[0]?.readyState === WebSocket.CLOSED);
  await new Promise((done) => setTimeout(done, 200));

  const { concierge, zelkConciergeApi } = store.getState() as never as Record<string, unknown>;
  expect(JSON.stringify([concierge, zelkConciergeApi])).not.toMatch(new RegExp(`points|Private|${conversationId}`));
  expect(await service.countOf(MESSAGES)).toBe(1);
  expect((await open(conversationId)).error).toMatchObject({ status: 404 });
});

test('a recording is transcribed, an empty one says nothing, and a canceled one is aborted', async () => {
  const transcribe = (bytes: number, signal?: AbortSignal) =>
    dispatch(
      app.assistantApi.endpoints.transcribeAudio.initiate({
        audioBlob: new Blob([new Uint8Array(bytes)]),
        audioFileName: 'dictation.webm',
        signal,
      }),
    );
  expect((await transcribe(4096)).data?.text).toMatch(/\w/);
  expect((await transcribe(10)).data).toEqual({ text: '' });
  expect((await transcribe(4096, AbortSignal.abort())).error).toMatchObject({ code: 'ABORTED' });
});
