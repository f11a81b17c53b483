/*
 * Drives `submit` with scripted failures and checks what each press comes to, which contents and
 * keys were sent, what the member was asked and which attempts stay open. `setUp` builds the
 * options and the helpers for one submission; all of them share the name 'test', so presses within
 * a test find each other's stored attempts. One listener answers each prompt at once with
 * `doesContinue`, so that no press hangs on a question. Storage, prompts and the fake clock start
 * afresh for each test, and timers run only when a test advances them.
 */
import { DAY_MS } from '@core/services/time/durations';
import { zelkStorage } from '@platform/key-value/zelk-storage';
import { act, renderHook } from '@testing-library/react';
import { emit } from '../events/event-bus';
import { navigationRef } from '../navigation/navigation-ref';
import * as s from '../network/schema';
import { announceOnScreen, forgetAnnounced, READING_MS } from './announcements';
import { announceOpenAttempts, IN_FLIGHT_MS } from './look-up';
import { getOpenAttempts } from './open-attempts';
import { answerPrompt, getPrompt, type SubmissionPrompt, subscribeToPrompts } from './prompts';
import { confirmReview, noteIdentityCheck, noteRefused, noteSent } from './sent-requests';
import { submit } from './submission';
import type { Attempt, SubmissionOptions, Verdict } from './types';
import { useSubmission } from './use-submission';

const httpError = (status: number, code?: string) => ({
  isAxiosError: true,
  response: { status, data: { error: { code } } },
});
/**
 * Has no status, so the verdict rests on the code, which is among those of requests that may have
 * arrived: unknown.
 */
const NO_RESPONSE = { isAxiosError: true, code: 'ERR_NETWORK', message: 'Network Error' };
const PAID = { status: 'paid' };
const CANCELED = { status: 'canceled' };
/**
 * A status that is missing here, such as 'failed', becomes 'refused' in the `readAnswer` of
 * `setUp`.
 */
const VERDICTS: Record<string, Verdict> = { paid: 'accepted', canceled: 'canceled' };

type Options = SubmissionOptions<{ amount: number }, { status: string }>;

/** A submission whose requests fail as listed, then succeed. */
function setUp(failures: unknown[] = [], extra: Partial<Options> = {}) {
  // Filled before a failure is thrown, so failed requests count too.
  const sent: { amount: number; key: string }[] = [];
  const options: Options = {
    name: 'test',
    // Takes one failure per request, not per press: a resend uses up the next one. It doesn't call
    // `markSent`, so the request log stays at 'none', and an error without a status or a telling
    // code counts as refused.
    async send({ amount }, { idempotencyKey }) {
      sent.push({ amount, key: idempotencyKey });
      const failure = failures.shift();
      if (failure) throw failure;
      return PAID;
    },
    readAnswer: ({ status }) => VERDICTS[status] ?? 'refused',
    describe: ({ amount }) => `$${amount}`,
    hasOwnUnknownMessage: true,
    ...extra,
  };
  // In `keys`, requests under the keys a, a and b give [0, 0, 2]: a repeated number is a reused
  // key, and a new key shows its own position.
  return {
    options,
    // The default amount makes repeated calls of `press()` the same content, which is what lets
    // them share a key.
    press: async (amount = 1) => (await submit(options, { amount })).kind,
    amounts: () => sent.map(({ amount }) => amount),
    /** Each key as the index of the request that first used it. */
    keys: () => sent.map(({ key }) => sent.findIndex((first) => first.key === key)),
  };
}

let prompts: SubmissionPrompt[];
let doesContinue: boolean;
subscribeToPrompts(() => {
  const prompt = getPrompt();
  // Answering clears the prompt, which calls this listener again from within itself. Without this
  // line, that second call would record undefined.
  if (!prompt) return;
  prompts.push(prompt);
  answerPrompt(doesContinue);
});

beforeEach(() => {
  jest.useFakeTimers();
  // An attempt left over from another test would have the same name and could raise a question or
  // lend its key.
  zelkStorage.clearAll();
  prompts = [];
  // By default the member declines, so a question ends the press as 'stopped'.
  doesContinue = false;
});
afterEach(() => jest.useRealTimers());

