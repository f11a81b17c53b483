import assert from 'node:assert/strict';
import { journey } from '../lib/journey.ts';
import { ADA, enterCode, field } from '../sign-in/steps.ts';

const CHANGE = '/user/contact/email/change-request';

journey('A request held for a code goes on with it, and a read as well', async ({ app, service }) => {
  await app.signIn();
  await service.challenge(CHANGE, 'REQUEST_TOKEN_REQUIRED', { requestHash: 'first' });
  await app.open('/auth/new-email');
  await field(app, 'Email').fill('ada.moreno@zelk.test');
  await app.press('Continue');
  await app.see('Verify it’s you');
  await app.press(/^Text me a code/);
  await field(app, 'Code').fill('000000');
  await app.see('That code didn’t work. Check it and try again.');
  await enterCode(app, service, 'SMS');
  await app.see('We sent it to ada.moreno@zelk.test.');
  const [refused, accepted] = await service.requests('POST', CHANGE);
  assert.deepEqual([refused?.status, accepted?.status], [403, 204]);

  await service.challenge('/loyalty/user', 'REQUEST_TOKEN_REQUIRED', { requestHash: 'second' });
  await app.open('/');
  await app.see('Verify it’s you');
  await app.press('Enter my password');
  await field(app, 'Password').fill(ADA.password);
  await app.press('Continue');
  await app.see('24,180');
});

journey('A member who gives up a code leaves nothing waiting', async ({ app, service }) => {
  await app.signIn();
  await service.challenge(CHANGE, 'REQUEST_TOKEN_REQUIRED', { requestHash: 'first' });
  await app.open('/auth/new-email');
  await field(app, 'Email').fill('ada.moreno@zelk.test');
  await app.press('Continue');
  await app.see('Verify it’s you');
  await app.press('Close');
  await app.see('Your email wasn’t changed. We need to verify it’s you first.');

  // Without a hash nobody could be asked: the request fails, and no screen comes.
  await service.clearFaults();
  await service.challenge(CHANGE, 'REQUEST_TOKEN_REQUIRED', {});
  await app.press('Continue');
  await app.see('We couldn’t send a code to this address. Please try again.');
  assert.equal(await app.isSeen('Verify it’s you'), false);
});
