import { runWithCode } from './email-otp';
import { createResolvers } from './use-promise-with-resolvers';

const refusal = (code: string) => ({ code, message: code });

test('only a refused code is asked for again, and leaving ends the request', async () => {
  const codes = ['111111', '222222', '333333'];
  const call = jest
    .fn()
    .mockRejectedValueOnce(refusal('AUTH_OTP_VERIFICATION_FAILED'))
    .mockRejectedValueOnce(refusal('OTP_EXPIRED'))
    .mockResolvedValueOnce('linked');
  const onRefused = jest.fn();
  await expect(runWithCode(async () => codes.shift(), call, onRefused)).resolves.toBe('linked');
  expect(call.mock.calls).toEqual([['111111'], ['222222'], ['333333']]);
  expect(onRefused).toHaveBeenCalledTimes(2);

  call.mockRejectedValueOnce(refusal('PORTAL_DOWN'));
  await expect(runWithCode(async () => '444444', call, onRefused)).rejects.toMatchObject({ code: 'PORTAL_DOWN' });
  await expect(runWithCode(() => Promise.reject(new Error('left')), call, onRefused)).rejects.toThrow('left');
  expect(onRefused).toHaveBeenCalledTimes(2);
});

test('a promise is settled once, and only the latest one', async () => {
  const { createPromise, resolve, reject } = createResolvers<string>();
  resolve('nobody waits');
  const replaced = createPromise();
  const latest = createPromise();
  resolve('first');
  resolve('second');
  reject(new Error('late'));
  await expect(latest).resolves.toBe('first');
  await expect(Promise.race([replaced, Promise.resolve('still pending')])).resolves.toBe('still pending');
});
