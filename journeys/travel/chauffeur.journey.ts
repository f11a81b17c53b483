/*
 * Books chauffeur rides and checks that the screen, the partner's rides and the member's books
 * agree. Four journeys cover a lost answer, a price change with a refund, a reload in the middle
 * of a booking, and a partner that turns rides down. The helpers choose a place and a pickup time
 * on screen, act as the partner, and read the rides with their ledger entries. Faults are set
 * before a booking is pressed and cleared once the app should find out the truth.
 */
import assert from 'node:assert/strict';
import { parseInTimezone } from '../../core/src/services/time/date-time.ts';
import { DAY_MS } from '../../core/src/services/time/durations.ts';
import type { ChauffeurBooking } from '../../local-service/subsystems/blacklane/bookings.ts';
import type { Books } from '../../local-service/subsystems/books/types.ts';
import { ADA_ID } from '../../local-service/subsystems/start/members.ts';
import { App } from '../lib/app.ts';
import type { ServiceControl } from '../lib/control.ts';
import { journey } from '../lib/journey.ts';

const BOOKINGS = '/travel/blacklane/bookings';
const NEW_YORK = 'America/New_York';

/**
 * Plays the partner's side: dispatch moves a ride along or ends it, and market sets prices and
 * whether rides are turned down.
 */
const askPartner = (app: App, path: string, body: object) =>
  fetch(`${app.url}/-/partner/chauffeurs/${path}`, {
    method: 'POST',
    headers: { 'Content-Type': 'application/json' },
    body: JSON.stringify(body),
  });

/**
 * Before the first booking the service may hold nothing under these names, which gives empty lists
 * here. The entries are Ada's, and only those that mention Blacklane, so a redeemed credit doesn't
 * disturb the sums.
 */
async function readRides(service: ServiceControl) {
  const rides = (await service.world<ChauffeurBooking[] | null>('blacklane')) ?? [];
  const entries = (await service.world<Record<string, Books> | null>('books'))?.[ADA_ID]?.entries ?? [];
  return { rides, entries: entries.filter(({ description }) => description.includes('Blacklane')) };
}

/**
 * The field becomes part of a pattern, which works because neither of its two names has a
 * character that is special there. The suggestion must be pressed after typing, as that is what
 * chooses the place.
 */
async function choosePlace(app: App, field: 'Pickup' | 'Drop-off', typed: string, place: RegExp) {
  await app.press(new RegExp(`^${field} Address`));
  await app.fill(field, typed);
  await app.press(place);
}

/** 5 PM in two days, on the clocks in New York. Gives the instant. */
async function choosePickupTime(app: App): Promise<string> {
  // The day is counted in New York. A phone in Berlin can already be on the next date and would
  // pick another day.
  const now = parseInTimezone(new Date(), NEW_YORK);
  const day = parseInTimezone(new Date(now.getTime() + 2 * DAY_MS), NEW_YORK);
  const dialog = app.page.getByRole('dialog');
  const choose = (column: string, name: string) =>
    dialog.getByRole('radiogroup', { name: column }).getByRole('radio', { name, exact: true }).click();
  await app.press(/^Pickup time/);
  // The calendar opens on the day of the earliest pickup, which is a multiple of five minutes.
  const step = 5 * 60_000;
  // Half an hour from now, rounded up to five minutes: the six added steps are 30 minutes, so
  // 12:02 gives 12:35.
  const earliest = parseInTimezone(new Date(Math.ceil(now.getTime() / step + 6) * step), NEW_YORK);
  // At noon on May 30 the calendar opens on May while the day is June 1, so one step forward is
  // needed. Late on May 31 the earliest pickup is already in June, and no step is needed.
  if (day.getMonth() !== earliest.getMonth()) await dialog.getByRole('button', { name: 'Next month' }).click();
  await dialog.getByRole('button', { name: day.format('MMMM D, YYYY') }).click();
  await choose('AM or PM', 'PM');
  await choose('Hour', '5');
  await choose('Minute', '00');
  await app.press('Done');
  // 17:00 is read as New York time and given in UTC, which is 21:00 in summer and 22:00 in winter.
  return parseInTimezone(`${day.format('YYYY-MM-DD')} 17:00`, NEW_YORK).toISOString();
}

