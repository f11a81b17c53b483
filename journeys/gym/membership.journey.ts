import assert from 'node:assert/strict';
import { BEN_ID, CORA_ID } from '../../local-service/subsystems/start/members.ts';
import { journey } from '../lib/journey.ts';
import { openedBy } from '../merchant/steps.ts';

const LINK = '/equinox/member/link';

journey('A gym membership is managed, disconnected and connected again, the same everywhere', async (tools) => {
  const { app, page, service } = tools;
  const inSheet = (name: string) => page.getByRole('dialog').getByRole('button', { name, exact: true });

  await app.signIn(CORA_ID);
  await app.open('/neighborhood/fitness?filter=equinox&sheet=manage');
  await app.find('Equinox').waitFor();
  await app.see('Home club');
  await app.checkScreen('the manage sheet');
  assert.doesNotMatch(page.url(), /sheet=/);
  await app.press(/^Change connected account/);
  await app.press('Disconnect');
  await app.see('We found your Equinox membership');
  assert.equal((await service.requests('DELETE', LINK)).length, 1);

  await app.press('Wallet', 'tab');
  await app.see('Not connected yet');
  await app.press('Nearby', 'tab');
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

  // Another member of the gym, who never connected his membership, can book all the same.
  await app.signIn(BEN_ID);
  await app.open('/neighborhood/fitness?filter=equinox&sheet=manage');
  await app.press(/^Book: /);
  await app.see('Book in the Equinox app');
  await app.checkScreen('the way to the partner’s app');
  assert.match(await openedBy(app, 'Open Equinox'), /\/-\/partner\/gym-app\/classes\/equinox/);
  assert.equal(await app.isSeen('Home club'), false);
});
