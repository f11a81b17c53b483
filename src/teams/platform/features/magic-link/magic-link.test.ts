import { getApiHosts } from '@core/services/config/hosts';
import { crashReporting } from '@platform/crash-reporting';
import { formatMagicLinkError, MAGIC_LINK_ERROR_CODES } from './errors';
import { isIdentityAddress } from './identity-address';
import { type MagicLinkFlow, MagicLinkRun } from './magic-link-run';
import * as requests from './requests';

jest.mock('./requests');
const poll = jest.mocked(requests.pollMagicLinkStatus);
const completeSignIn = jest.mocked(requests.completeMagicLinkAuth);
const completeStepUp = jest.mocked(requests.completeMagicLinkStepUp);

const tokens = { accessToken: 'a', idToken: 'i' };
const failure = (status: number, data: object = {}) =>
  Object.assign(new Error('refused'), { response: { status, data } });
const signIn: MagicLinkFlow = { flow: 'signin', email: 'ada@zelk.test', actionUrl: '/a', pollingUrl: '/p' };

let run: MagicLinkRun;
const onSuccess = jest.fn();
const onError = jest.fn();

beforeEach(() => {
  jest.useFakeTimers();
  jest.resetAllMocks();
  jest.spyOn(console, 'log').mockImplementation(() => {});
  jest.spyOn(crashReporting, 'captureMessage').mockImplementation(() => undefined as never);
  poll.mockResolvedValue({ status: 'pending', expires_in: 60 });
  run = new MagicLinkRun({ onState: () => {}, onSuccess, onError });
});
afterEach(() => jest.useRealTimers());

const pass = (seconds: number) => jest.advanceTimersByTimeAsync(seconds * 1000);

test('failed polls wait longer and longer, and an answer starts the waiting afresh', async () => {
  poll.mockRejectedValue(failure(503));
  run.start(signIn);
  await pass(3);
  const pauses = [6, 12, 24, 30, 30];
  for (const [place, pause] of pauses.entries()) {
    await pass(pause - 1);
    expect(poll).toHaveBeenCalledTimes(place + 1);
    await pass(1);
    expect(poll).toHaveBeenCalledTimes(place + 2);
  }
  poll.mockResolvedValueOnce({ status: 'pending' });
  await pass(30 + 3);
  const before = poll.mock.calls.length;
  await pass(6);
  expect(poll).toHaveBeenCalledTimes(before + 1);
  expect(onError).not.toHaveBeenCalled();
});

test.each([
  ['a link that is gone', () => poll.mockRejectedValue(failure(404)), 'Session not found or already consumed.'],
  [
    'an expired link',
    () => poll.mockResolvedValue({ status: 'expired' }),
    'This link has expired. Please request a new one.',
  ],
  [
    'a second unknown answer in a row',
    () => poll.mockResolvedValue({ status: 'odd' }),
    'Magic link returned an unexpected status. Please try again.',
  ],
])('%s ends the run once', async (_, arrange, message) => {
  arrange();
  run.start(signIn);
  await pass(60);
  expect(onError).toHaveBeenCalledTimes(1);
  expect(onError).toHaveBeenCalledWith(expect.objectContaining({ message }));
});

test('nobody is asked after ten minutes', async () => {
  run.start(signIn);
  await pass(601);
  expect(onError).toHaveBeenCalledWith(expect.objectContaining({ code: MAGIC_LINK_ERROR_CODES.EXPIRED }));
  const asked = poll.mock.calls.length;
  await pass(60);
  expect(poll).toHaveBeenCalledTimes(asked);
});

test('an opened link signs in; a step-up needs no address for it', async () => {
  poll.mockResolvedValue({ status: 'confirmed' });
  completeSignIn.mockResolvedValue(tokens);
  completeStepUp.mockResolvedValue(tokens);
  run.start({ ...signIn, email: undefined });
  await pass(3);
  expect(onError).toHaveBeenCalledWith(
    expect.objectContaining({ message: 'Missing flow context — unable to complete sign-in.' }),
  );
  run.start({ ...signIn, email: undefined, flow: 'stepup' });
  await pass(3);
  run.start(signIn);
  await pass(3);
  expect(onSuccess.mock.calls).toEqual([[tokens], [tokens]]);
});

