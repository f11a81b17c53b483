import assert from 'node:assert/strict';
import { ADA_ID } from '../../local-service/subsystems/start/members.ts';
import type { App } from '../lib/app.ts';
import { journey } from '../lib/journey.ts';

interface Entry {
  description: string;
  received: { points?: number };
}

/** As the demo panel does. */
async function turnMemberDay({ url }: App, isOn: boolean) {
  const headers = { 'content-type': 'application/json' };
  const response = await fetch(`${url}/-/partner/member-day`, {
    method: 'POST',
    headers,
    body: JSON.stringify({ isOn }),
  });
  assert.equal(response.status, 200);
}

journey('The member day comes and goes, and its bonus is taken once', async ({ app, page, service }) => {
  const activation = '/loyalty/instant-offers/:offerId/activate';
  // Between two member days, whatever the date.
  await service.setClock('2027-02-10T17:00:00Z');
  await app.signIn();
  await app.press('Nearby', 'tab');
  await app.press(/^Vellora is coming/);
  await app.see('Next Vellora® drops in');
  await app.press('Notify me');
  await app.see('We’ll text you');
  await app.press(/^Bonus points, on us/);
  await app.see(/^Drops in/);
  assert.equal(await app.find('Opens March 1').isDisabled(), true);

  await turnMemberDay(app, true);
  await app.open('/vellora');
  await app.see('Happening now');
  await page.getByText('Watch', { exact: true }).scrollIntoViewIfNeeded();
  await app.find(/^Video Points/).waitFor();
  await app.checkScreen('the videos');
  assert.match(JSON.stringify(await service.world('messages')), /Vellora is on/);
  await app.press(/^Bonus points, on us/);
  await app.see(/^Ends in/);
  await service.loseAnswer(activation);
  await app.findReady('Activate').dblclick();
  await app.see('750 points added');
  await app.press('Done');
  await app.see('Activated');
  const books = await service.world<Record<string, { entries: Entry[] }>>('books');
  const bonuses = books[ADA_ID]?.entries.filter(({ description }) => description === 'Member-day bonus');
  assert.deepEqual(
    bonuses?.map(({ received }) => received.points),
    [750],
  );
  await app.reload();
  await app.see('Activated');

  await app.open('/rewards/vellora/offer/photo-booth');
  await app.press('Open the booth');
  await app.see('Update Zelk to open this');

  await turnMemberDay(app, false);
  await app.open('/rewards/vellora/offer/fern-and-fable');
  await app.find('Opens March 1').waitFor();
  assert.equal(await page.getByText(/^Ends in/).count(), 0);
});

journey('A bonus whose activation outlives a reload shows as activated', async ({ app, service }) => {
  const activation = '/loyalty/instant-offers/:offerId/activate';
  await turnMemberDay(app, true);
  await app.signIn();
  await app.open('/vellora');
  await app.press(/^Bonus points, on us/);
  await service.hold(activation);
  await app.press('Activate');
  while ((await service.requests('POST', activation)).length === 0) await app.page.waitForTimeout(50);
  await app.reload();
  await app.see('Your activation may still be going through');
  await app.checkScreen('an open activation');
  await service.clearFaults();
  await app.see('Your activation went through');
  await app.see('Activated');
});

journey('A member looks around the hub: guests, stories and the letter', async ({ app, page }) => {
  await app.signIn();
  await app.open('/vellora');
  await app.press('Category');
  await app.press('Travel');
  await app.press('Apply');
  await app.see('More miles to Paris');
  await app.seeNoMore('Gallery night, members first');

  await app.press('Earlier month');
  await app.press(/Harbor Wool/);
  await app.see('ft. Harbor Wool');
  await app.see('The five o’clock blanket');
  await app.press('Back');
  await app.press(/^A letter for the first/);
  await app.see('Noor Castellan');
  await app.press('Close');
  await app.press(/The 6:15 ride/);
  await app.see('Available rewards');
  await app.see('3,000 pts');
  assert.equal(await page.getByText('16,000 pts').count(), 0);
});
