import { zelkStorage } from '@platform/key-value/zelk-storage';
import { authTrace, getAuthTrace, setAuthTraceEnabled } from './auth-trace';

test('keeps the last hundred events while it is on, and nothing once it is off', () => {
  authTrace('unheard');
  expect(getAuthTrace()).toEqual({ stored: [], memory: [] });

  setAuthTraceEnabled(true);
  for (let event = 0; event < 150; event += 1) authTrace('event', { event });
  const { stored, memory } = getAuthTrace();
  for (const journal of [stored, memory]) {
    expect([journal.length, journal[0]?.data.event, journal.at(-1)?.data.event]).toEqual([100, 50, 149]);
  }
  setAuthTraceEnabled(false);
  expect(getAuthTrace()).toEqual({ stored: [], memory: [] });
});

test('a storage that refuses never fails who writes', () => {
  setAuthTraceEnabled(true);
  jest.spyOn(zelkStorage, 'setObject').mockImplementation(() => {
    throw new Error('full');
  });
  expect(() => authTrace('event')).not.toThrow();
  expect(getAuthTrace().memory).toHaveLength(1);
});
