import assert from 'node:assert/strict';
import { journey } from '../lib/journey.ts';
import { enterAda, signInAda } from './member.ts';

const RENEWAL = '/public/user/authentication/token';

journey('An expired session is renewed once, whatever many screens ask for', async ({ app, page, service }) => {
  await page.clock.install();
  await signInAda(app);
  // Timers of the open app must not renew the session before its next start does.
  await page.goto('about:blank');
  await page.clock.fastForward('02:00:00');
  const before = (await service.requests('GET', RENEWAL)).length;
  await page.goto(app.url);
  await app.see('24,180');
  assert.equal((await service.requests('GET', RENEWAL)).length - before, 1);
});

journey('A session that can’t be renewed is told of until it is back', async ({ app, page, service }) => {
  await page.clock.install();
  await signInAda(app);
  await service.refuse(RENEWAL, { status: 503, code: 'UNAVAILABLE' }, { times: 'always' });
  await page.clock.fastForward('02:00:00');
  app.expectError(/./);
  await app.reload();
  const toast = 'Having trouble connecting. Tap to retry.';
  // Each try that fails makes the app wait longer before the next one. A press that comes while it gives up begins anew.
  for (let wait = 0; wait < 20 && !(await app.isSeen(toast)); wait += 1) {
    if (await app.isSeen('Try again')) await app.press('Try again');
    await page.clock.runFor(20_000);
    await page.waitForTimeout(1000);
  }
  await app.see(toast);
  await service.clearFaults();
  await page.getByText(toast).click();
  await app.seeNoMore(toast);
  await app.see('24,180');
});

journey('A session that the service ends leaves none of the member’s screens open', async ({ app, page, service }) => {
  await signInAda(app);
  await page.getByTestId('profile-button').filter({ visible: true }).click();
  await app.press('Your account');
  await service.challenge('/feature/subscription', 'FORCE_ZELK_CLIENT_LOGOUT');
  await app.press(/^Privacy/);
  await app.see('Sign in or join');
  await app.press('Close');
  await app.see('Get rewarded for paying rent');
  assert.equal(app.path, '/home');
});

journey('A link that finds the session expired leads on after the sign-in', async ({ app, page, service }) => {
  await page.clock.install();
  await signInAda(app);
  await page.goto('about:blank');
  await page.clock.fastForward('02:00:00');
  await service.refuse(RENEWAL, { status: 401, code: 'UNAUTHORIZED' });
  await app.open('/rent/payments');
  await app.see('You’ve been logged out. Sign in again to continue.');
  await enterAda(app);
  await app.arriveAt('/rent/payments');
});
