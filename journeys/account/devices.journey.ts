import assert from 'node:assert/strict';
import { World } from '../../local-service/kit/world.ts';
import { members } from '../../local-service/subsystems/start/members.ts';
import { journey } from '../lib/journey.ts';
import { openAccount } from './member.ts';

interface Session {
  userAgent: string;
  hasEnded: boolean;
}

/** Ada signs in on another phone, which this journey doesn't see. */
async function signInElsewhere(url: string, device: string) {
  const [ada] = members(new World());
  const answer = await fetch(`${url}/-/api/public/auth/pwd`, {
    method: 'PUT',
    headers: { 'content-type': 'application/json', 'x-app-user-agent': `ZelkMobile/4.143.0 (${device})` },
    body: JSON.stringify({ loginId: ada?.email, password: ada?.password, iframe: false }),
  });
  assert.equal(answer.status, 200);
}

journey('A member ends the sign-ins on other devices, one by one and all at once', async ({ app, service, page }) => {
  const asked: string[] = [];
  let isAccepted = false;
  page.on('dialog', (dialog) => {
    asked.push(dialog.message());
    void (isAccepted ? dialog.accept() : dialog.dismiss());
  });
  const open = async () =>
    Object.values(await service.world<Record<string, Session>>('identity.sessions'))
      .filter(({ hasEnded }) => !hasEnded)
      .map(({ userAgent }) => userAgent);

  await signInElsewhere(app.url, 'Android 16; Pixel 9');
  await signInElsewhere(app.url, 'iOS 26.1; iPhone17,1');
  await signInElsewhere(app.url, 'iPadOS 26.1; iPad16,3');
  await app.signIn();
  await openAccount(app, 'Security');
  await app.see('This device');
  await app.see('Pixel 9');

  await app.press('Log out Pixel 9');
  assert.deepEqual(asked, ['Log out device\n\nLog out of "Pixel 9"?']);
  assert.equal((await open()).length, 4, 'a dismissed question ends nothing');

  isAccepted = true;
  await app.press('Log out Pixel 9');
  await app.see('Device logged out');
  await app.seeNoMore('Pixel 9');
  assert.equal((await open()).length, 3);

  await service.refuse('/realms/ZELK/account/sessions', { status: 409, code: 'NOT_NOW' });
  await app.press('Log out all other devices');
  await app.see('Failed to log out devices');
  await app.see('iPad16,3');

  await app.press('Log out all other devices');
  await app.see('All other devices logged out');
  await app.seeNoMore('iPad16,3');
  assert.equal(asked.at(-1), 'Log out all other devices\n\nThis will end all sessions except your current one.');
  const left = await open();
  assert.equal(left.length, 1);
  assert.match(left[0] ?? '', /Web/);
});