journey(
  'From a phone in Berlin, a member books one car in New York although the answer is lost, and follows the ride',
  async ({ app, page, service }) => {
    await app.signIn();
    await app.press('Travel', 'tab');
    await app.press('Chauffeur', 'tab');
    await app.press('See cars');
    await app.see('Enter a pickup location');
    await choosePlace(app, 'Pickup', '48 ald', /^48 Alder Court/);
    await choosePlace(app, 'Drop-off', 'jfk', /^John F\. Kennedy/);
    const departAt = await choosePickupTime(app);
    await app.press('See cars');

    await app.see(/^48 Alder Court/);
    await app.reload();
    await app.press(/^Business Van/, 'radio');
    await app.press('Zelk Cash', 'switch');
    await app.press(/terms and conditions/, 'checkbox');

    // A second page in the same context shares the sign-in. It spends Zelk Cash while the checkout
    // still counts on the old balance, so the first press on Book has to announce the smaller
    // amount and not charge.
    const other = new App(await page.context().newPage(), app.url);
    await other.open('/rewards?tab=Credits');
    await other.press('Redeem: $10 Walgreens credit');
    await other.press('Redeem $10.00');
    await other.see('Successfully redeemed!');
    await other.page.close();
    await app.press(/^Book for/);
    await app.see(/Zelk Cash can now pay up to \$5\.00\./);
    await app.press('Got it');
    await app.see('$5.00 off this ride');
    // Read after the credit has been corrected, for comparison with what the card is charged.
    const total = await app.readButton(/^Book for/);

    // The chauffeur cancels before the app finds out that the ride was booked.
    await service.loseAnswer(BOOKINGS, { method: 'POST', times: 'always' });
    // With the POST answers lost and the look-ups dropped, the app can't tell whether it has a
    // ride. The partner cancels in that gap, and only then are the faults cleared, so the first
    // thing the app learns is the cancellation.
    await service.drop(BOOKINGS, { method: 'GET', times: 'always' });
    await app.press(/^Book for/);
    await app.see('This may still be going through');
    await app.press('Got it');
    await askPartner(app, 'dispatch', { action: 'cancel' });
    await service.clearFaults();
    await app.see('Your booking was canceled');

    // All of them, so that only the look-up finds the booking.
    await service.loseAnswer(BOOKINGS, { method: 'POST', times: 10 });
    await app.findReady(/^Book for/).dblclick();
    await app.press('View ride');
    await app.see('Your ride is confirmed');

    const { rides, entries } = await readRides(service);
    // The first ride is the one the chauffeur canceled, the second comes from the double click,
    // and there must be no third. Both keep the New York pickup time although the phone is set to
    // Berlin.
    assert.deepEqual(
      rides.map(({ pickupAt, rideType, canceled }) => [new Date(pickupAt).toISOString(), rideType, canceled?.by]),
      [
        [departAt, 'business_van', 'driver'],
        [departAt, 'business_van', undefined],
      ],
    );
    // The ride names its ledger entry. Zelk Cash pays 5_00 cents, the $5.00 shown at checkout, and
    // the card pays the rest: 12345 cents would have to appear on the button as $123.45.
    const spent = entries.find(({ id }) => id === rides[1]?.entryId)?.spent;
    const cents = spent?.card?.cents ?? 0;
    assert.equal(spent?.zelkCashCents, 5_00);
    assert.ok(total.includes(`$${(cents / 100).toFixed(2)}`), `${total} is charged as ${cents}`);

    // Each call moves the ride one stage on, so the texts have to stay in this order.
    for (const text of ['Your chauffeur is on the way', 'Your chauffeur has arrived', 'Ride in progress']) {
      await askPartner(app, 'dispatch', { action: 'advance' });
      await app.reload();
      await app.see(text);
    }
  },
  { phone: { timezoneId: 'Europe/Berlin' } },
);

journey(
  'A ride by the hour is booked at its new price, and a cancellation refunds all of it',
  async ({ app, service }) => {
    await app.signIn();
    // Whoever was logged out in the middle of a booking arrives here without the ride, and without the search beneath.
    await app.open('/travel/blacklane/checkout');
    await app.press('Change your search');
    await app.press('By the hour', 'radio');
    // The failure shows at “See cars” and not when the place is chosen. Pressing again after the
    // faults are cleared must work without entering anything anew.
    await service.refuse('/public/places/details/:placeId', { status: 503, code: 'DOWN' }, { times: 'always' });
    await choosePlace(app, 'Pickup', 'jfk', /^John F\. Kennedy/);
    await choosePickupTime(app);
    await app.press('See cars');
    await app.see('Something went wrong. Please try again.');
    await service.clearFaults();
    await app.press('See cars');
    await app.press(/^Add your flight/);
    await app.press('Enter a flight number');
    await app.fill('Flight number', 'UA 1234');
    await app.press('Save flight');
    await app.press(/terms and conditions/, 'checkbox');

    // The service may not say how a ride was paid.
    await service.changeAnswer('/travel/blacklane/*', { payment: null });
    // Changed while the checkout shows the old price. The first press may only announce the new
    // one, which the empty list of rides confirms; the second press books.
    await askPartner(app, 'market', { percent: 110 });
    await app.press(/^Book for/);
    await app.see(/^Business Class now costs/);
    assert.equal((await readRides(service)).rides.length, 0);
    await app.press('Got it');
    await app.press(/^Book for/);
    await app.press('View ride');
    await app.see('Your ride is confirmed');
    const [ride] = (await readRides(service)).rides;
    // “UA 1234” was typed as one text and reaches the partner as a carrier and a number.
    assert.deepEqual(ride?.request.bookingDetails, { airlineCode: 'UA', flightNumber: '1234' });

    // Looked up inside the dialog, because the button on the page beneath has the same name.
    const confirm = () => app.page.getByRole('dialog').getByRole('button', { name: 'Cancel ride' }).click();
    await app.press('Cancel ride');
    await app.see('If you cancel now, you’ll get a full refund.');
    // Kept so that the clock can be put back to a time when the full refund still applies.
    const booked = await service.now();
    // The dialog has promised a full refund, but 23 hours before pickup only a part is due.
    // Confirming must therefore cancel nothing and ask again with the new terms.
    await service.setClock(new Date((ride?.pickupAt ?? 0) - 23 * 60 * 60_000));
    await confirm();
    await app.see('What you’d get back has changed. Please review it and try again.');
    await app.press('Cancel ride');
    await app.see('If you cancel now, you’ll get a partial refund.');
    await app.press('Keep it');
    await service.setClock(booked);
    // The page still holds the partial refund, so it's loaded again after the clock goes back.
    await app.reload();
    await app.press('Cancel ride');
    await confirm();
    await app.see('You canceled this ride');
    const totals = (await readRides(service)).entries.map(({ totalCents }) => totalCents);
    // One charge and one refund of the same size, in that order, so the ride costs nothing in the
    // end.
    assert.deepEqual(totals, [ride?.priceCents, -(ride?.priceCents ?? 0)]);

    await app.open(`/travel/blacklane/confirmation?bookingId=${ride?.id}`);
    await app.see('Your ride has been canceled.');

    // The sample ride of development builds doesn't exist here.
    await app.open('/travel/blacklane/PLACEHOLDER_BOOKING_ID');
    await app.see('We couldn’t find this ride');
  },
);

