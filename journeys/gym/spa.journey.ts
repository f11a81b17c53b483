/*
 * Books a spa treatment and checks that it is charged once, or not at all when someone else took
 * the time. One helper makes the same choices on every run up to the review screen, and the second
 * journey relies on that: two members who follow it reach the same practitioner and time and so
 * compete for it. What was booked and paid is read from the service afterwards.
 */
import assert from 'node:assert/strict';
import type { StoredAppointment } from '../../local-service/subsystems/spa/routes.ts';
import { CORA_ID } from '../../local-service/subsystems/start/members.ts';
import { App } from '../lib/app.ts';
import { journey } from '../lib/journey.ts';
import { PHONE } from '../lib/phone.ts';
import { amountOn, amountsCharged } from './purchases.ts';

const BOOK = '/fitness/spa-appointments';
const BOOK_BUTTON = /^Book for \$/;

/**
 * Finds day buttons by a label with a year in it, as in a date ending ", 20" and two more digits,
 * and leaves out disabled days. The locator is evaluated when it is used, so it follows the month
 * on screen.
 */
const openDays = ({ page }: App) => page.locator('[role=button][aria-label*=", 20"]:not([aria-disabled=true])');

/** A long massage with an extra, at the first time of next month when a certain practitioner is free. */
async function openReview(app: App) {
  await app.open('/fitness/equinox/spa');
  await app.press(/^Equinox Old Market/);
  await app.press(/^Deep tissue massage/);
  // The group narrows the search, since other therapist levels can offer the same length.
  await app.page.getByRole('group', { name: 'Master therapist' }).getByRole('button', { name: '80 min' }).click();
  await app.press(/^Hot stones/, 'switch');
  await app.press('Choose a time');
  await app.press('Next month');
  // Always the first open day, first practitioner and first time. Choosing differently per run
  // would remove the clash between the two phones below.
  await openDays(app).first().click();
  await app.press('Practitioner', 'combobox');
  await app.page.getByRole('option').first().click();
  await app.page.getByRole('group', { name: 'Time' }).getByRole('button').first().click();
  await app.press('Review');
  await app.see('Order summary');
}

journey('A treatment needs an address, and is booked once although the response is lost', async ({ app, service }) => {
  await app.signIn();
  // The member's home can't be found, so no address is filled in and the form has to ask for one.
  await service.refuse('/resident/unit', { status: 404, code: 'NOT_FOUND' }, { times: 'always' });
  await openReview(app);
  await app.press('I accept the cancellation policy', 'checkbox');
  await app.press(BOOK_BUTTON);
  await app.see('Please provide a valid mailing address.');
  // The missing address must stop the booking before a request is sent.
  assert.equal((await service.requests('POST', BOOK)).length, 0);
  await app.press('Add mailing address');
  await app.fill('Street address', '48 Alder Court');
  await app.fill('City', 'Brooklyn');
  await app.fill('State', 'new york');
  await app.fill('ZIP code', '11201');
  await app.press('Save');

  const amount = await amountOn(app, BOOK_BUTTON);
  await service.loseAnswer(BOOK, { method: 'POST' });
  // Pressed twice while the answer is lost; one appointment and one charge must remain.
  await app.findReady(BOOK_BUTTON).dblclick();
  await app.see('You’re booked');
  await app.see(amount);
  await app.press('Add to calendar');
  await app.see('Added to your calendar');
  assert.equal((await service.world<StoredAppointment[]>('spa-appointments')).length, 1);
  assert.deepEqual(await amountsCharged(service, /^The Spa/), [amount]);
  await app.open('/rewards/activity');
  await app.see(/^The Spa at Equinox/);
});

journey('A time that was just taken isn’t charged, and the member picks another', async ({ app, browser, service }) => {
  await app.signIn();
  await openReview(app);
  await app.press('I accept the cancellation policy', 'checkbox');

  // A separate browser context has its own cookies and storage, so the second member can sign in
  // without signing out the first.
  const otherPhone = await browser.newContext(PHONE);
  const other = new App(await otherPhone.newPage(), app.url);
  await other.signIn(CORA_ID);
  // The first phone is already at its review with this time chosen. The second one books it in the
  // meantime, so the first finds out only when it presses.
  await openReview(other);
  await other.press('I accept the cancellation policy', 'checkbox');
  await other.press(BOOK_BUTTON);
  await other.see('You’re booked');
  await otherPhone.close();

  await app.press(BOOK_BUTTON);
  await app.see('Someone just booked this time. Please choose another.');
  // The refusal has to come before the payment, so the first member's books show no charge.
  assert.deepEqual(await amountsCharged(service, /^The Spa/), []);
  // It was the practitioner's last one that day.
  await service.changeAnswer('/fitness/locations/:locationId/spa-practitioner-timeslots', {
    practitioners: [{ id: 'noa', name: 'Noa Lind', timeSlots: ['10:00'] }],
  });
  await app.press('Choose another time');
  await app.see(/has no times left on this day/);
  await service.clearFaults();
  // The index counts from 0, so this is the second open day. The faults are cleared first, because
  // this day needs the service's own times.
  await openDays(app).nth(1).click();
  await app.page.getByRole('group', { name: 'Time' }).getByRole('button').first().click();
  await app.press('Review');
  // What the member has accepted stays accepted.
  await app.press(BOOK_BUTTON);
  await app.see('You’re booked');
});