describe('the outcome', () => {
  // The edges of the default rule: 501 is a refusal although it isn't a 4xx, while 408 and a 409
  // whose code ends in _IN_PROGRESS prove nothing. The 429 may count as refused because no earlier
  // request is unanswered.
  test.each([
    ['refused', httpError(422)],
    ['refused', httpError(409, 'ALLOCATION_CHANGED')],
    ['refused', httpError(429)],
    ['refused', httpError(501)],
    ['refused', new Error('Failed before any request')],
    ['unknown', NO_RESPONSE],
    ['unknown', httpError(500)],
    ['unknown', httpError(504)],
    ['unknown', httpError(408)],
    ['unknown', httpError(409, 'CONFIRM_IN_PROGRESS')],
    ['unknown', { isAxiosError: true, code: 'ECONNABORTED' }],
    ['unknown', { code: 'INVALID_RESPONSE' }],
  ])('is %s after %j', async (kind, failure) => {
    expect(await setUp([failure]).press()).toBe(kind);
    // The 429 does keep its key for the next press, but as a refused attempt, which isn't counted
    // as open.
    expect(getOpenAttempts('test')).toHaveLength(kind === 'unknown' ? 1 : 0);
  });

  test.each([
    ['refused', { status: 'failed' }],
    ['unknown', null],
  ])('is %s after a 200 with %j', async (kind, answer) => {
    // With null, `readAnswer` throws while it reads `status`, and `judgeAnswer` turns that into
    // 'unknown' rather than a failure.
    expect(await setUp([], { send: async () => answer as never }).press()).toBe(kind);
  });

  test.each([
    ['a failure after the request has left', 1, new Error('Unreadable response')],
    ['a 429 after the network layer has retried', 2, httpError(429)],
  ])('is unknown after %s', async (_, requests, failure) => {
    // One mark leaves the last request unanswered, so even a plain error may hide a success. After
    // two marks, an earlier request is unanswered as well, and a 429 speaks for the last one
    // alone.
    const send = async (_: unknown, attempt: Attempt) => {
      for (let count = 0; count < requests; count += 1) attempt.markSent();
      throw failure;
    };
    // `setUp` normally silences the shared message for unknown outcomes; here it has to appear.
    expect(await setUp([], { send, hasOwnUnknownMessage: false }).press(5)).toBe('unknown');
    expect(prompts).toEqual([{ kind: 'unknown', name: 'test', summary: '$5' }]);
  });

  test('is accepted after a 429 that only turned away the browser’s own repetition', async () => {
    const lookUp = jest.fn(async () => PAID);
    const { press, options, amounts } = setUp([httpError(429)], { lookUp });
    // Taken out before `options.send` is replaced; the wrapper would otherwise call itself without
    // end.
    const { send } = options;
    options.send = (content, attempt) => {
      attempt.pin({ formerFlight: 'UA 12' });
      return send(content, attempt);
    };
    expect(await press()).toBe('accepted');
    // One request and no open attempt: the record that the look-up found settles the press without
    // a resend.
    expect([amounts(), getOpenAttempts('test')]).toEqual([[1], []]);
    expect(lookUp).toHaveBeenCalledWith(expect.objectContaining({ pinned: { formerFlight: 'UA 12' } }));
  });

  test.each([
    ['can’t be read', () => Promise.reject({ code: 'INVALID_RESPONSE' })],
    ['is empty', async () => '' as never],
  ])('is accepted at once if the response %s, and the service has the record', async (_, send) => {
    const onAccepted = jest.fn();
    // An empty string has no `status`, which the usual `readAnswer` would call refused. Here it
    // must be unknown, so that the look-up decides.
    const readAnswer = ({ status }: typeof PAID) => VERDICTS[status] ?? 'unknown';
    const { press } = setUp([], { send, readAnswer, lookUp: async () => PAID, onAccepted });
    expect([await press(), getOpenAttempts('test')]).toEqual(['accepted', []]);
    expect(onAccepted).toHaveBeenCalledWith(PAID, undefined);
  });

  test.each([
    ['refused', { status: 'failed' }, []],
    ['stopped', CANCELED, ['earlier-canceled']],
  ])('is %s if the response can’t be read, and the service has %j on record', async (kind, record, told) => {
    // Resends are allowed, yet one request is expected: a record that says failed or canceled ends
    // the press before they begin.
    const { press, amounts } = setUp([{ code: 'INVALID_RESPONSE' }], { lookUp: async () => record, resends: 2 });
    expect([await press(), amounts(), getOpenAttempts('test')]).toEqual([kind, [1], []]);
    expect(prompts.map((prompt) => prompt.kind)).toEqual(told);
  });

  test('of an error can be overridden, and other errors keep the default', async () => {
    // The 504 would be unknown by default and is overridden. For the 422, `readError` returns
    // undefined, and the default 'refused' applies.
    const { press } = setUp([httpError(504), httpError(422)], {
      readError: ({ status }) => (status === 504 ? 'accepted' : undefined),
    });
    expect([await press(), await press()]).toEqual(['accepted', 'refused']);
  });

  test('of an "in progress" error can depend on whether it follows a lost request', async () => {
    const inProgress = httpError(409, 'TRANSFER_IN_PROGRESS');
    // The same error comes twice. At the first press nothing is unanswered, so `isRetry` is false;
    // by the third, the second press has lost a response under the kept key, and it is true.
    const { press } = setUp([inProgress, NO_RESPONSE, inProgress], {
      readError: (_, { isRetry }) => (isRetry ? 'unknown' : 'refused'),
    });
    expect([await press(), await press(), await press()]).toEqual(['refused', 'unknown', 'unknown']);
  });

  test('is withheld from the screen after a logout', async () => {
    const keys: string[] = [];
    async function send(_: unknown, { idempotencyKey }: Attempt) {
      keys.push(idempotencyKey);
      // Ends the session while the first request is under way. Its success is real, but the press
      // may only report 'stopped'.
      if (keys.length === 1) emit('onSessionEnded', undefined);
      return PAID;
    }
    const { press } = setUp([], { send });
    // The member hears of it when they sign in again and repeat it.
    expect([await press(), await press()]).toEqual(['stopped', 'accepted']);
    // The same key lets the service recognize the repetition instead of carrying it out twice.
    expect(keys[1]).toBe(keys[0]);
  });

  test('of a repeated press is kept for the next sign-in if the member logs out during the last look-up', async () => {
    const lookUp = jest.fn().mockResolvedValueOnce(undefined).mockResolvedValue(PAID);
    // Jest uses up the queued results before the default, so the look-ups give nothing, then a
    // success during which the session ends, then plain successes.
    lookUp.mockImplementationOnce(async () => {
      emit('onSessionEnded', undefined);
      return PAID;
    });
    const { press, amounts } = setUp([NO_RESPONSE], { lookUp });
    expect([await press(), await press(), await press()]).toEqual(['unknown', 'stopped', 'accepted']);
    // Three presses make two requests, so one of them was settled without sending.
    expect(amounts()).toHaveLength(2);
  });

  test('stays accepted when the follow-up fails', async () => {
    jest.spyOn(console, 'warn').mockImplementation();
    const { options } = setUp([], { onAccepted: () => Promise.reject(new Error('Refetch failed')) });
    const { result } = renderHook(() => useSubmission(options));
    await act(() => result.current.submit({ amount: 5 }));
    // The purchase stands although the refetch failed, and `isSubmitting` is false again, so the
    // form isn't stuck.
    expect(result.current).toMatchObject({ isSubmitting: false, outcome: { kind: 'accepted', answer: PAID } });
  });
});

