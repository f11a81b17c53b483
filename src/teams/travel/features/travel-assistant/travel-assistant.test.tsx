import { renderScreen } from '@app/navigation/test-support';
import { useOpenConcierge } from '@concierge/open/use-open-concierge';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { act, renderHook } from '@testing-library/react';
import { TravelAssistant } from './TravelAssistant';
import { useTravelAssistant } from './use-travel-assistant';

jest.mock('@concierge/open/use-open-concierge', () => ({ useOpenConcierge: jest.fn() }));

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

test.each([
  ['ahead', true, ['Can I change this booking?', 'What do I get back if I cancel?', 'How do I contact them?']],
  ['canceled or over', false, ['Can I get a refund?', 'How do I contact them?']],
])('the chat suggests what can still be asked about a booking that is %s', async (_, isAhead, questions) => {
  const openConcierge = jest.fn();
  jest.mocked(useOpenConcierge).mockReturnValue(openConcierge);
  const store = createAppStore({ fetcher: {}, handleError: () => {} } as unknown as ThunkExtra);
  const booking = { id: 'b', title: 'The Alder', subtitle: 'Miami' };
  await renderScreen(store, {
    Screen: <TravelAssistant clientKey="a.b.c" isRequested isAhead={isAhead} booking={booking} />,
  });
  const prompts = questions.map((text) => expect.objectContaining({ text }));
  expect(openConcierge).toHaveBeenCalledWith(expect.objectContaining({ pickup: expect.objectContaining({ prompts }) }));
});
