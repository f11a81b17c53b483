import assert from 'node:assert/strict';
import { journey } from '../lib/journey.ts';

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
  await app.see('House rules');
});
