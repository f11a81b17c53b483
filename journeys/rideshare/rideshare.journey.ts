import assert from 'node:assert/strict';
import type { Books, Entry } from '../../local-service/subsystems/books/types.ts';
import type { LyftAccount } from '../../local-service/subsystems/ride-accounts/lyft-account.ts';
import { ADA_ID } from '../../local-service/subsystems/start/members.ts';
import type { App } from '../lib/app.ts';
import type { ServiceControl } from '../lib/control.ts';
import { journey } from '../lib/journey.ts';

const lastEntry = async (service: ServiceControl): Promise<Entry | undefined> =>
  (await service.world<Record<string, Books>>('books'))[ADA_ID]?.entries.at(-1);

async function openRideshare(app: App) {
  await app.press('Nearby', 'tab');
  await app.press('Rides');
  await app.see('Call Zelk Car Service');
}

async function scrollTo(app: App, text: string) {
  await app.see('Call Zelk Car Service');
  await app.page.mouse.move(195, 500);
  while (!(await app.isSeen(text))) {
    await app.page.mouse.wheel(0, 200);
    await app.page.waitForTimeout(50);
  }
}

journey(
  'A ride is planned from Nearby, paid in three ways, and canceled for a refund',
  async ({ app, service, page }) => {
    await app.signIn();
    await openRideshare(app);
    await app.press('Call a car');
    await app.press(/^Destination/);
    await page.getByRole('textbox', { name: 'Destination' }).or(page.getByRole('searchbox')).last().fill('LaGuardia');
    await app.press(/LaGuardia/);
    await app.press('Confirm pickup');
    await app.press('Pick up now');
    await app.press('Done');
    await app.press(/^Standard/, 'radio');
    await app.press('Zelk Cash', 'switch');
    await app.see(/^−\$/);
    await app.find('Use points', 'slider').focus();
    for (let step = 0; step < 20; step += 1) await page.keyboard.press('ArrowRight');
    await app.find(/^Book for [\d,]+ pts/).waitFor();
    await app.checkScreen('a ride paid in three ways');
    const agreed = await app.readButton(/^Book for/);
    await app.press(/^Book for/);
    await app.see('Your ride');
    await app.see(/^Zelk Car Service will pick you up (today|tomorrow) at/);

    const entry = await lastEntry(service);
    const { points = 0, zelkCashCents = 0, card } = entry?.spent ?? {};
    assert.ok(points > 0 && zelkCashCents > 0);
    const charged = `$${((card?.cents ?? 0) / 100).toFixed(2)}`;
    assert.equal(agreed, `Book for ${points.toLocaleString('en-US')} pts + ${charged}`);
    await app.see(charged);

    await app.press('Done');
    await app.see('Scheduled Rides');
    await app.press(/^(Today|Tomorrow) at/);
    await app.press('cancel ride');
    await app.see(/canceled/i);
    assert.equal((await lastEntry(service))?.refundOf, entry?.id);
  },
);

journey(
  'A Lyft account is linked, gets its benefit once, and turns points into Lyft Cash',
  async ({ app, service }) => {
    await app.signIn();
    await service.refuse('/lyft/linking-status', { status: 503, code: 'LYFT_DOWN' }, { times: 'always' });
    await app.open('/neighborhood/rideshare');
    await scrollTo(app, 'Lyft account status unavailable');
    await service.clearFaults();
    // A block that mounts late reads the status anew, which ends the failure too.
    await app
      .find('Try again')
      .click({ timeout: 3000 })
      .catch(() => undefined);

    await app.press('Claim $10 in Lyft Cash');
    await app.see('(212) 555-0148');
    await app.press('Confirm & link accounts');
    await app.see('Account linking requested');
    await app.press('Open Lyft app');
    await app.press('Link accounts');
    await app.see('Your Lyft account is linked');

    await service.loseAnswer('/lyft/benefit', { method: 'POST' });
    await app.press('Claim $10 in Lyft Cash');
    await app.see('Claimed');
    await app.press(/^Turn points into Lyft Cash.*Worth \$/);
    await app.press(/^\$7\.00 in Lyft Cash/);
    await app.press('Back to Zelk');
    const account = (await service.world<Record<string, LyftAccount>>('lyft-accounts'))[ADA_ID];
    assert.equal(account?.cashCents, 17_00);
    assert.equal((await lastEntry(service))?.spent.points, 1000);
  },
);
