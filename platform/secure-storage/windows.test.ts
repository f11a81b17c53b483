import { inTurn } from './windows.web';

const renewal = (work: () => Promise<string>) => ({ catchUp: async () => undefined, work, settle: async () => {} });

test('a window that never gives up its turn holds up no other for ever', async () => {
  jest.useFakeTimers();
  const request = (_name: string, { signal }: { signal: AbortSignal }) =>
    new Promise((_, reject) => signal.addEventListener('abort', () => reject(new Error('AbortError'))));
  Object.defineProperty(navigator, 'locks', { value: { request }, configurable: true });

  const work = jest.fn(async () => 'renewed');
  const outcome = inTurn(renewal(work));
  await jest.advanceTimersByTimeAsync(30_000);
  expect(work).not.toHaveBeenCalled();
  await jest.advanceTimersByTimeAsync(30_000);
  expect(await outcome).toBe('renewed');

  const atOnce = (_name: string, _options: object, take: () => Promise<string>) => take();
  Object.defineProperty(navigator, 'locks', { value: { request: atOnce }, configurable: true });
  const refused = jest.fn(() => Promise.reject(new Error('refused')));
  await expect(inTurn(renewal(refused))).rejects.toThrow('refused');
  expect(refused).toHaveBeenCalledTimes(1);
  jest.useRealTimers();
});
