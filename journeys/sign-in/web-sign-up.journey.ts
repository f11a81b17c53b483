/*
 * Two browser journeys cover joining through a web site that opens as a popup. The first follows
 * the round trip: the PKCE challenge in the popup's address, the new member in the service, and
 * the verifier gone from local storage. The second opens the callback route with codes that this
 * browser did not ask for, and counts the code-exchange requests to see how far each one got.
 */
import assert from 'node:assert/strict';
import { journey } from '../lib/journey.ts';
import { joinOnSite, seeTab, startSignIn } from './steps.ts';

journey('Somebody joins on the web site and comes back as a member', async ({ app, service, page }) => {
  await app.open('/');
  await app.press('Wallet', 'tab');
  // The wait starts before the press, because a popup that opens before anybody listens is missed.
  const opened = page.waitForEvent('popup');
  await app.press('Create an account');
  const site = await opened;
  const query = new URL(site.url()).searchParams;
  // A SHA-256 digest has 32 bytes, which base64url without padding writes as 43 characters.
  assert.match(query.get('code_challenge') ?? '', /^[\w-]{43}$/);
  assert.deepEqual([...query.keys()].slice(0, 3), ['code_challenge', 'code_challenge_method', 'response_type']);

  await joinOnSite(site);
  await seeTab(app, 'Wallet');
  // The popup may have closed itself already, and waiting for an event that has passed would end
  // in a timeout.
  if (!site.isClosed()) await site.waitForEvent('close');
  const members = await service.world<{ email: string }[]>('members');
  assert.equal(members.at(-1)?.email, 'cleo@zelk.test');
  const left = await page.evaluate(() => localStorage.getItem('zelk\\pkceCodeVerifier'));
  assert.equal(left, null);
  await app.open('/auth/callback?code=used-before');
  await app.see('Hello, Cleo');
  await app.see('25,000 points to Silver');
});

journey('A way back that belongs to another device, or to nobody, signs nobody in', async ({ app, service, page }) => {
  app.expectError(/code verifier/);
  await app.open('/auth/callback?code=somebody-elses');
  await app.see('You’re not signed in yet');
  assert.equal((await service.requests('POST', '/public/user/authentication/code-exchange')).length, 0);

  await app.press('Sign in');
  await app.see('Sign in or join');
  const opened = page.waitForEvent('popup');
  await app.press('Create an account');
  const site = await opened;
  await site.waitForLoadState();
  await app.press('Use my password');
  await app.see('Welcome back');
  await site.close();
  // Nothing visible marks that the app has ignored the closed popup, so a fixed pause gives a
  // wrong navigation time to happen.
  await page.waitForTimeout(500);
  assert.equal(app.path, '/login', 'the app stays where the member went on without the web site');
  await app.open('/auth/callback?code=stolen&state=foreign');
  await app.see('You’re not signed in yet');
  assert.equal((await service.requests('POST', '/public/user/authentication/code-exchange')).length, 0);
  await app.open('/auth/callback?code=stolen');
  await app.see('You’re not signed in yet');
  // Without a state, the same code does reach the service, which refuses it.
  const [refused] = await service.requests('POST', '/public/user/authentication/code-exchange');
  assert.equal(refused?.status, 400);

  await app.open('/');
  await startSignIn(app);
});
