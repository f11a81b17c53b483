import assert from 'node:assert/strict';
import { journey } from '../lib/journey.ts';
import { openRentTab } from './steps.ts';

journey('A resident books an amenity', async ({ app, service }) => {
  await app.signIn();
  await app.open('/my-home/amenities');
  await app.press(/^Rooftop terrace/);
  await app.press('Complete booking');
  await app.see('You’re booked');
  await app.press('Done');
  await app.see('My Reservations');
  assert.equal((await service.world<unknown[]>('amenity-bookings')).length, 1);
});

journey('A resident reports a problem, unlocks a door and reads a document', async ({ app }) => {
  await app.signIn();
  await app.open('/my-home/maintenance');
  await app.press('Report a problem');
  await app.fill('What’s wrong?', 'The window sticks');
  await app.page.getByText('Other', { exact: true }).click();
  await app.press('Send request');
  await app.press('Done');
  await app.see('The window sticks');
  await app.open('/my-home/doors');
  await app.press(/^Main entrance/);
  await app.press('Unlock');
  await app.press('Hold to reader');
  await app.see('Unlocked. Come on in.');
  await app.open('/my-home/documents');
  await app.press(/^House rules/);
  await app.see(/Quiet hours are 10 PM/);
});

journey('A new resident works through the move-in checklist', async ({ app, page }) => {
  await openRentTab(app);
  await app.press('My Home', 'radio');
  await app.press(/^View checklist/);
  await app.press(/^Add renters insurance/);
  await app.fill('Insurance company', 'Harbor Mutual');
  const choosing = page.waitForEvent('filechooser');
  await app.press(/^Add proof of coverage/);
  await (await choosing).setFiles({ name: 'policy.pdf', mimeType: 'application/pdf', buffer: Buffer.from('%PDF-1.4') });
  await app.see('1 attached');
  await app.press('Submit');
  await app.see('2 of 3 required tasks done');

  await app.press(/^Reserve the freight elevator/);
  await app.press('Choose a time');
  await app.press('Complete booking');
  await app.see('Waiting for approval');
  await app.press('Done');
  await app.press(/^Reserve the freight elevator.*Done/);
  await app.press('Cancel and reschedule');
  await app.see('Complete booking');
  await app.goBack();
  await app.find(/^Reserve the freight elevator.*Optional/).waitFor();
});

journey('A resident registers a guest and leaves an away notice', async ({ app }) => {
  async function chooseToday(field: RegExp) {
    await app.press(field);
    await app.press(/, today/);
  }
  await app.signIn();
  await app.open('/my-home/guests');
  await app.press('Register a guest');
  await app.fill('Guest name', 'Omar Haddad');
  await app.fill('Guest email', 'omar@zelk.test');
  await chooseToday(/^First day/);
  await chooseToday(/^Last day/);
  await app.press('Register guest');
  await app.press(/^Omar Haddad/);
  await app.press('Cancel authorization');
  await app.seeNoMore('Omar Haddad');

  await app.open('/my-home/away-notices');
  await app.press('Create away notice');
  await chooseToday(/^First day away/);
  await chooseToday(/^Last day away/);
  await app.fill('Message', 'Back tonight');
  await app.press('Send notice');
  await app.press(/Back tonight/);
  await app.press('Remove notice');
  await app.see("You don't have any away notices.");
});
