import { cardReader } from '@platform/nfc';
import { nfcGuardSession } from './nfc';

test('a session ends the one before it, and releases the reader when it fails', async () => {
  const calls: string[] = [];
  let endFirst = () => {};
  jest.spyOn(cardReader, 'stop').mockImplementation(async () => {
    calls.push('stop');
    endFirst();
  });
  const first = nfcGuardSession(
    () =>
      new Promise<void>((resolve) => {
        endFirst = resolve;
      }),
  );
  const second = nfcGuardSession(async () => {
    calls.push('second');
    throw new Error('Tag lost');
  });
  await expect(second).rejects.toThrow('Tag lost');
  await first;
  await nfcGuardSession(async () => calls.push('third'));
  expect(calls).toEqual(['stop', 'second', 'stop', 'third']);
});
