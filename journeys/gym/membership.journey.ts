import assert from 'node:assert/strict';
import { CORA_ID } from '../../local-service/subsystems/start/members.ts';
import { journey } from '../lib/journey.ts';
import { openedBy } from '../merchant/steps.ts';

const LINK = '/equinox/member/link';

journey('A gym membership is managed, disconnected and connected again, the same everywhere', async (tools) => {
  const { app, page, service } = tools;
  const inSheet = (name: string) => page.getByRole('dialog').getByRole('button', { name, exact: true });

  await app.signIn(CORA_ID);
  await app.press('Nearby', 'tab');
  await app.press('Fitness');
  await app.press('Explore fitness');
  await app.press('Equinox');
  await app.press('Manage');
  await app.see('Home club');
  await app.checkScreen('the manage sheet');
  await app.press(/^Change connected account/);
  await app.press('Disconnect');
  await app.see('We found your Equinox membership');
  assert.equal((await service.requests('DELETE', LINK)).length, 1);

  await app.press('Link');
  await app.see('Is this your Equinox email?');
  await app.checkScreen('the email sheet');
  await inSheet('Connect membership').click();
  await app.see('Your Equinox membership is connected');

  await app.press('Get credit');
  await app.press('Add to my Equinox account');
  await app.press('Check in');
  await app.see(/Show this card/);
  await page.keyboard.press('Escape');
  assert.match(await openedBy(app, /^Book: /), /\/-\/partner\/gym-app\/classes\/equinox/);

  await app.press('Wallet', 'tab');
  await app.see('Active membership');

  // A link opens the sheet once, and then lets go of it.
  await app.open('/neighborhood/fitness?filter=equinox&sheet=manage');
  await app.find('Nearby', 'tab').waitFor();
  await app.find('Close').first().waitFor();
  await app.see('Home club');
  assert.doesNotMatch(page.url(), /sheet=/);
});
