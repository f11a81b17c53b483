import assert from 'node:assert/strict';
import type { Page } from 'playwright-core';
import { openAccount } from '../account/member.ts';
import type { App } from '../lib/app.ts';
import { journey } from '../lib/journey.ts';
import { signInAda } from '../shell/member.ts';

const HOSTS = { api: 'https://api.zelk.test', identity: 'https://id.zelk.test', static: 'https://files.zelk.test' };

/** What a real service's hosts have to allow; the README lists the same. */
const ALLOWED_HEADERS = [
  'authorization',
  'contact-verification-token',
  'content-type',
  'version',
  'idempotency-key',
  'vnd.zelk.devicetoken',
  'vnd.zelk.seonfingerprint',
  'x-app-cookie',
  'x-app-user-agent',
  'x-environment',
  'x-seon-fingerprint',
  'x-zelk-booking-key',
  'x-zelk-booking-token',
];
/** Browsers ask nobody before they send these. */
const ALWAYS_ALLOWED = /^(?:accept|accept-language|origin|referer|user-agent|sec-.*|traceparent)$/;

/**
 * Names the hosts in the scripts as EXPO_PUBLIC_PRODUCTION_… settings do in a build, which would take minutes, and lets
 * the local service answer behind them.
 */
async function useSeparateHosts(page: Page, app: App) {
  const sentHeaders = new Set<string>();
  let settings = 0;
  await page.route(/\/_expo\/static\/js\/web\/.+\.js$/, async (route) => {
    const response = await route.fetch();
    const script = await response.text();
    const body = script.replace(/(?<=production:\{)api:void 0[^}]+/, (hosts) => {
      settings += 1;
      return Object.entries(HOSTS).reduce(
        (all, [name, url]) => all.replace(`${name}:void 0`, `${name}:'${url}'`),
        hosts,
      );
    });
    await route.fulfill({ response, body });
  });
  for (const [name, url] of Object.entries(HOSTS)) {
    await page.route(`${url}/**`, async (route) => {
      const request = route.request();
      for (const header of Object.keys(request.headers())) sentHeaders.add(header);
      const response = await route.fetch({ url: request.url().replace(url, `${app.url}/-/${name}`) });
      const headers = {
        ...response.headers(),
        'access-control-allow-origin': app.url,
        'access-control-expose-headers': 'x-app-set-cookie',
      };
      await route.fulfill({ response, headers });
    });
  }
  return { sentHeaders, countSettings: () => settings };
}

journey('The browser build works with hosts of their own for the API, identity and files', async (tools) => {
  const { app, service, page } = tools;
  const { sentHeaders, countSettings } = await useSeparateHosts(page, app);
  const atOwnOrigin: string[] = [];
  page.on('request', (request) => {
    const { origin, pathname } = new URL(request.url());
    if (origin === app.url && /^\/-\/(?:api|identity|static\/(?:card-art|content|institutions))\//.test(pathname)) {
      atOwnOrigin.push(pathname);
    }
  });

  // The browser reports the refused old token. The crash-reporting address is derived from the API host only in a build
  // that names none.
  app.expectError(/status of 401|Invalid Sentry Dsn/);
  await signInAda(app);
  assert.equal(countSettings(), 1, 'The scripts name the hosts in another form now');
  // The next requests renew the session on the identity server's own host.
  await service.setClock(new Date((await service.now()).getTime() + 60 * 60_000));
  await app.press('Wallet', 'tab');
  await app.press('For you', 'tab');
  await app.see('Hello, Ada');
  assert.equal((await service.requests('GET', '/public/user/authentication/token')).at(-1)?.status, 200);

  await openAccount(app, 'Account details');
  await app.press('Licenses');
  await app.see(/SIL OPEN FONT LICENSE/);

  assert.deepEqual(atOwnOrigin, []);
  const unexpected = [...sentHeaders].filter((name) => !ALWAYS_ALLOWED.test(name) && !ALLOWED_HEADERS.includes(name));
  assert.deepEqual(unexpected, []);
});
