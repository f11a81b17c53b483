import assert from 'node:assert/strict';
import type { RideBooking } from '../../local-service/subsystems/rides/bookings.ts';
import { amountOn, amountsCharged } from '../gym/purchases.ts';
import type { ServiceControl } from '../lib/control.ts';
import { journey } from '../lib/journey.ts';
import { enterAda } from '../shell/member.ts';

const INVITATION = '/rides/invitation/LINA-7K2F';

const ridesOf = async (service: ServiceControl) => (await service.world<RideBooking[] | null>('rides')) ?? [];

journey('A guest signs in to an invitation, and one car comes although the response is lost', async (tools) => {
  const { app, service } = tools;
  await app.open('/neighborhood/rideshare');
  await app.see('Sign in to see your Lyft account status');

  await app.open(INVITATION);
  await app.see('Sign in to accept your ride');
  await app.see('$5 off your ride');
  await app.press('Sign in');
  await enterAda(app);
  await app.see('Reservation at Osteria Lina');
  await app.arriveAt(INVITATION);

  // What was chosen is still there after other prices came, and after a visit elsewhere.
  await app.press(/^Wait & Save/, 'radio');
  await app.press('Ride now');
  await app.press('Back');
  await app.see('Hello, Ada');
  await app.page.evaluate((path) => {
    history.pushState(null, '', path);
    dispatchEvent(new PopStateEvent('popstate'));
  }, INVITATION);
  await app
    .find(/^Wait & Save/, 'radio')
    .and(app.page.locator('[aria-checked=true]'))
    .waitFor();
  await app.see('Pick up now');

  const amount = await amountOn(app, /^Book for/);
  await service.loseAnswer('/lyft/concierge/bookings');
  await app.findReady(/^Book for/).dblclick();
  await app.see('Ride requested');
  assert.equal((await ridesOf(service)).length, 1);
  assert.equal((await amountsCharged(service, /^Lyft ride$/)).at(-1), amount);

  await app.open(INVITATION);
  await app.see('Your ride');
});

journey('An invitation for a car right away books one for now', async ({ app, service }) => {
  await app.signIn();
  await app.open('/rides/invitation/SORA-9H6W');
  await app.press(/Where to\?/);
  await app.press(/48 Alder Court/);
  await app.press('Confirm pickup');
  await app.press('Book for free');
  await app.see('Ride requested');
  assert.deepEqual(
    (await ridesOf(service)).map(({ quote }) => quote.pickupTimeMs),
    [undefined],
  );
});

journey('A chauffeur to the airport gets the airline and the flight', async ({ app, service }) => {
  await app.signIn();
  await app.open('/rides/invitation/LARKIN-4M9C');
  await app.press(/Where to\?/);
  await app.fill('Destination', 'JFK');
  await app.press(/^John F\. Kennedy/);
  await app.press('Confirm pickup');
  await app.see('Choose your car');
  await app.fill('Flight number (optional)', '44');
  await app.press(/^Book for/);
  await app.see('Enter your flight number with its airline, like UA 1234');
  await app.fill('Flight number (optional)', 'dl 0044');
  await app.press(/^Book for/);
  // The form's title begins with "Your ride" as well.
  await app.find('Done').waitFor();
  const [booking] = await service.requests('POST', '/blacklane/bookings');
  const { bookingDetails } = (booking?.body ?? {}) as { bookingDetails?: object };
  assert.deepEqual(bookingDetails, { airlineCode: 'DL', flightNumber: '44' });
});
