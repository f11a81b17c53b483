import assert from 'node:assert/strict';
import { distanceKm } from '../../local-service/subsystems/town/geo.ts';
import { getMerchant } from '../../local-service/subsystems/town/merchants.ts';
import { openCheck, pauseKitchen } from '../dining/steps.ts';
import { journey } from '../lib/journey.ts';
import { BOOKINGS, chooseHome, dispatch, dragPickup, readRides } from './steps.ts';

journey(
  'A diner moves the pickup, books one car although the answer is lost, pays, and follows the ride',
  async ({ app, service, page }) => {
    await app.signIn();
    await pauseKitchen(app);
    await openCheck(app);
    await chooseHome(app);
    await app.checkScreen('the pickup pin');
    await dragPickup(app);
    await app.press('Confirm pickup');
    await app.see('Choose your car');
    // Moved once more, it stays within reach of the restaurant.
    await app.press(/^Destination/);
    await app.press(/48 Alder Court/);
    await dragPickup(app);
    await app.press('Confirm pickup');
    await app.see('Choose your car');
    await app.see('Complimentary ride by');
    await app.checkScreen('the ride form');
    await app.press(/^Priority/, 'radio');
    const price = await page.getByTestId('lyft-ride-sheet').getByText('Ride total').locator('..').textContent();

    const before = (await readRides(service)).charged.length;
    await service.loseAnswer(BOOKINGS, { method: 'POST', times: 3 });
    await app.press('Call ride');
    // Found out by itself. The form closes, so that nobody orders again.
    await app.see('Scheduled');
    const { rides, charged } = await readRides(service);
    assert.equal(rides.length, 1);
    const { latitude, longitude } = getMerchant('osteria-lina');
    const moved = rides[0] ? distanceKm(rides[0].pickup, { latitude, longitude }) : 0;
    assert.ok(moved > 0.05 && moved < 0.15, `The pickup was moved by ${moved} km`);
    assert.equal(charged.length, before + 1);
    const cents = charged.at(-1) ?? 0;
    assert.ok(price?.endsWith(`$${(cents / 100).toFixed(2)}`), `${price} is charged as ${cents}`);

    // As on another phone: the service knows the ride.
    await page.evaluate(() => localStorage.removeItem('zelk\\rides.check.order-1042'));
    await app.reload();
    await app.see('Scheduled');
    assert.equal(await app.isSeen('Get a ride'), false);

    // The receipt shows the ride although the connection goes down right after the payment.
    app.expectError(/ERR_INTERNET_DISCONNECTED/);
    await page.route(/\/payment$/, async (route) => {
      const response = await route.fetch();
      await page.context().setOffline(true);
      await route.fulfill({ response });
    });
    await app.press(/^Pay \$/);
    await app.see('Thanks for dining at Osteria Lina');
    await page.getByTestId('dining-confirmation').getByText('Your ride').waitFor();
    await page.context().setOffline(false);
    await app.see('Ride requested');
    await dispatch(app, 'advance');
    await app.see(/^Driver arriving in/);
    await app.find(/^Call driver/).waitFor();
    await app.checkScreen('the driver on the way');
    await dispatch(app, 'advance');
    await app.see('Your driver has arrived');
    await dispatch(app, 'advance');
    await app.see('Ride in progress');
    await dispatch(app, 'advance');
    await app.see('Your ride was completed');
  },
  { seconds: 240 },
);

