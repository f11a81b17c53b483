import assert from 'node:assert/strict';
import { journey } from '../lib/journey.ts';

journey('A member without the gym browses its clubs and classes, and learns how to join', async ({ app, page }) => {
  await app.signIn();
  await app.press('Nearby', 'tab');
  await app.press('Fitness');
  await app.press('Explore fitness');
  await app.press('Equinox');
  await app.see(/^Nearest club/);
  await app.press('Next club');
  await app.see(/mi away$/);
  const alert = page.waitForEvent('dialog').then(async (dialog) => {
    await dialog.dismiss();
    return dialog.message();
  });
  await app.press('Already a member?');
  assert.match(await alert, /^No Account Found/);

  await app.press(/^Book: /);
  await app.see('Equinox classes are for Equinox members.');
  await app.checkScreen('the invitation to join');
  await page.keyboard.press('Escape');

  await app.press(/^See Equinox/);
  await app.see('Equinox sign up benefits');
  await app.press('Sign up');
  await app.arriveAt('/fitness/equinox/join');
});