describe('the key', () => {
  test('is sent once for a double press', async () => {
    const { press, keys } = setUp();
    // Both presses start before either has finished. The second is turned away as busy rather than
    // queued.
    expect(await Promise.all([press(), press()])).toEqual(['accepted', 'busy']);
    expect(keys()).toEqual([0]);
  });

  test('is kept until the outcome is known', async () => {
    const { press, keys } = setUp([NO_RESPONSE, httpError(422)]);
    expect([await press(), await press(), await press()]).toEqual(['unknown', 'refused', 'accepted']);
    // The 422 comes from a service that has looked at the key, so it settles both requests, and
    // the third press gets a new key.
    expect(keys()).toEqual([0, 0, 2]);
  });

  // These refusals take different paths to 'unknown'. The first four never got as far as the key,
  // the abandoned step-up has no status and leaves the earlier request unanswered, and the key
  // conflict isn't a plain refusal.
  test.each([
    ['a rate limit', httpError(429, 'TOO_MANY')],
    ['an expired session', httpError(401, 'UNAUTHORIZED')],
    ['a failed step-up', httpError(403, 'STEP_UP_REQUIRED')],
    ['a locked account', httpError(403, 'ACCOUNT_LOCKED')],
    ['an abandoned step-up', new Error('Progressive auth cancelled')],
    ['a key conflict', httpError(409, 'IDEMPOTENCY_KEY_REUSED')],
  ])('is kept after %s on a retry, which says nothing about the first request', async (_, failure) => {
    const { press, keys } = setUp([NO_RESPONSE, failure]);
    expect([await press(), await press(), await press()]).toEqual(['unknown', 'unknown', 'accepted']);
    expect(keys()).toEqual([0, 0, 0]);
  });

  // Unlike after a 422, the key survives a refusal here: these statuses come before any
  // processing, so a repetition under the same key can't buy twice.
  test.each([
    ['a rate limit', httpError(429, 'TOO_MANY')],
    ['an expired session', httpError(401, 'UNAUTHORIZED')],
    ['a request that came too early', httpError(425)],
  ])('is kept after %s on the first press: the browser may have sent the request twice', async (_, failure) => {
    const { press, keys } = setUp([failure, failure]);
    expect([await press(), await press(), await press()]).toEqual(['refused', 'refused', 'accepted']);
    expect(keys()).toEqual([0, 0, 0]);
  });

  test('that was refused before processing raises no question about other content', async () => {
    const { press, amounts } = setUp([httpError(429)]);
    expect([await press(100), await press(5)]).toEqual(['refused', 'accepted']);
    // The refused attempt is still stored for its key, but `getOpenAttempts` leaves it out, so
    // there is nothing to ask about.
    expect(prompts).toEqual([]);
    expect(amounts()).toEqual([100, 5]);
  });

  test('is used for a day from the first press; later, the member is asked before anything new is sent', async () => {
    const { press, keys } = setUp([NO_RESPONSE, NO_RESPONSE]);
    // The presses fall at 0 ms and at one millisecond less than a day, and the next at exactly a
    // day. The limit is strict and counts from the first press, so the second still shares the key
    // and the third doesn't.
    for (const wait of [DAY_MS - 1, 1]) {
      await press();
      jest.advanceTimersByTime(wait);
    }
    expect([await press(), keys()]).toEqual(['stopped', [0, 0]]);
    doesContinue = true;
    // Index 2 is a new key: once the member agrees, the content is a new order.
    expect([await press(), keys()]).toEqual(['accepted', [0, 0, 2]]);
    expect(prompts.map(({ kind }) => kind)).toEqual(['earlier-open', 'earlier-open']);
  });

  // A flow key identifies the order by itself, so the limit of a day that applies to other keys
  // doesn't.
  test('of a flow is used again after days, without a question', async () => {
    const { press, keys } = setUp([NO_RESPONSE], { flowKey: 'flow' });
    await press();
    jest.advanceTimersByTime(2 * DAY_MS);
    expect([await press(), keys(), prompts]).toEqual(['accepted', [0, 0], []]);
  });

  test('of a flow survives a refusal', async () => {
    // Without a flow key, this 409 would end the key, and the changed amount would get one of its
    // own.
    const { press, keys } = setUp([httpError(409, 'DUPLICATE')], { flowKey: 'flow' });
    expect([await press(1), await press(2)]).toEqual(['refused', 'accepted']);
    expect(keys()).toEqual([0, 0]);
  });

  test('is reused by automatic resends, which stop at the limit', async () => {
    const { press, keys } = setUp([NO_RESPONSE, httpError(503), NO_RESPONSE], { resends: 2 });
    // Not awaited yet, because the resends wait for fake timers that the next line has to run.
    const pressed = press();
    await jest.runAllTimersAsync();
    expect(await pressed).toBe('unknown');
    // The first request plus two resends. The 503 in the middle doesn't use up the key.
    expect(keys()).toEqual([0, 0, 0]);
  });

  test('comes with the values pinned at its first request', async () => {
    const pinned: object[] = [];
    const send = async (_: unknown, { pin }: Attempt) => {
      // The second press offers { fingerprint: 1 } but gets back { fingerprint: 0 }, so that the
      // repeated body stays identical to the first.
      pinned.push(pin({ fingerprint: pinned.length }));
      throw NO_RESPONSE;
    };
    const { press } = setUp([], { send });
    await press();
    await press();
    expect(pinned).toEqual([{ fingerprint: 0 }, { fingerprint: 0 }]);
  });
});

