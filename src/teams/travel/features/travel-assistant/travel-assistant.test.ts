import { act, renderHook } from '@testing-library/react';
import { useTravelAssistant } from './use-travel-assistant';

test.each([
  ['a valid key', 'head.payload.signature', true],
  ['no key', undefined, false],
  ['an empty key', '', false],
  ['a malformed key', 'head.payload', false],
])('a request with %s', (_, componentClientKey, isOpen) => {
  const options = { componentClientKey, shouldOpenTravelAssistant: true };
  const { result } = renderHook(useTravelAssistant, { initialProps: options });
  expect(result.current).toMatchObject({ chatIssueType: 'other', chatbotOpen: isOpen });
});

test('the chat opens when its key arrives, and once closed stays closed', () => {
  const asked = { shouldOpenTravelAssistant: true };
  const { result, rerender } = renderHook(useTravelAssistant, { initialProps: asked });
  rerender({ ...asked, componentClientKey: 'a.b.c' } as never);
  expect(result.current.chatbotOpen).toBe(true);
  act(() => result.current.closeChatbot());
  rerender({ ...asked, componentClientKey: 'a.b.c' } as never);
  expect(result.current.chatbotOpen).toBe(false);
});
