import assert from 'node:assert/strict';
import type { Page } from 'playwright-core';
import { journey } from '../lib/journey.ts';
import { openAccount } from './member.ts';

interface Passkey {
  id: string;
  label: string;
  credentialId: string;
}

interface Message {
  channel: string;
  code?: string;
}

const TEN_MINUTES = 10 * 60 * 1000;

/** A phone that unlocks for whoever holds it. */
async function addDevice(page: Page) {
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
  const heldByDevice = async () =>
    (await device.send('WebAuthn.getCredentials', { authenticatorId })).credentials.length;
  return { device, authenticatorId, heldByDevice };
}

journey('A member makes a passkey, signs in with it, renames it and deletes it', async ({ app, service, page }) => {
  const { device, authenticatorId, heldByDevice } = await addDevice(page);
  const heldByService = async () => (await service.world<Passkey[]>('passkeys')) ?? [];
  const lastCode = async () => (await service.world<Message[]>('messages')).at(-1)?.code ?? '';

  await app.signIn();
  await openAccount(app, 'Security');
  await app.press('Create a passkey');
  await app.see('Passkey created');
  assert.equal((await heldByService()).length, 1);
  assert.equal(await heldByDevice(), 1);

  await app.press('Rename Passkey');
  const name = page.getByRole('textbox', { name: 'Name' });
  await name.fill('   ');
  await app.see('Enter a name');
  assert.equal((await service.requests('PUT', '/realms/ZELK/account/credentials/:id/label')).length, 0);
  await name.fill('  Kitchen laptop ');
  await app.press('Save');
  await app.see('Passkey renamed');
  await app.see('Kitchen laptop');
  assert.equal((await heldByService())[0]?.label, 'Kitchen laptop');
  await app.checkScreen('security settings with a passkey');

  // Out, and in again without typing anything.
  await app.press('Back');
  await app.press('Log out');
  await app.press('Sign in');
  await app.see('Hello, Ada');

  // The sign-in grows old: whoever found the phone open must not take the passkey away.
  await service.setClock(new Date((await service.now()).getTime() + TEN_MINUTES));
  await openAccount(app, 'Security');
  await device.send('WebAuthn.setUserVerified', { authenticatorId, isUserVerified: false });
  await app.press('Delete Kitchen laptop');
  await app.press('Delete passkey');
  await app.press(/^Email me a code/);
  await app.see('Enter the code');
  await app.checkScreen('the code step of the passkeys');
  // Beside the sheet: the member gives up, having looked at it for a moment.
  await page.waitForTimeout(500);
  await page.mouse.click(195, 60);
  await app.see('Failed to delete passkey');
  assert.equal((await heldByService()).length, 1);

  await app.press('Delete Kitchen laptop');
  await app.press('Delete passkey');
  await app.press(/^Email me a code/);
  await app.see('Enter the code');
  const code = await lastCode();
  await app.fill('Code', code === '000000' ? '111111' : '000000');
  await app.see('That code didn’t work. Check it and try again.');
  await app.fill('Code', code);
  await app.see('Passkey deleted');
  await app.seeNoMore('Kitchen laptop');
  assert.deepEqual(await heldByService(), []);
  assert.equal(await heldByDevice(), 0, 'the device no longer offers what the service has forgotten');
});

journey('A passkey that the service has forgotten leaves the other ways in', async ({ app, service, page }) => {
  const { heldByDevice } = await addDevice(page);
  await app.signIn();
  await openAccount(app, 'Security');
  await app.press('Create a passkey');
  await app.see('Passkey created');
  await app.press('Back');
  await app.press('Log out');
  await app.see('Get rewarded for paying rent');
  await service.reset();
  await app.press('Sign in');
  await app.see('We couldn’t sign you in with your passkey. Please try another way.');
  assert.equal(await heldByDevice(), 0, 'the device no longer offers it');
});
