import { createAppStore } from '@core/features/store/create-store';
import { retryFailedQueries } from '@core/features/store/reload-queries';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { HOUR_MS } from '@core/services/time/durations';
import { act, renderHook, waitFor } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { useSurvey, useSurveyLoading } from './use-survey';

jest.mock('@kit/controls/navigation-buttons/use-go-back', () => ({ useGoBack: () => jest.fn() }));

test('a survey opens by itself once it can be loaded, and closes if it ends before the answer arrives', async () => {
  const endTime = new Date(Date.now() + HOUR_MS).toISOString();
  const survey = { questions: [{ id: 'roast', questionType: 'TEXT' }], endTime };
  const get = jest.fn().mockRejectedValueOnce(new Error('Offline')).mockResolvedValue({ data: survey });
  const post = jest.fn(async ({ url }: { url: string }) => {
    if (url.endsWith('/sessions') && Date.now() < Date.parse(endTime)) return { data: { id: 'session' } };
    throw new Error('Closed');
  });
  const store = createAppStore({ fetcher: { get, post } } as unknown as ThunkExtra);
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
  jest.spyOn(Date, 'now').mockReturnValue(Date.parse(endTime) + 1000);
  await act(() => result.current.submit());
  expect(view()).toBe('closed');
  await act(() => result.current.start());
  expect(view()).toBe('closed');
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
