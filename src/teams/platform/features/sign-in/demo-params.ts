import type { DemoParams } from '@core/services/navigation/route-params';

export const demoParams: DemoParams = {
  // Leads a member who is signed in already to the home tabs.
  PasswordlessOtp: { params: { loginId: '2125550148' }, shows: 'For you' },
  VerifyEmail: { params: { email: 'ada.moreno@zelk.test' }, shows: 'ada.moreno@zelk.test' },
  GenericNotice: { params: { title: 'Check your email', text: 'We sent you a link.' }, shows: 'We sent you a link.' },
  GenericSuccess: {
    params: { heading: 'Email updated', body: 'Use it the next time you sign in.' },
    shows: 'Email updated',
  },
};
