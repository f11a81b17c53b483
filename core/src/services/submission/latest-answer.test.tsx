import { retryFailed } from '@platform/connectivity/failed-requests';
import { act, renderHook } from '@testing-library/react';
import { createLatestAnswer, useLatestAnswer } from './latest-answer';

test('only the latest call gets its answer', async () => {
  const answers = new Map<number, (text: string) => void>();
  const ask = createLatestAnswer(
    (question: number) => new Promise<string>((resolve) => answers.set(question, resolve)),
  );
  const [first, second] = [ask(1), ask(2)];
  answers.get(2)?.('two');
  answers.get(1)?.('one');
  expect(await Promise.all([first, second])).toEqual([undefined, { answer: 'two' }]);
});

test('an answer is returned only for the current input', async () => {
  jest.useFakeTimers();
  const ask = async (points: number) => points / 100;
  const { result, rerender } = renderHook(({ points }) => useLatestAnswer(points, ask), {
    initialProps: { points: 500 },
  });
  await act(() => jest.advanceTimersByTimeAsync(300));
  expect(result.current).toMatchObject({ answer: 5, isAsking: false });
  rerender({ points: 900 });
  expect(result.current).toMatchObject({ answer: undefined, isAsking: true });
  await act(() => jest.advanceTimersByTimeAsync(300));
  expect(result.current.answer).toBe(9);
  // Asked again, since the answer may have changed: a payment that was canceled, a code that was replaced.
  rerender({ points: 0 });
  rerender({ points: 900 });
  expect(result.current).toMatchObject({ answer: undefined, isAsking: true });
  jest.useRealTimers();
});

test('a question that failed is asked again once the connection is back', async () => {
  jest.useFakeTimers();
  const ask = jest.fn().mockRejectedValueOnce(new Error('Network Error')).mockResolvedValue(5);
  const { result } = renderHook(() => useLatestAnswer(500, ask));
  await act(() => jest.advanceTimersByTimeAsync(300));
  expect(result.current.error).toEqual(new Error('Network Error'));
  act(() => retryFailed());
  expect(result.current).toMatchObject({ error: undefined, isAsking: true });
  await act(() => jest.advanceTimersByTimeAsync(300));
  expect(result.current.answer).toBe(5);
  act(() => retryFailed());
  expect(ask).toHaveBeenCalledTimes(2);
  jest.useRealTimers();
});
