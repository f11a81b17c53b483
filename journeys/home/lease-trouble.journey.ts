import assert from 'node:assert/strict';
import { ADA_ID } from '../../local-service/subsystems/start/members.ts';
import { journey } from '../lib/journey.ts';
import { awardedTo, CLAIMS, offerOf, openMyHome, SELECTION } from './lease-steps.ts';

const OFFERS = '/resident-loyalty/lease-management/offers';

journey('A renewal isn’t sent at a rent the member hasn’t seen, or failed by a lost response', async (tools) => {
  const { app, page, service } = tools;
  await page.route(`**${OFFERS}`, async (route) => {
    const body = (await (await route.fetch()).text()).replace('211000', '199000');
    await route.fulfill({ body, contentType: 'application/json' });
  });
  await openMyHome(app);
  await app.press('Review renewal');
  await app.press('Renew lease');
  await app.see('$1,990/mo');
  await page.unrouteAll({ behavior: 'wait' });
  await app.press('Confirm your renewal');
  await app.see('Your property updated this offer.');
  assert.deepEqual(await service.requests('POST', SELECTION), []);
  await app.press('Got it');
  await app.seeNoMore('$1,990/mo');
  await app.press('Renew lease');

  await service.fault(SELECTION, { kind: 'lose-answer', status: 504 });
  await app.findReady('Confirm your renewal').dblclick();
  await app.see('Your lease renewal request has been submitted successfully!');
  await app.see('Lease status');
  assert.equal((await offerOf(service, 5102))?.optionId, 'term-5102-12');
});

journey('A renewal can be accepted when the property states no more than its terms', async ({ app, service }) => {
  const unstated = { status: null, bundles: null, monthlyRentCents: null, totalRentWithFeesCents: null };
  await service.changeAnswer(OFFERS, unstated);
  await openMyHome(app);
  await app.press('15 months', 'radio');
  await app.press('Review renewal');
  await app.press('Renew lease');
  await app.press('Confirm your renewal');
  await app.see('Your lease renewal request has been submitted successfully!');
  assert.equal((await offerOf(service, 5102))?.optionId, 'term-5102-15');
});

journey('A decline without a response is found after a reload', async ({ app, service }) => {
  await openMyHome(app);
  await app.press('Review renewal');
  await app.press('Decline');
  await service.fault(SELECTION, { kind: 'lose-answer', status: 504 }, { times: 'always' });
  await service.drop('/resident-loyalty/lease-renewal/offer', { times: 'always' });
  await app.press('I’m moving out');
  await app.see('This may still be going through');
  assert(!(await app.isSeen('Failed to submit')));
  await app.reload();
  await app.see('Your decision may still be going through');
  await service.clearFaults();
  await app.see('Your decision went through');
  await app.see('Your current lease stays the same');
});

journey('An award whose response is lost is never called failed', async ({ app, service }) => {
  await openMyHome(app);
  await app.press(/^Awards/);
  await app.press(/^Referral Offer/);
  await app.press('$60 off rent', 'radio');
  await service.fault(CLAIMS, { kind: 'lose-answer', status: 504 }, { method: 'POST' });
  await app.press('Deposit award');
  await app.press('Got it');
  await app.see('Your deposit went through');
  await app.seeNoMore('Deposit award');
  await app.seeNoMore('Referral Offer');
  assert.deepEqual(await awardedTo(service, ADA_ID), [{ rentCreditCents: 60_00 }]);
});

journey('My lease stays in the network when the home fails to load', async ({ app, service }) => {
  await app.signIn();
  await service.refuse('/resident/unit', { status: 422, code: 'UNAVAILABLE' }, { times: 'always' });
  await app.open('/my-lease');
  await app.see('Ada Moreno, Noor Haddad');
  assert(!(await app.isSeen('outside the Zelk network')));
});

journey('A decline replaces a renewal that never arrived', async ({ app, service }) => {
  await openMyHome(app);
  await app.press('Review renewal');
  await app.press('Renew lease');
  await service.drop(SELECTION, { times: 'always' });
  await app.press('Confirm your renewal');
  await app.press('Got it');
  await service.clearFaults();
  await app.press('Decline');
  await app.press('I’m moving out');
  await app.press('Continue anyway');
  await app.see('Your current lease stays the same');
  await app.seeNoMore('Your decision may still be going through');
  assert.equal((await offerOf(service, 5102))?.optionId, undefined);
});
