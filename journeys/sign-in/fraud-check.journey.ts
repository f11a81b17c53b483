import assert from 'node:assert/strict';
import { journey } from '../lib/journey.ts';
import { ADA, enterCode, field, lastMessage, openLink, signOut, startSignIn } from './steps.ts';

/** What the kit's stand-in makes of this device: nothing, or one that somebody reported. */
const distrust = (device: 'empty' | 'reported') =>
  `localStorage.setItem('zelk\\\\fingerprint.${device === 'empty' ? 'outcome' : 'deviceId'}', '${
    device === 'empty' ? 'empty' : 'reported-device'
  }')`;

journey('A sign-in that the fraud check stops goes on with a code from the other contact', async ({ app, service }) => {
  await app.page.addInitScript(distrust('empty'));
  await app.open('/');
  await startSignIn(app);
  await app.press('Use my password');
  await field(app, 'Email').fill(ADA.email);
  await field(app, 'Password').fill(ADA.password);
  await app.press('Sign in');
  await app.see('Verify your identity');
  await app.see('For added security, we sent a one-time passcode to ***-0148');

  const { code = '' } = await lastMessage(service, 'SMS');
  await field(app, 'Code').fill(code === '000000' ? '111111' : '000000');
  await app.see('That code didn’t work. Check it and try again.');
  assert.equal(await field(app, 'Code').inputValue(), '');
  await enterCode(app, service, 'SMS');
  await app.see('Hello, Ada');
  await app.see('24,180');
  const answers = await service.requests('PUT', '/public/auth/sms');
  const addresses = answers.map(({ body }) => (body as { actionUrl: string }).actionUrl);
  assert.equal(new Set(addresses).size, 2, 'a wrong code moves the verification to a new address');

  await signOut(app);
  await startSignIn(app);
  await app.press('Use my password');
  await field(app, 'Email').fill(ADA.email);
  await field(app, 'Password').fill(ADA.password);
  await app.press('Sign in');
  await app.press('Start again');
  await app.see('Verification cancelled. Try again to receive a new code.');
  await app.press('Use my password');
  await field(app, 'Password').fill(ADA.password);
  await app.press('Sign in');
  await app.press('Tap my Zelk card');
  await app.press('Ada Moreno’s Zelk card');
  await app.see('Hello, Ada');
});

journey('A stopped sign-in that is given up leaves the form as it was', async ({ app, service }) => {
  await app.page.addInitScript(distrust('reported'));
  await app.open('/');
  await startSignIn(app);
  const signIn = async () => {
    await app.press('Continue');
    await app.see('We sent it to (212) 555-0148.');
    await enterCode(app, service, 'SMS');
    await app.see('Check your email');
  };
  await field(app, 'Phone number').fill(ADA.phone);
  await signIn();
  await app.press('Back');
  await app.see('Verification cancelled. Try again to receive a new code.');
  assert.equal(await field(app, 'Phone number').inputValue(), '(212) 555-0148');

  await signIn();
  await openLink(app, service);
  await app.see('Hello, Ada');
});

journey('An answer that leads away from the identity server is followed nowhere', async ({ app, service }) => {
  const foreign = 'https://elsewhere.example/login-actions/1';
  await service.refuse('/public/auth/pwd', {
    status: 403,
    code: 'ALTERNATE_VERIFICATION_REQUIRED',
    customProperties: { alternateLoginMethods: ['ml-email'], actionUrl: foreign, pollingUrl: foreign },
  });
  const asked: string[] = [];
  app.page.on('request', (request) => asked.push(request.url()));
  await app.open('/login');
  await field(app, 'Email').fill(ADA.email);
  await field(app, 'Password').fill(ADA.password);
  await app.press('Sign in');
  await app.see('This isn’t a Zelk link. Please start again.');
  assert.equal(asked.filter((url) => url.includes('elsewhere')).length, 0);
  assert.equal(await field(app, 'Password').inputValue(), ADA.password);
});
