import assert from 'node:assert/strict';
import { journey } from '../lib/journey.ts';

const TABS = ['Nearby', 'Travel', 'Rent', 'Wallet', 'For you'];

journey(
  'A member signs in, sees the five tabs, and stays signed in',
  async ({ app, service }) => {
    await app.signIn();
    for (const tab of TABS) {
      await app.press(tab, 'tab');
      await app.find(tab, 'tab').and(app.page.locator('[aria-selected="true"]')).waitFor();
    }

    await app.reload();
    await app.see('24,180');
    assert.equal((await service.requests('PUT', '/public/auth/pwd')).length, 1, 'the reload asked for no new sign-in');
  },
  { phone: { reducedMotion: 'no-preference' } },
);

journey('The app says that the service is out of reach, and recovers with it', async ({ app, service }) => {
  await app.signIn();
  await app.see('24,180');
  await service.stop();
  await app.reload();
  await app.see('We couldn’t load your points');
  await service.resume();
  await app.press('Try again');
  await app.see('24,180');
});
