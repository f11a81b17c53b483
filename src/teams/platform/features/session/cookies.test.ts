import { buildCookieString, findAllRefreshTokenCookies, findRefreshTokenCookie, getCookieDomain } from './cookie-names';
import { maskSetCookies, readSetCookies } from './set-cookie';

const cookie = (name: string, value = 'v') => ({ name, value });

test('refresh cookies are found in the order in which they were stored, the older format last', () => {
  const [old, first, second] = [cookie('fa-rt'), cookie('a-zelk-rt'), cookie('b-zelk-rt')];
  const map = { 'fa-rt': old, other: cookie('other'), 'a-zelk-rt': first, 'b-zelk-rt': second };
  expect(findRefreshTokenCookie(map)).toBe(first);
  expect(findAllRefreshTokenCookies(map)).toEqual([first, second, old]);
  expect(findRefreshTokenCookie({ 'fa-rt': old })).toBe(old);
});

test('the Cookie header names each cookie once and leaves blank ones out', () => {
  const allRefreshTokenCookies = [cookie('a', '1'), cookie('a', '2'), cookie('b', '  '), cookie('c', '3')];
  expect(buildCookieString({ allRefreshTokenCookies })).toBe('a=1; c=3');
  expect(buildCookieString({ allRefreshTokenCookies: [], appRtCookie: cookie('x') })).toBe('x=v');
  expect(buildCookieString({ sessionCookies: [cookie('KEYCLOAK_SESSION')] })).toBe('');
});

test('a cookie is addressed by its own domain, under the scheme that it asks for', () => {
  expect(getCookieDomain({ domain: 'https://id.zelk.test', secure: false })).toBe('http://id.zelk.test');
  expect(getCookieDomain({})).toMatch(/^https:\/\/[^/]+$/);
});

describe('Set-Cookie', () => {
  const expires = 'Wed, 01 Jan 2031 00:00:00 GMT';

  test.each([
    ['a list', [`a-zelk-rt=x=1; Path=/; Expires=${expires}; Secure`, 'b=2']],
    ['one entry, as phones join it', [`a-zelk-rt=x=1; Path=/; Expires=${expires}; Secure, b=2`]],
  ])('reads %s', (_, value) => {
    expect(readSetCookies({ 'Set-Cookie': value })).toEqual([
      { name: 'a-zelk-rt', value: 'x=1', path: '/', expires, secure: true, httpOnly: false, isRemoval: false },
      { name: 'b', value: '2', secure: false, httpOnly: false, isRemoval: false },
    ]);
  });

  test.each(['a=; Path=/', 'a=1; Max-Age=0', 'a=1; Expires=Thu, 01 Jan 1970 00:00:00 GMT'])('"%s" removes', (line) => {
    expect(readSetCookies({ 'set-cookie': [line] })).toMatchObject([{ name: 'a', isRemoval: true }]);
  });

  test('shows no value in the trace', () => {
    expect(maskSetCookies({ 'set-cookie': ['a=secret; Path=/, b=secret'] })).toBe('a=***; Path=/, b=***');
  });
});
