/*
 * Follows somebody who isn't signed in through the rewards tabs, then signs in from that page and
 * expects the member's own figures in the same tabs. The request log is checked between the two
 * halves, since personal requests are expected only after sign-in.
 */
import assert from 'node:assert/strict';
import { World } from '../../local-service/kit/world.ts';
import { ADA_ID, members } from '../../local-service/subsystems/start/members.ts';
import { journey } from '../lib/journey.ts';

journey('A guest browses rewards, signs in and is back on the same page', async ({ app, service }) => {
  await app.open('/rewards');
  await app.see('Turn rent into rewards');
  for (const name of [/^Points 0/, /^Credits \$0\.00/, /^Status Blue/]) await app.find(name, 'tab').waitFor();
  await app.press(/^Status/, 'tab');
  await app.press('Gold', 'tab');
  await app.see('Annual hotel credit');
  await app.press(/^Credits/, 'tab');
  await app.see('Put your Zelk Cash to work');
  const personal = (await service.log()).filter(({ path }) => /^\/loyalty\/|zelk-cash|placements/.test(path));
  assert.deepEqual(personal, []);

  // A fresh world holds the same starting members, so the email and password are looked up here
  // and not repeated.
  const ada = members(new World()).find(({ id }) => id === ADA_ID);
  assert(ada);
  await app.press('Sign in');
  await app.press('Use my password');
  await app.fill('Email', ada.email);
  await app.fill('Password', ada.password);
  await app.press('Sign in');
  await app.see('Unlock more credits');
  for (const name of [/^Points 24,180/, /^Credits \$15\.00/, /^Status Silver/]) await app.find(name, 'tab').waitFor();
});