describe('a phone that sleeps during a press', () => {
  // Moves the clock eight hours ahead without running any timer, as a sleeping phone would. That
  // is far beyond the five minutes for which a press holds, yet within the day for which its key
  // is reused.
  const sleep = () => jest.setSystemTime(Date.now() + DAY_MS / 3);

  test.each([
    ['looks up what it has sent, and doesn’t send it again', async () => PAID, 'accepted'],
    ['doesn’t send again what the service doesn’t have', async () => undefined, 'unknown'],
  ])('%s', async (_, lookUp, kind) => {
    const { options, press, amounts } = setUp([NO_RESPONSE], { resends: 2, lookUp });
    const { send } = options;
    // The request leaves after the sleep and is lost. Two resends would normally follow; here,
    // only the look-up may still run.
    options.send = (content, attempt) => {
      sleep();
      return send(content, attempt);
    };
    const pressed = press();
    await jest.runAllTimersAsync();
    expect([await pressed, amounts()]).toEqual([kind, [1]]);
  });

  test('doesn’t let the network layer repeat the request', async () => {
    let requests = 0;
    const send = async (_: unknown, { markSent }: Attempt) => {
      for (; requests < 3; requests += 1) {
        // The second call throws because the last request is eight hours old, so the loop ends
        // with one request. That one is still unanswered, hence 'unknown'.
        markSent();
        sleep();
      }
      return PAID;
    };
    expect([await setUp([], { send }).press(), requests]).toEqual(['unknown', 1]);
  });

  test('sends nothing if the request was still being prepared', async () => {
    let requests = 0;
    const send = async (_: unknown, { markSent }: Attempt) => {
      sleep();
      // Throws before anything was recorded as sent. The outcome is therefore a plain refusal, and
      // `requests` stays at 0.
      markSent();
      requests += 1;
      return PAID;
    };
    expect([await setUp([], { send }).press(), requests]).toEqual(['refused', 0]);
  });

  test.each<[string, 'recheck' | 'prepare']>([
    ['the price was still being read', 'recheck'],
    ['points were still being turned into credit for it', 'prepare'],
  ])('sends nothing if %s', async (_, work) => {
    // Both kinds of work end without a complaint of their own, so it is the time they took that
    // stops the press.
    const { press, amounts } = setUp([], { [work]: async () => void sleep() });
    expect([await press(), amounts()]).toEqual(['stopped', []]);
    expect(prompts).toEqual([{ kind: 'recheck-failed', earlier: undefined }]);
  });

  test('sends what a long identity check came before, which isn’t sleep', async () => {
    async function prepare() {
      sleep();
      // Must follow the sleep: the age of a press counts from the later of its start and the last
      // check, which is now 0 ms ago. Noted before the sleep, the check would be eight hours old
      // as well.
      noteIdentityCheck();
    }
    expect(await setUp([], { prepare }).press()).toBe('accepted');
  });
});

test('a press beside a notice that calls the same content successful sends nothing at first', async () => {
  const { options, press, amounts } = setUp([NO_RESPONSE], { lookUp: async () => PAID });
  await press(5);
  // The callback tells whether the member is still there to see the notice once the look-up has
  // ended.
  await announceOpenAttempts(options, () => true);
  expect(await press(5)).toBe('stopped');
  expect(prompts).toEqual([{ kind: 'earlier-accepted', earlier: expect.objectContaining({ summary: '$5' }) }]);
  // The prompt has told of the success, so the same content now counts as a new order and is paid
  // again.
  expect(await press(5)).toBe('accepted');
  expect(amounts()).toEqual([5, 5]);
});

