import { WEB_DOMAINS } from '@core/services/navigation/link-settings';
import { cookieStore } from '@platform/cookies';
import { forgetSignIn } from './forget-sign-in';

test('the partner’s session ends with its sign-in, and the member’s own stays', async () => {
  const cookie = (name: string) => ({ [name]: { name, value: 'x' } });
  jest.spyOn(cookieStore, 'get').mockImplementation(async (url) => cookie(`session of ${new URL(url).hostname}`));
  const clear = jest.spyOn(cookieStore, 'clearByName');
  await forgetSignIn(['https://login.partner.test/authorize', `https://www.${WEB_DOMAINS[0]}/rewards/partner/jetblue`]);
  expect(clear.mock.calls).toEqual([
    ['https://login.partner.test/authorize', 'session of login.partner.test', 'web-view'],
  ]);
});
