/*
 * Follows a member who already belongs to a gym through disconnecting, connecting again and
 * booking. The steps build on each other: the membership must be linked again before the credit,
 * the check-in card and the wallet can show it. At the end the same booking target is expected
 * from a class's page and from the club's page, with classes picked from the service's own
 * schedule.
 */
import assert from 'node:assert/strict';
import { STUDIOS, scheduleOf } from '../../local-service/subsystems/fitness/schedule.ts';
import { CORA_ID } from '../../local-service/subsystems/start/members.ts';
import type { ServiceControl } from '../lib/control.ts';
import { journey } from '../lib/journey.ts';
import { openedBy } from '../merchant/steps.ts';

const LINK = '/equinox/member/link';
const HOUR = 3_600_000;

/** One that can be booked, and one that opens for booking later. */
async function findGymClasses(service: ServiceControl) {
  // The service's clock decides what can be booked, so the search windows start from it. The first
  // runs from 1 to 24 hours ahead, the second from 48 to 96, and the earliest listed class of each
  // is taken. A window without classes gives an empty id.
  const now = (await service.now()).getTime();
  const club = STUDIOS.find(({ brand }) => brand === 'equinox');
  assert.ok(club);
  return [scheduleOf(club, now + HOUR, now + 24 * HOUR), scheduleOf(club, now + 48 * HOUR, now + 96 * HOUR)].map(
    ([first]) => encodeURIComponent(first?.zelkClassId ?? ''),
  );
}

journey('A gym membership is managed, disconnected and connected again, the same everywhere', async (tools) => {
  const { app, page, service } = tools;
  // Confined to the open dialog and to the exact name, so that a button on the page beneath with
  // similar text isn't pressed instead.
  const inSheet = (name: string) => page.getByRole('dialog').getByRole('button', { name, exact: true });

  await app.signIn(CORA_ID);
  await app.press('Nearby', 'tab');
  await app.press('Fitness');
  await app.press('Explore fitness');
  await app.press('Equinox');
  await app.press('Manage');
  await app.see('Home club');
  await app.checkScreen('the manage sheet');
  await app.press(/^Change connected account/);
  await app.press('Disconnect');
  await app.see('We found your Equinox membership');
  // Counted at the service, which shows that the membership was really disconnected, and by one
  // request.
  assert.equal((await service.requests('DELETE', LINK)).length, 1);

  await app.press('Link');
  await app.see('Is this your Equinox email?');
  await app.checkScreen('the email sheet');
  await inSheet('Connect membership').click();
  await app.see('Your Equinox membership is connected');

  await app.press('Get credit');
  await app.press('Add to my Equinox account');
  await app.press('Check in');
  await app.see(/Show this card/);
  await page.keyboard.press('Escape');
  assert.match(await openedBy(app, /^Book: /), /\/-\/partner\/gym-app\/classes\/equinox/);

  await app.press('Wallet', 'tab');
  await app.see('Active membership');

  // A link opens the sheet once, and then lets go of it.
  await app.open('/neighborhood/fitness?filter=equinox&sheet=manage');
  await app.find('Nearby', 'tab').waitFor();
  await app.find('Close').first().waitFor();
  await app.see('Home club');
  // Checked after the sheet is up: it stays open while the address no longer asks for it, so a
  // reload wouldn't bring it back.
  assert.doesNotMatch(page.url(), /sheet=/);

  // The class's own page and the club's page lead on in the same way.
  const [open, later] = await findGymClasses(service);
  await app.open(`/fitness/classes/${open}`);
  assert.match(await openedBy(app, 'Book'), /\/-\/partner\/gym-app\/classes\/equinox/);
  await app.open(`/fitness/classes/${later}`);
  // The class two days or more ahead can't be booked yet, so its page offers the calendar in place
  // of booking.
  await app.press('Add to Cal');
  await app.see('Added to your calendar');
  await app.open('/merchant/equinox');
  assert.match(await openedBy(app, 'Book'), /\/-\/partner\/gym-app\/classes\/equinox/);
});
