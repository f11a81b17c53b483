import assert from 'node:assert/strict';
import type { Page } from 'playwright-core';
import { journey } from '../lib/journey.ts';
import { openRent, payFromBank, readBooks, reviewRent } from '../rent/steps.ts';
import { signInAda } from '../shell/member.ts';

const RENEWAL = '/public/user/authentication/token';

journey('Reloading again and again while the session is renewed signs nobody out', async ({ app, page, service }) => {
  await page.clock.install();
  await signInAda(app);
  await page.clock.fastForward('02:00:00');
  const before = (await service.requests('GET', RENEWAL)).length;
  for (let reload = 1; reload <= 3; reload += 1) {
    await service.loseAnswer(RENEWAL);
    await app.reload();
    while ((await service.requests('GET', RENEWAL)).length < before + reload) await page.waitForTimeout(50);
  }
  await app.reload();
  await app.see('24,180');
});

journey('A member whose session has run out stays signed in without a connection', async ({ app, page, service }) => {
  await page.clock.install();
  await signInAda(app);
  await page.clock.fastForward('02:00:00');
  app.expectError(/./);
  await service.stop();
  await app.reload();
  await app.see('Hello, Ada');
  await app.see('We couldn’t load your points');
  assert.equal(await app.isSeen('Sign in'), false);

  await service.resume();
  await page.clock.runFor(20_000);
  // The page may be trying again by itself.
  await Promise.race([app.press('Try again').catch(() => {}), app.see('24,180')]);
  await app.see('24,180');
});

journey('A page that is open to everybody doesn’t wait for a slow renewal', async ({ app, page, service }) => {
  await page.clock.install();
  await signInAda(app);
  // The page that is open renews the session as well.
  await service.silence(RENEWAL, { times: 'always' });
  await page.clock.fastForward('02:00:00');
  await app.open('/rewards');
  await app.find('Status Benefits tab', 'tab').waitFor();
});

/** Until it is signed in to, such a network says "200 OK" to everything, with a page of its own. */
async function enterCafe(page: Page, requests = '**/-/**') {
  const contentType = 'text/html; charset=utf-8';
  await page.route(requests, (route) => route.fulfill({ contentType, body: '<h1>Welcome to our network</h1>' }));
  return () => page.unroute(requests);
}

journey(
  'The sign-in page of a café’s network is no answer of the service',
  async ({ app, page, service }) => {
    await openRent(app);
    await reviewRent(app, /^Checking/);
    let leave = await enterCafe(page);
    await payFromBank(app, '$2,140.00');
    await app.see('We couldn’t confirm the details');
    await app.press('Got it');
    await leave();

    // The network takes over between the last check of the details and the payment.
    leave = await enterCafe(page, '**/payment/rent');
    await payFromBank(app, '$2,140.00');
    await app.see('Your payment may still be going through');
    await leave();
    assert.equal((await readBooks(service)).made.length, 0);

    leave = await enterCafe(page);
    await app.open('/home');
    await app.see('We couldn’t load your points');
    await app.open('/account/personal-information');
    await app.see('We couldn’t load your contact info');
    await leave();
    // A part of the page that appeared with the error may be trying again by itself.
    await Promise.race([app.press('Try again').catch(() => {}), app.see('ada@zelk.test')]);
    await app.see('ada@zelk.test');
  },
  { seconds: 240 },
);
