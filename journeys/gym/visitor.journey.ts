import assert from 'node:assert/strict';
import { journey } from '../lib/journey.ts';

journey('A member without the gym browses its clubs and classes, and learns how to join', async ({ app, page }) => {
  const alerts: string[] = [];
  page.on('dialog', (dialog) => {
    alerts.push(dialog.message());
    void dialog.dismiss();
  });

  await app.signIn();
  await app.press('Nearby', 'tab');
  await app.press('Fitness');
  await app.press(/^Explore/);
  await app.press('Equinox');
  await app.see(/^Nearest club/);
  await app.press('Next club');
  await app.see(/mi away$/);
  await app.press('Already a member?');
  await page.waitForFunction('true');
  assert.match(alerts[0] ?? '', /^No Account Found/);

  await app.press(/^Book: /);
  await app.see('Equinox classes are for Equinox members.');
  await app.checkScreen('the invitation to join');
  await page.keyboard.press('Escape');

  await app.press(/^See Equinox/);
  await app.see('Equinox sign up benefits');
  await app.press('Sign up');
  await app.arriveAt('/fitness/equinox/join');
});
