import { zelkStorage } from '@platform/key-value/zelk-storage';
import { act, renderHook } from '@testing-library/react';
import { emit } from '../events/event-bus';
import { createLatestAnswer, useLatestAnswer } from './latest-answer';
import { type Attempt, submit, useSubmission } from './submission';

const answered = (status: number, code?: string) => ({
  isAxiosError: true,
  response: { status, data: { error: { code } } },
});
const lost = { isAxiosError: true, code: 'ERR_NETWORK', message: 'Network Error' };

let count = 0;
const freshName = () => {
  count += 1;
  return `test-${count}`;
};

/** A service that answers what it is told, and notes what reached it. */
function service(...answers: unknown[]) {
  const calls: { input: unknown; key: string }[] = [];
  const send = async (input: { amount: number }, attempt: Attempt) => {
    calls.push({ input, key: attempt.idempotencyKey });
    const answer = answers.shift();
    if (answer) throw answer;
    return `paid ${input.amount}`;
  };
  return { send, calls };
}

beforeEach(() => zelkStorage.clearAll());

test.each([
  ['refused', answered(422)],
  ['refused', answered(409, 'ALLOCATION_CHANGED')],
  ['refused', answered(501)],
  ['refused', new Error('The session could not be read')],
  ['unknown', lost],
  ['unknown', answered(500)],
  ['unknown', answered(504)],
  ['unknown', answered(408)],
  ['unknown', answered(409, 'CONFIRM_IN_PROGRESS')],
  ['unknown', { isAxiosError: true, code: 'ECONNABORTED' }],
])('is %s after %j', async (kind, failure) => {
  const { send } = service(failure);
  expect(await submit({ name: freshName(), send }, { amount: 1 })).toMatchObject({ kind });
});

test('a failure beside the HTTP client is unknown once the request has left the phone', async () => {
  const send = async (_: unknown, attempt: Attempt) => {
    attempt.sent();
    throw new Error('The answer could not be read');
  };
  expect(await submit({ name: freshName(), send }, {})).toMatchObject({ kind: 'unknown' });
});

test('a second press is refused at once and sends nothing', async () => {
  const { send, calls } = service();
  const payment = { name: freshName(), send };
  const outcomes = await Promise.all([submit(payment, { amount: 1 }), submit(payment, { amount: 1 })]);
  expect(outcomes.map(({ kind }) => kind)).toEqual(['accepted', 'busy']);
  expect(calls).toHaveLength(1);
});

test('an attempt keeps its key until its outcome is known, and the next one gets a new key', async () => {
  const { send, calls } = service(lost, answered(422));
  const payment = { name: freshName(), send };
  for (let press = 0; press < 3; press += 1) await submit(payment, { amount: 1 });
  const [first, second, third] = calls.map(({ key }) => key);
  expect(second).toBe(first);
  expect(third).not.toBe(first);
});

test.each([
  ['too many requests', answered(429, 'TOO_MANY')],
  ['signed out', answered(401, 'UNAUTHORIZED')],
  ['a step-up that was refused', answered(403, 'STEP_UP_REQUIRED')],
  ['an account that was locked meanwhile', answered(403, 'ACCOUNT_LOCKED')],
  ['a step-up that was given up', new Error('Progressive auth cancelled')],
  ['no session to send it with', new Error('Token refresh failed')],
  ['a key that is taken', answered(409, 'IDEMPOTENCY_KEY_REUSED')],
])('%s on the second press says nothing of the first', async (_, failure) => {
  const { send, calls } = service(lost, failure);
  const payment = { name: freshName(), send };
  await submit(payment, { amount: 1 });
  expect(await submit(payment, { amount: 1 })).toMatchObject({ kind: 'unknown' });
  expect(await submit(payment, { amount: 1 })).toMatchObject({ kind: 'accepted', isEarlier: true });
  expect(new Set(calls.map(({ key }) => key)).size).toBe(1);
});

test('too many requests on the first press is a refusal, unless the road itself had sent it before', async () => {
  const { send } = service(answered(429));
  expect(await submit({ name: freshName(), send }, { amount: 1 })).toMatchObject({ kind: 'refused' });

  const sendTwice = async (_: unknown, attempt: Attempt) => {
    attempt.sent();
    attempt.sent();
    throw answered(429);
  };
  expect(await submit({ name: freshName(), send: sendTwice }, {})).toMatchObject({ kind: 'unknown' });
});

test('what was left open is settled before anything else is sent', async () => {
  const wentThrough = service(lost);
  const payment = { name: freshName(), send: wentThrough.send };
  await submit(payment, { amount: 100 });
  expect(await submit(payment, { amount: 120 })).toMatchObject({
    kind: 'accepted',
    submitted: { amount: 100 },
    isEarlier: true,
  });
  expect(wentThrough.calls.map(({ input }) => input)).toEqual([{ amount: 100 }, { amount: 100 }]);

  const cameToNothing = service(lost, answered(422));
  const other = { name: freshName(), send: cameToNothing.send };
  await submit(other, { amount: 100 });
  expect(await submit(other, { amount: 120 })).toMatchObject({ submitted: { amount: 120 }, isEarlier: false });
});

test('a member who leaves while an earlier press is settled sends nothing more', async () => {
  const sent: number[] = [];
  const send = async ({ amount }: { amount: number }) => {
    sent.push(amount);
    if (sent.length === 1) throw lost;
    emit('onSessionEnded', undefined);
    throw answered(422);
  };
  const payment = { name: freshName(), send };
  await submit(payment, { amount: 100 });
  expect(await submit(payment, { amount: 120 })).toMatchObject({ kind: 'refused' });
  expect(sent).toEqual([100, 100]);
});

test('an app that was closed without an answer asks again with the old key', async () => {
  const { send, calls } = service(lost);
  const payment = { name: freshName(), send };
  await submit(payment, { amount: 1 });
  emit('onSessionEnded', undefined);
  expect(await submit(payment, { amount: 1 })).toMatchObject({ kind: 'accepted', isEarlier: true });
  expect(calls[1]?.key).toBe(calls[0]?.key);
});

test('what follows an accepted submission cannot turn it into a failure', async () => {
  jest.spyOn(console, 'warn').mockImplementation();
  const { send } = service();
  const afterwards = () => Promise.reject(new Error('refetch failed'));
  const { result } = renderHook(() => useSubmission({ name: freshName(), send, afterwards }));
  await act(() => result.current.submit({ amount: 5 }));
  expect(result.current).toMatchObject({ isSubmitting: false, outcome: { kind: 'accepted', result: 'paid 5' } });
});

test('only the newest question is answered', async () => {
  const answers = new Map<number, (text: string) => void>();
  const ask = createLatestAnswer(
    (question: number) => new Promise<string>((resolve) => answers.set(question, resolve)),
  );
  const [first, second] = [ask(1), ask(2)];
  answers.get(2)?.('two');
  answers.get(1)?.('one');
  expect(await Promise.all([first, second])).toEqual([undefined, { answer: 'two' }]);
});

test('a value is shown only beside the input that it was worked out for', async () => {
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
  jest.useRealTimers();
});
