import { OtpChannel } from '@core/features/auth/types';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import type { FetcherRequest } from '@core/services/network/types';
import { SvcTypes } from '@core/services-query/svc';
import { configureStore } from '@reduxjs/toolkit';
import * as actions from './actions';
import { authMobileReducer } from './state';

function setUp(answer: () => Promise<unknown> = async () => ({ verificationId: 'v1' })) {
  const sent: FetcherRequest[] = [];
  const send = async (request: FetcherRequest) => {
    sent.push(request);
    return { data: await answer() };
  };
  const handleError = jest.fn();
  const extra = { fetcher: { post: send, put: send }, handleError } as unknown as ThunkExtra;
  const store = configureStore({
    reducer: { authMobile: authMobileReducer },
    middleware: (defaults) => defaults({ thunk: { extraArgument: extra } }),
  });
  return { store, sent, handleError };
}

const { SMS } = OtpChannel;
const reassigned = { verificationId: 'v1', dataExchangeToken: 'd1' };

test.each([
  [actions.sendAuthSmsOtp({ channel: SMS }), '/auth/sms', { channel: 'SMS', resend: false }],
  [
    actions.sendAuthSmsOtpPublic({ memberId: 'm', channel: SMS, resend: true }),
    '/public/auth/sms',
    { memberId: 'm', channel: 'SMS', resend: true },
  ],
  [actions.sendAuthEmailOtp(), '/auth/email', { resend: false }],
  [
    actions.sendAuthEmailOtpPublic({ email: 'a@b.c' }),
    '/public/auth/email',
    { loginId: 'a@b.c', resend: false, ...reassigned },
  ],
  [
    actions.verifyAuthSmsOtp({ otpCode: '1', requestVerificationId: 'r' }),
    '/auth/sms',
    { otpCode: '1', channel: 'SMS', requestVerificationId: 'r', verificationId: 'v1' },
  ],
  [
    actions.verifyAuthSmsOtpPublic({ otpCode: '1', loginId: '+1555', seonFingerprint: 'f' }),
    '/public/auth/sms',
    {
      otpCode: '1',
      loginId: '+1555',
      channel: 'SMS',
      verificationId: 'v1',
      iframe: false,
      zelkDeviceInformation: { seonFingerprint: 'f' },
    },
  ],
  [
    actions.verifyAuthEmailOtpPublic({ otpCode: '1', loginId: 'a@b.c' }),
    '/public/auth/email',
    { otpCode: '1', loginId: 'a@b.c', iframe: false, ...reassigned },
  ],
  [
    actions.verifyAuthPwdPublic({ loginId: 'a@b.c', password: 'p' }),
    '/public/auth/pwd',
    { loginId: 'a@b.c', password: 'p', iframe: false },
  ],
])('sends exactly what the service takes (%#)', async (action, url, body) => {
  const { store, sent } = setUp(async () => reassigned);
  await store.dispatch(actions.sendAuthSmsOtp({ channel: SMS }));
  await store.dispatch(action as never);
  expect(sent[1]?.url).toBe(url);
  expect(Object.entries(sent[1]?.body ?? {}).sort()).toEqual(Object.entries(body).sort());
});

test('a wrong code is reported once, without the code, and rejects with the error record', async () => {
  const failure = {
    isAxiosError: true,
    response: { status: 400, data: { error: { code: 'AUTH_OTP_VERIFICATION_FAILED' } } },
  };
  const { store, handleError } = setUp(() => Promise.reject(failure));
  const rejection = store.dispatch(actions.verifyAuthSmsOtp({ otpCode: '123456' })).unwrap();
  await expect(rejection).rejects.toMatchObject({ code: 'AUTH_OTP_VERIFICATION_FAILED', status: 400 });
  expect(handleError.mock.calls.map(([{ tags }]) => tags)).toEqual([
    { operationId: 'verifySmsOtp', path: '/auth/sms', svc: SvcTypes.USER },
  ]);
});
