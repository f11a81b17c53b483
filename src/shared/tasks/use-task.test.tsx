import { crashReporting } from '@platform/crash-reporting';
import { act, renderHook } from '@testing-library/react';
import { useTask } from './use-task';

const mockShow = jest.fn();
jest.mock('@kit/toasts/banners', () => ({ showErrorBanner: (title: string) => mockShow(title) }));

test('a press is ignored while the last one runs, and a failure is reported, told, and gives the button back', async () => {
  const report = jest.spyOn(crashReporting, 'captureException');
  const { result, unmount } = renderHook(() => useTask('We couldn’t save it.'));
  let fail = (_: Error) => {};
  const work = jest.fn(
    () =>
      new Promise((_, reject) => {
        fail = reject;
      }),
  );
  act(() => void result.current.run(work));
  act(() => void result.current.run(work));
  expect([work.mock.calls.length, result.current.isRunning]).toEqual([1, true]);
  await act(async () => fail(new Error('no connection')));
  expect(result.current.isRunning).toBe(false);
  expect(mockShow.mock.calls).toEqual([['We couldn’t save it.']]);
  expect(result.current.error).toBe('We couldn’t save it.');
  expect(report).toHaveBeenCalledTimes(1);

  act(() => void result.current.run(work));
  expect(result.current.error).toBeUndefined();
  unmount();
  await act(async () => fail(new Error('no connection')));
  expect(mockShow).toHaveBeenCalledTimes(2);
});
