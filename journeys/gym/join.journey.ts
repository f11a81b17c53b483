/*
 * Takes a member through joining a gym and checks that one membership and one charge result, even
 * after a double press, a lost answer or a reload. The journeys share the walk to the review
 * screen and read the price from the button before pressing it, since that amount is later
 * compared with the books. Whether the membership exists is read from the service's accounts, not
 * from the screen.
 */
import assert from 'node:assert/strict';
import type { GymAccount } from '../../local-service/subsystems/gym/membership.ts';
import { ADA_ID } from '../../local-service/subsystems/start/members.ts';
import type { App } from '../lib/app.ts';
import type { ServiceControl } from '../lib/control.ts';
import { journey } from '../lib/journey.ts';
import { amountOn, amountsCharged } from './purchases.ts';

const JOIN = '/equinox/member';
const JOIN_BUTTON = /^Join for \$/;

/**
 * Expects the first step of the form to be open. The bonus of 10,000 points chosen here is part of
 * the balance that the first journey works out at its end.
 */
async function goToReview(app: App) {
  await app.press('Continue');
  await app.press(/^10,000 Zelk Points/, 'radio');
  await app.press('Continue');
  await app.see('Order summary');
}

const linkStatusOf = async (service: ServiceControl) =>
  (await service.world<Record<string, GymAccount>>('gym.accounts'))[ADA_ID]?.linkStatus;

journey('A membership is made once although the response is lost', async ({ app, service }) => {
  await app.signIn();
  await app.open('/merchant/equinox');
  await app.press('Sign up');
  await goToReview(app);
  await app.press(JOIN_BUTTON);
  await app.see('Please accept the membership terms');
  // The missing consent has to be caught in the app, before anything is sent.
  assert.equal((await service.requests('POST', JOIN)).length, 0);

  await app.press('Accept all terms', 'checkbox');
  await app.press(/^Zelk Card ••••/);
  await app.press(/^Debit/, 'radio');
  await app.press('Confirm');
  await app.find(/^Debit ••••/).waitFor();
  const amount = await amountOn(app, JOIN_BUTTON);
  await service.loseAnswer(JOIN, { method: 'POST' });
  // Two quick presses on top of a lost answer: both invite a second request, yet a single charge
  // is expected below.
  await app.findReady(JOIN_BUTTON).dblclick();
  await app.see('Welcome to Equinox');
  await app.see(amount);
  await app.see(/^Debit ••••/);
  assert.deepEqual(await amountsCharged(service, /membership$/), [amount]);
  assert.equal(await linkStatusOf(service), 'USER_LINKED');
  await app.find('Manage').waitFor();
  await app.press('Back to fitness');
  await app.arriveAt('/neighborhood/fitness');
  await app.press('For you', 'tab');
  // The bonus, and three points for each dollar at this club.
  const earned = 10_000 + Math.floor(Number(amount.slice(1)) * 3);
  await app.see((24_180 + earned).toLocaleString('en-US'));
});

journey('A refused sign-up shows the partner’s message and keeps the form', async ({ app, service }) => {
  // Announced before anything happens, since the refusal further down is meant to cause this
  // error.
  app.expectError(/Failed to create member/);
  await app.signIn();
  await app.open('/fitness/equinox/join');
  await goToReview(app);
  await app.press('Edit personal details');
  await app.fill('Phone number', '(212) 555-0199');
  await app.press('Save');
  await app.press('Accept all terms', 'checkbox');
  const message = 'Equinox can’t take new members at this club today.';
  const refusal = { status: 422, code: 'CLUB_FULL', message, humanReadableMessage: true };
  await service.refuse(JOIN, refusal, { method: 'POST' });
  // The refusal is for this press. The next press on the same button goes through with the form as
  // it was left.
  await app.press(JOIN_BUTTON);
  await app.see(message);
  assert.equal(await linkStatusOf(service), 'NO_USER');

  // “Manage” has its place before the membership has been read: coming in later, it took a press on the other button.
  await service.hold(JOIN, { method: 'GET' });
  await app.press(JOIN_BUTTON);
  await app.see('Welcome to Equinox');
  await app.find('Manage').waitFor();
  await service.clearFaults();
  // The last request is the accepted one, as the refused one came before it. The phone number
  // typed with brackets and a dash must arrive as bare digits, and other fields of the body aren't
  // compared.
  const sent = (await service.requests('POST', JOIN)).at(-1)?.body;
  assert.partialDeepStrictEqual(sent, { phoneNumber: '2125550199', dateOfBirth: '1991-04-17' });

  await app.open('/fitness/equinox/join');
  await app.see('You’re already a member');
});

journey('A sign-up that was interrupted by a reload is found, and can’t be made twice', async ({ app, service }) => {
  await app.signIn();
  await app.open('/fitness/equinox/join');
  await goToReview(app);
  await app.press('Accept all terms', 'checkbox');
  const amount = await amountOn(app, JOIN_BUTTON);
  await service.delay(JOIN, 2000, { method: 'POST' });
  await app.press(JOIN_BUTTON);
  // The reload must come after the service has received the request but before its delayed answer.
  // Reloading right after the press could cancel the request before it was sent, and then there
  // would be nothing to find.
  while ((await service.requests('POST', JOIN)).length === 0) await app.page.waitForTimeout(50);
  await app.reload();
  await app.see('You’re already a member');
  assert.deepEqual(await amountsCharged(service, /membership$/), [amount]);
});
