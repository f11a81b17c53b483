import { act, render, renderHook } from '@testing-library/react';
import { StreamingText } from './streaming-text';
import { useThinkingIndicatorLogic } from './ThinkingIndicator';
import { subscribe } from './tickers';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

const advance = (ms: number) => act(() => void jest.advanceTimersByTime(ms));

test('subscribers share a timer, which ends with the last of them', () => {
  const [first, second] = [jest.fn(), jest.fn()];
  const [endFirst, endSecond] = [subscribe(60_000, first), subscribe(60_000, second)];
  expect(jest.getTimerCount()).toBe(1);
  endFirst();
  jest.advanceTimersByTime(60_000);
  endSecond();
  expect([first.mock.calls.length, second.mock.calls.length, jest.getTimerCount()]).toEqual([0, 1, 0]);
});

test('a finished text shows three chunks a step, and another text starts again', () => {
  const onComplete = jest.fn();
  const streaming = (text: string) => (
    <StreamingText text={text} onComplete={onComplete}>
      {(shown) => shown}
    </StreamingText>
  );
  const { container, rerender } = render(streaming('one two three four'));
  advance(5);
  rerender(streaming('a b c d e f g'));
  const steps = [0, 5, 5, 5, 5].map((ms) => {
    advance(ms);
    return container.textContent;
  });
  expect(steps).toEqual(['', 'a b c ', 'a b c d e f ', 'a b c d e f g', 'a b c d e f g']);
  expect(onComplete).toHaveBeenCalledTimes(1);
});

test('the thinking indicator starts over when its status goes away', () => {
  const { result, rerender } = renderHook(useThinkingIndicatorLogic, { initialProps: {} });
  advance(3000);
  rerender({ status: 'Looking…' });
  expect(result.current.displayText).toBe('Looking…');
  rerender({});
  const texts = [0, 1500, 1500].map((ms) => {
    advance(ms);
    return result.current.displayText;
  });
  expect(texts).toEqual([null, '...', 'Thinking...']);
});
