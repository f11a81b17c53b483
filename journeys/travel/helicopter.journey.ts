/*
 * Books, changes and cancels helicopter flights, and compares the screen with the partner's
 * bookings and the member's books. The first journey takes three passengers through the whole life
 * of a booking, on a phone set to Tokyo. The second spends a free flight from two pages at once.
 * Market changes come after a price or flight is on screen, so that the app has to notice them
 * when the member presses Book.
 */
import assert from 'node:assert/strict';
import { DAY_MS } from '../../core/src/services/time/durations.ts';
import type { BladeBooking } from '../../local-service/subsystems/blade/bookings.ts';
import type { Books } from '../../local-service/subsystems/books/types.ts';
import { ADA_ID, CORA_ID } from '../../local-service/subsystems/start/members.ts';
import { App } from '../lib/app.ts';
import type { ServiceControl } from '../lib/control.ts';
import { journey } from '../lib/journey.ts';

/**
 * The calendar day in UTC as YYYY-MM-DD, whatever the time zone of the machine: on May 3 in UTC,
 * 20 gives May 23.
 */
const inDays = (days: number) => new Date(Date.now() + days * DAY_MS).toISOString().slice(0, 10);

const BOOKINGS = '/travel/blade/bookings';
const CHANGES = '/travel/blade/changes';

/**
 * Gives empty lists while nothing is stored. The bookings aren't filtered by member, but the
 * entries are Ada's, so a journey signed in as someone else can't use them.
 */
async function readBooks(service: ServiceControl) {
  const bookings = (await service.world<BladeBooking[] | null>('blade-bookings')) ?? [];
  const entries = (await service.world<Record<string, Books> | null>('books'))?.[ADA_ID]?.entries ?? [];
  return { bookings, entries };
}

/**
 * A call names just what it changes; a field left out isn't sent at all.
 */
const setMarket = (app: App, market: { fareChange?: number; soldOutFlightId?: string }) =>
  fetch(`${app.url}/-/partner/helicopters/market`, {
    method: 'POST',
    headers: { 'Content-Type': 'application/json' },
    body: JSON.stringify(market),
  });

