/*
 * Books, changes and cancels a ride home alongside a restaurant check, once for a signed-in diner
 * and once for a guest. What the page shows is compared again and again with the rides that
 * haven't been canceled in the service, because a change can leave two cars on their way. The
 * first journey is one long chain: the second ride starts only after the first is cleared, and
 * paying must not hide an unresolved one.
 */
import assert from 'node:assert/strict';
import type { RideBooking } from '../../local-service/subsystems/rides/bookings.ts';
import { DEV_ID } from '../../local-service/subsystems/start/members.ts';
import type { ServiceControl } from '../lib/control.ts';
import { journey } from '../lib/journey.ts';

const BOOKINGS = '/lyft/concierge/bookings';
const BOOKING = '/public/lyft/concierge/bookings/:bookingId';

/** The cars that will come, by class. */
async function readCars(service: ServiceControl) {
  // The list may not exist before the first booking, which counts as no cars. Canceled rides stay
  // in it and are filtered out below.
  const rides = (await service.world<RideBooking[] | undefined>('rides')) ?? [];
  return rides.filter(({ canceledBy }) => !canceledBy).map(({ quote }) => quote.rideType);
}

journey(
  'A diner cancels a ride, adds and changes another one, pays, and finds it again with a single car coming',
  async ({ app, page, service }) => {
    await app.signIn(DEV_ID);
    await app.press(/^Sora Table/);
    await app.press('Enter your table number');
    await app.fill('Table number', '7');
    await app.press('Connect');
    await app.press('See your check');

    async function addRide() {
      await app.press('Add a ride');
      await app.press(/Home/, 'radio');
      await app.see(/^Car will arrive in/);
      await app.checkScreen('the ride form');
      // A double click must still order a single car, which the count below confirms.
      await app.findReady('Add ride').dblclick();
      await app.see('Scheduled');
      assert.deepEqual(await readCars(service), ['lyft']);
    }
    await addRide();

    const reason = 'Our ride partner is busy. Please try again.';
    // Only the first attempt to cancel is refused, and the service's own reason has to reach the
    // diner. The second press then succeeds.
    await service.refuse(`${BOOKING}/cancel`, {
      status: 409,
      code: 'BUSY',
      message: reason,
      humanReadableMessage: true,
    });
    await app.press('cancel ride');
    await app.see(/Issue canceling your ride\s+Our ride partner is busy/);
    await app.press('cancel ride');
    await app.see('Ride was canceled');
    assert.deepEqual(await readCars(service), []);
    await app.press('clear booking');
    await app.see('Add a ride');
    // The former ride is forgotten half a second later. Nobody books the next one in that.
    await page.waitForTimeout(1000);

    await addRide();
    await app.press('Edit ride');
    await app.press(/^Standard/);
    await app.press(/^XL/, 'radio');
    await app.checkScreen('the cars');
    await app.press('Confirm');
    // Changing the car books the new ride and cancels the former one. Here the booking succeeds
    // without an answer and the cancellation is refused, so both the lyft and the lyft_plus are
    // coming and the diner has to be warned.
    await service.loseAnswer(BOOKINGS, { method: 'POST' });
    await service.refuse(
      BOOKING,
      { status: 409, code: 'BUSY', message: reason, humanReadableMessage: true },
      { method: 'DELETE' },
    );
    await app.press('Update ride');
    await app.see('Cancel the ride home, or two cars will come.');
    assert.deepEqual(await readCars(service), ['lyft', 'lyft_plus']);
    await app.checkScreen('the earlier ride');

    await app.press(/^Pay \$/);
    await app.see('Thanks for dining at Sora Table');
    // The warning has to outlast the payment, because the second car is still on its way.
    await app.see('Cancel the ride home, or two cars will come.');
    await app.press('Done');
    await app.press(/^(Ride requested|Driver)/);
    // This time the cancellation is carried out and only its answer is lost. The warning must go
    // all the same, with one car left.
    await service.loseAnswer(BOOKING, { method: 'DELETE' });
    await app.press('Cancel earlier ride');
    await app.seeNoMore('Cancel the ride home, or two cars will come.');
    assert.deepEqual(await readCars(service), ['lyft_plus']);
  },
  { seconds: 240 },
);

journey(
  'A guest books a ride with their check, finds it again after a reload, and removes it',
  async ({ app, service }) => {
    // Used twice: the second call loads the check afresh, and the booking has to be found again
    // without a sign-in.
    const openCheck = async () => {
      await app.open('/guest-checkout/sora-table?checkNumber=2211');
      await app.press('View check');
    };
    await openCheck();
    await app.press('Add a ride');
    await app.press('Search destination');
    await app.fill('Destination', '200 main');
    await app.press(/^200 Main Street/);
    await app.see(/^Car will arrive in/);
    await app.fill('First name', 'Gil');
    // Pressed too early on purpose, with the last name still empty. Nothing may be booked until
    // the form is complete.
    await app.press('Add ride');
    await app.see('Last name is required');
    await app.fill('Last name', 'Stone');
    await app.fill('Phone number', '212 555 0188');
    await app.press('Add ride');
    await app.see('Scheduled');
    await openCheck();
    await app.see('Scheduled');
    assert.deepEqual(await readCars(service), ['lyft']);

    // A name that was typed and not sent isn't the passenger's.
    await app.press('Edit ride');
    await app.fill('First name', 'Noor');
    await app.page.keyboard.press('Escape');
    await app.seeNoMore('Who’s riding?');
    await app.press('Edit ride');
    assert.equal(await app.find('First name', 'textbox').inputValue(), 'Gil');
    await app.press('Remove ride');
    await app.see('Remove your ride?');
    // The button behind the question has the same name as the one that confirms it, so the last
    // match is taken.
    await app.find('Remove ride').last().click();
    await app.see('Add a ride');
    assert.deepEqual(await readCars(service), []);
  },
);
