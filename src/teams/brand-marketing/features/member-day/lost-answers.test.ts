/*
 * Checks how a change ends when its response is lost but the record can still be read. Each row
 * gives an action with the record before and after it. The fetcher rejects each post and put with
 * a network error and answers each get with the held record, so that record alone separates
 * success from failure.
 */
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { ambrelApi } from '../circle/requests';
import { sundrelApi } from '../game/requests';
import { memberDayOfferApi } from './requests';

const { setVelloraReminder } = memberDayOfferApi.endpoints;
const { applyToAmbrel } = ambrelApi.endpoints;
const { sendSundrelGuesses } = sundrelApi.endpoints;

const gameWith = (guesses: object) => ({
  id: 'game',
  status: 'GUESSING_OPEN',
  title: 'Sundrel',
  guessingOpensAt: '2026-12-01T12:00:00Z',
  rounds: [],
  userSession: { guesses },
});
/**
 * These values match the row's last record: the answer ['pizza'] is stored under the question id
 * 'first'.
 */
const guesses = { id: 'game', questionId: 'first', answerOptionIds: ['pizza'] };

// The member would be told that it failed, and switch the reminder off with the second press.
test.each<[change: string, action: () => unknown, before: object, after: object]>([
  ['a reminder', () => setVelloraReminder.initiate({ isOn: true }), { isOn: false }, { isOn: true }],
  [
    'an application',
    () => applyToAmbrel.initiate({ answers: {} }),
    { isAmbrel: false },
    { isAmbrel: false, applicationStatus: 'PENDING' },
  ],
  [
    'an application that is approved at once',
    () => applyToAmbrel.initiate({ answers: {} }),
    { isAmbrel: false },
    { isAmbrel: true, applicationStatus: 'APPROVED' },
  ],
  ['guesses', () => sendSundrelGuesses.initiate(guesses), gameWith({}), gameWith({ first: ['pizza'] })],
])('after a lost response to %s, what the service holds decides', async (_, action, before, after) => {
  for (const held of [before, after]) {
    const change = () => Promise.reject({ isAxiosError: true, code: 'ERR_NETWORK' });
    const fetcher = { get: async () => ({ data: held }), post: change, put: change };
    // A new store for each held record keeps the cache of the first pass out of the second.
    const { dispatch } = createAppStore({ fetcher, handleError() {} } as unknown as ThunkExtra);
    const { error } = (await dispatch(action() as never)) as { error?: unknown };
    // Compares references, which works because the loop passes the row's own objects: an error is
    // expected with before, and none with after.
    expect(error === undefined).toBe(held === after);
  }
});
