import assert from 'node:assert/strict';
import type { GuestAuthorization } from '@core/features/resident-services/types';
import type { App } from '../lib/app.ts';
import { journey } from '../lib/journey.ts';
import { chooseFiles, lastCode, openRentTab } from './steps.ts';

const RESIDENT = '/property/:propertyUuid/resident/:residentUuid';
const PIXEL = 'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mP8z8BQDwAEhQGAhKmMIQAAAABJRU5ErkJggg==';
const PHOTO = { name: 'window.png', mimeType: 'image/png', buffer: Buffer.from(PIXEL, 'base64') };

async function setTime(app: App, title: string, parts: Record<string, string>) {
  const dialog = app.find(title, 'dialog');
  for (const [column, name] of Object.entries(parts))
    await dialog.getByRole('radiogroup', { name: column }).getByRole('radio', { name, exact: true }).click();
  await dialog.getByRole('button', { name: 'Done' }).click();
  await dialog.waitFor({ state: 'hidden' });
}

journey(
  'A maintenance request stands when a photo is refused, and the resident is told',
  async ({ app, page, service }) => {
    await app.signIn();
    await app.open('/my-home/maintenance');
    await app.press('Report a problem');
    await app.fill('What’s wrong?', 'The window sticks');
    await page.getByText('Other', { exact: true }).click();
    await chooseFiles(app, 'Add photos', [{ ...PHOTO, name: 'window.gif', mimeType: 'image/gif' }]);
    await app.see('"window.gif" is not a supported format.');
    await chooseFiles(app, 'Add photos', [PHOTO, PHOTO, PHOTO]);
    await service.refuse('/uploads/:id', { status: 403, code: 'SIGNATURE_EXPIRED' }, { method: 'PUT' });
    await app.findReady('Send request').dblclick();
    await app.see('1 photo couldn’t be uploaded.');
    await app.press('Done');
    await app.press(/^The window sticks/);
    const photos = page.getByRole('img', { name: /^window/ });
    await photos.first().waitFor();
    assert.equal(await photos.count(), 2);
    assert.equal((await service.requests('POST', '/property/:propertyUuid/service-requests')).length, 1);
    assert.equal((await service.requests('PUT', '/service-requests/:id/status')).length, 1);
  },
);

journey('A door kit that fails to start says so, and the door opens after a retry', async ({ app, page }) => {
  await app.signIn();
  await page.route('**/client-session-token', (route) => route.fulfill({ json: { token: 'unreadable' } }), {
    times: 1,
  });
  await app.open('/my-home/doors');
  await app.see('We couldn’t load your keys');
  await app.press('Try again');
  await app.press(/^Main entrance/);
  await app.press('Unlock');
  await app.simulate('Reader doesn’t respond');
  await app.see('The door didn’t respond.');
  await app.press('Unlock');
  await app.press('Hold to reader');
  await app.see('Unlocked. Come on in.');
});

journey('A guest’s hours stay within one day, and the form survives a failure', async ({ app, service }) => {
  await app.signIn();
  await app.open('/my-home/guests');
  await app.press('Register a guest');
  await app.fill('Guest name', 'Omar Haddad');
  await app.fill('Guest email', 'omar@zelk.test');
  for (const field of [/^First day/, /^Last day/]) {
    await app.press(field);
    await app.press(/, today/);
  }
  await app.press('All day', 'switch');
  await app.press(/^Start time/);
  await setTime(app, 'Start time', { Hour: '11', Minute: '59', 'AM or PM': 'PM' });
  await app.see('End time must be after start time');
  await app.press(/^Start time.*9:00\sAM/);
  await setTime(app, 'Start time', { Hour: '10', Minute: '30', 'AM or PM': 'PM' });
  await setTime(app, 'End time', {});

  await service.refuse(`${RESIDENT}/guests`, { status: 422, code: 'UNAVAILABLE' }, { method: 'POST' });
  await app.press('Register guest');
  await app.see('Failed to create guest authorization. Please try again.');
  await app.press('Register guest');
  await app.press(/Omar Haddad/);
  await app.see('10:30 PM – 10:31 PM');
  await app.press('Cancel authorization');
  await app.press('Yes, cancel it');
  await app.seeNoMore('Omar Haddad');
});

journey('A guest comes back on chosen weekdays', async ({ app, service }) => {
  await app.signIn();
  await app.open('/my-home/guests');
  await app.press('Register a guest');
  await app.fill('Guest name', 'Omar Haddad');
  await app.fill('Guest email', 'omar@zelk.test');
  await app.press(/^First day/);
  await app.press(/, today/);
  await app.press(/^Last day/);
  await app.press('Next month');
  await app.press(/ 20, \d{4}/);
  await app.press(/^Frequency/);
  await app.press('Custom', 'radio');
  for (const day of ['Mo selected', 'We selected', 'Su not selected']) await app.press(day);
  await app.press('Save');
  await service.loseAnswer(`${RESIDENT}/guests`, { method: 'POST' });
  await app.press('Register guest');
  await app.see('Guest registered');
  const guests = Object.values(await service.world<Record<string, GuestAuthorization[]>>('guests')).flat();
  const [guest, ...others] = guests.filter(({ guestName }) => guestName === 'Omar Haddad');
  assert.equal(others.length, 0);
  assert.deepEqual(guest?.recurrence, {
    pattern: 'WEEKLY',
    daysOfWeek: ['SUNDAY', 'TUESDAY', 'THURSDAY', 'FRIDAY'],
    interval: 1,
  });
});

journey('A resident leaves an away notice and reads a document', async ({ app }) => {
  await app.signIn();
  await app.open('/my-home/away-notices');
  await app.press('Create away notice');
  await app.press(/^First day away/);
  await app.press(/, today/);
  await app.press('Next month');
  await app.press(/ 6, \d{4}/);
  await app.press('Done');
  await app.fill('Message', 'Visiting family');
  await app.press('Send notice');
  await app.see('Your property knows you’re away');
  await app.press('Done');
  await app.press(/– \w{3} 6, .*Visiting family/);
  await app.press('Remove notice');
  await app.press('Yes, remove it');
  await app.see("You don't have any away notices.");

  await app.open('/my-home/documents');
  await app.press(/^House rules/);
  await app.see(/Quiet hours are 10\sPM/);
});

journey('After a switch of home, the former home’s services and records are gone', async ({ app, service }) => {
  await openRentTab(app);
  await app.press('My Home', 'radio');
  await app.see('Resident lounge');
  assert.equal(await app.isSeen(/checklist/i), false);
  await app.press(/^Packages/);
  await app.see('Fern & Field');
  await app.goBack();

  await app.press(/^Your home/);
  await app.press(/^••• Juniper Row/);
  await app.press(/0190$/);
  await app.press('Send code');
  await app.see('Enter your code');
  await app.fill('Code', await lastCode(service));
  await app.press('Done');
  await app.press('My Home', 'radio');
  await app.see(/^Unit 3C/);
  for (const former of ['Resident lounge', 'Kitchen faucet', 'packages are waiting'])
    assert.equal(await app.isSeen(former), false);
  await app.press(/^Packages/);
  await app.see("You don't have any packages yet.");
  await app.goBack();
  await app.press(/^Maintenance/);
  await app.see('No requests made yet.');
  await app.open('/my-home/amenities/rooftop/review');
  await app.see('This amenity isn’t available');
});