// The limit is inclusive: a receipt left after exactly `READING_MS` counts as read, and one left a
// millisecond earlier doesn't.
test.each([
  [READING_MS, 'accepted', [5, 5]],
  [READING_MS - 1, 'stopped', [5]],
])('a press after a receipt that opened by itself and was left %i ms later is %s', async (wait, outcome, paid) => {
  const { options, press, amounts } = setUp([NO_RESPONSE], { lookUp: async () => PAID });
  await press(5);
  await announceOpenAttempts(options, () => true);
  const since = Date.now();
  jest.advanceTimersByTime(wait);
  // Stands for leaving the receipt, with the time at which it had opened.
  forgetAnnounced('test', since);
  expect(await press(5)).toBe(outcome);
  expect(amounts()).toEqual(paid);
});

// At 0 ms the member can't have read the notice and may take the new price for the old order, so
// even other content is held back.
test.each([
  [0, 'stopped', [5]],
  [READING_MS, 'accepted', [5, 6]],
])('a price that has changed %i ms after the notice came has the press %s', async (wait, outcome, paid) => {
  const { options, press, amounts } = setUp([NO_RESPONSE], { lookUp: async () => PAID });
  await press(5);
  await announceOnScreen(options, () => true);
  jest.advanceTimersByTime(wait);
  expect(await press(6)).toBe(outcome);
  expect(amounts()).toEqual(paid);
});

test('whoever closes the app beside such a notice, read or not, is asked before the same content is a new order', async () => {
  const found: unknown[] = [];
  const { options, press, amounts } = setUp([NO_RESPONSE], {
    lookUp: async () => PAID,
    onAccepted: (_, attempt) => attempt && found.push(attempt.wasAnnounced),
  });
  await press(5);
  await announceOpenAttempts(options, () => true);
  const stored = zelkStorage.getObject<object[]>('submission.openAttempts') ?? [];
  // Imitates a restart: `announcedIn` no longer equals the current run, so the attempt counts as
  // open again, while `wasAnnounced` stays.
  const ofEarlierRun = stored.map((attempt) => ({ ...attempt, announcedIn: 1 }));
  zelkStorage.setObject('submission.openAttempts', ofEarlierRun);
  expect([await press(5), prompts.at(-1)?.kind]).toEqual(['stopped', 'earlier-accepted']);
  // The notice reports the success first, with no mark yet; the press after the restart reports it
  // again, now marked, so that `onAccepted` can tell them apart. The last purchase comes without
  // an attempt and isn't collected.
  expect(found).toEqual([undefined, true]);
  expect(await press(5)).toBe('accepted');
  expect(amounts()).toEqual([5, 5]);
});

test('a success that two look-ups find at the same time is reported once', async () => {
  const onAccepted = jest.fn();
  const { options, press } = setUp([NO_RESPONSE], { lookUp: async () => PAID, onAccepted });
  await press(5);
  // Both look-ups start before either has closed or marked the attempt, so the second must notice
  // that the first was faster.
  await Promise.all([announceOnScreen(options, () => true), announceOnScreen(options, () => true)]);
  expect(onAccepted).toHaveBeenCalledTimes(1);
});

test('whoever leaves before the look-up has ended isn’t charged again, whatever they choose next', async () => {
  const { options, press, amounts } = setUp([NO_RESPONSE], { lookUp: async () => PAID });
  await press(5);
  // The member has left, so no notice is shown, and the success has to wait for the next press.
  await announceOpenAttempts(options, () => false);
  expect(await press(6)).toBe('stopped');
  expect(prompts).toMatchObject([{ kind: 'earlier-accepted', earlier: { summary: '$5' } }]);
  expect(amounts()).toEqual([5]);
});

describe('other content while an attempt is open', () => {
  test('is sent only if the member chooses to, and the earlier content keeps its key', async () => {
    const { press, amounts, keys } = setUp([NO_RESPONSE]);
    await press(100);
    expect(await press(5)).toBe('stopped');
    expect(prompts).toMatchObject([{ kind: 'earlier-open', earlier: { summary: '$100' }, summary: '$5' }]);
    doesContinue = true;
    expect(await press(5)).toBe('accepted');
    expect(amounts()).toEqual([100, 5]);
    await press(100);
    // Paying $5 under its own key didn't settle the $100, which is repeated under its first key.
    expect(keys()).toEqual([0, 1, 0]);
  });

  // Where only one can succeed, sending both can't charge twice, so a question would be pointless.
  test('is sent without a question where the service takes only one, whose success settles the others', async () => {
    const { press, amounts } = setUp([NO_RESPONSE], { isOnceOnly: true });
    await press(100);
    expect([await press(5), prompts, amounts()]).toEqual(['accepted', [], [100, 5]]);
    expect(getOpenAttempts('test')).toEqual([]);
  });

  // Finding nothing proves something only after `IN_FLIGHT_MS`, since the request may still be on
  // its way before that. A look-up that fails, or that can't read an entry, proves nothing however
  // late it runs.
  test.each([
    ['finds it', async () => PAID, 0, 'earlier-accepted'],
    ['finds it canceled', async () => CANCELED, 0, 'earlier-canceled'],
    ['finds that it failed', async () => ({ status: 'failed' }), 0, undefined],
    ['finds nothing while it may still arrive', async () => undefined, IN_FLIGHT_MS - 1, 'earlier-open'],
    ['finds nothing later', async () => undefined, IN_FLIGHT_MS, undefined],
    ['fails', () => Promise.reject(NO_RESPONSE), IN_FLIGHT_MS, 'earlier-open'],
    [
      'reads a list that lacks an unreadable entry',
      async () => s.list(s.object<typeof PAID>({}))([null])[0],
      IN_FLIGHT_MS,
      'earlier-open',
    ],
  ])('when the look-up %s', async (_, lookUp, wait, prompt) => {
    const { press, amounts } = setUp([NO_RESPONSE], { lookUp });
    await press(100);
    jest.advanceTimersByTime(wait);
    await press(5);
    expect(prompts[0]?.kind).toBe(prompt);
    // The member declines each question, so $5 is sent only in the cases without a prompt.
    expect(amounts()).toEqual(prompt ? [100] : [100, 5]);
  });
});

