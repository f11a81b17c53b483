import assert from 'node:assert/strict';
import { journey } from '../lib/journey.ts';
import { scrollTo } from '../placements/steps.ts';
import { enterAda, selectedTab, signInAda } from './member.ts';

journey('The app starts without a member and without the service', async ({ app, service, page }) => {
  await service.stop();
  app.expectError(/./);
  await app.open('/');
  await app.see('Get rewarded for paying rent');
  await page.locator('#splash').waitFor({ state: 'detached' });
  assert.equal(await selectedTab(app), 'For you');
  for (const tab of ['Nearby', 'Travel']) {
    await app.press(tab, 'tab');
    await app.see(tab);
  }
  await service.resume();
  await app.press('For you', 'tab');
  await app.press('Sign in');
  await enterAda(app);
  await app.see('24,180');
});

journey('A known member is greeted before the service has said a word', async ({ app, service }) => {
  await signInAda(app);
  await app.see('24,180');
  await service.delay('/user/profile', 5000);
  await service.delay('/loyalty/user', 5000);
  await app.reload();
  await app.see('Hello, Ada');
  assert.equal(await app.isSeen('24,180'), false);
  await app.see('24,180');
  assert.ok((await service.requests('GET', '/version.json')).length > 0);

  await scrollTo(app, 'How points work');
  await app.press(/How points work/);
  await app.see(/Earn points on rent, around/);
  await app.press('View your rent');
  await app.see('Balance due');
});

journey('A gated tab leads a signed-out member to the sign-in and then to the tab', async ({ app, page }) => {
  await app.open('/');
  await app.press('Wallet', 'tab');
  await app.see('Sign in or join');
  await app.press('Close');
  assert.equal(await selectedTab(app), 'For you');
  assert.equal(app.path, '/home');

  await app.press('Wallet', 'tab');
  await enterAda(app);
  await page.waitForURL('**/wallet');
  assert.equal(await selectedTab(app), 'Wallet');
});

journey('A link to a gated tab invites whoever is signed out, and tells of no accounts', async ({ app }) => {
  await app.open('/wallet?deepLinkTabId=BankAccounts');
  await app.see('Your cards and accounts in one place');
  assert.equal(await app.isSeen(/Relink|No bank account/), false);
  await app.press('Sign in');
  await enterAda(app);
  await app.see(/Checking/);
});
