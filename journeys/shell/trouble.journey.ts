import assert from 'node:assert/strict';
import { journey } from '../lib/journey.ts';
import { signInAda } from './member.ts';

journey('A crashed tab leaves the others alone, and "Try again" loads its data anew', async ({ app, page }) => {
  await signInAda(app);
  // Simulates a rendering bug that only one well-formed response triggers.
  await page.addInitScript(() => {
    const { split } = String.prototype;
    String.prototype.split = function (this: string, ...args: unknown[]) {
      if (this.toString() === 'Broken Tier') throw new Error('Simulated bug');
      return Reflect.apply(split, this, args);
    };
  });
  await page.route('**/loyalty/user', async (route) => {
    const response = await route.fetch();
    await route.fulfill({ json: { ...(await response.json()), currentTierName: 'Broken Tier' } });
  });
  app.expectError(/Simulated bug/);
  await app.reload();
  await app.see('Something went wrong.');
  await app.press('Rent', 'tab');
  await app.see('Balance due');
  await page.unroute('**/loyalty/user');
  await app.press('For you', 'tab');
  await app.press('Try again');
  await app.see('Hello, Ada');
  await app.see('Silver');
});

journey('Broken content costs no more than the place where it would stand', async ({ app, page }) => {
  await signInAda(app);
  const broken = { frontendNav: { wallet: 5 }, zelkForYou: { blocks: [null] } };
  await page.route('**/-/content**', (route) => route.fulfill({ json: { data: broken } }));
  const reports: string[] = [];
  page.on('request', (request) => {
    if (request.url().includes('/crash-reports/')) reports.push(request.postData() ?? '');
  });
  app.expectError(/./);
  await app.reload();
  while (reports.filter((report) => report.includes('widget-error-boundary')).length < 2) await page.waitForTimeout(50);
  await app.see('24,180');
});

journey('A part of the app that could not be loaded comes when the connection is back', async ({ app, page }) => {
  await app.open('/');
  await app.see('Get rewarded for paying rent');
  const scripts = /\.(js|bundle)(\?|$)/;
  // What else the app still fetches after its start depends on the machine; the tab's own script does not.
  let refused = 0;
  await page.route(scripts, (route) => {
    if (route.request().url().includes('/TravelHome-')) refused += 1;
    return route.abort();
  });
  app.expectError(/./);
  await app.press('Travel', 'tab');
  await app.see('We couldn’t load this page');
  await page.waitForTimeout(1000);
  assert.ok(refused > 0 && refused < 4, `It was asked for ${refused} times`);
  await app.press('For you', 'tab');
  await app.see('Get rewarded for paying rent');
  await app.press('Travel', 'tab');
  await page.unroute(scripts);
  await app.press('Try again');
  await app.see('Search flights');
});

journey(
  'A mandatory update covers its screen, and runs after the member’s next absence',
  async ({ app, page, service }) => {
    await signInAda(app);
    const publish = (release: object) => page.request.post(`${app.url}/-/updates/releases`, { data: release });
    const rules = [
      { id: 'rent', updateLocations: [{ screenName: 'RentHome', isMandatory: true }], targetAttributes: {} },
    ];
    await publish({ type: 'new', id: 'release-2', metadata: { forceMandatory: false, rules } });
    await service.delay('/bundles/release-2', 3000, { host: 'updates' });
    await page.clock.install();
    await app.reload();
    await app.see('Hello, Ada');
    assert.equal(await app.isSeen('Updating Zelk'), false);

    await app.press('Rent', 'tab');
    await page.clock.runFor(1000);
    await app.see('Updating Zelk');
    await page.clock.resume();
    await app.seeNoMore('Updating Zelk');

    const setVisible = (state: string) =>
      page.evaluate((visibilityState) => {
        Object.defineProperty(document, 'visibilityState', { value: visibilityState, configurable: true });
        document.dispatchEvent(new Event('visibilitychange'));
      }, state);
    await setVisible('hidden');
    await page.clock.fastForward('05:01');
    await setVisible('visible');
    await page.waitForFunction(() => localStorage.getItem('updates.running') === 'release-2');
    await app.see('Your home');
  },
);

journey('“Try again” and a connection that is back bring all that failed, not only what says so', async (given) => {
  const { app, page, service } = given;
  const setOffline = (isOffline: boolean) => page.context().setOffline(isOffline);
  app.expectError(/./);
  await app.signIn();
  await app.see('At your table');
  await service.stop();
  await app.reload();
  await app.see('We couldn’t load your offers');
  await service.resume();
  await app.press('Try again');
  await app.see('At your table');
  await app.see('Get started');

  await service.drop('/*', { host: 'content', times: 'always' });
  await app.reload();
  await app.see('At your table');
  await page.waitForTimeout(1000);
  assert.equal(await app.isSeen('Get started'), false);
  await service.clearFaults();
  await setOffline(true);
  await setOffline(false);
  await app.see('Get started');
});
