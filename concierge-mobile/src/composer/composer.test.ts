import { showAlert } from '@platform/alert';
import { act, renderHook } from '@testing-library/react';
import { useSending } from '../chat/use-sending';
import '../listeners';
import type { PickerResult } from '../provider/host-contexts';
import type { SendResult } from '../service/chat-actions';
import { conversationsApi } from '../service/conversations-api';
import {
  pendingConversationResolved,
  pendingConversationStarted,
  resetConciergeState,
  setCurrentConversation,
  setInputValue,
} from '../state';
import { createTestStore, pageOf } from '../test-support';
import { leaveClosedConversation } from './drafts';
import { pickPhotosFrom } from './pick-photos';
import { useComposer } from './use-composer';
import { usePendingAttachments } from './use-pending-attachments';

jest.mock('@platform/alert', () => ({ showAlert: jest.fn() }));

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

const advance = (ms: number) => act(() => jest.advanceTimersByTimeAsync(ms));

/** Submits "Hello" twice in a row. The send settles after a second, into "b" if it began a conversation. */
function submitHello(conversationId: string | null, isDelivered: boolean) {
  const store = createTestStore();
  store.dispatch(setCurrentConversation(conversationId));
  const onSend = jest.fn(async (): Promise<SendResult> => {
    if (!conversationId) store.dispatch(pendingConversationStarted({ clientKey: 'first' }));
    await new Promise((resolve) => setTimeout(resolve, 1000));
    if (!isDelivered) return { ok: false, errorMessage: '', wasTried: true };
    if (!conversationId) store.dispatch(pendingConversationResolved({ clientKey: 'first', conversationId: 'b' }));
    return { ok: true, conversationId: conversationId ?? 'b' };
  });
  const hook = renderHook(() => useComposer({ onSend, hasAttachments: false }), { wrapper: store.wrapper });
  act(() => hook.result.current.setValue('Hello '));
  act(() => {
    void hook.result.current.submit('Hello ');
    void hook.result.current.submit('Hello ');
  });
  return { ...store, ...hook, onSend };
}

test.each([
  { id: 'a', isDelivered: true, during: '', after: '' },
  { id: 'a', isDelivered: false, during: '', after: 'Hello' },
  { id: 'a', isDelivered: false, during: '', typed: 'More', after: 'More' },
  { id: null, isDelivered: true, during: 'Hello ', after: '' },
  { id: null, isDelivered: true, during: 'Hello ', typed: 'More', after: 'More' },
  { id: null, isDelivered: false, during: 'Hello ', after: 'Hello ' },
])('the entry through a send: %j', async ({ id, isDelivered, during, typed, after }) => {
  const { result, onSend } = submitHello(id, isDelivered);
  await advance(990);
  expect(result.current.value).toBe(during);
  if (typed) act(() => result.current.setValue(typed));
  await advance(1000);
  expect(result.current.value).toBe(after);
  expect(onSend.mock.calls).toEqual([['Hello']]);
});

test('a text that has to wait comes back before what the member has typed since', async () => {
  const { dispatch, wrapper } = createTestStore();
  dispatch(setCurrentConversation('a'));
  const onSend = async (): Promise<SendResult> => ({ ok: false, errorMessage: 'Please wait', wasTried: false });
  const { result } = renderHook(() => useComposer({ onSend, hasAttachments: false }), { wrapper });
  act(() => void result.current.submit('When is rent due?'));
  act(() => result.current.setValue('And'));
  await advance(200);
  expect(result.current.value).toBe('When is rent due? And');
});

test('a send outlives the chat, and its text is kept if it fails', async () => {
  const { unmount, onSend, state } = submitHello('a', false);
  unmount();
  await advance(2000);
  expect(onSend).toHaveBeenCalledTimes(1);
  expect(state().inputDrafts.a?.value).toBe('Hello');
});

test.each([
  ['delivered', '', true],
  ['not delivered', 'Hello', false],
])(
  'a first text that is %s after the member has opened another chat leaves "%s" behind',
  async (_, left, isDelivered) => {
    const { dispatch, state } = submitHello(null, isDelivered);
    act(() => void dispatch(setCurrentConversation('a')));
    await advance(2000);
    const { a, b, first = b } = state().inputDrafts;
    expect([a?.value ?? '', first?.value.trim()]).toEqual(['', left]);
  },
);

