import { restartApp } from '@platform/app-restart';
import { secureStorage } from '@platform/secure-storage';
import { catchUpWithOtherWindows } from './other-windows';
import { secureTokenStore } from './secure-token-store';

jest.mock('@platform/app-restart', () => ({ restartApp: jest.fn() }));

const encode = (value: unknown) => btoa(JSON.stringify(value));
const token = (sub: string) => `x.${encode({ sub, iat: 0, exp: 1e10 })}.x`;
const ofMember = (sub: string, accessToken = token(sub)) => ({ idToken: token(sub), accessToken });
const elsewhere = (tokens: object) => secureStorage.setItem('session', JSON.stringify(tokens));

const keeper = { storeTokens: jest.fn(), closeSession: jest.fn() };

test('only another member’s session makes a window start afresh', async () => {
  // Just opened, perhaps by a link, while another window renews the session.
  await elsewhere(ofMember('ada'));
  await catchUpWithOtherWindows(keeper);
  expect(secureTokenStore.getIdToken()).toBe(token('ada'));
  expect(restartApp).not.toHaveBeenCalled();

  // The member leaves by this window while it looks what the others have done.
  const looking = catchUpWithOtherWindows(keeper);
  secureTokenStore.setTokens({});
  await looking;
  expect(restartApp).not.toHaveBeenCalled();

  await elsewhere(ofMember('ben'));
  await catchUpWithOtherWindows(keeper);
  // As a guest's, the page that is open may be anybody's; a member's may not.
  expect(restartApp).toHaveBeenLastCalledWith({ keepsLink: true });
  await elsewhere(ofMember('cara'));
  await catchUpWithOtherWindows(keeper);
  expect(restartApp).toHaveBeenLastCalledWith({ keepsLink: false });
  expect(restartApp).toHaveBeenCalledTimes(2);
  // A renewal that is still under way was for the member before.
  expect(keeper.closeSession).toHaveBeenCalledTimes(2);
});
