import assert from 'node:assert/strict';
import type { Locator } from 'playwright-core';
import { openDeveloperOptions } from '../developer/steps.ts';
import { journey } from '../lib/journey.ts';
import { acceptTerms, findOpenClass, freeSeats, openClass, readBookings } from './booking-steps.ts';

const ACCOUNT = '/fitness/brands/:brand/account';

journey(
  'A bike is chosen by keyboard, booked through a linked account, and changed until it is too late',
  async (tools) => {
    const { app, page, service } = tools;
    const partner = page.frameLocator('iframe');
    await app.signIn();
    const ride = await findOpenClass(
      service,
      'soulcycle',
      ({ openSpots, isVelloraClass }) => openSpots > 4 && !isVelloraClass,
    );
    await openClass(app, ride);
    await app.press('Book');
    await freeSeats(app).first().focus();
    await page.keyboard.press('ArrowDown');
    await page.keyboard.press('Space');
    await page.getByRole('radio', { checked: true }).waitFor();

    // An answer to a sign-in that this app didn't start links nothing.
    await app.press('Continue');
    await partner.getByText('Simulate', { exact: true }).click();
    await partner.getByRole('link', { name: 'Answer to another sign-in' }).click();
    await app.see('We couldn’t link your SoulCycle account. Please try again.');
    assert.deepEqual(await service.requests('POST', ACCOUNT), []);

    await app.press('Continue');
    await partner.getByRole('link', { name: 'Sign in and link' }).click();
    // Going on doesn't wait until the account has been read again.
    await app.find('Accept and continue').waitFor();
    await service.delay(ACCOUNT, 3000, { method: 'GET' });
    await app.press('Accept and continue');
    await app.press('Continue');

    await acceptTerms(app);
    await service.refuse('/fitness/v2/bookings', { status: 409, code: 'REQUESTED_SEAT_TAKEN' }, { method: 'POST' });
    await app.press(/^Book for/);
    await app.see('That spot was just taken');
    assert.deepEqual(await readBookings(service), []);
    await app.press('Change spot');
    await freeSeats(app).last().click();
    await app.press('Continue');
    // The terms are still accepted.
    await app.press(/^Book for/);
    await app.see('You’re booked');
    const [booked] = await readBookings(service);
    await app.press('Done');

    // The brand's list offers the class no second time.
    await app.open('/fitness/partners/soulcycle');
    const day = new Date(`${ride.startDateTime.slice(0, 10)}T12:00Z`);
    await app.press(new RegExp(day.toLocaleDateString('en-US', { month: 'short', day: 'numeric', timeZone: 'UTC' })));
    await app.press(`View ${ride.title}`);
    await app.find('Manage booking').waitFor();

    const changeSpot = async (seat: Locator) => {
      await app.see('Change your spot');
      await seat.click();
      await app.press('Change my spot');
      await app.see('Your spot is changed');
      const [changed, ...others] = await readBookings(service);
      assert.equal(others.length, 0);
      await app.press('Done');
      return changed?.seat?.id;
    };
    await openClass(app, ride);
    await app.press('Manage booking');
    await app.press('Change spot');
    await service.loseAnswer('/fitness/v2/bookings/:bookingId/seat');
    const changedTo = await changeSpot(freeSeats(app).first());
    assert.notEqual(changedTo, booked?.seat?.id);

    // The older way to the room names only the class.
    await openDeveloperOptions(app);
    await app.press('Screens', 'tab');
    await app.fill('Search screens', 'ChangeBike');
    await app.press('ChangeBike');
    await app.press('Add Params');
    await app.fill('Params of ChangeBike', JSON.stringify({ zelkClassId: ride.zelkClassId }));
    await app.press('Navigate');
    assert.notEqual(await changeSpot(freeSeats(app).last()), changedTo);

    await openClass(app, ride);
    await app.press('Manage booking');
    await app.press('Cancel class');
    await service.setClock(new Date(ride.cancelBy.getTime() + 60_000));
    await app.press('Cancel booking');
    await app.see('It’s too late to change or cancel this class.');
    assert.equal((await readBookings(service)).length, 1);
  },
  { seconds: 240 },
);
