import assert from 'node:assert/strict';
import { ADA_ID, BEN_ID, ELI_ID } from '../../local-service/subsystems/start/members.ts';
import { journey } from '../lib/journey.ts';
import { pointsInBooks } from '../rewards/steps.ts';
import { awardedTo, CLAIMS, offerOf, openMyHome, SELECTION, skipAhead } from './lease-steps.ts';
import { openRentTab } from './steps.ts';

journey('A lease is renewed, signed, and its reward deposited', async ({ app, service }) => {
  await openMyHome(app);
  await app.see(/^Renew by /);
  await app.press('15 months', 'radio');
  await app.press('Review renewal');
  await app.press('Choose your reward');
  await app.press(/^15,000 points/, 'radio');
  await app.press('Renew lease');

  await service.refuse(SELECTION, { status: 422, code: 'UNAVAILABLE' });
  await app.press('Confirm your renewal');
  await app.see('Failed to submit lease renewal. Please try again.');
  await app.press('Confirm your renewal');
  await app.see('Your lease renewal request has been submitted successfully!');
  await app.see('Lease status');
  await skipAhead(service);

  await app.press('Sign lease');
  await app.simulate('Signing fails');
  await app.see('We couldn’t confirm your signature. Please try again.');
  await app.press('Sign lease');
  await app.press('Agree and sign');
  await app.see('You’ve signed. We’re waiting on your roommates.');
  await skipAhead(service);

  await app.press('View your awards');
  await app.press(/^Lease Renewal Offer/);
  await app.press('Deposit award');
  await app.see('Award deposited');
  assert.equal((await offerOf(service, 5102))?.optionId, 'term-5102-15');
  const [points, cash, credit] = await awardedTo(service, ADA_ID);
  assert.deepEqual([points, cash, credit?.credit?.cents], [{ points: 15_000 }, { zelkCashCents: 50_00 }, 40_00]);
});

journey('A lease is read and its renewal declined', async ({ app, service }) => {
  await openMyHome(app, BEN_ID);
  await app.find('View your lease renewal offer').waitFor();
  await app.press(/^My lease/);
  await app.see('Autopay scheduled');
  await app.press(/^Read your lease/);
  await app.seeNoMore('Days left');
  await app.goBack();
  await app.press('Review renewal');
  await app.press('Decline');
  await app.press('I need more space', 'radio');
  await app.press('Cancel');
  await app.press('Decline');
  assert.equal(await app.find('I need more space', 'radio').isChecked(), false);
  await app.press('I’m buying a home', 'radio');
  await service.refuse(SELECTION, { status: 422, code: 'UNAVAILABLE' });
  await app.press('I’m moving out');
  await app.see('Failed to submit lease decline. Please try again.');
  await app.press('I’m moving out');
  await app.see('Your decision not to renew has been submitted successfully.');
  await app.see('Thanks for confirming');
  const offer = await offerOf(service, 1203);
  assert.deepEqual([offer?.optionId, offer?.vacateReason], [undefined, 'BUYING_HOME']);
  await app.goBack();
  await app.goBack();
  await app.find(/^My lease/).waitFor();
  await app.seeNoMore('View your lease renewal offer');
});

journey('A new resident works out the fees and signs a new lease', async ({ app, service }) => {
  // He hasn't connected a home yet.
  await openRentTab(app, ELI_ID);
  await app.press('My Home', 'radio');
  await app.see('Sign your new lease');
  await app.press('Review and sign');
  await app.press('Add Parking space');
  await app.press('Add Extra key fob');
  await app.see('$1,885');
  await app.see('$1,910');
  await app.press('Choose your reward');
  await app.press('$300 off rent', 'radio');
  await app.see('See other options');
  await app.press('Continue to sign');
  await app.press('Sign lease');
  await app.press('Agree and sign');
  await app.see('Lease signing in progress');
  await skipAhead(service);
  await app.see('Your rent concession will be in your account at the start of your new lease.');
  assert.equal((await offerOf(service, 5023))?.bundleId, 'term-5023-12-rent');
});

journey('An award is deposited once, through a refusal and a lost response', async ({ app, service }) => {
  await openMyHome(app);
  await app.press(/^Awards/);
  await app.press(/^Referral Offer/);
  await app.press('$60 off rent', 'radio');
  await service.refuse(CLAIMS, { status: 422, code: 'UNAVAILABLE' });
  await app.press('Deposit award');
  await app.see('Bundle failed to deposit');
  await service.loseAnswer(CLAIMS);
  await app.press('Deposit award');
  await app.see('Award deposited');
  assert.deepEqual(await awardedTo(service, ADA_ID), [{ rentCreditCents: 60_00 }]);
});

journey('A household’s points are split from Awards and listed as claimed', async ({ app, service }) => {
  await openMyHome(app);
  await app.press(/^Awards/);
  await app.press(/^2,500 points for your household/);
  await app.press('Custom', 'radio');
  await app.fill('Points for Ada Moreno', '2000');
  await app.see('500 pts remaining');
  assert(await app.find('Deposit 2,500 points').isDisabled());
  await app.fill('Points for Noor Haddad', '500');
  await app.checkScreen('the split');
  await app.press('Continue');
  await app.press(/studio\.test/, 'radio');
  await app.press('Change the split');
  await app.fill('Points for Ada Moreno', '1700');
  await app.fill('Points for Noor Haddad', '800');
  await app.press('Continue');
  await app.press('Deposit 2,500 points');
  await app.see('How was your deposit?');
  await app.page.keyboard.press('Escape');
  await app.press('Done');
  await app.seeNoMore('2,500 points for your household');
  await app.press('Claimed', 'radio');
  await app.see(/^1,700 points · /);
  assert.deepEqual(await pointsInBooks(service, ADA_ID, 'Points from your property'), [1700]);
  assert.deepEqual(await pointsInBooks(service, 'noor-work', 'Points from your property'), [800]);
});