test('a link that was opened counts although the connection is lost for a moment', async () => {
  poll.mockResolvedValue({ status: 'confirmed' });
  completeSignIn.mockRejectedValueOnce(Object.assign(new Error('Network Error'), { isAxiosError: true }));
  completeSignIn.mockResolvedValueOnce(tokens);
  run.start(signIn);
  await pass(3);
  expect([onSuccess.mock.calls.length, onError.mock.calls.length]).toEqual([0, 0]);
  await pass(6);
  expect(onSuccess).toHaveBeenCalledWith(tokens);

  const message = "We couldn't complete sign-in. Please try again from the first step.";
  for (const refusal of [failure(400), failure(400, { error: 'invalid_user' })]) {
    completeSignIn.mockRejectedValue(Object.assign(refusal, { isAxiosError: true, message: 'status code 400' }));
    run.start(signIn);
    await pass(3);
    expect(onError).toHaveBeenLastCalledWith({ code: MAGIC_LINK_ERROR_CODES.COMPLETION_FAILED, message });
  }
});

test('a server that is not ready yet is asked again, three times at most', async () => {
  poll.mockResolvedValue({ status: 'confirmed' });
  completeSignIn.mockRejectedValue(failure(400, { error: 'too_early', error_description: 'Wait' }));
  run.start(signIn);
  await pass(30);
  expect(completeSignIn).toHaveBeenCalledTimes(3);
  expect(onError).toHaveBeenCalledWith({ code: MAGIC_LINK_ERROR_CODES.TOO_EARLY, message: 'Wait' });
});

test('what was given up signs nobody in, and a run started again on the same screen polls', async () => {
  let answerLate: (answer: { status: string }) => void = () => {};
  poll.mockReturnValueOnce(
    new Promise((resolve) => {
      answerLate = resolve;
    }),
  );
  run.start(signIn);
  await pass(3);
  run.cancel();
  run.start(signIn);
  await pass(3);
  expect(poll).toHaveBeenCalledTimes(2);
  answerLate({ status: 'confirmed' });
  await pass(0);
  expect(completeSignIn).not.toHaveBeenCalled();

  poll.mockResolvedValue({ status: 'confirmed' });
  completeSignIn.mockImplementation(({ signal }) => {
    run.cancel();
    return signal?.aborted ? Promise.reject(new Error('aborted')) : Promise.resolve(tokens);
  });
  await pass(3);
  expect(completeSignIn.mock.calls[0]?.[0].signal?.aborted).toBe(true);
  expect(onSuccess).not.toHaveBeenCalled();
  expect(onError).not.toHaveBeenCalled();
});

test.each([
  [failure(400, { error: 'missing_username' }), 'MAGIC_LINK_INVALID_EMAIL', 'missing_username'],
  [failure(400, { error: 'strange', error_description: 'Said so' }), 'MAGIC_LINK_SEND_FAILED', 'Said so'],
  [failure(400, { error: '' }), 'MAGIC_LINK_SEND_FAILED', 'An unexpected error occurred'],
  [new Error('Network Error'), 'MAGIC_LINK_SEND_FAILED', 'Network Error'],
  ['text', 'MAGIC_LINK_SEND_FAILED', 'An unexpected error occurred'],
])('the error record of %s', (error, code, message) => {
  expect(formatMagicLinkError(error, MAGIC_LINK_ERROR_CODES.SEND_FAILED)).toEqual({ code, message });
});

test('only the identity server’s own addresses are followed', () => {
  const own = `${globalThis.location.origin}/-/identity`;
  expect(isIdentityAddress(`${own}/login-actions/1`)).toBe(true);
  expect(isIdentityAddress(`${getApiHosts().websiteUrl}/realms/ZELK/login-actions/1`)).toBe(true);
  const foreign = [
    'https://elsewhere.example/login-actions/1',
    `${own}.elsewhere.example/1`,
    `${own}/../api/user`,
    `${own}/%2e%2e/api/user`,
    `${own}`,
    'javascript:alert(1)',
    undefined,
  ];
  expect(foreign.filter(isIdentityAddress)).toEqual([]);
});