journey(
  'Failures keep the form: no address under the pin, no cars, a fare that ran out, a lapsed pickup time',
  async ({ app, service, page }) => {
    app.expectError(/reverse-geocode|fare-estimates|bookings/);
    await app.signIn();
    await pauseKitchen(app);
    // What the ride partner knows of the member comes while they fill in the form, and takes nothing away.
    await service.hold('/lyft/concierge/preferences');
    await openCheck(app);
    await app.press('Get a ride');
    await app.press(/Where to\?/);
    await app.fill('Destination', '9 Palm Walk');
    await app.press(/9 Palm Walk/);
    await service.refuse('/public/location/reverse-geocode', { status: 503, code: 'UNAVAILABLE' }, { times: 9 });
    await dragPickup(app);
    await app.see(/^We couldn’t find the address of this spot/);
    assert.equal(await app.find('Confirm pickup').count(), 0);
    await service.clearFaults();
    await page.getByTestId('pickup-pin-sheet').getByRole('button', { name: 'Try again' }).click();
    await app.press('Confirm pickup');
    await app.see('Currently no cars available');

    await app.press(/9 Palm Walk/);
    await app.press(/48 Alder Court/);
    await app.press('Confirm pickup');
    await app.see('Choose your car');
    await service.refuse(
      BOOKINGS,
      {
        status: 409,
        code: 'FARE_EXPIRED',
        message: 'This fare has changed. Please check the new price.',
        humanReadableMessage: true,
      },
      { method: 'POST' },
    );
    await app.press('Call ride');
    await app.see('This fare has changed. Please check the new price.');
    await app.see(/^Issue booking your ride/);
    assert.equal((await readRides(service)).rides.length, 0);

    await app.press('Pick up now');
    await app.checkScreen('the pickup time');
    await app.press('Done');
    await app.see('Choose your car');
    await service.setClock(new Date((await service.now()).getTime() + 20 * 60_000));
    // The same as a press on the button.
    await app.findReady('Phone number', 'textbox').press('Enter');
    await app.see('That pickup time is too soon');
    assert.equal((await readRides(service)).rides.length, 0);
    await app.press('Ride now');
    await app.see('Choose your car');
    // These fares are from before the clock moved.
    await app.press('Call ride');
    await app.see('This fare has changed. Please check the new price.');
    await app.press('Call ride');
    await app.see('Scheduled');
    const { rides } = await readRides(service);
    assert.deepEqual(
      rides.map(({ quote }) => quote.pickupTimeMs),
      [undefined],
    );
  },
  { seconds: 240 },
);

journey(
  'A guest adds a ride to the check, pays for both at once, and gets the car',
  async ({ app, service, page }) => {
    await app.open('/guest-checkout/osteria-lina?checkNumber=1038');
    await app.press('View check');
    const button = app.find(/^Pay \$/);
    const readCents = async () => Math.round(Number((await button.textContent())?.replace(/[^\d.]/g, '')) * 100);
    const before = await readCents();
    await app.press('Get a ride');
    await app.press(/Where to\?/);
    await app.see('Add your destination and we’ll get you on your way.');
    await app.fill('Destination', 'Sora');
    await app.press(/^Sora Table/);
    await app.press('Confirm pickup');
    await app.press(/^Priority/, 'radio');
    await app.press('Call ride');
    await app.see('First name is required');
    await app.fill('First name', 'Noor');
    await app.fill('Last name', 'Haddad');
    await app.fill('Phone number', '(212) 555-0177');
    await app.press('Call ride');
    await app.see('Scheduled');
    const { rides } = await readRides(service);
    assert.equal(await readCents(), before + (rides[0]?.priceCents ?? 0));
    assert.deepEqual([rides.length, rides[0]?.isPaid], [1, false]);

    const fields = { cardNumber: '4242424242424242', expirationDate: '1231', cvv: '123', zipCode: '11201' };
    for (const [field, text] of Object.entries(fields)) {
      await page.getByTestId(`vault-${field}`).click();
      await page.keyboard.type(text);
    }
    const total = await readCents();
    await app.press(/^Pay \$/);
    await app.see('You’re all set');
    await app.see(`$${(total / 100).toFixed(2)}`);
    await app.see('Ride requested');
    assert.equal((await readRides(service)).rides[0]?.isPaid, true);

    // Whoever has left the restaurant looks for the car on the home page.
    await app.press('Done');
    await app.see('Your ride to Sora Table');
    await app.press(/^(Ride requested|Driver|Your driver)/);
    await app.see('To Sora Table');
  },
  { seconds: 240 },
);
