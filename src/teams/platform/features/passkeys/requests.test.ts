import { httpClient } from '@app/teams/platform/features/network/http-client';
import { authCookieManager } from '@app/teams/platform/features/session/auth-cookie-manager';
import { tokenManager } from '@app/teams/platform/features/session/token-manager';
import { createAppStore } from '@core/features/store/create-store';
import { setStore } from '@core/features/store/current-store';
import { confirmPasskeyDeletion, verifyPasskeyAuthentication, verifyPasskeyRegistration } from './requests';

const ADDRESS = 'https://id.zelk.test/passkeys/1';
const REFRESH_COOKIE = '__Host-zelk-rt';

const token = (claims: object) => `h.${Buffer.from(JSON.stringify({ exp: 9e9, ...claims })).toString('base64url')}.s`;
const tokensOf = (zelkMemberId: string, turn: number) => ({
  idToken: token({ zelkMemberId, turn }),
  accessToken: token({ turn }),
});

function respondAs(member: string) {
  const headers = { 'set-cookie': [`${REFRESH_COOKIE}=of-${member}; Path=/; Secure`] };
  jest.spyOn(httpClient, 'post').mockResolvedValue({ data: tokensOf(member, 2), headers });
}

const refreshCookie = async () => (await authCookieManager.getCookies()).appRtCookie?.value;

beforeEach(() => {
  const nothing = () => {};
  const reactions = { handleError: nothing, trackEvent: nothing, captureEvent: nothing, identifyUser: nothing };
  setStore(createAppStore({ fetcher: {} as never, devLog: nothing, ...reactions }));
  jest.spyOn(console, 'log').mockImplementation();
  tokenManager.storeTokens(tokensOf('ada', 1));
  authCookieManager.receive([{ name: REFRESH_COOKIE, value: 'first', isRemoval: false }]);
});

const COMPLETIONS: [string, () => Promise<unknown>][] = [
  ['a proof', () => verifyPasskeyAuthentication(ADDRESS, {} as never, { forceReAuth: true })],
  ['a new passkey', () => verifyPasskeyRegistration(ADDRESS, {} as never)],
  ['a deletion', () => confirmPasskeyDeletion(ADDRESS)],
];

test.each(COMPLETIONS)(
  '%s renews the member’s own sign-in, and one of another member changes nothing',
  async (_, complete) => {
    respondAs('ben');
    await expect(complete()).rejects.toThrow('This passkey belongs to another account.');
    expect(tokenManager.retrieveTokensFromStorage()).toMatchObject(tokensOf('ada', 1));
    expect(await refreshCookie()).toBe('first');

    respondAs('ada');
    await complete();
    expect(tokenManager.retrieveTokensFromStorage()).toMatchObject(tokensOf('ada', 2));
    expect(await refreshCookie()).toBe('of-ada');
  },
);

test.each(COMPLETIONS)('%s that is answered after a logout signs nobody in again', async (_, complete) => {
  respondAs('ada');
  const completing = complete();
  await Promise.all([tokenManager.deleteTokens(), authCookieManager.clearAll()]);
  await completing;
  expect(tokenManager.retrieveTokensFromStorage().accessToken).toBeUndefined();
  expect(await refreshCookie()).toBeUndefined();
});
