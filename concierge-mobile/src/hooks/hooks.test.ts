import { act, renderHook } from '@testing-library/react';
import { THINKING_INDICATOR } from '../constants';
import {
  pendingConversationResolved,
  pendingConversationStarted,
  resetConciergeState,
  setCurrentConversation,
  setInputValue,
} from '../state';
import { createTestStore } from '../test-support';
import { useConciergeInput } from './use-concierge-input';
import { useMessageFeedbackVisibility } from './use-message-feedback-visibility';
import { useResolveConciergeCtx } from './use-resolve-concierge-ctx';
import { useSmoothReveal } from './use-smooth-reveal';
import { useThinkingIndicatorStates } from './use-thinking-indicator-states';

const wait = (ms: number) => act(() => jest.advanceTimersByTimeAsync(ms));

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

describe('the composer’s text', () => {
  function typing(text: string) {
    const { wrapper, dispatch, state } = createTestStore();
    const { result, unmount } = renderHook(useConciergeInput, { wrapper });
    const type = (next: string) => act(() => result.current.setValue(next));
    type(text);
    const shownAfter = (action: Parameters<typeof dispatch>[0]) => {
      act(() => void dispatch(action));
      return result.current.value;
    };
    return { type, shownAfter, state, unmount };
  }

  test('is kept for each conversation', () => {
    const { type, shownAfter } = typing('welcome');
    expect(shownAfter(setCurrentConversation('a'))).toBe('');
    type('for a');
    expect(shownAfter(setCurrentConversation(null))).toBe('welcome');
    expect(shownAfter(setCurrentConversation('a'))).toBe('for a');
  });

  test('stays while a new conversation gets its id, and leaves no copy on the welcome view', async () => {
    const { shownAfter, state } = typing('first');
    await wait(50);
    expect(shownAfter(pendingConversationStarted({ clientKey: 'k' }))).toBe('first');
    expect(shownAfter(pendingConversationResolved({ clientKey: 'k', conversationId: 'a' }))).toBe('first');
    expect([state().welcomeInput.value, Object.keys(state().inputDrafts)]).toEqual(['', ['a']]);
  });

  test('gives way to a text that the app puts there', async () => {
    const { shownAfter, state } = typing('half a');
    expect(shownAfter(setInputValue({ value: 'A prompt' }))).toBe('A prompt');
    await wait(50);
    expect(state().welcomeInput).toEqual({ value: 'A prompt', hasConsumed: true });
  });

  test('is saved on closing, unless the member has logged out', () => {
    const closed = typing('unsent');
    closed.unmount();
    expect(closed.state().welcomeInput.value).toBe('unsent');

    const loggedOut = typing('private');
    loggedOut.shownAfter(resetConciergeState());
    loggedOut.unmount();
    expect(loggedOut.state().welcomeInput.value).toBe('');
  });
});

test('a growing answer is revealed in whole constructs and keeps what it showed', async () => {
  const { result, rerender } = renderHook((text) => useSmoothReveal(text), { initialProps: 'Try **Sora Table**' });
  await wait(5);
  expect(result.current).toBe('Try ');
  await wait(5);
  rerender('Try **Sora Table** tonight');
  expect(result.current).toBe('Try **Sora Table**');
  await wait(10);
  expect([result.current, jest.getTimerCount()]).toEqual(['Try **Sora Table** tonight', 0]);
});

test('thinking states stop on the last, and a new list waits its turn', async () => {
  const { result, rerender } = renderHook((states) => useThinkingIndicatorStates(states), { initialProps: ['a', 'b'] });
  await wait(10_000);
  rerender(['a', 'b']);
  await wait(10_000);
  rerender(['c']);
  expect(result.current).toEqual({ displayedStates: ['a', 'b'], currentStateIndex: 1 });
  await wait(THINKING_INDICATOR.MIN_DISPLAY_MS);
  expect(result.current).toEqual({ displayedStates: ['c'], currentStateIndex: 0 });
});

test('feedback shows under the newest answer, and under earlier ones on request', () => {
  const ids = ['a', 'b', 'c'];
  const { result, rerender } = renderHook((key) => useMessageFeedbackVisibility(ids, false, key), {
    initialProps: 'x',
  });
  for (const id of ['a', 'c']) act(() => result.current.toggle(id));
  expect(ids.filter(result.current.isVisible)).toEqual(['a', 'c']);
  rerender('y');
  expect(ids.filter(result.current.isVisible)).toEqual(['c']);
});

test('an expired link is reported once', async () => {
  const { wrapper, request } = createTestStore();
  request.mockRejectedValue({ isAxiosError: true, response: { status: 410 } });
  const onError = jest.fn();
  const { rerender } = renderHook(() => useResolveConciergeCtx({ ctxId: 'x', onResolved: () => {}, onError }), {
    wrapper,
  });
  await wait(50);
  rerender();
  expect(onError.mock.calls).toEqual([[{ status: 410, message: 'This link has expired' }]]);
});
