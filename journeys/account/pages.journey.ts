import assert from 'node:assert/strict';
import { ADA_ID } from '../../local-service/subsystems/start/members.ts';
import { journey } from '../lib/journey.ts';
import { openAccount } from './member.ts';

type Accounts = Record<string, { feedback: { rating: number; message: string }[] }>;

journey('A member finds what the account holds, and says what it lacks', async ({ app, service, page }) => {
  await app.signIn();
  await openAccount(app, 'Personal information');
  await app.press('Copy member id');
  await app.see('Member ID copied');
  assert.equal(await page.evaluate(() => navigator.clipboard.readText()), ADA_ID);
  await app.press('Change phone number');
  await app.see(/^To update your phone number, sign in to localhost:\d+ and visit Account Settings$/);
  await app.checkScreen('the sheet about another phone number');
  await app.press('Close');
  await app.seeNoMore('Change your phone number?');
  await app.press('Back');

  await app.press(/^Appearance/);
  await app.press(/^Dark/, 'radio');
  const isDark = () => page.evaluate(() => matchMedia('(prefers-color-scheme: dark)').matches);
  assert.equal(await isDark(), false, 'the device stays light');
  const paper = () => page.getByTestId('select-theme').evaluate((element) => getComputedStyle(element).backgroundColor);
  const dark = await paper();
  await app.reload();
  await app.see('Match your device settings');
  assert.equal(await paper(), dark);
  await app.press(/^Light/, 'radio');
  assert.notEqual(await paper(), dark);

  await app.open('/support');
  await app.see('Help center');
  await app.open('/account');
  await app.press(/^Getting started/);
  await app.see('2 of 4 done');
  await app.press(/^Use your points/);
  await app.see('Use points for your home');
  await app.checkScreen('getting started with its rewards');
  await app.press('Use points for your home', 'link');
  await app.see('Points left after');

  await app.open('/account');
  await app.press('Give feedback');
  assert.equal(await app.find('Send').isDisabled(), true);
  await app.press('4 of 5', 'radio');
  await app.fill('What should we know?', ' Show me the due date earlier. ');
  await app.press('Send');
  await app.see('Thank you. We read every word.');
  const [said] = (await service.world<Accounts>('account'))[ADA_ID]?.feedback ?? [];
  assert.deepEqual([said?.rating, said?.message], [4, 'Show me the due date earlier.']);
});