journey(
  'A checkout that was reloaded says that the ride is booked, and asks before it books another',
  async ({ app, service }) => {
    await app.signIn();
    await app.open('/travel');
    await app.press('Chauffeur', 'tab');
    await app.press('By the hour', 'radio');
    await choosePlace(app, 'Pickup', 'jfk', /^John F\. Kennedy/);
    await choosePickupTime(app);
    await app.press('See cars');
    await app.press(/terms and conditions/, 'checkbox');
    // The ride is booked, but neither the answer nor a look-up can tell the app, so the reload
    // happens with the outcome still open.
    await service.loseAnswer(BOOKINGS, { method: 'POST', times: 'always' });
    await service.drop(BOOKINGS, { method: 'GET', times: 'always' });
    await app.press(/^Book for/);
    await app.see('This may still be going through');

    await service.clearFaults();
    // The search is held back over the reload, so the news about the booking has to appear without
    // waiting for the cars. It must still be there once they have loaded.
    await service.hold('/travel/blacklane/search');
    await app.reload();
    await app.see('Your booking went through');
    await service.clearFaults();
    await app.press(/terms and conditions/, 'checkbox');
    await app.see('Your booking went through');
    // This press must bring up the earlier booking and not make another, which the count of one
    // confirms.
    await app.press(/^Book for/);
    await app.see('Your earlier attempt went through');
    assert.equal((await readRides(service)).rides.length, 1);
  },
);

journey('A ride that the partner can’t book costs nothing and is never called canceled', async ({ app, service }) => {
  await app.signIn();
  await app.open('/travel');
  await app.press('Chauffeur', 'tab');
  await app.press('By the hour', 'radio');
  await choosePlace(app, 'Pickup', 'jfk', /^John F\. Kennedy/);
  await choosePickupTime(app);
  await app.press('See cars');
  await app.press(/terms and conditions/, 'checkbox');
  // Turned down at once: the member hears of it as the answer to the booking itself.
  await askPartner(app, 'market', { rejectsRides: true });
  await app.press(/^Book for/);
  await app.see('We couldn’t complete this booking. You won’t be charged.');

  await askPartner(app, 'market', { rejectsRides: false });
  // The partner takes this ride at first. The look-up keeps saying that it's processing, which
  // holds the page at “Confirming your booking” until the partner has rejected the ride and the
  // faults are cleared.
  await service.changeAnswer(`${BOOKINGS}/:bookingId`, { bookingStatus: 'processing' }, { times: 'always' });
  await app.press(/^Book for/);
  await app.see('Confirming your booking');
  await askPartner(app, 'dispatch', { action: 'reject' });
  await service.clearFaults();
  await app.see('Booking failed');

  const { rides, entries } = await readRides(service);
  // Both attempts stay on record as rejected rides, and whatever was charged for them has to add
  // up to zero with its refunds.
  assert.deepEqual(
    rides.map(({ isRejected }) => isRejected),
    [true, true],
  );
  assert.equal(
    entries.reduce((sum, { totalCents }) => sum + totalCents, 0),
    0,
  );
  await app.open(`/travel/trips/${rides[0]?.tripId}`);
  await app.press('Itinerary', 'tab');
  await app.see('Couldn’t be booked');
  // Checked after the right text has appeared, so that a page still loading can't make it pass.
  assert.equal(await app.isSeen('Canceled'), false);
  await app.open(`/travel/blacklane/${rides[1]?.id}`);
  await app.see('We couldn’t complete this booking. You got a full refund.');
  assert.equal(await app.isSeen('Cancel ride'), false);
});
