import assert from 'node:assert/strict';
import type { BrowserContext, Page, Route } from 'playwright-core';
import { matchPath } from '../../local-service/kit/paths.ts';
import { routes } from '../../local-service/routes.ts';
import { openAccount } from '../account/member.ts';
import { App } from '../lib/app.ts';
import { journey } from '../lib/journey.ts';
import { signInAda } from '../shell/member.ts';
import { joinOnSite, seeTab } from '../sign-in/steps.ts';

const HOSTS = { api: 'https://api.zelk.test', identity: 'https://id.zelk.test', static: 'https://files.zelk.test' };
/** The website's host, which serves the browser build beside its own pages. */
const SITE = 'https://www.zelk.test';
const WEB_PATHS = routes.filter(({ host }) => host === 'web').map(({ path }) => path);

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
async function useSeparateHosts(context: BrowserContext, serviceUrl: string) {
  const sentHeaders = new Set<string>();
  let settings = 0;
  /** The service rejects what a foreign page sends, so it is asked as from its own. */
  const ask = (route: Route, url: string) =>
    route.fetch({ url, headers: { ...route.request().headers(), origin: serviceUrl }, maxRedirects: 0 });

  await context.route(`${SITE}/**`, async (route) => {
    const { pathname, search } = new URL(route.request().url());
    const isWebsite = WEB_PATHS.some((path) => matchPath(path, pathname));
    const response = await ask(route, `${serviceUrl}${isWebsite ? '/-/web' : ''}${pathname}${search}`);
    const moved = response.headers().location?.replace(`${serviceUrl}/-/web`, SITE);
    // What follows a redirect isn't handed to this function, but what follows a script is.
    if (moved) await route.fulfill({ contentType: 'text/html', body: `<script>location.replace('${moved}')</script>` });
    else await route.fulfill({ response });
  });
  await context.route(/\/_expo\/static\/js\/web\/.+\.js$/, async (route) => {
    const response = await ask(route, route.request().url().replace(SITE, serviceUrl));
    const script = await response.text();
    const body = script.replace(/(?<=production:\{)api:void 0[^}]+/, (hosts) => {
      settings += 1;
      return Object.entries({ ...HOSTS, web: SITE }).reduce(
        (all, [name, url]) => all.replace(`${name}:void 0`, `${name}:'${url}'`),
        hosts,
      );
    });
    await route.fulfill({ response, body });
  });
  for (const [name, url] of Object.entries(HOSTS)) {
    await context.route(`${url}/**`, async (route) => {
      const request = route.request();
      for (const header of Object.keys(request.headers())) sentHeaders.add(header);
      const response = await ask(route, request.url().replace(url, `${serviceUrl}/-/${name}`));
      const headers = {
        ...response.headers(),
        'access-control-allow-origin': SITE,
        'access-control-expose-headers': 'x-app-set-cookie',
      };
      await route.fulfill({ response, headers });
    });
  }
  return { sentHeaders, countSettings: () => settings };
}

/** Leaves the app first: without an answer from here, what it asks for next would be an error. */
async function leaveSeparateHosts(page: Page) {
  await page.goto('about:blank');
  // A script may still be on its way.
  await page.context().unrouteAll({ behavior: 'ignoreErrors' });
}

journey('The browser build works with hosts of their own for the API, identity, website and files', async (tools) => {
  const { service, page } = tools;
  const app = new App(page, SITE);
  const { sentHeaders, countSettings } = await useSeparateHosts(page.context(), tools.app.url);
  const atOwnOrigin: string[] = [];
  page.on('request', (request) => {
    const { origin, pathname } = new URL(request.url());
    if (origin === SITE && /^\/-\/(?:api|identity|static\/(?:card-art|content|institutions))\//.test(pathname)) {
      atOwnOrigin.push(pathname);
    }
  });

  // The browser reports the refused old token. The crash-reporting address is derived from the API host only in a build
  // that names none.
  for (const each of [app, tools.app]) each.expectError(/status of 401|Invalid Sentry Dsn/);
  await signInAda(app);
  assert.equal(countSettings(), 1, 'The scripts name the hosts in another form now');
  // The next requests renew the session on the identity server's own host.
  await service.setClock(new Date((await service.now()).getTime() + 60 * 60_000));
  const renewed = page.waitForResponse(
    (response) => response.url().startsWith(`${HOSTS.identity}/public/user/authentication/token`) && response.ok(),
  );
  await app.press('Wallet', 'tab');
  await app.press('For you', 'tab');
  await renewed;
  await app.see('Hello, Ada');

  await openAccount(app, 'Account details');
  await app.press('Licenses');
  await app.see(/SIL OPEN FONT LICENSE/);

  assert.deepEqual(atOwnOrigin, []);
  const unexpected = [...sentHeaders].filter((name) => !ALWAYS_ALLOWED.test(name) && !ALLOWED_HEADERS.includes(name));
  assert.deepEqual(unexpected, []);
  await leaveSeparateHosts(page);
});

journey('Somebody joins on a website with a host of its own and comes back as a member', async (tools) => {
  const { page } = tools;
  const app = new App(page, SITE);
  await useSeparateHosts(page.context(), tools.app.url);
  // The member's home location isn't found, as she has no home yet.
  for (const each of [app, tools.app]) each.expectError(/status of 404|Invalid Sentry Dsn/);
  await app.open('/');
  await app.press('Wallet', 'tab');
  const opened = page.waitForEvent('popup');
  await app.press('Create an account');
  const site = await opened;
  assert.equal(new URL(site.url()).origin, SITE);
  await joinOnSite(site);
  await seeTab(app, 'Wallet');
  await app.press('For you', 'tab');
  await app.see('Hello, Cleo');
  await leaveSeparateHosts(page);
});
