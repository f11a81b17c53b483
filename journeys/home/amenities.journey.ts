import assert from 'node:assert/strict';
import type { StoredBooking } from '../../local-service/subsystems/amenities/routes.ts';
import { App } from '../lib/app.ts';
import type { ServiceControl } from '../lib/control.ts';
import { journey } from '../lib/journey.ts';
import { PHONE } from '../lib/phone.ts';
import { openRentTab } from './steps.ts';

const BOOK = '/amenity-bookings';
const madeInApp = async (service: ServiceControl) =>
  (await service.world<StoredBooking[]>('amenity-bookings')).filter(({ idempotencyKey }) => idempotencyKey);

async function reviewFirstFreeTime(app: App) {
  await app.open('/my-home/amenities/elevator');
  await app.press('Continue');
  await app.see('Complete booking');
}

journey(
  'An amenity is booked once although the response is lost, and canceling asks first',
  async ({ app, service }) => {
    await openRentTab(app);
    await app.press('My Home', 'radio');
    await app.press(/^Amenities/);
    await app.press(/^Rooftop terrace.*skyline/);
    await app.press('Continue');
    await service.loseAnswer(BOOK, { method: 'POST' });
    await app.findReady('Complete booking').dblclick();
    await app.see('You’re booked');
    await app.press('Done');
    await app.see('Resident services');
    assert.equal((await madeInApp(service)).length, 1);

    await app.press(/^Amenities/);
    await app.press(/^Rooftop terrace.*Approved/);
    await app.press('Cancel reservation');
    await app.press('Keep it');
    await app.seeNoMore('Cancel this reservation?');
    assert.equal((await madeInApp(service))[0]?.status, 'APPROVED');
    await app.press('Cancel reservation');
    await app.press('Yes, cancel it');
    await app.find(/^Rooftop terrace.*Canceled/).waitFor();
  },
);

journey(
  'A time that was just taken is refused, and no other is booked in its place',
  async ({ app, browser, service }) => {
    await app.signIn();
    await reviewFirstFreeTime(app);
    const otherPhone = await browser.newContext(PHONE);
    const other = new App(await otherPhone.newPage(), app.url);
    await other.signIn();
    await reviewFirstFreeTime(other);
    await other.press('Complete booking');
    await other.see('Waiting for approval');
    await otherPhone.close();

    await app.press('Complete booking');
    await app.see('Someone just booked this time. Please choose another.');
    await app.press('Choose another time');
    await app.see('You’ve already booked this time.');
    assert.ok(await app.find('Continue').isDisabled());
    assert.equal((await madeInApp(service)).length, 1);
  },
);

journey(
  'From Tokyo, a time after midnight is booked on the building’s clock',
  async ({ app, page, service }) => {
    await app.signIn();
    await app.open('/my-home/amenities/lounge');
    await app.see(/^Start time \(E[SD]T\)/);
    await app.press(/^Date/);
    await app.see('Choose a date');
    // Until two in the morning, the calendar opens on the evening before, which may be another month's.
    if (!(await app.find(/, today/).isVisible())) await app.press('Next month');
    await app.press(/, today/);
    await page.getByText(/^1:00\sAM \w{3}$/).click();
    await app.seeNoMore('2 hrs');
    await app.press('Continue');
    await app.press('Complete booking');
    await app.see('You’re booked');
    await app.see(/^1:00\sAM .*E[SD]T$/);
    await page.goBack();
    await app.seeNoMore(/^1:00\sAM/);
    assert.equal(await app.isSeen('Continue'), false);
    const [booking] = await madeInApp(service);
    assert.equal(
      new Date(booking?.startsAt ?? '').toLocaleTimeString('en-GB', { timeZone: 'America/New_York' }),
      '01:00:00',
    );
  },
  { phone: { timezoneId: 'Asia/Tokyo' } },
);

journey('Spots at an event are booked until none are left', async ({ app, service }) => {
  await app.signIn();
  await app.open('/my-home/amenities');
  await app.press(/^Movie night/);
  await app.press(/^Front-row sofa.*2 spots left/, 'radio');
  await app.press('Increment');
  await app.press('Continue');
  await app.press('Complete booking');
  await app.press('View my reservations');
  await app.press(/^Movie night.*included\.$/);
  assert.ok(await app.find(/^Front-row sofa.*Full/, 'radio').isDisabled());
  assert.deepEqual(
    (await madeInApp(service)).map(({ guests }) => guests),
    [2],
  );
});
