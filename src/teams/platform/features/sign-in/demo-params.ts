import type { DemoParams } from '@core/services/navigation/route-params';

export const demoParams: DemoParams = {
  PasswordlessOtp: { params: { loginId: '2125550148' }, shows: '0148' },
  VerifyEmail: { params: { email: 'ada.moreno@zelk.test' }, shows: 'ada.moreno@zelk.test' },
  GenericNotice: { params: { title: 'Check your email', text: 'We sent you a link.' }, shows: 'We sent you a link.' },
  GenericSuccess: {
    params: { heading: 'Email updated', body: 'Use it the next time you sign in.' },
    shows: 'Email updated',
  },
};
