import { applyOpenParams } from '../chat/use-pending-open';
import type { ConciergeDispatch } from '../service/api';
import { dropSuggestion, pendingConversationStarted, setCurrentConversation, setInputValue } from '../state';
import { createTestStore } from '../test-support';
import { toConciergePickup } from './pickup';
import { readRouteParams } from './route-params';
import { toOpenAction } from './use-open-concierge';

test('an opening without values drops what an earlier one left', () => {
  const { dispatch, state } = createTestStore();
  dispatch(toOpenAction({ source: 'dispute' }));
  expect(state().pendingOpenParams).toEqual({ params: {}, source: 'dispute' });
  dispatch(toOpenAction({ initialMessage: undefined }));
  expect(state().pendingOpenParams).toBeNull();
});

test.each([
  ['3F6D2B18-7C4E-4A95-B0D7-81E5A9C3F601', true],
  ['3f6d2b18-7c4e-4a95-b0d7-81e5a9c3f601/read', false],
  [7, false],
])('a link’s conversation id %j is taken: %s', (conversationId, isTaken) => {
  expect(readRouteParams({ conversationId }).conversationId).toBe(isTaken ? conversationId : undefined);
});

test('an opening message goes out once in a new chat, and lands in the composer if it fails', async () => {
  const { dispatch, state } = createTestStore();
  const params = { shouldOpenNewConversation: true, initialMessage: { message: 'Dispute', shouldSend: true } };
  const send = jest.fn(async () => ({ ok: false as const, errorMessage: '', wasTried: true }));
  dispatch(setCurrentConversation('a'));
  dispatch(toOpenAction(params));
  await Promise.all([dispatch(applyOpenParams(params, send)), dispatch(applyOpenParams(params, send))]);
  expect(send).toHaveBeenCalledTimes(1);
  expect(state()).toMatchObject({ currentConversationId: null, welcomeInput: { value: 'Dispute' } });
});

test.each([
  ['drops a suggestion that the member left as it was', 'Find restaurants', ''],
  ['keeps what the member has made of it', 'Find restaurants for 6', 'Find restaurants for 6'],
])('an opening about something else %s, and so does leaving the chat', async (_, typed, left) => {
  const { dispatch, state } = createTestStore();
  const open = (message?: string) => {
    const params = { source: 'merchant', initialMessage: message ? { message, shouldSend: false } : undefined };
    dispatch(toOpenAction(params));
    return dispatch(applyOpenParams(params, jest.fn()));
  };
  const openAnother = () => {
    dispatch(setCurrentConversation('a'));
    dispatch(setCurrentConversation(null));
  };
  for (const leave of [open, () => dispatch(dropSuggestion()), openAnother]) {
    await open('Find restaurants');
    dispatch(setInputValue({ value: typed, noForceUpdate: true }));
    await leave();
    expect(state().welcomeInput.value).toBe(left);
  }
});

test.each([
  ['close the chat', (dispatch: ConciergeDispatch) => dispatch(dropSuggestion())],
  [
    'delete it and close the chat',
    (dispatch: ConciergeDispatch) => {
      dispatch(setInputValue({ value: '', noForceUpdate: true }));
      dispatch(dropSuggestion());
    },
  ],
  ['send it', (dispatch: ConciergeDispatch) => dispatch(pendingConversationStarted({ clientKey: 'sent' }))],
])('what the member was writing in a new chat comes back after a suggestion, once they %s', async (_, leave) => {
  const { dispatch, state } = createTestStore();
  dispatch(setInputValue({ value: 'My last payment was', noForceUpdate: true }));
  for (const message of ['Find restaurants', 'Book a table for two']) {
    const params = { initialMessage: { message, shouldSend: false } };
    dispatch(toOpenAction(params));
    await dispatch(applyOpenParams(params, jest.fn()));
    expect(state().welcomeInput.value).toBe(message);
  }
  leave(dispatch);
  expect(state().welcomeInput).toMatchObject({ value: 'My last payment was' });
  expect(state().welcomeInput.replaced).toBeUndefined();
});

test.each([
  ['gives way to that of an earlier conversation', 'a', false],
  ['stays for a new chat', null, true],
])('the merchant that the chat was opened for %s', async (_, conversationId, isKept) => {
  const { dispatch, state } = createTestStore();
  const record = { type: 'MERCHANT', id: 'osteria', title: 'Osteria', subtitle: '', category: 'DINING' };
  const pickup = toConciergePickup(record);
  dispatch(setCurrentConversation('b'));
  dispatch(toOpenAction({ pickup }));
  await dispatch(applyOpenParams({ pickup }, jest.fn()));
  dispatch(setCurrentConversation(conversationId));
  expect(state().activePickup).toEqual(isKept ? pickup : null);
});

test('a suggestion doesn’t replace what the member was writing in a conversation', async () => {
  const { dispatch, state } = createTestStore();
  const params = { initialMessage: { message: 'Book a table for two', shouldSend: false } };
  dispatch(setCurrentConversation('a'));
  dispatch(setInputValue({ value: 'My last payment was', noForceUpdate: true }));
  dispatch(toOpenAction(params));
  await dispatch(applyOpenParams(params, jest.fn()));
  expect(state()).toMatchObject({
    currentConversationId: null,
    welcomeInput: { value: 'Book a table for two' },
    inputDrafts: { a: { value: 'My last payment was' } },
  });
});
