import assert from 'node:assert/strict';
import type { Page } from 'playwright-core';
import { BEN_ID } from '../../local-service/subsystems/start/members.ts';
import { openAccount } from '../account/member.ts';
import { journey } from '../lib/journey.ts';
import { BEN, enterCode } from '../sign-in/steps.ts';

/** A browser on which several members keep their passkeys. `hold` says whose are there now. */
async function addSharedDevice(page: Page) {
  const device = await page.context().newCDPSession(page);
  await device.send('WebAuthn.enable');
  const { authenticatorId } = await device.send('WebAuthn.addVirtualAuthenticator', {
    options: {
      protocol: 'ctap2',
      transport: 'internal',
      hasResidentKey: true,
      hasUserVerification: true,
      isUserVerified: true,
      automaticPresenceSimulation: true,
    },
  });
  const held = async () => (await device.send('WebAuthn.getCredentials', { authenticatorId })).credentials;
  return {
    held,
    async hold(credentials: Awaited<ReturnType<typeof held>>) {
      await device.send('WebAuthn.clearCredentials', { authenticatorId });
      for (const credential of credentials) {
        await device.send('WebAuthn.addCredential', { authenticatorId, credential });
      }
    },
  };
}

journey('Another member’s passkey proves nothing and changes nothing', async ({ app, service, page }) => {
  const { held, hold } = await addSharedDevice(page);
  await app.signIn(BEN_ID);
  await openAccount(app, 'Security');
  await app.press('Create a passkey');
  await app.see('Passkey created');
  const ofBen = await held();
  await hold([]);

  await app.signIn();
  await openAccount(app, 'Security');
  await app.press('Create a passkey');
  await app.see('Passkey created');
  await app.press('Back');
  await app.press('Log out');
  await app.press('Sign in');
  await app.see('Hello, Ada');

  // Her sign-in has grown old, and the passkey that is picked to renew it is Ben's.
  await service.setClock(new Date((await service.now()).getTime() + 6 * 60_000));
  await openAccount(app, 'Security');
  await hold(ofBen);
  await app.press(/^Delete /);
  await app.press('Delete passkey');
  await app.see('This passkey belongs to another account.');
  await app.press(/^Email me a code/);
  await app.see('Enter the code');
  await enterCode(app, service, 'EMAIL');
  await app.see('Passkey deleted');
  const left = await service.world<{ memberId: string }[]>('passkeys');
  assert.deepEqual(
    left.map(({ memberId }) => memberId),
    [BEN_ID],
  );

  // Her refresh token is still hers as well.
  await service.setClock(new Date((await service.now()).getTime() + 60 * 60_000));
  await app.open('/');
  await app.see('Hello, Ada');
});

journey('Another member’s card makes no passkey', async ({ app, service, page }) => {
  await addSharedDevice(page);
  await app.signIn();
  await service.setClock(new Date((await service.now()).getTime() + 6 * 60_000));
  await openAccount(app, 'Security');
  await app.press('Create a passkey');
  await app.press(/^Tap my Zelk card/);
  await app.press(/^Cora .*Zelk card$/);
  await app.see('This card belongs to another account.');
  assert.deepEqual((await service.world('passkeys')) ?? [], []);
});

journey('A renewal that answers as another member signs out', async ({ app, service, page }) => {
  await app.signIn();
  const signedIn = await fetch(`${app.url}/-/api/public/auth/pwd`, {
    method: 'PUT',
    headers: { 'content-type': 'application/json', 'x-app-user-agent': 'ZelkMobile/4.143.0 (Web; Chrome)' },
    body: JSON.stringify({ loginId: BEN.email, password: BEN.password, iframe: false }),
  });
  const [cookie = ''] = JSON.parse(signedIn.headers.get('x-app-set-cookie') ?? '[]') as string[];
  await page.route('**/public/user/authentication/token', (route) =>
    route.continue({ headers: { ...route.request().headers(), 'x-app-cookie': cookie.split(';')[0] ?? '' } }),
  );

  await service.setClock(new Date((await service.now()).getTime() + 60 * 60_000));
  // Whoever comes back to the app reads their points again, and with that renews the session.
  await page.evaluate("document.dispatchEvent(new Event('visibilitychange'))");
  await app.see('Get rewarded for paying rent');
  assert.equal(await app.isSeen(/Hello, (Ada|Ben)/), false);
  const requests = await service.log();
  assert.equal(requests.filter(({ memberId, host }) => memberId === BEN_ID && host === 'api').length, 0);
});
