import assert from 'node:assert/strict';
import { journey } from './lib/journey.ts';
import { signInAda } from './shell-member.ts';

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
  await app.see('Your points could not be loaded.');
  assert.equal(await app.isSeen('Sign in'), false);

  await service.resume();
  await page.clock.runFor(20_000);
  await app.press('Try again');
  await app.see('24,180');
});
