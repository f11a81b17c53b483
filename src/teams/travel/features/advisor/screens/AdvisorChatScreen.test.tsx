import { createAppStore } from '@core/features/store/create-store';
import { setStore } from '@core/features/store/current-store';
import { selectFormDraft } from '@core/features/store/form-drafts';
import { reloadQueries } from '@core/features/store/reload-queries';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { showErrorBanner } from '@kit/toasts/banners';
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';
import type { ReactNode } from 'react';
import { AccessibilityInfo } from 'react-native';
import { Provider } from 'react-redux';
import AdvisorChatScreen from './AdvisorChatScreen';

jest.mock('@react-navigation/native', () => ({
  ...jest.requireActual('@react-navigation/native'),
  useIsFocused: () => true,
}));
let mockIsInFront = true;
jest.mock('@core/services/navigation/use-zelk-navigation', () => ({
  useZelkNavigation: () => ({ navigation: { isFocused: () => mockIsInFront } }),
}));
jest.mock('@kit/toasts/banners', () => ({ showErrorBanner: jest.fn() }));
jest.mock('@app/teams/platform/features/concierge-host/ConciergeHostWrapper', () => ({
  ConciergeHostWrapper: ({ children }: { children: ReactNode }) => children,
}));
jest.mock('@kit/screen/Page', () => ({
  PageFrame: ({ children }: { children: ReactNode }) => children,
  usePageEndPadding: () => 0,
}));
jest.mock('../parts/TripView', () => ({
  TripView: ({ children }: { children: (trip: object) => ReactNode }) => children({ id: 'rome' }),
}));

const sendTime = '2027-03-03T18:00:00Z';

test('what the member writes while a message is being sent is still there after they have left the chat', async () => {
  let answer = (_: object) => {};
  const post = () => new Promise((resolve) => (answer = resolve));
  const get = async () => ({ data: { messages: [], trips: [] } });
  const store = createAppStore({ fetcher: { get, post }, handleError() {} } as unknown as ThunkExtra);
  setStore(store);
  const { unmount } = render(
    <Provider store={store}>
      <AdvisorChatScreen route={{ params: { tripId: 'rome' } } as never} />
    </Provider>,
  );
  const field = await screen.findByRole('textbox');
  const write = (value: string) => fireEvent.change(field, { target: { value } });
  write('Hello');
  await act(async () => fireEvent.keyDown(field, { key: 'Enter' }));
  write('A pool, please');
  const readDraft = () => selectFormDraft('trip-advisor:rome')(store.getState())?.text;
  unmount();
  const sent = { messageId: 'm', messageSource: 'FROM_USER', messageType: 'TEXT', message: { text: 'Hello' } };
  await act(async () => answer({ data: { ...sent, sendTime } }));
  expect(readDraft()).toBe('A pool, please');
});

test('a message that is still being sent isn’t in the field of a reopened chat, and is there again if it fails', async () => {
  let fail = (_: Error) => {};
  const post = jest.fn(() => new Promise((_, reject) => (fail = reject)));
  const get = async () => ({ data: { messages: [], trips: [] } });
  const store = createAppStore({ fetcher: { get, post }, handleError() {} } as unknown as ThunkExtra);
  setStore(store);
  const open = async () => {
    const { unmount } = render(
      <Provider store={store}>
        <AdvisorChatScreen route={{ params: { tripId: 'rome' } } as never} />
      </Provider>,
    );
    return { unmount, field: await screen.findByRole<HTMLInputElement>('textbox') };
  };
  const first = await open();
  fireEvent.change(first.field, { target: { value: 'Hello' } });
  await act(async () => fireEvent.keyDown(first.field, { key: 'Enter' }));
  first.unmount();
  const { field } = await open();
  await act(async () => fireEvent.keyDown(field, { key: 'Enter' }));
  expect(post).toHaveBeenCalledTimes(1);

  fireEvent.change(field, { target: { value: 'A pool, please' } });
  mockIsInFront = false;
  await act(async () => fail(new Error('offline')));
  await waitFor(() => expect(field.value).toBe('Hello\nA pool, please'));
  expect(showErrorBanner).toHaveBeenCalledTimes(1);
});

test('a message whose answer was lost with the connection is out of the field again once it shows in the chat', async () => {
  let isOffline = false;
  const messages: object[] = [];
  const drop = () => Promise.reject(new Error('offline'));
  const get = () => (isOffline ? drop() : Promise.resolve({ data: { messages: [...messages], trips: [] } }));
  const post = ({ body: { messageId, text } }: { body: { messageId: string; text: string } }) => {
    messages.push({ messageId, messageSource: 'FROM_USER', messageType: 'TEXT', message: { text }, sendTime });
    isOffline = true;
    return drop();
  };
  const store = createAppStore({ fetcher: { get, post }, handleError() {} } as unknown as ThunkExtra);
  setStore(store);
  render(
    <Provider store={store}>
      <AdvisorChatScreen route={{ params: { tripId: 'rome' } } as never} />
    </Provider>,
  );
  const field = await screen.findByRole<HTMLInputElement>('textbox');
  fireEvent.change(field, { target: { value: 'Hello' } });
  await act(async () => fireEvent.keyDown(field, { key: 'Enter' }));
  await screen.findByText('Error sending message');
  fireEvent.change(field, { target: { value: `${field.value}\nA pool, please` } });
  isOffline = false;
  await act(() => reloadQueries(store));
  await waitFor(() => expect(field.value).toBe('A pool, please'));
  expect(screen.queryByText('Error sending message')).toBeNull();
});

test.each([
  ['but nothing from before', ['Hi, I’m Sam']],
  ['from the first message on', []],
])('a screen reader says what the advisor answers, %s', async (_, earlier) => {
  const say = jest.spyOn(AccessibilityInfo, 'announceForAccessibility').mockClear();
  const toMessage = (text: string) => ({
    messageId: text,
    messageSource: 'FROM_ADVISOR',
    messageType: 'TEXT',
    message: { text },
    sendTime,
  });
  const messages = earlier.map(toMessage);
  const get = async () => ({ data: { messages: [...messages], trips: [] } });
  const store = createAppStore({ fetcher: { get }, handleError() {} } as unknown as ThunkExtra);
  const { container } = render(
    <Provider store={store}>
      <AdvisorChatScreen route={{ params: { tripId: 'rome' } } as never} />
    </Provider>,
  );
  const readSpoken = () => [...container.querySelectorAll('[aria-live]')].map(({ textContent }) => textContent);
  // A browser says only what is added to a region that is there already. The last one is for what is dictated.
  expect(readSpoken()).toEqual(['']);
  await waitFor(() => expect(readSpoken()).toEqual(['', '']));
  messages.push({ ...toMessage('A room with a view?'), sendTime: '2027-03-03T18:05:00Z' });
  await act(() => reloadQueries(store));
  await waitFor(() => expect(readSpoken()).toEqual(['A room with a view?', '']));
  expect(say.mock.calls).toEqual([['A room with a view?']]);
});
