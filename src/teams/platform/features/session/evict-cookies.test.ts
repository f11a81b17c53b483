import { cookieStore } from '@platform/cookies';
import type { CookieMap } from '@platform/cookies/types';
import { crashReporting } from '@platform/crash-reporting';
import { evictNativeCookies } from './evict-cookies';

const stubborn = { name: 'KC_RESTART', value: 'x' };

/** A phone's store that forgets nothing by name; an expired cookie removes one unless the host keeps it for ever. */
function phoneStore(hostThatKeeps: string) {
  const jars = new Map<string, CookieMap>();
  const open = (url: string, jar: string) => {
    const key = `${jar} ${url}`;
    if (!jars.has(key)) jars.set(key, { KC_RESTART: stubborn, other: { name: 'other', value: 'y' } });
    return jars.get(key) as CookieMap;
  };
  jest.spyOn(cookieStore, 'clearByName').mockRejectedValue(new Error('refused'));
  jest.spyOn(cookieStore, 'get').mockImplementation(async (url, jar) => ({ ...open(url, jar) }));
  jest.spyOn(cookieStore, 'set').mockImplementation(async (url, { name }, jar) => {
    if (url !== hostThatKeeps) delete open(url, jar)[name];
  });
  return jars;
}

test('cookies that resist are overwritten, and only what survives that is reported, once', async () => {
  const report = jest.spyOn(crashReporting, 'captureMessage').mockImplementation();
  const jars = phoneStore('https://keeps.test');
  await evictNativeCookies(['KC_RESTART'], ['https://keeps.test', 'https://lets-go.test']);

  expect(jars.get('system https://lets-go.test')).toEqual({ other: { name: 'other', value: 'y' } });
  expect(report).toHaveBeenCalledTimes(1);
  expect(report.mock.calls[0]?.[1]?.extras).toEqual({
    survivors: [
      { domain: 'https://keeps.test', useWebKit: true, name: 'KC_RESTART' },
      { domain: 'https://keeps.test', useWebKit: false, name: 'KC_RESTART' },
    ],
  });
});
