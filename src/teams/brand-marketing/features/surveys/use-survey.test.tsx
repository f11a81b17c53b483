import { createAppStore } from '@core/features/store/create-store';
import { retryFailedQueries } from '@core/features/store/reload-queries';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { HOUR_MS } from '@core/services/time/durations';
import { act, renderHook, waitFor } from '@testing-library/react';
import { createContext, type ReactNode } from 'react';
import { Provider } from 'react-redux';
import { useSurvey, useSurveyLoading } from './use-survey';

jest.mock('@kit/controls/navigation-buttons/use-go-back', () => ({ useGoBack: () => jest.fn() }));
let mockFront: string | undefined;
jest.mock('@react-navigation/native', () => ({
  ...jest.requireActual('@react-navigation/native'),
  // Each survey asks with its name.
  useIsFocused: () => mockFront === undefined || mockFront === jest.requireActual('react').use(mockName),
}));
const mockName = createContext('');

test('a survey opens by itself once it can be loaded, and closes if it ends before the answer arrives', async () => {
  const endTime = new Date(Date.now() + HOUR_MS).toISOString();
  const survey = { questions: [{ id: 'roast', questionType: 'TEXT' }], endTime };
  const get = jest.fn().mockRejectedValueOnce(new Error('Offline')).mockResolvedValue({ data: survey });
  const post = jest.fn(async ({ url }: { url: string }) => {
    if (url.endsWith('/sessions') && Date.now() < Date.parse(endTime)) return { data: { id: 'session' } };
    throw new Error('Closed');
  });
  const store = createAppStore({ fetcher: { get, post }, handleError() {} } as unknown as ThunkExtra);
  const wrapper = ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>;
  const { result } = renderHook(
    () => {
      useSurveyLoading('first-cup');
      return useSurvey('first-cup');
    },
    { wrapper },
  );
  const view = () => result.current.state.currentView;
  await waitFor(() => expect(view()).toBe('error'));
  await act(async () => retryFailedQueries(store, Date.now() + 1));
  await waitFor(() => expect(view()).toBe('intro'));

  await act(() => result.current.start());
  await act(() => result.current.submit());
  expect([view(), result.current.state.answerError]).toEqual([
    'question',
    'Failed to submit answer. Please try again.',
  ]);
  const message = 'You’ve already taken this survey.';
  post.mockRejectedValueOnce({ code: 'TAKEN', message, humanReadableMessage: true });
  await act(() => result.current.submit());
  expect(result.current.state.answerError).toBe(message);
  jest.spyOn(Date, 'now').mockReturnValue(Date.parse(endTime) + 1000);
  await act(() => result.current.submit());
  expect(view()).toBe('closed');
  await act(() => result.current.start());
  expect(view()).toBe('closed');
});

test('a survey over which a link opened another one goes on where it was, with what came late', async () => {
  const questions = ['roast', 'cup'].map((id) => ({ id, questionType: 'TEXT' }));
  let accept = () => {};
  const post = ({ body }: { body?: { questionId?: string } }) =>
    new Promise<object>((resolve) => {
      const answer = () => resolve({ data: { id: 'session' } });
      if (body?.questionId === 'cup') accept = answer;
      else answer();
    });
  const store = createAppStore({
    fetcher: { get: async () => ({ data: { questions } }), post },
  } as unknown as ThunkExtra);
  const open = (name: string) =>
    renderHook(
      () => {
        useSurveyLoading(name);
        return useSurvey(name);
      },
      {
        wrapper: ({ children }) => (
          <mockName.Provider value={name}>
            <Provider store={store}>{children}</Provider>
          </mockName.Provider>
        ),
      },
    );
  mockFront = 'first-cup';
  const first = open('first-cup');
  await waitFor(() => expect(first.result.current.state.sheetReady).toBe(true));
  await act(() => first.result.current.start());
  await act(() => first.result.current.submit());
  act(() => first.result.current.edit({ comment: 'With a lid' }));
  await act(async () => void first.result.current.submit());

  mockFront = 'spring';
  first.rerender();
  const second = open('spring');
  await waitFor(() => expect(second.result.current.state.sheetReady).toBe(true));
  act(() => first.result.current.edit({ answer: 'late-photo' }));
  await act(async () => accept());
  expect(second.result.current.state).toMatchObject({ currentView: 'intro', currentAnswer: null });
  second.unmount();
  mockFront = 'first-cup';
  first.rerender();
  const brandSurvey = { currentView: 'completion', currentAnswer: 'late-photo', currentComment: 'With a lid' };
  expect(store.getState()).toMatchObject({ brandSurvey });
  mockFront = undefined;
});

test('an answer that arrives after the survey was closed doesn’t move the survey that is opened next', async () => {
  const survey = {
    questions: [
      { id: 'roast', questionType: 'TEXT' },
      { id: 'cup', questionType: 'TEXT' },
    ],
  };
  const answers: ((response: object) => void)[] = [];
  const post = ({ url }: { url: string }) =>
    url.endsWith('/sessions')
      ? Promise.resolve({ data: { id: 'session' } })
      : new Promise<object>((resolve) => void answers.push(resolve));
  const store = createAppStore({ fetcher: { get: async () => ({ data: survey }), post } } as unknown as ThunkExtra);
  const wrapper = ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>;
  async function open() {
    const opened = renderHook(
      () => {
        useSurveyLoading('first-cup');
        return useSurvey('first-cup');
      },
      { wrapper },
    );
    await waitFor(() => expect(opened.result.current.state.sheetReady).toBe(true));
    await act(() => opened.result.current.start());
    return opened;
  }
  const closed = await open();
  act(() => void closed.result.current.submit());
  closed.unmount();
  const { result } = await open();
  await act(async () => answers[0]?.({ data: {} }));
  expect(result.current.question?.id).toBe('roast');
});

test('what was answered in a survey is still there for whoever closes it to look something up, until it is completed', async () => {
  const survey = { questions: [{ id: 'roast', questionType: 'TEXT' }] };
  const fetcher = { get: async () => ({ data: survey }), post: async () => ({ data: { id: 'session' } }) };
  const store = createAppStore({ fetcher, handleError() {} } as unknown as ThunkExtra);
  const wrapper = ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>;
  async function open(name: string) {
    const opened = renderHook(
      () => {
        useSurveyLoading(name);
        return useSurvey(name);
      },
      { wrapper },
    );
    await waitFor(() => expect(opened.result.current.state.sheetReady).toBe(true));
    await act(() => opened.result.current.start());
    return opened;
  }
  const closed = await open('first-cup');
  act(() => closed.result.current.edit({ answer: 'Dark, with a hint of cocoa' }));
  closed.unmount();
  const again = await open('first-cup');
  expect(again.result.current.state.currentAnswer).toBe('Dark, with a hint of cocoa');
  await act(() => again.result.current.submit());
  again.unmount();
  expect((await open('first-cup')).result.current.state.currentAnswer).toBeNull();
});