test.each([
  ['a press', 'accepted'],
  ['a notice', 'stopped'],
])('two earlier successes that %s finds at once are both told of before anything is paid again', async (by, first) => {
  const lookUp = jest.fn().mockRejectedValue(NO_RESPONSE);
  // Rejects at first, so that neither press can be settled and both attempts stay open together.
  const { options, press, amounts } = setUp([NO_RESPONSE, NO_RESPONSE], { lookUp });
  doesContinue = true;
  expect([await press(100), await press(5)]).toEqual(['unknown', 'unknown']);
  lookUp.mockResolvedValue(PAID);
  if (by === 'a notice') await announceOnScreen(options, () => true);
  expect(await press(100)).toBe(first);
  await jest.advanceTimersByTimeAsync(READING_MS);
  // Continuing is chosen here, and the press still stops: a success that was just told of is no
  // permission to pay again.
  expect(await press(5)).toBe('stopped');
  expect(prompts.at(-1)).toMatchObject({ kind: 'earlier-accepted', earlier: { summary: '$5' } });
  expect(amounts()).toEqual([100, 5]);
});

describe('other content under the flow key of an open attempt', () => {
  const KEY_REUSED = httpError(409, 'IDEMPOTENCY_KEY_REUSED');

  // Both contents share one key, so a success on record could belong to either. If the $5 was
  // refused, it must be the $100; if its response was lost too, the prompt has to name both.
  test.each([
    ['refused', KEY_REUSED, '$100'],
    ['refused', httpError(422), '$100'],
    ['unknown', NO_RESPONSE, '$100 or $5'],
  ])('is %s after %j, and is never credited with the earlier success', async (kind, failure, summary) => {
    const lookUp = jest.fn().mockResolvedValue(undefined);
    const { press } = setUp([NO_RESPONSE, failure, KEY_REUSED], { flowKey: 'flow', lookUp });
    doesContinue = true;
    await press(100);
    expect(await press(5)).toBe(kind);

    lookUp.mockResolvedValue(PAID);
    expect(await press(5)).toBe('stopped');
    expect(prompts.at(-1)).toMatchObject({ kind: 'earlier-accepted', earlier: { summary } });
    // The earlier success has been told of, and this press gets the last listed failure: the
    // service holds another body under the key.
    expect(await press(5)).toBe('refused');
    expect(getOpenAttempts('test')).toEqual([]);
  });
});

describe('a service that takes no key', () => {
  test('gets the same content again only if the member chooses to', async () => {
    // Resends are allowed but must not happen: without a key, the service would take each one for
    // a new order.
    const { press, amounts } = setUp([NO_RESPONSE, httpError(422)], { hasNoKey: true, resends: 2 });
    const first = press(100);
    await jest.runAllTimersAsync();
    expect([await first, await press(100)]).toEqual(['unknown', 'stopped']);
    expect(amounts()).toEqual([100]);
    doesContinue = true;
    expect(await press(100)).toBe('refused');
    // The second request's refusal says nothing about the first.
    expect(getOpenAttempts('test')).toHaveLength(1);
  });

  test('leaves the outcome unknown after an error that the network layer can’t place', async () => {
    // With a key, the same error would be a refusal, since no request was recorded. Without one,
    // nothing can be recorded, so silence proves nothing.
    expect(await setUp([new TypeError('Unreadable response')], { hasNoKey: true }).press()).toBe('unknown');
  });
});

