import { readWebSessionMessage, WEB_SESSION_END } from './requests';

jest.mock('@app/teams/platform/features/network/fetcher', () => ({}));

const ADDRESS = 'https://www.zelk.test/app-session/secret';

test.each([
  [{ from: ADDRESS, message: 'hello?' }, 'hello?'],
  [{ from: 'https://evil.test/app-session/secret', message: 'hello' }, undefined],
  [{ from: 'https://www.zelk.test/app-session/guess', message: 'hello' }, undefined],
  [{ message: 'hello' }, undefined],
])('the end link %j carries the message %p', (query, message) => {
  const link = `${WEB_SESSION_END}?${new URLSearchParams(query as Record<string, string>)}`;
  expect(readWebSessionMessage(link, `${ADDRESS}?source=app`)).toBe(message);
});