test('a next text that fails goes back to its own chat', async () => {
  const { dispatch, state } = submitHello('a', false);
  await advance(500);
  act(() => void dispatch(setCurrentConversation(null)));
  act(() => void dispatch(pendingConversationStarted({ clientKey: 'second' })));
  await advance(2000);
  expect([state().inputDrafts.a?.value, state().inputDrafts.second?.value]).toEqual(['Hello', '']);
});

test('a failed text comes back although its conversation got another key', async () => {
  const { result, dispatch } = submitHello('first-try', false);
  await advance(500);
  act(() => void dispatch(pendingConversationStarted({ clientKey: 'second-try', replaces: 'first-try' })));
  await advance(2000);
  expect(result.current.value).toBe('Hello');
});

test('picked photos stay with their chat, and follow it to its id', () => {
  const { dispatch, wrapper } = createTestStore();
  const { result } = renderHook(usePendingAttachments, { wrapper });
  const names = () => result.current.list.map(({ file }) => file.name);
  const open = (id: string | null) => act(() => void dispatch(setCurrentConversation(id)));
  const pick = (name: string) => [{ uri: `file:///${name}`, name, type: 'image/png', size: 9 }];
  const { add } = result.current;
  act(() => add(pick('sink.png')));
  open('a');
  act(() => add(pick('picked-meanwhile.png')));
  expect(names()).toEqual([]);
  open(null);
  act(() => void dispatch(pendingConversationStarted({ clientKey: 'key' })));
  act(() => void dispatch(pendingConversationResolved({ clientKey: 'key', conversationId: 'b' })));
  expect(names()).toEqual(['sink.png', 'picked-meanwhile.png']);
});

test('what a closed conversation couldn’t take moves to one new chat, not to every later one', () => {
  const { dispatch, state } = createTestStore();
  const leave = () => {
    dispatch(setCurrentConversation('closed'));
    dispatch(leaveClosedConversation());
    return state().welcomeInput.value;
  };
  dispatch(setInputValue({ conversationId: 'closed', value: 'And the fee?' }));
  expect(leave()).toBe('And the fee?');
  dispatch(setInputValue({ conversationId: 'closed', value: 'When is it due?' }));
  expect(leave()).toBe('And the fee? When is it due?');
  dispatch(setInputValue({ value: '' }));
  expect(leave()).toBe('');
});

test('photos are marked as failed only by a send that was tried', async () => {
  jest.spyOn(console, 'warn').mockImplementation();
  const { dispatch, request, wrapper } = createTestStore();
  const { result } = renderHook(useSending, { wrapper });
  const entry = { endpointName: 'getConversationMessages', arg: { conversationId: 'a' } } as const;
  dispatch(conversationsApi.util.upsertQueryEntries([{ ...entry, value: pageOf([{}], 'closed') }]));
  const photo = { uri: 'file:///sink.png', name: 'sink.png', type: 'image/png', size: 9 };
  request.mockRejectedValue(new Error('Offline'));
  const states = [];
  for (const id of ['a', null]) {
    act(() => void dispatch(setCurrentConversation(id)));
    act(() => result.current.attachments.add([photo]));
    await act(async () => void (await result.current.sendComposed('Look')));
    states.push(result.current.attachments.list.map(({ uploadState }) => uploadState));
  }
  expect(states).toEqual([[undefined], ['failed']]);
});

test('a send that fails after a logout leaves no draft', async () => {
  const { unmount, dispatch, state } = submitHello('a', false);
  await advance(500);
  unmount();
  dispatch(resetConciergeState());
  await advance(2000);
  expect(state().inputDrafts).toEqual({});
});

test.each([
  ['camera', false, 'Camera Access Required', ['Cancel', 'Open Settings']],
  ['camera', true, 'Permission required', ['OK']],
  ['library', false, 'Photo Library Access Required', ['Cancel', 'Open Settings']],
] as const)('a refused %s (can ask again: %s) alerts "%s"', async (source, canAskAgain, title, buttons) => {
  expect(await pickPhotosFrom(source, async () => ({ kind: 'denied', canAskAgain }))).toEqual([]);
  expect(showAlert).toHaveBeenLastCalledWith(
    title,
    expect.any(String),
    buttons.map((text) => expect.objectContaining({ text })),
  );
});

test('a picked photo gets its name and type from its address', async () => {
  const picked: PickerResult = { kind: 'assets', assets: [{ uri: 'file:///cache/sink.png', fileSize: 9 }] };
  expect(await pickPhotosFrom('camera', async () => picked)).toMatchObject([
    { name: 'sink.png', type: 'image/png', size: 9 },
  ]);
});