describe('the recheck', () => {
  const TOO_SOON = { code: 'TOO_SOON', message: 'That pickup time is too soon.', humanReadableMessage: true };
  const GONE = { code: 'CARD_NOT_FOUND', message: '', status: 404 };
  const ABANDONED = new Error('Progressive auth cancelled');

  // A recheck resolves to a message if something changed. A readable error is shown in its own
  // words, a 404 without a message gets a general text, and a lost connection is no change but a
  // failed check.
  test.each([
    ['finds a change', async () => 'Sold out.', { kind: 'changed', message: 'Sold out.' }],
    ['fails', () => Promise.reject(NO_RESPONSE), { kind: 'recheck-failed' }],
    ['is refused', () => Promise.reject(TOO_SOON), { kind: 'changed', message: 'That pickup time is too soon.' }],
    ['finds it gone', () => Promise.reject(GONE), { kind: 'changed', message: 'This may no longer be available.' }],
    ['asks for an identity check that is closed', () => Promise.reject(ABANDONED), { kind: 'check-abandoned' }],
  ])('stops the press when it %s', async (_, recheck, prompt) => {
    const { press, amounts } = setUp([], { recheck });
    expect(await press()).toBe('stopped');
    expect(prompts).toEqual([prompt]);
    expect(amounts()).toEqual([]);
  });

  test('runs again after the member was asked', async () => {
    // Complains only once a prompt has been shown. The press must therefore check again after the
    // answer, as the member may have taken long to decide.
    const { press, amounts } = setUp([NO_RESPONSE], { recheck: async () => (prompts[0] ? 'Sold out.' : undefined) });
    await press(100);
    doesContinue = true;
    expect(await press(5)).toBe('stopped');
    expect(amounts()).toEqual([100]);
  });

  test('sends nothing if the member logs out during it', async () => {
    // Resolves to undefined, which means no change, so it is the ended session alone that stops
    // the press.
    const { press, amounts } = setUp([], { recheck: async () => void emit('onSessionEnded', undefined) });
    expect(await press()).toBe('stopped');
    expect(amounts()).toEqual([]);
  });
});

// Without a key, errors usually leave the outcome unknown. A closed identity check is the
// exception, because the request was never carried out.
test.each([{}, { hasNoKey: true }])('closing the identity check says that nothing was bought: %j', async (extra) => {
  const { press } = setUp([new Error('Progressive auth cancelled')], extra);
  expect(await press(5)).toBe('stopped');
  expect(prompts).toEqual([{ kind: 'check-abandoned' }]);
  expect(getOpenAttempts('test')).toEqual([]);
});

test('closing the identity check of a repeated press doesn’t bring it back', async () => {
  await setUp([NO_RESPONSE]).press();
  // These are new options, but the name and content are the same, so the press takes up the stored
  // attempt. Its first request is still unanswered, which makes the result 'unknown' instead of
  // 'stopped'.
  const { press, amounts } = setUp([new Error('Progressive auth cancelled')], { resends: 1 });
  const pressed = press();
  await jest.runAllTimersAsync();
  expect(await pressed).toBe('unknown');
  expect(amounts()).toHaveLength(1);
});

describe('a request that is repeated after an identity check', () => {
  /** As the network layer does it: the first request is refused, and repeated once the member has entered a code. */
  async function send(_: unknown, { idempotencyKey: key }: Attempt) {
    noteSent(key);
    noteRefused(key);
    // Rejects if the review has changed, so the key is added to `arrived` only when the repetition
    // really goes out.
    await confirmReview(key);
    arrived.push(key);
    return PAID;
  }
  let arrived: string[];
  beforeEach(() => {
    arrived = [];
  });

  test.each([
    ['has changed', 'Now $6.', ['changed']],
    ['is the same', undefined, []],
  ])('is held back if what the member saw %s meanwhile', async (_, message, kinds) => {
    // The first recheck, before anything is sent, finds no change; the later ones run while the
    // request is held.
    const recheck = jest.fn().mockResolvedValueOnce(undefined).mockResolvedValue(message);
    expect(await setUp([], { send, recheck }).press(5)).toBe(message ? 'stopped' : 'accepted');
    expect(prompts.map(({ kind }) => kind)).toEqual(kinds);
    expect(arrived).toHaveLength(message ? 0 : 1);
  });

  test('is open only while the service may be carrying it out, should the app be closed meanwhile', async () => {
    const open: number[] = [];
    const press = setUp([], {
      send: async (_, { idempotencyKey: key }) => {
        // Each note changes what is stored at once: sent is open, refused isn't, and sent again is
        // open once more. An app closed at any of these points finds the right state at its next
        // start.
        for (const note of [noteSent, noteRefused, noteSent]) {
          note(key);
          open.push(getOpenAttempts('test').length);
        }
        throw NO_RESPONSE;
      },
    }).press();
    // The press is awaited first, so the count at the end is taken after the outcome is known.
    expect([await press, open, getOpenAttempts('test').length]).toEqual(['unknown', [1, 0, 1], 1]);
  });

  test('is not held back by what an earlier request has bought', async () => {
    const recheck = jest.fn().mockResolvedValueOnce(undefined).mockResolvedValue('Sold out.');
    const sendTwice = (content: unknown, attempt: Attempt) => {
      // Leaves a first request unanswered before the one that is refused. 'Sold out.' may then be
      // the result of the member's own purchase, and the look-up has to decide.
      attempt.markSent();
      return send(content, attempt);
    };
    const { press } = setUp([], { send: sendTwice, recheck, lookUp: async () => PAID });
    expect(await press()).toBe('accepted');
  });
});

