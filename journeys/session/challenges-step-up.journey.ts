import assert from 'node:assert/strict';
import type { App } from '../lib/app.ts';
import type { ServiceControl } from '../lib/control.ts';
import { journey } from '../lib/journey.ts';
import { ADA, enterCode, field, openLink } from '../sign-in/steps.ts';

const CHANGE = '/user/contact/email/change-request';
const UNCHANGED = 'Your email wasn’t changed. We need to verify it’s you first.';
const CHOICES = [
  'Text me a code',
  'Enter my password',
  'Email me a magic link',
  'Email me a code',
  'Tap my Zelk card',
  'Call me instead',
];

const askForStepUp = (service: ServiceControl) =>
  service.challenge(CHANGE, 'STEP_UP_REQUIRED', {
    requestVerificationId: 'held-request',
    alternativeLoginMethods: ['sc', 'email', 'sso', 'ml-email', 'pwd', 'sms'],
  });

async function changeEmail(app: App, email: string) {
  await app.open('/auth/new-email');
  await field(app, 'Email').fill(email);
  await app.press('Continue');
}

const sent = async (service: ServiceControl) => (await service.requests('POST', CHANGE)).map(({ status }) => status);

journey('A request that asks for a step-up waits, and is sent once more with the proof', async ({ app, service }) => {
  await app.signIn();
  await askForStepUp(service);
  await changeEmail(app, 'ada.moreno@zelk.test');
  await app.see('Verify your identity');
  const rows = await app.page.getByTestId('progressive-auth').getByRole('button').allInnerTexts();
  assert.deepEqual(
    rows.map((text) => text.split('\n')[0]).filter((text) => CHOICES.includes(text ?? '')),
    CHOICES,
  );

  await app.press(/^Text me a code/);
  await field(app, 'Code').waitFor();
  await enterCode(app, service, 'SMS');
  await app.see('We sent it to ada.moreno@zelk.test.');
  assert.deepEqual(await sent(service), [403, 204]);
  await enterCode(app, service, 'EMAIL');
  await app.see('Your email has been updated');
  const [ada] = await service.world<{ email: string }[]>('members');
  assert.equal(ada?.email, 'ada.moreno@zelk.test');
});

journey('A step-up by password, link or card lets the request through', async ({ app, service }) => {
  await app.signIn();
  const prove = {
    async password() {
      await app.press('Enter my password');
      await field(app, 'Password').fill('a guess');
      await app.press('Continue');
      await app.see('That password isn’t right.');
      await field(app, 'Password').fill(ADA.password);
      await app.press('Continue');
    },
    async link() {
      await app.press(/^Email me a magic link/);
      await app.see('Check your email');
      await openLink(app, service);
    },
    async card() {
      await app.press('Tap my Zelk card');
      await app.press('Ada Moreno’s Zelk card');
    },
  };
  for (const [way, proveIt] of Object.entries(prove)) {
    await askForStepUp(service);
    await changeEmail(app, `${way}@zelk.test`);
    await proveIt();
    await app.see(`We sent it to ${way}@zelk.test.`);
    assert.deepEqual((await sent(service)).slice(-2), [403, 204]);
  }
});

journey('A step-up that is left ends the request, and the form stays filled', async ({ app, service }) => {
  await app.signIn();
  await askForStepUp(service);
  await changeEmail(app, 'left@zelk.test');
  // From the password, Back leads to the other ways.
  await app.press('Enter my password');
  await field(app, 'Password').waitFor();
  await app.goBack();
  await app.see('Verify your identity');
  await app.press('Close');
  await app.see(UNCHANGED);
  assert.equal(await field(app, 'Email').inputValue(), 'left@zelk.test');
  await app.press('Continue');
  await app.press(/^Email me a magic link/);
  await app.see('Check your email');
  await app.press('Back');
  await app.see(UNCHANGED);

  // The same by the browser's own button, which knows nothing of what waits.
  await app.press('Continue');
  await app.see('Verify your identity');
  await app.goBack();
  await app.see(UNCHANGED);
  await app.press('Continue');
  await app.press(/^Email me a magic link/);
  await app.see('Check your email');
  await app.goBack();
  await app.see(UNCHANGED);
  assert.equal(await field(app, 'Email').inputValue(), 'left@zelk.test');
  assert.deepEqual(await sent(service), [403, 403, 403, 403]);
});
