import { getClientKeyPayload, hasJsonWebTokenFormat } from './client-key';

test('a client key tells its payload', () => {
  const encode = (payload: unknown) => `a.${btoa(JSON.stringify(payload)).replace(/=/g, '')}.c`;
  expect([hasJsonWebTokenFormat('a.b.c'), hasJsonWebTokenFormat('a.b'), hasJsonWebTokenFormat('a.b+/.c')]).toEqual([
    true,
    false,
    false,
  ]);
  expect(getClientKeyPayload(encode({ exp: 5, live_mode: false, other: 1 }))).toEqual({ exp: 5 });
  expect([getClientKeyPayload(7), getClientKeyPayload('a.b.c')]).toEqual([null, null]);
  expect(() => getClientKeyPayload('key')).toThrow('Malformed client key.');
});
