import assert from 'node:assert/strict';
import { DAY_MS } from '../../core/src/services/time/durations.ts';
import { journey } from '../lib/journey.ts';
import {
  ADA,
  askForNewCode,
  BEN,
  enterCode,
  field,
  lastMessage,
  openLink,
  seeTab,
  signOut,
  startSignIn,
} from './steps.ts';

const openSessions = (sessions: Record<string, { memberId: string; hasEnded: boolean }>) =>
  Object.values(sessions).filter(({ hasEnded }) => !hasEnded);

journey(
  'A member signs in with a password, and the next one finds nothing of theirs',
  async ({ app, service, page }) => {
    await app.open('/');
    await startSignIn(app);
    await app.press('Use my password');
    await field(app, 'Email').fill(` ${ADA.email} `);
    await field(app, 'Password').fill('a guess');
    await app.press('Sign in');
    await app.see('That email and password don’t match.');
    assert.equal(await field(app, 'Password').inputValue(), 'a guess');
    await field(app, 'Password').fill(ADA.password);
    await app.press('Sign in');
    await app.see('Hello, Ada');
    await app.waitForStoredSession();
    await app.open('/login');
    await app.see('Hello, Ada');
    const [, accepted] = await service.requests('PUT', '/public/auth/pwd');
    assert.deepEqual(accepted?.body, { loginId: ADA.email, password: '[masked]', iframe: false });

    await signOut(app);
    const left = await page.evaluate(() => JSON.stringify({ ...localStorage, ...sessionStorage }));
    assert.doesNotMatch(left, /Ada|Moreno|ada@zelk|eyJ/);
    await startSignIn(app);
    assert.equal(await field(app, 'Phone number').inputValue(), '');
    await app.press('Use my password');
    assert.equal(await field(app, 'Email').inputValue(), '');
    await field(app, 'Email').fill(BEN.email);
    await field(app, 'Password').fill(BEN.password);
    await app.press('Sign in');
    await app.see('Hello, Ben');
    assert.equal(await app.isSeen(/Ada|Alder Court/), false);
    assert.equal(openSessions(await service.world('identity.sessions')).length, 1);
  },
);

journey('A code by text, by call and by email opens the app once', async ({ app, service, page }) => {
  await app.open('/');
  await startSignIn(app);
  await service.delay('/public/auth/sms', 500);
  await field(app, 'Phone number').fill(ADA.phone);
  const answered = page.waitForResponse(/public\/auth\/sms/);
  await app.press('Continue');
  await app.press('Close');
  await answered;
  await page.waitForTimeout(300);
  assert.equal(app.path, '/home', 'whoever has left is not fetched back');

  await startSignIn(app);
  await app.press('Continue');
  await app.see('Enter a US phone number with ten digits');
  await field(app, 'Phone number').fill(ADA.phone);
  await app.press('Continue');
  await app.see('We sent it to (212) 555-0148.');
  const { code = '' } = await lastMessage(service, 'SMS');
  await field(app, 'Code').fill(code === '000000' ? '111111' : '000000');
  await app.see('That code didn’t work. Check it and try again.');
  assert.equal(await field(app, 'Code').inputValue(), '');
  await field(app, 'Code').fill(code.slice(0, 4));
  await field(app, 'Code').click({ position: { x: 12, y: 12 } });
  await page.keyboard.type(code.slice(4));
  await app.see('Hello, Ada');
  await signOut(app);

  await startSignIn(app);
  await field(app, 'Phone number').fill(`+1 ${ADA.phone}`);
  await app.press('Continue');
  await app.press('Try another way');
  await app.press('Call me instead');
  await app.see('We’re calling (212) 555-0148 with your code.');
  await field(app, 'Code').fill(code);
  await app.see('That code didn’t work. Check it and try again.');
  await enterCode(app, service, 'VOICE');
  await app.see('Hello, Ada');
  await signOut(app);

  await startSignIn(app);
  await app.press('Email', 'radio');
  await field(app, 'Email').fill(ADA.email);
  await app.press('Continue');
  await app.see(`We sent it to ${ADA.email}.`);
  await service.setClock(new Date(Date.now() + 11 * 60_000));
  await enterCode(app, service, 'EMAIL');
  await app.see('This code has expired. Please request a new one.');
  await askForNewCode(app, service, 'EMAIL');
  await app.seeNoMore('This code has expired. Please request a new one.');
  await enterCode(app, service, 'EMAIL');
  await app.see('Hello, Ada');
});

journey('Nobody learns from the sign-in who has an account', async ({ app, service }) => {
  await app.open('/sign-in');
  await app.press('Email', 'radio');
  await field(app, 'Email').fill('stranger@zelk.test');
  await app.press('Continue');
  await app.see('We sent it to stranger@zelk.test.');
  const invitation = await lastMessage(service, 'EMAIL');
  assert.equal(invitation.code, undefined);
  assert.match(invitation.text, /press “Create an account”/);
  await app.see('Create an account');
  await field(app, 'Code').fill('123456');
  await app.see('That code didn’t work. Check it and try again.');
  await app.press('Try another way');
  await app.press('Enter my password');
  await field(app, 'Password').fill('something');
  await app.press('Sign in');
  await app.see('That email and password don’t match.');
  await app.press('Forgot your password?');
  await app.press('Send the link');
  await app.see('If stranger@zelk.test belongs to a Zelk account, a link to choose a new password is on its way.');
});

journey('A link in the mailbox, or a tap of the card, signs a member in', async ({ app, service }) => {
  await app.open('/');
  await app.press('Wallet', 'tab');
  const askForLink = async () => {
    await app.press('Email', 'radio');
    await field(app, 'Email').fill(ADA.email);
    await app.press('Continue');
    await app.press('Try another way');
    await app.press('Email me a magic link');
    await app.see('Check your email');
  };
  await askForLink();
  await openLink(app, service);
  await seeTab(app, 'Wallet');
  await app.press('For you', 'tab');
  await signOut(app);

  await startSignIn(app);
  await askForLink();
  await app.press('Tap my Zelk card');
  await app.page.getByTestId('partner-sheet').getByRole('button', { name: 'Cancel' }).click();
  await app.press('Tap my Zelk card');
  await app.press('Ada Moreno’s Zelk card');
  await app.see('Hello, Ada');
  assert.equal((await service.requests('PUT', '/public/auth/smart-card')).at(-1)?.status, 200);
});

journey('A number that may have changed hands leads to the member’s mailbox', async ({ app, service }) => {
  await app.open('/');
  const sendCode = async () => {
    await startSignIn(app);
    await field(app, 'Phone number').fill(ADA.phone);
    await app.press('Continue');
    await app.see('Enter the code');
  };
  await sendCode();
  await enterCode(app, service, 'SMS');
  await app.see('Hello, Ada');
  await signOut(app);

  await service.setClock(new Date(Date.now() + 400 * DAY_MS));
  await sendCode();
  await app.see('We couldn’t confirm this number is still yours, so we emailed your code instead.');
  // The number's new owner never gets that code.
  await app.see('Create an account');
  await askForNewCode(app, service, 'EMAIL');
  await enterCode(app, service, 'EMAIL');
  await app.see('Hello, Ada');
  assert.equal((await service.requests('POST', '/public/auth/sms')).length, 2);
});