journey(
  'Three passengers fly to the airport: booked once though the answer was lost, changed under one key, and canceled',
  async ({ app, page, service }) => {
    await app.signIn();
    await app.open('/travel');
    await app.press('Helicopters', 'tab');
    await app.press(/^From/);
    await app.press(/^Manhattan/);
    await app.press(/^To/);
    await app.press(/^JFK Airport/);
    await app.press(/^Date/);
    await app.press('Next month');
    await app.press(/^\w+day, \w+ 10\b/);
    // From one passenger to three, which is more than the two that a Saver fare allows.
    await app.press('Increment');
    await app.press('Increment');
    await app.press('Search helicopters');
    await app.see('Manhattan to JFK Airport');
    await app.checkScreen('the flights');
    await app.press(/per seat/);
    assert.ok(await app.find('Saver fare unavailable, max 2 passengers').isDisabled());
    await app.checkScreen('the fares');
    await app.press('Select Flex fare');

    await app.press('Add details for passenger 1');
    await app.press('Ada Moreno');
    // Emptied on purpose, to see that a passenger can't be saved without a weight.
    await app.fill('Weight', '');
    await app.press('Save passenger');
    await app.see('Weight is required');
    await app.fill('Weight', '80');
    // Chosen for the first passenger alone. The booking must later show 80 in kilograms and the
    // other two weights in pounds.
    await app.press('kg');
    await app.checkScreen('a passenger');
    await app.press('Save passenger');
    await app.press('Add details for passenger 2');
    await app.press('Jonah Reyes');
    await app.fill('Weight', '170');
    await app.press('Save passenger');
    await app.press('Add details for passenger 3');
    // The same traveler is picked a second time to run into the rule on names. A new first name is
    // enough to get past it.
    await app.press('Jonah Reyes');
    await app.fill('Weight', '150');
    await app.press('Save passenger');
    await app.see('Another passenger already has this name. Each passenger must have a unique name.');
    await app.fill('First name', 'Mia');
    await app.press('Save passenger');
    await app.press('Car to the heliport', 'switch');
    await app.press('Zelk Cash', 'switch');
    // Pressed with the car switched on but no address given, which has to stop the booking.
    await app.press(/^Book for/);
    await app.see('Choose a pickup address');
    await app.press('Add address');
    await app.fill('Address for your car', '48 Alder Court, Brooklyn, NY 11201');
    await app.checkScreen('the address');
    await app.press('Save address');
    await app.press(/^I accept/, 'checkbox');
    await app.checkScreen('the review');

    // The review shows the old fare. The next press must only announce the new one, so there may
    // be no booking until it is pressed again.
    await setMarket(app, { fareChange: 10 });
    await app.press(/^Book for/);
    await app.see(/^The price changed from/);
    assert.equal((await readBooks(service)).bookings.length, 0);
    await app.press('Got it');

    const button = app.find(/^Book for/);
    // Reads the button as cents: “Book for $1,234.50” leaves 1234.50 and gives 123450. Rounding is
    // needed because a product such as 1.15 * 100 falls just short of 115.
    const due = Math.round(Number((await app.readButton(/^Book for/)).replace(/[^\d.]/g, '')) * 100);
    // One lost answer and a double click together: either could lead to a second booking, and
    // there must be one.
    await service.loseAnswer(BOOKINGS, { method: 'POST' });
    await button.dblclick();
    await app.see('You’re flying, Ada');
    await app.checkScreen('the confirmation');
    const { bookings, entries } = await readBooks(service);
    const [booking] = bookings;
    assert.equal(bookings.length, 1);
    assert.deepEqual(
      booking?.passengers.map(({ weight, weightUnit }) => [weight, weightUnit]),
      [
        [80, 'KILOGRAMS'],
        [170, 'POUNDS'],
        [150, 'POUNDS'],
      ],
    );
    // The button names what the card pays, so it is compared with the card's share of the first
    // entry and not with the whole price.
    assert.equal(entries.find(({ id }) => id === booking?.entryIds[0])?.spent.card?.cents, due);

    await app.press('View flight');
    await app.see('Booking confirmed');
    await app.reload();
    await app.see('Booking confirmed');
    await app.open(`/travel/trips/${booking?.tripId}`);
    await app.press(/West 30th Street|East 34th Street|Downtown/);
    await app.see('Booking confirmed');
    await app.checkScreen('the booking');
    // Without the fare of the booking, the member chooses one, and the quote needn't name it.
    await service.changeAnswer(`${BOOKINGS}/:orderId`, { fareClassId: null });
    await service.changeAnswer(`${BOOKINGS}/:orderId/change-quote`, { fareClass: null });
    await app.reload();
    await app.press('Change flight');
    await app.see('Choose a new flight');
    await app.press(/per seat/);
    await app.press('Select Flex fare');
    await app.see('Review your change');
    // The change under review has to survive a reload, with its flight and fare.
    await app.reload();
    await app.see('Review your change');
    await app.checkScreen('the change');
    const confirm = /^(Change for|Confirm change)/;
    // The first attempt is declined, and the second goes through with an answer that names neither
    // the order nor its status. The app has to show the update all the same.
    await service.refuse(CHANGES, { status: 402, code: 'CARD_DECLINED' }, { method: 'POST' });
    await app.press(confirm);
    // At the button, where it stays.
    await page.getByTestId('blade-change-checkout').getByText('Something went wrong. Please try again.').waitFor();
    await service.changeAnswer(CHANGES, { bladeOrderId: null, status: null }, { method: 'POST' });
    await app.press(confirm);
    await app.see('Your booking has been updated');
    const changes = (await service.requests('POST', CHANGES)).map(
      ({ body }) => body as { idempotencyKey: string; fareClassId?: string },
    );
    assert.equal(changes.length, 2);
    // The second attempt repeats the key of the first, so the service can tell that both mean the
    // same change.
    assert.equal(changes[1]?.idempotencyKey, changes[0]?.idempotencyKey);
    assert.equal(changes[0]?.fareClassId, 'flex');
    // The change must carry the passengers over as they were, units included.
    assert.deepEqual((await readBooks(service)).bookings[0]?.passengers[0]?.weightUnit, 'KILOGRAMS');

    await app.press(/See the payment details/);
    await app.press(/^(Change|Refund after a change) •/);
    await app.checkScreen('the payments');
    await app.press('Close');
    await app.press(/^Cancel flight/);
    await app.press('I understand that this can’t be undone', 'checkbox');
    await app.checkScreen('the refund');
    await app.press('Cancel flight');
    await app.see('Booking canceled');
    const after = await readBooks(service);
    // Taken from the booking as it stands after the change and the cancellation, not from the copy
    // read earlier.
    const ids = new Set(after.bookings[0]?.entryIds);
    // A refund is matched by the entry it refunds, and a charge by its own id. A charge of 900 and
    // a refund of -900 that points to it are both kept and add up to 0.
    const total = after.entries
      .filter(({ id, refundOf }) => ids.has(refundOf ?? id))
      .reduce((sum, { totalCents }) => sum + totalCents, 0);
    assert.equal(total, 0);

    // Old addresses of the booking must also tell that it is canceled: the confirmation says so,
    // and the page for changes offers only a way back.
    await app.open(`/travel/blade/confirmation?bladeOrderId=${booking?.orderId}`);
    await app.see('Your flight has been canceled.');
    await app.open(`/travel/blade/bookings/${booking?.orderId}/change`);
    await app.see('This flight can’t be changed anymore');
    await app.press('View booking');
    await app.see('Booking canceled');
  },
  { seconds: 300, phone: { timezoneId: 'Asia/Tokyo' } },
);