describe('a success that was canceled since', () => {
  // A repeated key brings back the first answer, even if the order was canceled afterwards. With
  // `omitsCanceled`, being absent from the record means canceled too.
  test.each<[string, Partial<Options>]>([
    ['finds it canceled', { lookUp: async () => CANCELED }],
    ['no longer lists it', { lookUp: async () => undefined, omitsCanceled: true }],
  ])('is not shown as one when a repeated key replays it and the look-up %s', async (_, extra) => {
    const { press, keys } = setUp([NO_RESPONSE], { resends: 1, ...extra });
    const pressed = press();
    await jest.runAllTimersAsync();
    expect(await pressed).toBe('stopped');
    expect(prompts).toMatchObject([{ kind: 'earlier-canceled' }]);
    await press();
    // The resend shares the first key. The cancellation then closes the attempt, and the next
    // press starts with a new key.
    expect(keys()).toEqual([0, 0, 2]);
  });
});

describe('the screen on which it went through', () => {
  let routes: { key: string; name: string }[];
  // Replaces the whole stack of screens and reports it to the listeners. A repeated key is the
  // same screen reopened, and a new key is another one, even if it shows the same form.
  const show = (...keys: string[]) => {
    routes = keys.map((key) => ({ key, name: key }));
    for (const listener of listeners) listener();
  };
  const listeners: (() => void)[] = [];
  beforeEach(() => {
    jest.spyOn(navigationRef, 'isReady').mockReturnValue(true);
    // Reads `routes` at each call, so the code sees the stack that `show` set last.
    jest.spyOn(navigationRef, 'getRootState').mockImplementation(() => ({ routes }) as never);
    jest.spyOn(navigationRef, 'addListener').mockImplementation((_, listener) => {
      listeners.push(listener as () => void);
      return () => {};
    });
  });
  afterEach(() => {
    // Clearing the storage doesn't reach what is held in memory, such as a pending prompt, which
    // is dropped when the session ends.
    emit('onSessionEnded', undefined);
    jest.restoreAllMocks();
  });

  test('sends nothing more, whatever is chosen, once Back and Forward have reopened it', async () => {
    const { press, amounts } = setUp();
    show('home', 'checkout');
    expect(await press(75)).toBe('accepted');
    show('home');
    show('home', 'checkout');
    // The changed amount makes no difference: it is the reopened screen that is finished, not just
    // its content.
    expect([await press(75), await press(90)]).toEqual(['stopped', 'stopped']);
    expect(prompts).toEqual(Array(2).fill({ kind: 'finished', summary: '$75' }));
    show('home', 'another checkout');
    expect(await press(75)).toBe('accepted');
    expect(amounts()).toEqual([75, 75]);
  });

  test('sends nothing more either if a press there found what was sent from a former one', async () => {
    const { press, amounts } = setUp([NO_RESPONSE], { lookUp: async () => PAID });
    show('home', 'checkout');
    expect(await press(75)).toBe('unknown');
    show('home', 'checkout anew');
    // Accepted through the look-up, without a second request. This screen now counts as finished,
    // although the payment was sent from the former one.
    expect(await press(75)).toBe('accepted');
    show('home');
    show('home', 'checkout anew');
    expect([await press(75), await press(90)]).toEqual(['stopped', 'stopped']);
    expect(amounts()).toEqual([75]);
  });

  test.each([
    ['opened the checkout anew before the response came, and presses for the same', ['checkout anew'], 75],
    ['opened it anew, and presses for the same at a new price', ['checkout anew'], 90],
    ['opened it anew, and was adding a card when the response came', ['checkout anew', 'new card'], 75],
    ['read the terms when the response came, and returns to the form', ['checkout', 'terms'], 75],
  ])('tells whoever %s, once', async (_, meanwhile, amount) => {
    const { press, options, amounts } = setUp();
    const { send } = options;
    options.send = (content, attempt) => {
      // Moves the member elsewhere while the request is under way, so the success arrives when its
      // screen isn't on top.
      show('home', ...meanwhile);
      return send(content, attempt);
    };
    show('home', 'checkout');
    expect(await press(75)).toBe('accepted');
    // Closes whatever lay above the form, such as the terms, so that the press comes from the form
    // itself.
    show('home', ...meanwhile.slice(0, 1));
    expect(await press(amount)).toBe('stopped');
    expect(prompts).toMatchObject([{ kind: 'earlier-accepted', earlier: { summary: '$75' } }]);
    expect(amounts()).toEqual([75]);
    // Having read that, the member means it.
    expect(await press(amount)).toBe('accepted');
  });

  test.each([
    ['the screen itself while the member is there', ['checkout'], []],
    ['the shared sheet once they have left it', ['home'], ['unknown']],
  ])('lets an unknown outcome be told by %s', async (_, next, told) => {
    const send = async () => {
      // The stack changes before the failure, so the decision about who tells of it must use the
      // screens as they are at the end.
      show(...next);
      throw NO_RESPONSE;
    };
    show('checkout');
    expect(await setUp([], { send, hasOwnUnknownMessage: 'on-screen' }).press()).toBe('unknown');
    expect(prompts.map(({ kind }) => kind)).toEqual(told);
  });

  test('can be used again as long as it stays open', async () => {
    const { press } = setUp();
    show('home');
    await press(5);
    // The receipt opens on top while 'home' stays in the stack. It was never left and reopened, so
    // it doesn't count as finished.
    show('home', 'receipt');
    show('home');
    expect(await press(5)).toBe('accepted');
  });
});