journey(
  'A free flight pays for the member’s own seat, once, and a flight that sells out can’t be booked',
  async ({ app, page, service }) => {
    await app.signIn(CORA_ID);
    // Opened by address, which skips the search form. The date is counted from today so that the
    // flight always lies ahead.
    await app.open(
      `/travel/blade/results?regionName=Manhattan&airport=EWR&direction=AIRPORT&date=${inDays(20)}&time=9:00&passengers=1`,
    );
    await app.press(/per seat/);
    await app.press('Select Flex fare');
    await app.press('Add details for passenger 1');
    await app.see('Your free flight is for you, so these details stay as they are.');
    await app.fill('Weight', '68');
    await app.press('kg');
    await app.checkScreen('the member’s own details');
    await app.press('Save passenger');
    await app.press(/^I accept/, 'checkbox');

    // The address of the page names the chosen flight, so exactly that one can be sold out under
    // the member's hands.
    const flightId = new URL(app.page.url()).searchParams.get('publishedFareId') ?? '';
    await setMarket(app, { soldOutFlightId: flightId });
    await app.press('Book for $0.00');
    await app.see('This flight is no longer available. Please choose another.');
    await app.press('Got it');
    await app.press('Choose another flight');
    // The passenger's details aren't entered again for the other flight, but the terms have to be
    // accepted anew.
    await app.press(/per seat/);
    await app.press('Select Flex fare');
    await app.press(/^I accept/, 'checkbox');
    // The same member prepares the same flight on a second page. Its button must show $0.00 before
    // the first page books, so that both pages count on the one credit.
    const other = new App(await page.context().newPage(), app.url);
    // Cuts the host off the current address and leaves the path with its query.
    await other.open(page.url().slice(app.url.length));
    await other.press('Add details for passenger 1');
    await other.fill('Weight', '68');
    await other.press('Save passenger');
    await other.press(/^I accept/, 'checkbox');
    await other.find('Book for $0.00').waitFor();
    await app.press('Book for $0.00');
    await app.see('You’re flying, Cora');
    await app.see(/^Total paid\s*\$0\.00$/);
    // The credit is gone by now, so this press must be turned down and not charge the card
    // unasked.
    await other.press('Book for $0.00');
    await other.see(/BLADE flight credit can’t pay for this booking anymore\./);
    await other.press('Got it');
    // The first digit after the dollar sign may not be zero, so the price is at least a dollar.
    // The switch for the credit must be gone as well.
    assert.match(await other.readButton(/^Book for/), /^Book for \$[1-9]/);
    assert.equal(await other.find(/credit/, 'switch').count(), 0);
    await other.page.close();
    const [booking] = (await service.world<BladeBooking[]>('blade-bookings')) ?? [];
    assert.deepEqual([booking?.hasFreeFlight, booking?.passengers[0]?.name], [true, 'Cora Lindqvist']);
    // The booking is for the flight chosen second, not for the one that sold out.
    assert.notEqual(booking?.flight.id, flightId);
  },
);
